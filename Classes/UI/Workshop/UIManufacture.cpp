/*
 * Lets the player pick a recipe for one part of the gear and make several pieces of it, at once or
 * as a batch order. Control runs down a chain: ShowItems builds the list, UpdateItemInfo makes one
 * recipe current, ShowSelectItems sets the forged gear and valueChanged1 redraws what hangs on the
 * number. Each step ends by calling the next, so a change enters at its own level and what lies
 * below follows. The steps share mRecipe, where 0 means that nothing is chosen, and mGear.
 */
#include "UIManufacture.h"

#include <algorithm>

#include "Batch.h"
#include "BatchDialogs.h"
#include "Craft.h"
#include "CraftList.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "GoodsCells.h"
#include "Maths.h"
#include "Messages.h"
#include "News.h"
#include "Storekeeping.h"
#include "UICraftRes.h"
#include "UIEquipLabel.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "itemConfig.h"

void UIManufacture::Bind(Binder<UIManufacture>& layout) {
    layout.Member("mContainer", &UIManufacture::mContainer);
    layout.Member("mBg", &UIManufacture::mBg);
    layout.Member("mCheck", &UIManufacture::mCheck);
    layout.Member("mBtnMake", &UIManufacture::mBtnMake);
    layout.Members("mBtnSel", &UIManufacture::mBtnSels);
    layout.Member("mBar", &UIManufacture::mBar);
    layout.Member("mCurNum", &UIManufacture::mCurNum);
    layout.Member("mNeedCoin", &UIManufacture::mNeedCoin);
    layout.Member("mText0", &UIManufacture::mText0);
    layout.Member("mText1", &UIManufacture::mText1);
    layout.Member("mCost", &UIManufacture::mCost);
    layout.Press("OnHide", &UIManufacture::OnHide);
    layout.Press("OnSelect", &UIManufacture::OnSelect);
    layout.Press("OnMaking", &UIManufacture::OnMaking);
    layout.Press("OnBatch", &UIManufacture::OnBatch);
    layout.Press("OnAddItem", &UIManufacture::OnAddItem);
    layout.Press("valueChanged1", &UIManufacture::valueChanged1);
}

void UIManufacture::OnEntered() {
    Helper::LearnShopRecipes();
    // The cells look recipes up by index as they are drawn, so mRecipes has to match what the
    // container was last given. ShowItems therefore changes both together.
    mContainer->SetCells<UIManufactureItem>("UIManufactureItem.ccbi", [this](UIManufactureItem& cell, int index) {
        cell.UpdateItemInfo(mRecipes[index], mRecipes[index] == mRecipe);
    });
    mContainer->SetPress([this](int index) {
        UpdateItemInfo(mRecipes[index]);
        // UpdateItemInfo has just made the pressed recipe the current one, so this asks about that
        // one and not the one chosen before.
        if (DataManager::Instance()->IsManufacture(mRecipe)) UIManufactureBatchTime::Show(mRecipe);
    });
    Hear(News::TabChosen, [this](const Event& tab) { OpenTab(tab.Number()); });
    constexpr int allGear = 5;
    if (UIEquipLabel::Self()) UIEquipLabel::Self()->ShowMenu(allGear);
    ShowItems();
}

void UIManufacture::OnLeaving() {
    if (Parent()) Parent()->Play("show");
    DataManager::Instance()->Save(true);
}

// Parts run from 1 to 6 and other numbers are ignored. If the shop for the part isn't built, the
// old tab and its list stay as they were.
void UIManufacture::OpenTab(int part) {
    constexpr int noWeaponShop = 2083;  // and then the other two
    if (part < 1 || part > 6) return;
    const int shop = Helper::ShopOf(part);
    // The message code moves with the shop's id: WeaponShop itself gives 2083, an id one higher
    // gives 2084. The shops' ids and their texts must therefore stay in the same order.
    if (DataManager::Instance()->BuildingLevel(shop) < 1)
        return UITextTip::Say(noWeaponShop + shop - Building::WeaponShop);
    mPart = part;
    ShowItems();
}

void UIManufacture::ShowItems() {
    mRecipes = Helper::CraftList(Helper::ShopOf(mPart), 0, mInStock);
    // The list comes for a whole shop, which can serve several parts, so recipes for other parts
    // than the open one are dropped here.
    std::erase_if(mRecipes, [this](int recipe) { return itemConfig::Of(recipe).part != mPart; });
    if (mCheck) mCheck->SetHighlighted(mInStock);
    if (mBg) mBg->SetVisible(!mRecipes.empty());
    mContainer->ShowAnew(mRecipes);
    // An empty list passes on 0, with which UpdateItemInfo stops early and leaves the labels as
    // they are; mBg has been hidden by then.
    UpdateItemInfo(mRecipes.empty() ? 0 : mRecipes.front());
}

// mRecipe has to be set before Refresh, because the cells compare themselves with it to find out
// which one is marked.
void UIManufacture::UpdateItemInfo(int recipe) {
    mRecipe = recipe;
    mContainer->Refresh();
    if (recipe == 0) return;
    const std::vector<int>& known = DataManager::Instance()->formula;
    for (int i = 0; i < 5; ++i) {
        // Qualities count from 1 and the pictures from 2: for i = 0 this looks for quality 1 and
        // shows UI40012.png, or UI40012_2.png if the recipe is known.
        const bool isKnown = std::ranges::count(known, itemConfig::KeyOf(itemConfig::IdOf(recipe), i + 1)) > 0;
        UpdateFrame(mBtnSels[i], Format("UI4001%d%s.png", i + 2, isKnown ? "_2" : ""));
        if (mBtnSels[i]) mBtnSels[i]->SetEnabled(isKnown);
    }
    const int most = Helper::CalMaxMakeNum(recipe);
    if (mBar) {
        // With materials for 7 pieces the slider runs from 1 to 7. With materials for none, both
        // ends are 0, as the minimum must not lie above the maximum.
        mBar->SetMinimum(std::min(most, 1));
        mBar->SetMaximum(static_cast<float>(most));
        mBar->SetValue(1);
    }
    // One listed recipe under way is enough to disable the button, whichever recipe is chosen.
    const bool atWork =
        std::ranges::any_of(mRecipes, [](int listed) { return DataManager::Instance()->IsManufacture(listed); });
    if (mBtnMake) mBtnMake->SetEnabled(!atWork);
    // Gear picked for the recipe before is dropped, and the number, price and cost are redrawn on
    // the way.
    ShowSelectItems({});
}

// Counts as 1 without a slider. The slider's range is 0 to 0 when materials suffice for none, so
// those who work out a price raise the number to at least 1.
int UIManufacture::Number() const {
    return mBar ? Cut(mBar->Value()) : 1;
}

// The likely quality depends on recipe and gear, but not on the number, so it is worked out here
// and not at each move of the slider. mGear must be set first, since both calls below use it.
void UIManufacture::ShowSelectItems(std::vector<int> gear) {
    mGear = std::move(gear);
    ShowQuality(mText0, mText1, Helper::LikelyQuality(mRecipe, mGear));
    valueChanged1(nullptr, ValueChanged);
}

// Serves the slider and is also called directly by ShowSelectItems. With 3 of 7 at 20 coins it
// shows 3/7 and 60; with 0 of 0 it still shows the price of one piece.
void UIManufacture::valueChanged1(Node*, int) {
    if (mRecipe == 0) return;
    const int number = Number();
    UpdateLable(mCurNum, Format("%d/%d", number, Helper::CalMaxMakeNum(mRecipe)));
    UpdateNeedCoin(mNeedCoin, std::max(number, 1) * Helper::CraftCoins(mRecipe));
    if (mCost) mCost->UpdateInfo(mRecipe, std::max(number, 1), mGear);
}

void UIManufacture::OnHide(Node*, int) {
    mInStock = !mInStock;
    ShowItems();
}

// Tag 2 leads to quality 3 of the same item, by the same sum as for the buttons in UpdateItemInfo.
// The new recipe need not be in mRecipes; then no cell is marked.
void UIManufacture::OnSelect(Node* sender, int) {
    if (sender && mRecipe != 0) UpdateItemInfo(itemConfig::KeyOf(itemConfig::IdOf(mRecipe), sender->Tag() + 1));
}

// Coins are looked at before materials, and the result is shown only if the pieces were made. The
// update at the end is needed because stocks have changed: it works out the maximum anew, sets the
// slider back to 1 and empties the gear.
void UIManufacture::OnMaking(Node*, int) {
    const int number = Number();
    if (!DataManager::Instance()->CanPayCoins(std::max(number, 1) * Helper::CraftCoins(mRecipe))) return;
    if (!Helper::MakeAtOnce(mRecipe, number)) return UITextTip::Say(Helper::kNoMaterials);
    UIManufactureResult2::Show(mRecipe, number);
    UpdateItemInfo(mRecipe);
}

void UIManufacture::OnBatch(Node*, int) {
    if (mRecipe != 0) UIManufactureBatch::Show(mRecipe, mGear);
}

void UIManufacture::OnAddItem(Node*, int) {
    if (mRecipe != 0) UIManufactureSelect::Show(mRecipe);
}

void UIManufactureItem::Bind(Binder<UIManufactureItem>& layout) {
    layout.Member("mBtn", &UIManufactureItem::mBtn);
    layout.Member("mQuality", &UIManufactureItem::mQuality);
    layout.Member("mIcon", &UIManufactureItem::mIcon);
    layout.Member("mState", &UIManufactureItem::mState);
    layout.Member("mName", &UIManufactureItem::mName);
    layout.Member("mLevel", &UIManufactureItem::mLevel);
    layout.Member("mNum", &UIManufactureItem::mNum);
    layout.Member("mMakeNum", &UIManufactureItem::mMakeNum);
    layout.Press("OnClick", &UIManufactureItem::OnClick);
}

// The recipe's number serves here as the key of its row and also as the item's id for picture and
// bag. Medals differ: their rows name the item in itemId.
void UIManufactureItem::UpdateItemInfo(int recipe, bool chosen) {
    const DataManager& town = *DataManager::Instance();
    const formulaConfig& row = formulaConfigMgr::Instance()[recipe];
    UpdateFrame(mBtn, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateFrame(mQuality, Format("p_%d.png", row.quality));
    UpdateFrame(mIcon, GoodsPicture(recipe));
    UpdateLable(mName, row.name);
    UpdateLable(mLevel, Format("Lv.%d", row.lv));
    UpdateLable(mNum, Format("%'d", DataHelper::CountOf(town.bag, recipe)));
    UpdateLable(mMakeNum, Format("+%d", Helper::CalMaxMakeNum(recipe)));
    if (mState) mState->SetVisible(town.IsManufacture(recipe));
}

void UIManufactureCost::Bind(Binder<UIManufactureCost>& layout) {
    layout.Member("mQulity", &UIManufactureCost::mQulity);
    layout.Member("mIcon", &UIManufactureCost::mIcon);
    layout.Member("mRes", &UIManufactureCost::mRes);
    layout.Member("mPieces", &UIManufactureCost::mPieces);
}

void UIManufactureCost::UpdateInfo(int recipe, int count, const std::vector<int>& gear) {
    // Kept as a copy because the cells read it by index when they are drawn, which can be after
    // the caller's list has changed.
    mGear = gear;
    UpdateFrame(mQulity, Format("p_%d.png", itemConfig::QualityOf(recipe)));
    UpdateFrame(mIcon, GoodsPicture(recipe));
    if (mRes) mRes->UpdateInfo(recipe, count);
    if (!mPieces) return;
    mPieces->SetCells<UIHeroBagItemE>("UIHeroBagItemE.ccbi",
                                      [this](UIHeroBagItemE& cell, int index) { cell.UpdateInfo(mGear[index]); });
    mPieces->Show(mGear);
}
