// Presents a recipe that the workshop has just found: the piece that it makes, its number in the collection book, and
// how likely each quality was.
#pragma once
#include <array>

#include "Develop.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UIDevelopResult : public Screen<UIDevelopResult> {
public:
    static void Bind(Binder<UIDevelopResult>& layout);
    UIDevelopResult() { CloseOnTap(); }
    static void Show(int recipe, const Helper::QualityShares& shares);
    void OnYes(Node*, int) { Remove(); }

private:
    void OnEntered() override;

    std::array<Label*, 5> mRates{};
    std::array<Sprite*, 5> mStates{};
    Sprite *mTip = nullptr, *mQuality = nullptr, *mIcon = nullptr;
    Label *mMenuId = nullptr, *mText = nullptr;
};
