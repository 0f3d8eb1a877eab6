// Buttons that light up while they are chosen: a group of them, known by their tags. And the menu that such a group can
// be.
#pragma once
#include "Button.h"
#include "Events.h"
#include "Touches.h"

template <class Chosen>
void LightUp(Node* group, Chosen chosen) {
    if (!group) return;
    for (Node* child : group->Children())
        if (auto* button = dynamic_cast<Button*>(child)) button->SetHighlighted(chosen(button->Tag()));
}

// The menu hangs from a button, which opens and closes it. Any touch beside it folds it in, whoever else gets that;
// what lies below the menu gets none.
inline void HangMenu(Node& menu, const Node& button) {
    menu.SetVisible(false);
    menu.TakeTouches();
    menu.Hear("onTouchBegan", [&](const Event& event) {
        const TouchPtr touch = event.Finger();
        if (touch && !menu.Covers(touch->Location()) && !button.Covers(touch->Location())) menu.SetVisible(false);
    });
}
