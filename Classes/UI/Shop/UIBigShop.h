// The diamond shop: its products by page, with what each brings and costs. Its tag is the page that is open.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

struct tokenshopConfig;

class UIBigShop : public Screen<UIBigShop> {
public:
    static void Bind(Binder<UIBigShop>& layout);

    void LoadItems(int page);
    void UpdateRewardBtnState();  // shown while a paid order waits to be claimed

private:
    void OnEntered() override;
    void OnLeaving() override;

    CellGrid* mContainer = nullptr;
    Node *mTabs = nullptr, *mBtnReward = nullptr;
    std::vector<const tokenshopConfig*> mProducts;
};

class UIBigShopItem : public Screen<UIBigShopItem> {
public:
    static void Bind(Binder<UIBigShopItem>& layout);
    void ShowItemInfo(const tokenshopConfig& product);

private:
    Sprite *mIcon = nullptr, *mMoney = nullptr;
    Label *mNum = nullptr, *mTitle = nullptr, *mName = nullptr;
    Node* mExtraReward = nullptr;
    Button* mBuy = nullptr;
};

// Asks before the product that is its tag is bought.
class UIBigShopDlg : public Screen<UIBigShopDlg> {
public:
    static void Bind(Binder<UIBigShopDlg>& layout);
    void OnYes(Node* sender, int event);

private:
    void OnEntered() override;

    Sprite *mIcon = nullptr, *mMoney = nullptr;
    Label *mIntro = nullptr, *mPrice = nullptr;
    Node* mExtraReward = nullptr;
};

// A paid order that has not arrived, for the player to claim.
class UIPayReward : public Screen<UIPayReward> {
public:
    static void Bind(Binder<UIPayReward>& layout);

private:
    void OnEntered() override;
    Sprite* mIcon = nullptr;
    Label* mText = nullptr;
};
