// Tells about a material, a building, a monster, a reward: whatever needs a title and a text.
#pragma once
#include "TextInfo.h"

class UIMaterialnfo : public TextInfo<UIMaterialnfo> {
public:
    // The place comes from the layout, not from the position.
    static void ShowInfo(Node* parent, Vec2, const char* title, const char* text) {
        Show(parent, "UIMaterialnfo.ccbi", title, text);
    }
};
