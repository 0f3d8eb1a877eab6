/*
 * Reads JSON files into trees of LayoutValue and rewrites each tree until its parts and
 * repetitions are put in. LayoutFile looks in its cache first; on a miss, Parse runs the parser
 * with a Builder as its handler, and Expand walks the result. Expand passes texts with a dollar
 * sign to Fill, "repeat" objects in a list to Repeat and "part" objects to Part, and the last two
 * come back to Expand for what they contain. The Names maps hold bare pointers, so the values
 * behind them must outlive the call. Failures are raised as LayoutError, and a layout that fails
 * isn't cached.
 */
#include "LayoutFile.h"

#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <climits>
#include <cmath>
#include <map>
#include <set>

#include "Files.h"

namespace {

using Kind = LayoutValue::Kind;

// Builds the tree while the parser runs, and counts lines on the way.
class Builder {
public:
    Builder(const rapidjson::StringStream& stream, const std::string* file) : mStream(stream), mFile(file) {}
    LayoutValue Take() { return std::move(mRoot); }
    // Counts on from where the last call stopped up to where the parser stands now, so a whole
    // file costs one pass. That needs a stream that moves forward only.
    int Line() {
        for (const char* end = mStream.src_; mAt < end; ++mAt) mLine += *mAt == '\n';
        return mLine;
    }

    bool Null() { return Add(Kind::Null); }
    bool Bool(bool value) { return Add(Kind::Bool, value); }
    bool Int(int value) { return Add(Kind::Number, value); }
    bool Uint(unsigned value) { return Add(Kind::Number, value); }
    // A double holds whole numbers exactly up to 2^53; larger ones are rounded here.
    bool Int64(int64_t value) { return Add(Kind::Number, static_cast<double>(value)); }
    bool Uint64(uint64_t value) { return Add(Kind::Number, static_cast<double>(value)); }
    bool Double(double value) { return Add(Kind::Number, value); }
    // The parser calls this only when asked to leave numbers as text, which Parse doesn't do.
    // False would stop it.
    bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
    bool String(const char* text, rapidjson::SizeType length, bool) {
        return Add(Kind::Text, 0, std::string(text, length));
    }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        // A key comes before its value, so keys is one longer than items until Put adds the value.
        // After that, keys[i] belongs to items[i] again.
        auto& keys = mOpen.back()->keys;
        keys.emplace_back(text, length);
        if (std::ranges::count(keys, keys.back()) > 1)
            throw LayoutError(*mFile + ":" + std::to_string(Line()) + ": \"" + keys.back() + "\" stands here twice");
        return true;
    }
    bool StartObject() { return Open(Kind::Object); }
    bool StartArray() { return Open(Kind::List); }
    bool EndObject(rapidjson::SizeType) { return Close(); }
    bool EndArray(rapidjson::SizeType) { return Close(); }

private:
    // The first value becomes the root, later ones go to the end of the innermost open list or
    // object. The result is the place where the value now lives, which Open needs for its pointer.
    LayoutValue& Put(LayoutValue value) {
        if (mOpen.empty()) return mRoot = std::move(value);
        return mOpen.back()->items.emplace_back(std::move(value));
    }
    bool Add(Kind kind, double number = 0, std::string text = {}) {
        Put({kind, Line(), mFile, number, std::move(text)});
        return true;
    }
    // For {"a": [1]} the object becomes mRoot and is opened, the list goes into its items and is
    // opened, and 1 goes into the list. Closing drops just the pointers; the values stay in the
    // tree.
    bool Open(Kind kind) {
        mOpen.push_back(&Put({kind, Line(), mFile}));
        return true;
    }
    bool Close() {
        mOpen.pop_back();
        return true;
    }

    const rapidjson::StringStream& mStream;
    const std::string* mFile;
    // mStream is declared above and therefore already set when this is read.
    const char* mAt = mStream.head_;
    int mLine = 1;
    LayoutValue mRoot;
    std::vector<LayoutValue*> mOpen;  // a parent's items don't move while a child is open
};

LayoutValue Parse(const std::string& name) {
    // Values point to their file's name for as long as they live. Elements of a set don't move and
    // none is erased, so these pointers hold until the program ends.
    static std::set<std::string> names;
    const std::string* file = &*names.insert(name).first;
    const auto text = Files::Instance().Read(name);
    if (!text) throw LayoutError(name + ": there is no such layout");
    // The stream points into text, and the builder refers to this very stream, which the reader
    // moves on. So text and stream have to stay until the builder is done.
    rapidjson::StringStream stream(text->c_str());
    Builder builder(stream, file);
    rapidjson::Reader reader;
    reader.Parse<rapidjson::kParseCommentsFlag | rapidjson::kParseTrailingCommasFlag>(stream, builder);
    if (reader.HasParseError()) {
        const auto upTo = text->begin() + std::min(reader.GetErrorOffset(), text->size());
        throw LayoutError(name + ":" + std::to_string(1 + std::count(text->begin(), upTo, '\n')) + ": " +
                          rapidjson::GetParseError_En(reader.GetParseErrorCode()));
    }
    return builder.Take();
}

// ---------------------------------------------------------------- parts and repetitions

using Names = std::map<std::string, const LayoutValue*, std::less<>>;

// How a value looks inside a text: 5 gives "5", 1.5 gives "1.500000". Text() refuses what is
// neither a number nor a text.
std::string Written(const LayoutValue& value) {
    if (value.kind != Kind::Number) return value.Text();
    const bool whole = value.number == std::round(value.number) && std::abs(value.number) <= INT_MAX;
    return whole ? std::to_string(static_cast<int>(value.number)) : std::to_string(value.number);
}

// "$name" alone becomes the value itself; inside a text ("mBtn$i", "${i}_") it is written out.
LayoutValue Fill(const LayoutValue& value, const Names& names) {
    const std::string& text = value.text;
    LayoutValue filled = value;
    filled.text.clear();
    for (size_t at = 0; at < text.size();) {
        if (text[at] != '$') {
            filled.text += text[at++];
            continue;
        }
        // At the end of the text, text[at + 1] is the closing zero, which may be read. For
        // "mBtn$i" with i = 3, from is 5 and end 6, which gives "mBtn3". A name runs on over
        // letters and digits, so "$i2" looks for "i2" and "${i}2" for "i".
        const bool braced = text[at + 1] == '{';
        const size_t from = at + 1 + braced;
        size_t end = from;
        while (end < text.size() && std::isalnum(static_cast<unsigned char>(text[end]))) ++end;
        const auto found = names.find(std::string_view(text).substr(from, end - from));
        if (found == names.end()) throw LayoutError(value, "\"" + text + "\": nothing here has that name");
        end += braced;
        // A copy of the value keeps its kind, so "tag": "$i" stays a number that Whole() accepts.
        if (at == 0 && end == text.size()) return *found->second;
        filled.text += Written(*found->second);
        at = end;
    }
    return filled;
}

LayoutValue Expand(const LayoutValue& value, const Names& names);

void Repeat(const LayoutValue& repeat, const Names& names, std::vector<LayoutValue>& into) {
    const LayoutValue* of = repeat.Find("of");
    if (!of) throw LayoutError(repeat, "a \"repeat\" needs an \"of\"");
    // inner points into this list, so it has to stay until the loop is done.
    const LayoutValue over = Expand(repeat.items[0], names);
    for (const std::string& key : repeat.keys)
        if (key != "repeat" && key != "of" && key != "from")
            throw LayoutError(repeat, "\"" + key + "\" means nothing beside a \"repeat\"; put it into \"of\"");
    const LayoutValue* from = repeat.Find("from");
    const int first = from ? Expand(*from, names).Whole() : 0;
    const int count = over.IsNumber() ? over.Whole() : static_cast<int>(over.List().size());
    // Zero is allowed and adds nothing.
    if (count < 0 || count > 1000) throw LayoutError(over, "nothing can be repeated so often");
    for (int i = 0; i < count; ++i) {
        const LayoutValue index{Kind::Number, repeat.line, repeat.file, static_cast<double>(first + i)};
        // A fresh copy for each turn, so that the keys of one item aren't still known in the next.
        // With "from" 1 and "repeat" 3, $i is 1, 2 and 3.
        Names inner = names;
        inner["i"] = &index;
        if (!over.IsNumber()) {
            const LayoutValue& item = over.items[i];
            inner["item"] = &item;
            // An object's keys become names themselves: {"text": "a"} gives $text. Set last, they
            // win over "i" and "item".
            for (size_t k = 0; k < item.keys.size(); ++k) inner[item.keys[k]] = &item.items[k];
        }
        // The inner repetition writes into the same list, so 2 times 3 gives six entries side by
        // side. Its $i hides the outer one.
        if (of->IsObject() && !of->keys.empty() && of->keys[0] == "repeat")
            Repeat(*of, inner, into);
        else
            into.push_back(Expand(*of, inner));
    }
}

// What the part's "with" lists is a parameter, null for one that must be given. Everything else is put on the part's
// own outermost node, in place of what stands there; children are added behind its own.
LayoutValue Part(const LayoutValue& use, const Names& names) {
    static int depth = 0;
    // Counts down also when a LayoutError leaves the function; otherwise failed layouts would use
    // up the depth for later ones.
    struct Deeper {
        Deeper() { ++depth; }
        ~Deeper() { --depth; }
    } deeper;
    if (depth > 20) throw LayoutError(use, "this part contains itself");
    const std::string name = Expand(use.items[0], names).Text();
    std::string file = "parts/" + name + ".json";
    if (Files::Instance().Find(file).empty()) file = "layouts/" + name + ".json";
    if (Files::Instance().Find(file).empty()) throw LayoutError(use, "there is no part \"" + name + '"');
    // Not LayoutFile: that expands without names, so a "$text" in the part would raise an error.
    // Each use fills in its own values anyway.
    LayoutValue part = Parse(file);
    part.Object();
    LayoutValue given, rest;
    // Taken out, so that it isn't left as a property of the node. Without a "with", nothing is a
    // parameter and everything goes to rest.
    const LayoutValue with = part.Take("with");
    for (size_t i = 1; i < use.keys.size(); ++i)
        (with.Find(use.keys[i]) ? given : rest).Set(use.keys[i], Expand(use.items[i], names));
    // Starts empty: the part doesn't see the user's $i unless it is handed over as a parameter.
    Names inside;
    for (size_t i = 0; i < with.keys.size(); ++i) {
        const LayoutValue *own = given.Find(with.keys[i]), *usual = &with.items[i];
        if (!own && usual->kind == Kind::Null) throw LayoutError(use, file + " needs to know \"" + with.keys[i] + "\"");
        inside[with.keys[i]] = own ? own : usual;
    }
    part = Expand(part, inside);
    // A part with tag 1 and children [a], used with tag 2 and children [b], ends up with tag 2 and
    // [a, b]. New keys go to the end, so the first key, which tells the kind of node, stays first.
    for (size_t i = 0; i < rest.keys.size(); ++i) {
        const LayoutValue* own = part.Find(rest.keys[i]);
        LayoutValue value = std::move(rest.items[i]);
        if (own && rest.keys[i] == "children")
            value.items.insert(value.items.begin(), own->items.begin(), own->items.end());
        part.Set(rest.keys[i], std::move(value));
    }
    return part;
}

LayoutValue Expand(const LayoutValue& value, const Names& names) {
    if (value.IsText()) return value.text.find('$') != std::string::npos ? Fill(value, names) : value;
    if (value.IsObject() && !value.keys.empty() && value.keys[0] == "part") return Part(value, names);
    LayoutValue expanded{value.kind, value.line, value.file, value.number, value.text, {}, value.keys};
    expanded.items.reserve(value.items.size());
    for (const LayoutValue& item : value.items) {
        // Looked for in lists only: a repetition may give no value or many, while a key in an
        // object needs exactly one.
        if (value.kind == Kind::List && item.IsObject() && !item.keys.empty() && item.keys[0] == "repeat")
            Repeat(item, names, expanded.items);
        else
            expanded.items.push_back(Expand(item, names));
    }
    return expanded;
}

}  // namespace

const LayoutValue* LayoutValue::Find(std::string_view key) const {
    const auto at = std::ranges::find(keys, key);
    return at == keys.end() ? nullptr : &items[at - keys.begin()];
}

// Replaces in place or adds at the end, and leaves kind alone.
void LayoutValue::Set(std::string_view key, LayoutValue value) {
    const auto at = std::ranges::find(keys, key) - keys.begin();
    if (at == static_cast<ptrdiff_t>(keys.size())) {
        keys.emplace_back(key);
        items.emplace_back();
    }
    items[at] = std::move(value);
}

LayoutValue LayoutValue::Take(std::string_view key) {
    const auto at = std::ranges::find(keys, key) - keys.begin();
    if (at == static_cast<ptrdiff_t>(keys.size())) return {};
    LayoutValue taken = std::move(items[at]);
    keys.erase(keys.begin() + at);
    items.erase(items.begin() + at);
    return taken;
}

// What stands there in place of something else.
void LayoutValue::Refuse(const char* wanted) const {
    // In the order of Kind, which is the index.
    static constexpr const char* kinds[] = {"null", "true or false", "a number", "a text", "a list", "an object"};
    const std::string found = kind == Kind::Text     ? '"' + text + '"'
                              : kind == Kind::Number ? Written(*this)
                                                     : kinds[static_cast<int>(kind)];
    throw LayoutError(*this, std::string(wanted) + " is needed here, not " + found);
}

float LayoutValue::Number() const {
    if (kind != Kind::Number || std::abs(number) > 100000) Refuse("a number of a reasonable size");
    return static_cast<float>(number);
}

int LayoutValue::Whole() const {
    // 2.0 passes, 2.5 doesn't. The range is checked before the cast, which would be undefined for
    // larger numbers.
    if (kind != Kind::Number || number != std::round(number) || std::abs(number) > INT_MAX) Refuse("a whole number");
    return static_cast<int>(number);
}

bool LayoutValue::Truth() const {
    if (kind != Kind::Bool) Refuse("true or false");
    return number != 0;
}

const std::string& LayoutValue::Text() const {
    if (kind != Kind::Text) Refuse("a text");
    return text;
}

const std::vector<LayoutValue>& LayoutValue::List() const {
    if (kind != Kind::List) Refuse("a list");
    return items;
}

const LayoutValue& LayoutValue::Object() const {
    if (kind != Kind::Object) Refuse("an object");
    return *this;
}

std::string LayoutValue::Where() const {
    return (file ? *file : std::string("layout")) + ":" + std::to_string(line) + ": ";
}

const LayoutValue& LayoutFile(std::string_view name) {
    static std::map<std::string, LayoutValue, std::less<>> read;
    const auto known = read.find(name);
    if (known != read.end()) return known->second;
    const std::string file(name);
    // The right side is evaluated first, so an error leaves no empty entry behind. Elements of a
    // map don't move, so the reference stays good.
    return read[file] = Expand(Parse(file), {});
}
