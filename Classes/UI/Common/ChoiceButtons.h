// Buttons that light up while they are chosen: a group of them, known by their tags. And the menu that such a group can
// be.
#pragma once
#include <memory>

#include "Button.h"
#include "Events.h"
#include "Touches.h"

template <class Chosen>
void LightUp(Node* group, Chosen chosen) {
    if (!group) return;
    for (Node* child : group->Children())
        if (auto* button = dynamic_cast<Button*>(child)) button->SetHighlighted(chosen(button->Tag()));
}

// What folds out over a screen. The back key folds it in before it leads out of that screen.
class FoldsOut {
public:
    virtual bool FoldIn() = 0;  // false when it isn't open

protected:
    ~FoldsOut() = default;
};

inline bool FoldInMenus(Node& screen) {
    for (Node* child : screen.Children())
        if (FoldInMenus(*child)) return true;
    auto* menu = dynamic_cast<FoldsOut*>(&screen);
    return menu && menu->FoldIn();
}

class HungMenu : public Node, public FoldsOut {
public:
    HungMenu(Node& menu, const Node& button) : mMenu(menu), mButton(button) {}
    bool FoldIn() override {
        const bool open = mMenu.VisibleInTree();
        mMenu.SetVisible(false);
        return open;
    }

private:
    void OnEntered() override {
        Hear(kTouchBegan, [this](const Event& event) {
            const TouchPtr touch = event.Finger();
            if (touch && !mMenu.Covers(touch->Location()) && !mButton.Covers(touch->Location())) FoldIn();
        });
    }

    Node& mMenu;
    const Node& mButton;
};

// The menu hangs from a button, which opens and closes it. Any touch beside it folds it in, whoever else gets that;
// what lies below the menu gets none.
inline void HangMenu(Node& menu, const Node& button) {
    menu.SetVisible(false);
    menu.TakeTouches();
    menu.Parent()->Add(std::make_unique<HungMenu>(menu, button));
}
