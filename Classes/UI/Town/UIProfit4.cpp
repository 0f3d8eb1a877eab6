/*
 * Fills a loading bar and changes the tip under it. ShowLoading takes the same 3 to 5 percent off
 * mLeft ten times a second and removes the screen once less than 1 is left; with steps of 5 that
 * is after two seconds.
 */
#include "UIProfit4.h"

#include <algorithm>

#include "Fill.h"
#include "Messages.h"
#include "Random.h"
#include "loadingConfig.h"

static constexpr int kTips = -1;

void UIProfit4::Bind(Binder<UIProfit4>& layout) {
    layout.Member("mTip", &UIProfit4::mTip);
    layout.Member("mBar", &UIProfit4::mBar);
}

void UIProfit4::ShowLoading() {
    ShowRandomTip();
    UpdateBar(1);
    Schedule("ShowLoading", 0.1f, [this, step = Whim::Int(3, 5)](float dt) {
        mLeft -= step;
        if (mLeft < 1) return Remove();
        ShowRandomTip(dt, kTips);
        UpdateBar(static_cast<float>(mLeft) / 100);
    });
}

// With 0.97 left the bar would stand at 0.03 and is drawn at 0.08.
void UIProfit4::UpdateBar(float left) {
    ::UpdateBar(mBar, std::clamp(1 - left, 0.08f, 1.f));
}

void UIProfit4::ShowRandomTip() {
    // The time handed over exceeds what is left by 1, so the tip changes at once.
    ShowRandomTip(mTipLeft + 1, kTips);
}

void UIProfit4::ShowRandomTip(float dt, int tipCode) {
    constexpr float interval = 1.5f;
    mTipLeft -= dt;
    const auto& tips = loadingConfigMgr::Instance();
    if (mTipLeft >= 0 || (tipCode == kTips && tips.size() == 0)) return;
    mTipLeft = interval;
    if (tipCode == kTips)
        UpdateLable(mTip, tips.begin()[Whim::Int(0, static_cast<int>(tips.size()) - 1)].text);
    else
        UpdateLable(mTip, Helper::TextFromCode(tipCode));
}
