#include "Control.h"

void Control::On(int events, Handler handler) {
    mHandlers.push_back(std::make_shared<Bound>(Bound{events, std::move(handler)}));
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
