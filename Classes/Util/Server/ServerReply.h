// Reads the answer that came with an event. One that doesn't parse or holds another kind of member than `read` asks for
// is dropped at that point, which false tells; so is a missing one.
#pragma once
#include <functional>

#include "Events.h"
#include "Json.h"
#include "Protocol.h"

bool ReadReply(const Event& event, const std::function<void(int code, const Json& data)>& read);

// The same for operations that only a success matters to; any other answer counts as dropped.
bool ReadSuccess(const Event& event, const std::function<void(const Json& data)>& read);
