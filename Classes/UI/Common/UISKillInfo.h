// Tells about a skill, a talent or a trait.
#pragma once
#include "TextInfo.h"

class UISKillInfo : public TextInfo<UISKillInfo> {
public:
    static void ShowInfo(Node* parent, Vec2, const char* title, const char* text) {
        Show(parent, "UISKillInfo.ccbi", title, text);
    }
};
