// Reads and writes JSON. A text that doesn't parse and a value of another kind than asked for raise a JsonError;
// whoever reads from outside catches it once, around everything.
//
//   const Json reply = Json::Parse(text);
//   for (const Json& hero : reply["heroes"]) names.push_back(hero["name"].Text());
//
//   const std::string text = JsonObject().Add("coins", 5).Add("ids", std::vector{1, 2}).Text();
#pragma once
#include <rapidjson/fwd.h>

#include <charconv>
#include <concepts>
#include <cstdint>
#include <memory>
#include <ranges>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// A value inside a parsed text. It keeps the text alive, so it may be copied and kept.
class Json {
public:
    Json() = default;  // null
    static Json Parse(std::string_view text);

    bool IsNull() const;
    bool IsText() const;
    bool IsArray() const;
    bool IsObject() const;

    // Whole numbers are read strictly: 2.5, "2" and what doesn't fit are errors.
    int Int() const;
    std::int64_t Long() const;
    double Real() const;
    std::string Text() const;
    // The same, for members that may be missing.
    int Int(int otherwise) const { return IsNull() ? otherwise : Int(); }
    std::int64_t Long(std::int64_t otherwise) const { return IsNull() ? otherwise : Long(); }

    // Members of an object. A missing one reads as null.
    bool Has(std::string_view name) const;
    Json operator[](std::string_view name) const;
    std::vector<std::pair<std::string, Json>> Members() const;  // in stored order

    // Elements of an array. Null counts as an empty one; an index past the end is an error.
    int Size() const;
    Json operator[](int index) const;
    class Iterator;
    Iterator begin() const;
    Iterator end() const;

private:
    explicit Json(std::shared_ptr<const rapidjson::Value> value) : mValue(std::move(value)) {}
    const rapidjson::Value& Value() const;
    Json Part(const rapidjson::Value& value) const { return Json({mValue, &value}); }
    std::shared_ptr<const rapidjson::Value> mValue;
};

class Json::Iterator {
public:
    Iterator(const Json& array, int index) : mArray(array), mIndex(index) {}
    Json operator*() const { return mArray[mIndex]; }
    Iterator& operator++() { return ++mIndex, *this; }
    bool operator!=(const Iterator& other) const { return mIndex != other.mIndex; }

private:
    Json mArray;
    int mIndex;
};

inline Json::Iterator Json::begin() const {
    return {*this, 0};
}

inline Json::Iterator Json::end() const {
    return {*this, Size()};
}

// Writes members in the order of adding, without white space. A value is a number, a flag, a text, an object, an array
// or a list of these.
class JsonObject {
public:
    template <class T>
    JsonObject& Add(std::string_view name, const T& value);
    std::string Text() const { return "{" + mMembers + "}"; }

private:
    std::string mMembers;
};

class JsonArray {
public:
    template <class T>
    JsonArray& Add(const T& value);
    std::string Text() const { return "[" + mElements + "]"; }

private:
    std::string mElements;
};

namespace JsonText {

void Append(std::string& out, std::string_view text);
void Append(std::string& out, double number);

template <class T>
void AppendAny(std::string& out, const T& value) {
    if constexpr (std::same_as<T, bool>)
        out += value ? "true" : "false";
    else if constexpr (std::integral<T>) {
        char digits[24];
        out.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
    } else if constexpr (std::floating_point<T>)
        Append(out, static_cast<double>(value));
    else if constexpr (std::convertible_to<const T&, std::string_view>)
        Append(out, std::string_view(value));
    else if constexpr (std::same_as<T, JsonObject> || std::same_as<T, JsonArray>)
        out += value.Text();
    else {
        static_assert(std::ranges::range<T>, "this has no JSON form");
        JsonArray array;
        for (const auto& each : value) array.Add(each);
        out += array.Text();
    }
}

}  // namespace JsonText

template <class T>
JsonObject& JsonObject::Add(std::string_view name, const T& value) {
    if (!mMembers.empty()) mMembers += ',';
    JsonText::Append(mMembers, name);
    mMembers += ':';
    JsonText::AppendAny(mMembers, value);
    return *this;
}

template <class T>
JsonArray& JsonArray::Add(const T& value) {
    if (!mElements.empty()) mElements += ',';
    JsonText::AppendAny(mElements, value);
    return *this;
}
