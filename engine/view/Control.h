// What buttons and sliders have in common: they report what happens to them to handlers, as (sender, event number).
//
// Handlers are ordinary functions and may be called directly, with any event number and without a sender. Each
// TouchDown is followed by one of Released, ReleasedOutside and Cancelled, also when the button is disabled or removed
// under the finger: what counts up while a button is held has to end with all three.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Node.h"

enum ControlEvent : int {
    TouchDown = 1,
    Released = 32,  // inside: this is a press
    ReleasedOutside = 64,
    Cancelled = 128,
    ValueChanged = 256,
};

class Control : public Node {
public:
    using Handler = std::function<void(Node* sender, int event)>;

    // Adds a handler for one event, or for several joined with `|`. They run in the order of adding.
    void On(int events, Handler handler, std::string name = {});
    template <class T>
    void On(int events, T* target, void (T::*handler)(Node*, int)) {
        On(events, [target, handler](Node* sender, int event) { (target->*handler)(sender, event); });
    }
    bool Calls(std::string_view name) const;  // whether a handler was added under that name
    // Runs the handlers bound to the event with this control as sender: how code presses a button.
    void Press(int event = Released);

    // Disabled, it takes no touches.
    bool Enabled() const { return mEnabled; }
    void SetEnabled(bool enabled);

    // The way out of its screen: the back key presses it.
    void SetLeadsBack(bool leadsBack) { mLeadsBack = leadsBack; }
    bool LeadsBack() const override { return mLeadsBack && mEnabled; }

protected:
    virtual void LookChanged() {}
    void OnBackKey() override { Press(); }

private:
    struct Bound {
        int events;
        Handler call;
        std::string name;
    };
    std::vector<std::shared_ptr<Bound>> mHandlers;
    bool mEnabled = true, mLeadsBack = false;
};
