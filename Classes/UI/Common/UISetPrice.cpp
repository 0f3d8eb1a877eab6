/*
 * Turns the slider's place into a price: valueChanged multiplies the ratio by the worth, and
 * Choose keeps the result and shows it with its percentage. The presets only move the slider;
 * SetPrice does so too, but can then put the exact current price in place. OnOk hands over what
 * Choose kept last.
 */
#include "UISetPrice.h"

#include <algorithm>

#include "Fill.h"
#include "Format.h"
#include "Maths.h"

namespace {
constexpr float kUsual = 1.5f, kMost = 3;
}

void UISetPrice::Bind(Binder<UISetPrice>& layout) {
    layout.Member("mGoods", &UISetPrice::mGoods);
    layout.Member("mOldPrice", &UISetPrice::mOldPrice);
    layout.Member("mPrice", &UISetPrice::mPrice);
    layout.Member("mState", &UISetPrice::mState);
    layout.Member("mPercent", &UISetPrice::mPercent);
    layout.Member("mSlider", &UISetPrice::mSlider);
    layout.Press("valueChanged", &UISetPrice::valueChanged);
    layout.Press("OnPrice", &UISetPrice::OnPrice);
    layout.Press("OnOk", &UISetPrice::OnOk);
    layout.Press("OnCancel", &UISetPrice::OnCancel);
}

void UISetPrice::SetPrice(int worth, int current, bool useCurrent) {
    mWorth = std::max(worth, 0);
    UpdateLable(mOldPrice, Grouped(mWorth));
    const bool worthless = worth < 1;
    // A worthless thing starts at 1, which also keeps the division away from zero.
    if (mSlider)
        mSlider->SetValue(worthless    ? 1
                          : useCurrent ? static_cast<float>(current) / static_cast<float>(worth)
                                       : kUsual);
    // Once the ratio has reached 3, the current price is not put back and the slider's own stands.
    if (worthless || !useCurrent || current < 0 || mRatio >= kMost) return;
    Choose(current);  // a share of it, cut again, could be one coin less
}

void UISetPrice::Name(const std::string& goods) {
    UpdateLable(mGoods, goods);
}

void UISetPrice::Choose(int price) {
    mChosen = price;
    UpdateLable(mPrice, Grouped(price));
    UpdateLable(mPercent, Format("%d%%", Percent(price, mWorth)));
}

void UISetPrice::valueChanged(Node* sender, int) {
    mRatio = static_cast<Slider*>(sender)->Value();
    UpdateFrame(mState, mRatio >= 1 ? "sortTag1.png" : "sortTag0.png");
    // A worth of 10 at the ratio 1.5 gives 15, shown as 150%.
    Choose(Cut(mRatio * static_cast<float>(mWorth)));
}

void UISetPrice::OnPrice(Node* sender, int) {
    constexpr float presets[] = {1, kUsual, kMost};
    const int preset = sender ? sender->Tag() : -1;
    if (mSlider && preset >= 0 && preset < 3) mSlider->SetValue(presets[preset]);
}

void UISetPrice::OnOk(Node*, int) {
    if (!StillAsks()) return;
    if (mApply) mApply(mChosen);
    Remove();
}
