// The collection book: special heroes, equipment, monsters and the keepers' stories, a tab and a page each. Its tag
// chooses the first tab.
#pragma once
#include <array>

#include "Button.h"
#include "Screen.h"

class UIPokekdex : public Screen<UIPokekdex> {
public:
    static void Bind(Binder<UIPokekdex>& layout);
    void ShowPage(int tab);
    void OnlyShowBtn(int tab);  // as for who has just developed a recipe
    void UpdateCount();

private:
    void OnEntered() override;
    void OnLeaving() override;

    Node* mPageContainer = nullptr;
    std::array<Button*, 4> mBtns{};
    std::array<Label*, 3> mCounts{};
    int mBuilding = -1;  // whose room lies below
};
