// The fields that came with a request, "name=value&name=value". A field that is missing, or no number where one is
// asked for, refuses the whole form.
#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "Protocol.h"

// Who asks.
struct Caller {
    std::string address = {};
    std::string key = {};  // his public one
};

class Form {
public:
    static constexpr std::size_t Longest = 1 << 20;  // twenty times an old and rich town

    Form(std::string_view text, Caller caller);
    const Caller& From() const { return mCaller; }
    bool Has(const std::string& name) const { return mFields.contains(name); }
    // A text above this length refuses the form, too, and so does one with control characters: it ends up on somebody's
    // screen.
    const std::string& Text(const std::string& name, std::size_t longest = 200) const;
    int Number(const std::string& name) const;
    std::int64_t Time(const std::string& name) const;
    void Set(const std::string& name, std::string text) { mFields[name] = std::move(text); }

private:
    std::map<std::string, std::string> mFields;
    Caller mCaller;
};
