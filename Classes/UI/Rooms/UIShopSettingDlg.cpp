#include "UIShopSettingDlg.h"

#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Maths.h"
#include "Messages.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "itemConfig.h"

void ShopSettings::Show(const GoodsState::shopSettingInfo& setting) {
    mOnSale = setting.onSale;
    mAutoCraft = setting.autoCraft;
    mSlider->SetValue(static_cast<float>(setting.pricePercent) / 100);
    ShowState();
}

void ShopSettings::ShowState() {
    UpdateLable(mPercent, Format("%d%%", Cut(mSlider->Value() * 100)));
    UpdateFrame(mBtnSale, mOnSale ? "switch_on.png" : "switch.png");
    UpdateFrame(mBtnCraft, mAutoCraft ? "switch_on.png" : "switch.png");
}

void ShopSettings::Store(int building) const {
    DataManager& town = *DataManager::Instance();
    const int percent = Cut(mSlider->Value() * 100);
    town.ShopSetting(building) = {building, mOnSale, percent, mAutoCraft};
    if (building == Building::AlchemyShop)
        for (auto& [key, potion] : town.foodInfoMap)
            if (const itemConfig* row = itemConfigMgr::Instance().Find(key / 10); row && row->part == building)
                potion.price = Cut(static_cast<float>(percent) / 100 * static_cast<float>(row->price));
    town.Save(true);
}

template <class T>
void ShopSettingDialog<T>::OnEntered() {
    Show(DataManager::Instance()->ShopSetting(this->Tag()));
}
template class ShopSettingDialog<UIShopSettingDlg>;
template class ShopSettingDialog<UIShopSettingDlg2>;

void UIShopSettingDlg::Bind(Binder<UIShopSettingDlg>& layout) {
    ShopSettingDialog::Bind(layout);
    layout.Member("mBtnCraft", &UIShopSettingDlg::mBtnCraft);
    layout.Press("OnAutoCraft", [](UIShopSettingDlg& dialog, Node*, int) {
        constexpr int heroesOrder = 2310;
        dialog.mAutoCraft = !dialog.mAutoCraft;
        dialog.ShowState();
        if (dialog.mAutoCraft) UITextTip::Say(heroesOrder);
    });
}

void UIShopSettingDlg2::Explain() const {
    constexpr int buysBelow = 2371;
    if (!mOnSale) return;
    UITextTip::Say(Format(Helper::TextFromCode(buysBelow), Cut(mSlider->Value() * 100)));
}
