// A layout file as a tree of values that know their line, with its parts and repetitions already put in:
//   {"part": "title", "text": "仓库"}             the file parts/title.json, or title.json beside the layout itself;
//                                                 "$text" in it becomes 仓库
//   {"repeat": 5, "of": {..., "tag": "$i"}}       five nodes, $i from 0 or "from"; a list instead of 5 gives $item,
//                                                 too, and "of" may be another "repeat"
// Comments and a comma after the last element are allowed.
#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct LayoutValue {
    enum class Kind : uint8_t { Null, Bool, Number, Text, List, Object };
    Kind kind = Kind::Null;
    int line = 0;
    const std::string* file = nullptr;  // kept for good
    double number = 0;                  // true is 1
    std::string text;
    std::vector<LayoutValue> items;  // of a list or an object
    std::vector<std::string> keys;   // of an object, in their order

    bool IsObject() const { return kind == Kind::Object; }
    bool IsText() const { return kind == Kind::Text; }
    bool IsNumber() const { return kind == Kind::Number; }
    bool IsPlain() const { return kind == Kind::Number || kind == Kind::Bool; }
    const LayoutValue* Find(std::string_view key) const;
    void Set(std::string_view key, LayoutValue value);
    LayoutValue Take(std::string_view key);

    // Each raises a LayoutError where the value is of another kind.
    float Number() const;
    int Whole() const;
    bool Truth() const;
    const std::string& Text() const;
    const std::vector<LayoutValue>& List() const;
    const LayoutValue& Object() const;

    std::string Where() const;  // "UITown.json:12: "

private:
    [[noreturn]] void Refuse(const char* wanted) const;
};

struct LayoutError : std::runtime_error {
    LayoutError(const LayoutValue& at, const std::string& text) : std::runtime_error(at.Where() + text) {}
    using std::runtime_error::runtime_error;
};

// Read once and kept. Raises a LayoutError when the file is missing or broken.
const LayoutValue& LayoutFile(std::string_view name);
