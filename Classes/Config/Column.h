#pragma once
#include <array>
#include <bit>
#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>
#include <type_traits>
#include <vector>

#include "Text.h"

// How a row record names its columns. Columns stand in the order of the file:
//   {"id", &Row::id}                      one column; a TextGroup takes five, "id.zh id.tw id.en id.ja id.ko"
//   {"material", &Row::materials}         a std::array: material1, material2, ...
//   {"effect", &Row::effects, {{"Kind", &Effect::kind}, {"Value", &Effect::value}}}
//                                         a std::array of structs: effect1Kind, effect1Value, effect2Kind, ...
//   {"item", &Row::item, Ref{"item.id"}}  a number (or each of a list) that must stand in that column, or be 0

// Numbers written 2~3~4 in one cell.
class IntList : public std::span<const int> {
public:
    IntList() = default;
    explicit IntList(std::span<const int> numbers) : std::span<const int>(numbers) {}
    bool Has(int number) const {
        for (const int each : *this)
            if (each == number) return true;
        return false;
    }
};

// Small records of whole numbers in one cell, each written 3:101:50, with a blank between them.
class PackedRecords {
public:
    void Set(std::span<const int> numbers) { mNumbers = numbers; }

protected:
    std::span<const int> mNumbers;
};

template <class T>
class Records : public PackedRecords {
public:
    static constexpr std::size_t Width = sizeof(T) / sizeof(int);
    std::size_t size() const { return mNumbers.size() / Width; }
    bool empty() const { return mNumbers.empty(); }
    const T* begin() const { return reinterpret_cast<const T*>(mNumbers.data()); }
    const T* end() const { return begin() + size(); }
    const T& operator[](std::size_t index) const { return begin()[index]; }
};

struct Ref {
    std::string_view column;  // "table.column"
};

struct Column {
    enum class Kind { Int, Long, Float, Flag, Text, Texts, List, Records, Parts, Note };

    template <class Row, class T>
    Column(std::string_view name, T Row::*member, Ref ref = {})
        : name(name), kind(KindOf<T>()), offset(Offset(member)), ref(ref) {
        if constexpr (std::is_base_of_v<PackedRecords, T>) width = T::Width;
    }

    template <class Row, class T, std::size_t N>
    Column(std::string_view name, std::array<T, N> Row::*member, Ref ref = {})
        : name(name), kind(KindOf<T>()), offset(Offset(member)), count(N), stride(sizeof(T)), ref(ref) {}

    template <class Row, class T, std::size_t N>
    Column(std::string_view name, std::array<T, N> Row::*member, std::vector<Column> parts)
        : name(name), kind(Kind::Parts), offset(Offset(member)), count(N), stride(sizeof(T)), parts(std::move(parts)) {}

    // Gives the elements of an array names in place of numbers: attackWeight, defenceWeight.
    Column Named(std::span<const std::string_view> names) && {
        elements = names.first(count);
        return std::move(*this);
    }

    std::string_view name;
    Kind kind;
    std::size_t offset;
    std::size_t count = 0;                       // of an array; 0: no array
    std::span<const std::string_view> elements;  // their names, when they have any
    std::size_t stride = 0;
    std::size_t width = 0;  // numbers in each of the Records
    std::vector<Column> parts;
    Ref ref;

private:
    template <class T>
    static constexpr Kind KindOf() {
        if constexpr (std::is_enum_v<T>)
            return KindOf<std::underlying_type_t<T>>();
        else if constexpr (std::is_same_v<T, int>)
            return Kind::Int;
        else if constexpr (std::is_same_v<T, std::int64_t>)
            return Kind::Long;
        else if constexpr (std::is_same_v<T, float>)
            return Kind::Float;
        else if constexpr (std::is_same_v<T, bool>)
            return Kind::Flag;
        else if constexpr (std::is_same_v<T, std::string_view>)
            return Kind::Text;
        else if constexpr (std::is_same_v<T, TextGroup>)
            return Kind::Texts;
        else if constexpr (std::is_base_of_v<PackedRecords, T>)
            return Kind::Records;
        else {
            static_assert(std::is_same_v<T, IntList>, "a column holds a number, a flag, a text or a list");
            return Kind::List;
        }
    }

    // A pointer to a data member is the member's offset on every platform that we build for.
    template <class Row, class T>
    static std::size_t Offset(T Row::*member) {
        return static_cast<std::size_t>(std::bit_cast<std::ptrdiff_t>(member));
    }
};

using Columns = std::vector<Column>;
