/*
 * Keeps a list of shared listeners for each name and lets calls change these lists while an event
 * is on its way. Sending walks a copy of the list, so removal does two things: it takes the
 * listener out of the list and marks it for the copies still being walked. Handles count up over
 * all names, so the number alone finds a listener again.
 */
#include "Events.h"

#include <algorithm>
#include <utility>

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

Events::Handle Events::Listen(EventName name, Call call) {
    mListeners[name].push_back(std::make_shared<Listener>(Listener{++mLast, std::move(call)}));
    return mLast;
}

void Events::Remove(Handle handle) {
    for (auto& [name, listeners] : mListeners) {
        const auto at = std::ranges::find(listeners, handle, [](const auto& listener) { return listener->handle; });
        if (at == listeners.end()) continue;
        const auto listener = *at;  // what its call holds may remove others as it goes
        listener->removed = true;
        listeners.erase(at);
        return;
    }
}

void Events::RemoveAll(EventName name) {
    const auto found = mListeners.find(name.word);
    if (found == mListeners.end()) return;
    // The list is emptied before the listeners die, since what their calls hold may come back here
    // to remove more.
    for (const auto& listener : std::exchange(found->second, {})) listener->removed = true;
}

bool Events::HasListeners(EventName name) const {
    const auto found = mListeners.find(name.word);
    return found != mListeners.end() && !found->second.empty();
}

void Events::Send(EventName name, const Event& event) {
    const auto found = mListeners.find(name.word);
    if (found == mListeners.end()) return;
    const auto listeners = found->second;  // a call may change the list
    for (const auto& listener : listeners)
        if (!listener->removed) listener->call(event);
}
