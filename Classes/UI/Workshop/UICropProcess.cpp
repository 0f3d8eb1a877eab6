/*
 * Two farm screens: one cooks foods in portions, the other switches crops on and off. Both list
 * their goods in a grid of the same cells, and the grid itself remembers the chosen id. In the
 * cooking screen a press passes the food to the info panel, where the slider sets the portions and
 * each move recalculates time, price and ingredients. After cooking, the panel and then the grid
 * are brought up to date, because the stock has changed.
 */
#include "UICropProcess.h"

#include <algorithm>

#include "Farming.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "GoodsCells.h"
#include "Maths.h"
#include "TownState.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "corpConfig.h"
#include "foodConfig.h"
#include "materialConfig.h"

void UICropProcessItem::Bind(Binder<UICropProcessItem>& layout) {
    layout.Member("mBtn", &UICropProcessItem::mBtn);
    layout.Member("mIcon", &UICropProcessItem::mIcon);
    layout.Member("mNum", &UICropProcessItem::mNum);
    layout.Member("mName", &UICropProcessItem::mName);
    layout.Member("mNeedCoin", &UICropProcessItem::mNeedCoin);
    layout.Press("OnSelect", &UICropProcessItem::OnSelect);
}

// Takes plain values and no config row, so foods and crop ingredients can share the cell.
void UICropProcessItem::UpdateInfo(int good, std::string_view name, int coins, bool chosen) {
    UpdateFrame(mBtn, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateFrame(mIcon, Format("%d.png", good));
    UpdateLable(mNum, Format("%'d", DataHelper::CountOf(OpenTown().bag, good)));
    UpdateLable(mName, name);
    UpdateCoin(mNeedCoin, coins);
}

void UICropProcess::Bind(Binder<UICropProcess>& layout) {
    layout.Member("mContainer", &UICropProcess::mContainer);
    layout.Member("mInfo", &UICropProcess::mInfo);
}

void UICropProcess::OnEntered() {
    for (const foodConfig& food : foodConfigMgr::Instance()) mFoods.push_back(food.id);
    mContainer->SetCells<UICropProcessItem>("UICropProcessItem.ccbi", [this](UICropProcessItem& cell, int index) {
        const foodConfig& food = foodConfigMgr::Instance()[mFoods[index]];
        cell.UpdateInfo(food.id, food.name, food.coinCost, food.id == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) {
        // Choosing marks the cell in the grid; the panel keeps its own copy of the id and has to
        // be told separately.
        mContainer->Choose(mFoods[index]);
        mInfo->UpdateInfo(mFoods[index]);
    });
    // Chosen before the grid is shown, so the first cell is already marked when it is drawn. The
    // list must not be empty, as front() needs an element.
    mContainer->Choose(mFoods.front());
    mContainer->Show(mFoods);
    mInfo->UpdateInfo(mFoods.front());
}

void UICropProcessItemInfo::Bind(Binder<UICropProcessItemInfo>& layout) {
    layout.Member("mIcon", &UICropProcessItemInfo::mIcon);
    layout.Member("mName", &UICropProcessItemInfo::mName);
    layout.Member("mIntro", &UICropProcessItemInfo::mIntro);
    layout.Member("mCurNum", &UICropProcessItemInfo::mCurNum);
    layout.Member("mTime", &UICropProcessItemInfo::mTime);
    layout.Member("mNeedCoin", &UICropProcessItemInfo::mNeedCoin);
    layout.Members("mContidon", &UICropProcessItemInfo::mNeeds);
    layout.Member("mBar", &UICropProcessItemInfo::mBar);
    layout.Member("mBtnMake", &UICropProcessItemInfo::mBtnMake);
    layout.Press("valueChanged1", &UICropProcessItemInfo::valueChanged1);
    layout.Press("OnMaking", &UICropProcessItemInfo::OnMaking);
}

void UICropProcessItemInfo::UpdateInfo(int food) {
    mFood = food;
    const foodConfig& row = foodConfigMgr::Instance()[food];
    const int most = Helper::MostPortions(food);
    UpdateFrame(mIcon, Format("%d.png", food));
    UpdateLable(mName, row.name);
    UpdateLable(mIntro, row.description);
    // The first row is the farm itself; the ingredients follow from row 1.
    mNeeds[0]->UpdateBuildInfo(Building::Farm, 1);
    // The minimum drops to 0 when nothing can be cooked: 0 possible portions give a range of 0 to
    // 0, and 5 give 1 to 5.
    mBar->SetMinimum(static_cast<float>(std::min(most, 1)));
    mBar->SetMaximum(static_cast<float>(most));
    mBar->SetValue(1);
    if (mBtnMake) mBtnMake->SetEnabled(most > 0);
    // Called directly, so the labels are right even if setting the slider reports no change, as
    // when it already stood at 1.
    valueChanged1(mBar, ValueChanged);
}

void UICropProcessItemInfo::valueChanged1(Node*, int) {
    // The slider may report a change before any food was set; -1 has no row to look up.
    if (mFood == -1) return;
    const foodConfig& row = foodConfigMgr::Instance()[mFood];
    // Time, price and ingredients are shown for at least one portion. With nothing to cook the
    // count reads 0/0, but the player still sees what one portion takes.
    const int portions = std::max(Cut(mBar->Value()), 1);
    UpdateLable(mCurNum, Format("%d/%d", Cut(mBar->Value()), Helper::MostPortions(mFood)));
    UpdateTime(mTime, portions * row.duration);
    UpdateNeedCoin(mNeedCoin, portions * row.coinCost);
    for (size_t i = 0; i < row.ingredients.size(); ++i)
        mNeeds[i + 1]->UpdateInfo(row.ingredients[i].id, row.ingredients[i].num, portions);
}

void UICropProcessItemInfo::OnMaking(Node*, int) {
    // If cooking fails, the slider and the labels stay as they were.
    if (!Helper::Cook(mFood, Cut(mBar->Value()))) return;
    // Works out anew how many portions the remaining stock allows and puts the slider back to 1.
    UpdateInfo(mFood);
    if (UICropProcess::Self()) UICropProcess::Self()->Refresh();
}

void UICropTask::Bind(Binder<UICropTask>& layout) {
    layout.Member("mContainer", &UICropTask::mContainer);
    layout.Member("mIcon", &UICropTask::mIcon);
    layout.Member("mName", &UICropTask::mName);
    layout.Member("mIntro", &UICropTask::mIntro);
    layout.Member("mTime", &UICropTask::mTime);
    layout.Member("mCoin", &UICropTask::mCoin);
    layout.Member("mBtnOpen", &UICropTask::mBtnOpen);
    layout.Press("OnOpen", &UICropTask::OnOpen);
}

void UICropTask::OnEntered() {
    constexpr int ingredients = 8;
    for (const materialConfig& material : materialConfigMgr::Instance().Group(ingredients))
        mIngredients.push_back(material.id);
    mContainer->SetCells<UICropProcessItem>("UICropProcessItem.ccbi", [this](UICropProcessItem& cell, int index) {
        const int id = mIngredients[index];
        // Prices and times belong to the crop, so the ingredient's id is first turned into the
        // crop's; name and picture come from the ingredient.
        const int coins = corpConfigMgr::Instance()[Helper::CropOf(id)].coinCost;
        cell.UpdateInfo(id, DataHelper::FindMaterial(id)->name, coins, id == mContainer->Chosen());
    });
    mContainer->SetPress([this](int index) {
        // Must come before UpdateInfo, which takes no id and reads the grid's choice.
        mContainer->Choose(mIngredients[index]);
        UpdateInfo();
    });
    mContainer->Choose(mIngredients.front());
    mContainer->Show(mIngredients);
    UpdateInfo();
}

void UICropTask::UpdateInfo() {
    const int id = mContainer->Chosen();
    const corpConfig& crop = corpConfigMgr::Instance()[Helper::CropOf(id)];
    UpdateFrame(mIcon, GoodsPicture(id));
    UpdateLable(mName, DataHelper::FindMaterial(id)->name);
    UpdateLable(mIntro, DataHelper::FindMaterial(id)->description);
    UpdateTime(mTime, crop.duration);
    UpdateCoin(mCoin, crop.coinCost);
    // The picture is taken from the crop's present state each time, so it also fits after another
    // ingredient is chosen.
    UpdateFrame(mBtnOpen, Helper::IsCropOpen(id) ? "switch_on.png" : "switch.png");
}

void UICropTask::OnOpen(Node*, int) {
    Helper::SwitchCrop(mContainer->Chosen());
    // Reads the state back after the switch, so the button shows what really holds and not what
    // was intended.
    UpdateInfo();
}
