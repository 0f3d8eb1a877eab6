// Buttons that light up while they are chosen: a group of them, known by their tags.
#pragma once
#include "Button.h"

template <class Chosen>
void LightUp(Node* group, Chosen chosen) {
    if (!group) return;
    for (Node* child : group->Children())
        if (auto* button = dynamic_cast<Button*>(child)) button->SetHighlighted(chosen(button->Tag()));
}

// Chosen already: whoever presses it again leaves the list as it is.
inline bool IsLit(const Node* button) {
    const auto* one = dynamic_cast<const Button*>(button);
    return one && one->Highlighted();
}
