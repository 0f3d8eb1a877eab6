// What the heroes have paid this month, what the town has paid for their golden keys, and who paid most.
#pragma once
#include <array>

#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UIMonthEventDlg : public Screen<UIMonthEventDlg> {
public:
    static void Bind(Binder<UIMonthEventDlg>& layout);
    UIMonthEventDlg() { TakeAllTouches(); }
    void UpdateInfo();

private:
    void OnEntered() override;

    Label* mText = nullptr;
    std::array<Sprite*, 3> mQuality{}, mIcon{};
    std::array<Node*, 3> mFollowTag{};
    std::array<Label*, 3> mCoin{};
};
