/*
 * Edits a shop's settings on a copy. Entering loads the setting of the building given by the
 * dialog's tag, so the tag must be set before that; the switches and the slider change only the
 * dialog, and Store writes everything back on OnYes.
 */
#include "UIShopSettingDlg.h"

#include <cmath>

#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Market.h"
#include "Messages.h"
#include "UIPropSell.h"
#include "UITextTip.h"
#include "buildingConfig.h"

void ShopSettings::Show(const GoodsState::shopSettingInfo& setting) {
    mOnSale = setting.onSale;
    mAutoCraft = setting.autoCraft;
    constexpr int allGoods = 3220;  // other shops price new ones
    if (setting.buildingId == Building::AlchemyShop) UpdateLable(mGoods, Helper::TextFromCode(allGoods));
    mSlider->SetValue(static_cast<float>(setting.pricePercent) / 100);
    // Comes after the slider is set, since the percentage is read back from it.
    ShowState();
}

int ShopSettings::Percent() const {
    // Rounded, not cut, so that 84.99999 becomes 85 and not 84.
    return static_cast<int>(std::lround(mSlider->Value() * 100));
}

void ShopSettings::ShowState() {
    UpdateLable(mPercent, Format("%d%%", Percent()));
    UpdateFrame(mBtnSale, mOnSale ? "switch_on.png" : "switch.png");
    UpdateFrame(mBtnCraft, mAutoCraft ? "switch_on.png" : "switch.png");
}

void ShopSettings::Store(int building) const {
    Helper::SetShop({building, mOnSale, Percent(), mAutoCraft});
    if (UIPropSell::Self()) UIPropSell::Self()->Refresh();
}

template <class T>
void ShopSettingDialog<T>::OnEntered() {
    Show(DataManager::Instance()->ShopSetting(this->Tag()));
}
// The body of OnEntered stands in this source file, so each dialog built on the template needs its
// own line here to link.
template class ShopSettingDialog<UIShopSettingDlg>;
template class ShopSettingDialog<UIShopSettingDlg2>;

void UIShopSettingDlg::Bind(Binder<UIShopSettingDlg>& layout) {
    ShopSettingDialog::Bind(layout);
    layout.Member("mBtnCraft", &UIShopSettingDlg::mBtnCraft);
    layout.Member("mGoods", &UIShopSettingDlg::mGoods);
    layout.Press("OnAutoCraft", [](UIShopSettingDlg& dialog, Node*, int) {
        constexpr int heroesOrder = 2310, oldOneIsLost = 3600;
        dialog.mAutoCraft = !dialog.mAutoCraft;
        dialog.ShowState();
        if (!dialog.mAutoCraft) return;
        const bool worn = dialog.Tag() != Building::AlchemyShop;
        UITextTip::Say(Helper::TextFromCode(heroesOrder, Helper::kOrderFee) +
                       (worn ? "\n" + Helper::TextFromCode(oldOneIsLost) : ""));
    });
}

void UIShopSettingDlg2::Explain() const {
    constexpr int buysBelow = 2371;
    // The switch has already been flipped when this is called, so only turning it on brings the
    // explanation.
    if (!mOnSale) return;
    UITextTip::Say(Helper::TextFromCode(buysBelow, Percent()));
}
