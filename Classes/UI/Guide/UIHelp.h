// What a building is for, in a few lines. Opened from the town's map it has a page for each building to leaf through;
// on the first visit to one ("UIHelp2.ccbi") it shows that one's alone, whose id is its Data().
#pragma once
#include <array>
#include <vector>

#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UIHelp : public Screen<UIHelp> {
public:
    static void Bind(Binder<UIHelp>& layout);
    void ShowHelp(int step);       // so many pages on or back
    void ShowHelp2(int building);  // nothing without a page about it

private:
    void OnLoaded() override { CloseOutside(mBox, On::Ended); }
    void OnEntered() override;

    Node* mBox = nullptr;
    Sprite* mIcon = nullptr;
    Label *mTitle = nullptr, *mPage = nullptr;
    std::array<Label*, 4> mTexts{};
    std::vector<int> mGroups;
    int mShown = 0;
};
