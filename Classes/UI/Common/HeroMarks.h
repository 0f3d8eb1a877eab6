// What rides on the figure of a walking hero: the place that a finger can tap, and the ring below whom the player
// follows.
#pragma once
#include "Screen.h"

// Its Data is the hero's id.
class UIHeroBox : public Screen<UIHeroBox> {
public:
    static void Bind(Binder<UIHeroBox>& layout) { layout.Press("OnClick", &UIHeroBox::OnClick); }
    void OnClick(Node* sender, int event);
};

class UISelectedTag : public Screen<UISelectedTag> {};
