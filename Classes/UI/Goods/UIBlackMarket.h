// What smugglers have brought this month: materials that the town knows, at two and a half times their price.
#pragma once
#include <optional>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"
#include "UIAmountDlg.h"

class UINewMaterialnfo;

class UIBlackMarket : public Screen<UIBlackMarket> {
public:
    static void Bind(Binder<UIBlackMarket>& layout);
    void OnRefresh(Node* sender, int event);

private:
    void OnEntered() override;
    void Load();
    void Choose(int material);
    void OnBuy(Node*, int);
    std::optional<UIAmountDlg::Question> HowMany();
    void Buy(int amount);

    CellGrid* mContainer = nullptr;
    UINewMaterialnfo* mInfo = nullptr;
    Button* mBtnBuy = nullptr;
    Label *mCurSpace = nullptr, *mTip = nullptr;
    std::vector<int> mMaterials, mLacking;
    int mWanted = 0;  // what the player is asked about
};

class UIBlackMarketItem : public Screen<UIBlackMarketItem> {
public:
    static void Bind(Binder<UIBlackMarketItem>& layout);
    void UpdateInfo(int material, bool chosen, bool lacking);  // whether the town needs more of it

private:
    NineSlice* mBk = nullptr;
    Sprite* mEquipment = nullptr;
    Label *mName = nullptr, *mPrice = nullptr, *mBagNum = nullptr, *mBuyNum = nullptr;
};
