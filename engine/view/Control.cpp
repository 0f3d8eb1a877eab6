/*
 * Keeps handlers in a list and runs those whose event bits match.
 */
#include "Control.h"

#include <algorithm>

void Control::On(int events, Handler handler, std::string name) {
    // Shared, so that the list copied in Press holds only pointers, which keep a running handler
    // alive.
    mHandlers.push_back(std::make_shared<Bound>(Bound{events, std::move(handler), std::move(name)}));
}

bool Control::Calls(std::string_view name) const {
    return std::ranges::any_of(mHandlers, [name](const auto& bound) { return bound->name == name; });
}

void Control::Press(int event) {
    const auto handlers = mHandlers;  // a handler may add others
    for (const auto& bound : handlers)
        if (bound->events & event) bound->call(this, event);
}

void Control::SetEnabled(bool enabled) {
    mEnabled = enabled;
    LookChanged();
}
