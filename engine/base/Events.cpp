#include "Events.h"

struct Events::Listener {
    Handle handle;
    Call call;
    bool removed = false;
};

Events& Events::Instance() {
    // Never destroyed: services that end with the process still find it.
    static Events* events = new Events;
    return *events;
}

Events::Handle Events::Listen(std::string_view name, Call call) {
    mListeners[std::string(name)].push_back(std::make_shared<Listener>(Listener{++mLast, std::move(call)}));
    return mLast;
}

void Events::Remove(Handle handle) {
    for (auto& [name, listeners] : mListeners)
        std::erase_if(listeners, [&](const auto& listener) {
            if (listener->handle != handle) return false;
            return listener->removed = true;
        });
}

void Events::RemoveAll(std::string_view name) {
    const auto found = mListeners.find(name);
    if (found == mListeners.end()) return;
    for (const auto& listener : found->second) listener->removed = true;
    found->second.clear();
}

bool Events::HasListeners(std::string_view name) const {
    const auto found = mListeners.find(name);
    return found != mListeners.end() && !found->second.empty();
}

void Events::Send(std::string_view name, const Event& event) {
    const auto found = mListeners.find(name);
    if (found == mListeners.end()) return;
    const auto listeners = found->second;  // a call may change the list
    for (const auto& listener : listeners)
        if (!listener->removed) listener->call(event);
}
