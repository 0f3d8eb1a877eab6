// How a shop works by itself (its tag is the building): at what share of their worth new pieces go on the shelf,
// whether heroes may buy, and whether they may have something made. The trading centre has its own: up to which share
// it buys back what heroes offer.
#pragma once
#include "Button.h"
#include "GoodsState.h"
#include "Label.h"
#include "Screen.h"
#include "Slider.h"

struct ShopSettings {
    void Show(const GoodsState::shopSettingInfo& setting);
    void ShowState();
    int Percent() const;
    void Store(int building) const;

    Slider* mSlider = nullptr;
    Label *mPercent = nullptr, *mGoods = nullptr;  // the percentage, and what it is for
    Button *mBtnSale = nullptr, *mBtnCraft = nullptr;
    bool mOnSale = true, mAutoCraft = false;
};

template <class T>
class ShopSettingDialog : public Screen<T>, public ShopSettings {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mSlider", &ShopSettingDialog::mSlider);
        layout.Member("mPercent", &ShopSettingDialog::mPercent);
        layout.Member("mBtnSale", &ShopSettingDialog::mBtnSale);
        layout.Press("valueChanged", [](T& dialog, Node*, int) { dialog.ShowState(); });
        layout.Press("OnAutoSale", [](T& dialog, Node*, int) {
            dialog.mOnSale = !dialog.mOnSale;
            dialog.ShowState();
            dialog.Explain();
        });
        layout.Press("OnYes", [](T& dialog, Node*, int) {
            dialog.Store(dialog.Tag());
            dialog.Remove();
        });
        layout.Press("OnNo", [](T& dialog, Node*, int) { dialog.Remove(); });
    }
    ShopSettingDialog() { this->TakeAllTouches(); }

protected:
    void OnEntered() override;
};

class UIShopSettingDlg : public ShopSettingDialog<UIShopSettingDlg> {
public:
    static void Bind(Binder<UIShopSettingDlg>& layout);
    void Explain() const {}
};
class UIShopSettingDlg2 : public ShopSettingDialog<UIShopSettingDlg2> {
public:
    void Explain() const;
};
