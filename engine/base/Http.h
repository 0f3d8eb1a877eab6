// Requests to a server. The network works on a thread of its own; the frame loop calls Deliver, which hands the answers
// out on the main thread.
#pragma once
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

#include "Format.h"

namespace Http {

struct Reply {
    bool ok = false;  // the exchange came to its end; what the server thinks of it stands in the body
    std::string body;
};
using Done = std::function<void(const Reply&)>;

// Sends a form with POST. `done` is called exactly once, never from inside this call: a request that fails, lasts too
// long or brings too much is answered too. Requests run side by side.
void Post(const std::string& address, std::string form, Done done);

void Deliver();

// "name=value&name=value", with values that may hold any character.
std::string Form(std::initializer_list<std::pair<std::string_view, FormatArgument>> fields);

void SetTimeout(double seconds);          // for one whole exchange; 30 unless set
void SetLongestReply(std::size_t bytes);  // 4 MB unless set

}  // namespace Http
