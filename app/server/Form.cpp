/*
 * Splits a request's text into fields when the form is made, but checks a value only when it is
 * read: numbers go through Text, and what either refuses throws Refusal::BadForm.
 */
#include "Form.h"

#include <curl/curl.h>

#include <algorithm>
#include <charconv>
#include <memory>

static std::string Unescape(const std::string& text) {
    int size = 0;
    const std::unique_ptr<char, decltype(&curl_free)> plain(
        curl_easy_unescape(nullptr, text.c_str(), static_cast<int>(text.size()), &size), curl_free);
    return {plain.get(), static_cast<std::size_t>(size)};
}

Form::Form(std::string_view text, Caller caller) : mCaller(std::move(caller)) {
    while (!text.empty()) {
        const std::string_view field = text.substr(0, text.find('&'));
        // The last field has no '&' behind it: "a=1&b=2" loses 4 characters, then 3.
        text.remove_prefix(std::min(field.size() + 1, text.size()));
        // Only the first one splits: "a=b=c" gives "b=c" for a. A field without one is dropped.
        const std::size_t equals = field.find('=');
        if (equals != field.npos)
            mFields[std::string(field.substr(0, equals))] = Unescape(std::string(field.substr(equals + 1)));
    }
}

const std::string& Form::Text(const std::string& name, std::size_t longest) const {
    const auto field = mFields.find(name);
    // Unsigned, or bytes of UTF-8 letters could count as negative and be refused.
    const auto isControl = [](unsigned char letter) { return letter < ' '; };
    if (field == mFields.end() || field->second.size() > longest || std::ranges::any_of(field->second, isControl))
        throw Refusal::BadForm;
    return field->second;
}

template <class Number>
static Number Read(const std::string& text) {
    Number number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // "12x" stops at the x and is refused, as are an empty text and a number too large.
    if (error != std::errc() || end != text.data() + text.size()) throw Refusal::BadForm;
    return number;
}

int Form::Number(const std::string& name) const {
    return Read<int>(Text(name));
}

std::int64_t Form::Time(const std::string& name) const {
    return Read<std::int64_t>(Text(name));
}
