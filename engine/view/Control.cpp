#include "Control.h"

void Control::On(int events, Handler handler) {
    mHandlers.push_back(std::make_shared<Bound>(Bound{events, std::move(handler)}));
}

void Control::Off(int events) {
    std::erase_if(mHandlers, [events](const auto& bound) {
        bound->events &= ~events;
        return bound->events == 0;
    });
}

void Control::Press(int event) {
    const auto handlers = mHandlers;  // a handler may add and take off others
    for (const auto& bound : handlers)
        if (bound->events & event) bound->call(this, event);
}

void Control::SetEnabled(bool enabled) {
    mEnabled = enabled;
    LookChanged();
}
