// Shows a save slot beside its copy on the server before one takes the place of the other. The tag says which way: 0
// up, 1 down.
#pragma once
#include <array>
#include <string>

#include "Label.h"
#include "Screen.h"

struct SlotSummary;

class UIArchiveSaveDlg2 : public Screen<UIArchiveSaveDlg2> {
public:
    static void Bind(Binder<UIArchiveSaveDlg2>& layout);
    UIArchiveSaveDlg2() { TakeAllTouches(); }

    bool UpdateInfo(int slot, const std::string& copy);  // false when nobody can fetch the copy: it can't be read
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

private:
    void OnEntered() override;
    void Fill(int side, const SlotSummary& town);

    using Pair = std::array<Label*, 2>;  // the copy, and the slot
    Pair mLevel{}, mTownName{}, mCoin{}, mDiamond{}, mHeroCount{}, mSPHeroCount{}, mLastPlayTime{};
    std::array<Node*, 2> mVip{};
    Label* mLoss = nullptr;
};

namespace Helper {
void UpdateColor(Label* label, std::int64_t value, std::int64_t other);  // green when it is more, red when it is less
}
