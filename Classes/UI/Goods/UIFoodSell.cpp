/*
 * Lists the food of one category, shows the chosen one beside the list and lets the player set its
 * price or take it off sale. OnEntered collects the ids once, and cells and handlers look the rest
 * up by id. Price and state are kept behind Helper, so after a new price Choose runs again to show
 * it.
 */
#include "UIFoodSell.h"

#include "Director.h"
#include "Fill.h"
#include "Market.h"
#include "UICropProcess.h"
#include "UISetPrice.h"
#include "foodConfig.h"

void UIFoodSell::Bind(Binder<UIFoodSell>& layout) {
    layout.Member("mContainer", &UIFoodSell::mContainer);
    layout.Member("mName", &UIFoodSell::mName);
    layout.Member("mIntro", &UIFoodSell::mIntro);
    layout.Member("mBaseCoin", &UIFoodSell::mBaseCoin);
    layout.Member("mCoin", &UIFoodSell::mCoin);
    layout.Member("mBtnOpen", &UIFoodSell::mBtnOpen);
    layout.Press("OnOpen", &UIFoodSell::OnOpen);
    layout.Press("OnSetPrice", &UIFoodSell::OnSetPrice);
}

void UIFoodSell::OnEntered() {
    // Keeps the food whose category equals the screen's tag, which therefore has to be set before
    // the screen is entered.
    for (const foodConfig& food : foodConfigMgr::Instance())
        if (food.category == Tag()) mFoods.push_back(food.id);
    mContainer->SetCells<UICropProcessItem>("UICropProcessItem.ccbi", [this](UICropProcessItem& cell, int index) {
        const foodConfig& food = foodConfigMgr::Instance()[mFoods[index]];
        cell.UpdateInfo(food.id, food.name, Helper::GetFoodPrice(food.id, 100), food.id == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) { Choose(mFoods[index]); });
    mContainer->Show(mFoods);
    mName->Parent()->SetVisible(!mFoods.empty());
    // An empty list has no front, so nothing is chosen then.
    if (!mFoods.empty()) Choose(mFoods.front());
}

void UIFoodSell::Choose(int food) {
    const foodConfig& row = foodConfigMgr::Instance()[food];
    mContainer->Choose(food);
    UpdateLable(mName, row.name);
    UpdateLable(mIntro, row.description);
    UpdateCoin(mBaseCoin, row.coinCost);
    UpdateCoin(mCoin, Helper::GetFoodPrice(food, 100));
    mBtnOpen->SetVisible(Helper::GetFoodState(food));
}

void UIFoodSell::OnOpen(Node*, int) {
    // The switch returns the new state, which the tick shows directly.
    mBtnOpen->SetVisible(Helper::SwitchFoodState(mContainer->Chosen()));
}

void UIFoodSell::OnSetPrice(Node*, int) {
    const int food = mContainer->Chosen();
    auto setter = UISetPrice::createNode("UISetPrice.ccbi");
    setter->SetPrice(foodConfigMgr::Instance()[food].coinCost, Helper::GetFoodPrice(food, 100), true);
    // Price and callback are set before Add, as the move leaves setter empty.
    setter->SetCallBk(this, &UIFoodSell::UpdatePrice);
    Director::Instance().RunningScene()->Add(std::move(setter));
}

void UIFoodSell::UpdatePrice(int price) {
    Helper::SetFoodPrice(mContainer->Chosen(), price);
    // The food stays the same; choosing it again renews the price beside the list.
    Choose(mContainer->Chosen());
}
