#include "Json.h"

#include <rapidjson/document.h>
#include <rapidjson/encodedstream.h>
#include <rapidjson/error/en.h>
#include <rapidjson/writer.h>

#include <cmath>

namespace {

// Lets the parser's own writer append to a string.
struct Sink {
    using Ch = char;
    void Put(char letter) { text += letter; }
    void Flush() {}
    std::string& text;
};

// Refuses what is nested deeper than anything that we write: it would use up the stack.
class Document : public rapidjson::Document {
public:
    bool StartObject() { return Enter() && rapidjson::Document::StartObject(); }
    bool StartArray() { return Enter() && rapidjson::Document::StartArray(); }
    bool EndObject(rapidjson::SizeType size) { return --mDepth, rapidjson::Document::EndObject(size); }
    bool EndArray(rapidjson::SizeType size) { return --mDepth, rapidjson::Document::EndArray(size); }

private:
    bool Enter() { return ++mDepth <= 50; }
    int mDepth = 0;
};

[[noreturn]] void Refuse(const char* wanted, const rapidjson::Value& value) {
    static constexpr const char* kinds[] = {"null", "a flag", "a flag", "an object", "an array", "a text", "a number"};
    throw JsonError(std::string("JSON: expected ") + wanted + ", found " + kinds[value.GetType()]);
}

}  // namespace

Json Json::Parse(std::string_view text) {
    auto document = std::make_shared<Document>();
    rapidjson::MemoryStream bytes(text.data(), text.size());
    rapidjson::EncodedInputStream<rapidjson::UTF8<>, rapidjson::MemoryStream> letters(bytes);
    rapidjson::Reader reader;
    const auto read = [&](auto&) { return !reader.Parse(letters, *document).IsError(); };
    document->Populate(read);
    if (reader.HasParseError())
        throw JsonError(std::string("JSON: ") + rapidjson::GetParseError_En(reader.GetParseErrorCode()));
    return Json(std::move(document));
}

const rapidjson::Value& Json::Value() const {
    static const rapidjson::Value null;
    return mValue ? *mValue : null;
}

bool Json::IsNull() const {
    return Value().IsNull();
}

bool Json::IsText() const {
    return Value().IsString();
}

bool Json::IsArray() const {
    return Value().IsArray();
}

bool Json::IsObject() const {
    return Value().IsObject();
}

int Json::Int() const {
    if (!Value().IsInt()) Refuse("a whole number", Value());
    return Value().GetInt();
}

std::int64_t Json::Long() const {
    if (!Value().IsInt64()) Refuse("a whole number", Value());
    return Value().GetInt64();
}

double Json::Real() const {
    if (!Value().IsNumber()) Refuse("a number", Value());
    return Value().GetDouble();
}

std::string Json::Text() const {
    if (!Value().IsString()) Refuse("a text", Value());
    return {Value().GetString(), Value().GetStringLength()};
}

static rapidjson::Value Key(std::string_view name) {
    return rapidjson::Value(rapidjson::StringRef(name.data(), name.size()));
}

bool Json::Has(std::string_view name) const {
    return IsObject() && Value().HasMember(Key(name));
}

Json Json::operator[](std::string_view name) const {
    if (IsNull()) return {};
    if (!IsObject()) Refuse("an object", Value());
    const auto member = Value().FindMember(Key(name));
    return member == Value().MemberEnd() ? Json() : Part(member->value);
}

std::vector<std::pair<std::string, Json>> Json::Members() const {
    std::vector<std::pair<std::string, Json>> members;
    if (IsNull()) return members;
    if (!IsObject()) Refuse("an object", Value());
    for (const auto& [name, value] : Value().GetObject())
        members.emplace_back(std::string(name.GetString(), name.GetStringLength()), Part(value));
    return members;
}

int Json::Size() const {
    if (IsNull()) return 0;
    if (!IsArray()) Refuse("an array", Value());
    return static_cast<int>(Value().Size());
}

Json Json::operator[](int index) const {
    if (index < 0 || index >= Size()) throw JsonError("JSON: an index is past the end of its array");
    return Part(Value()[static_cast<rapidjson::SizeType>(index)]);
}

void JsonText::Append(std::string& out, std::string_view text) {
    Sink sink{out};
    const char* letters = text.empty() ? "" : text.data();  // the writer takes no null
    rapidjson::Writer<Sink>(sink).String(letters, static_cast<rapidjson::SizeType>(text.size()));
}

void JsonText::Append(std::string& out, double number) {
    Sink sink{out};
    rapidjson::Writer<Sink>(sink).Double(std::isfinite(number) ? number : 0);  // JSON has no other
}
