/*
 * Runs the crafting screen for one building: a filtered list of recipes, the details and prices of
 * the chosen one, and the queue of jobs. OnEntered settles the building and fills both grids;
 * afterwards Choose changes the selection, LoadItems1 rebuilds the recipes and LoadItems2 the
 * queue. Cells read mRecipes and mRecipe when they are drawn, so both must be up to date before a
 * grid is shown or refreshed. Starting a job first collects finished work, then needs a free
 * place, coins and materials, in that order.
 */
#include "UICraft.h"

#include <algorithm>

#include "Batch.h"
#include "Craft.h"
#include "CraftCells.h"
#include "CraftDialogs.h"
#include "CraftList.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "News.h"
#include "Roster.h"
#include "UIConfirmDlg.h"
#include "UICraftRes.h"
#include "UIFoodExpGroup.h"
#include "UINewEquInfo.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {
constexpr int kNoSpace = 2212, kHeroLevel = 2269, kMorePlaces = 2363;

// Tags 1 to 3 are short forms for the gear shops; any other tag already is the building's id.
int BuildingOf(int tag) {
    switch (tag) {
        case 1:
            return Building::WeaponShop;
        case 2:
            return Building::ArmourShop;
        case 3:
            return Building::JewelleryShop;
        default:
            return tag;
    }
}
}  // namespace

void UICraft::Bind(Binder<UICraft>& layout) {
    layout.Member("mContainer", &UICraft::mContainer);
    layout.Member("mContainer2", &UICraft::mContainer2);
    layout.Member("mBg", &UICraft::mBg);
    layout.Member("mBtnMake", &UICraft::mBtnMake);
    layout.Member("mCheckBtn", &UICraft::mCheckBtn);
    layout.Member("mLike", &UICraft::mLike);
    layout.Members("mFoodType", &UICraft::mFoodTypes);
    layout.Member("mNeedCoin", &UICraft::mNeedCoin);
    layout.Member("mAllCoins", &UICraft::mAllCoins);
    layout.Member("mTip", &UICraft::mTip);
    layout.Member("mText", &UICraft::mText);
    layout.Member("mCount", &UICraft::mCount);
    layout.Member("mEmpty", &UICraft::mEmpty);
    layout.Member("mRes", &UICraft::mRes);
    layout.Member("mGear", &UICraft::mGear);
    layout.Member("mProp", &UICraft::mProp);
    layout.Member("mFood", &UICraft::mFood);
    layout.Press("OnMaking", &UICraft::OnMaking);
    layout.Press("OnEquMax", &UICraft::OnEquMax);
    layout.Press("OnFoodType", &UICraft::OnFoodType);
    layout.Press("OnLike", &UICraft::OnLike);
    layout.Press("OnHide", &UICraft::OnHide);
}

void UICraft::OnEntered() {
    mBuilding = BuildingOf(Tag());
    // Comes before the lists are loaded, so that recipes learned now can appear in them.
    Helper::LearnShopRecipes();
    const bool sellsGear = mBuilding <= Building::JewelleryShop;
    UpdateLable(mTip, sellsGear ? Helper::TextFromCode(kHeroLevel, Helper::AvgLevel()) : "");
    // Without both grids neither the lists nor the updates are set up, as the methods below use
    // the grids unchecked.
    if (!mContainer || !mContainer2) return;
    mContainer->SetCells<UICraftItem1>("UICraftItem1.ccbi", [this](UICraftItem1& cell, int index) {
        cell.UpdateInfo(mBuilding, mRecipes[index], mRecipes[index] == mRecipe);
    });
    mContainer->SetPress([this](int index) { Choose(mRecipes[index]); });
    mContainer2->SetCells<UICraftItem2>("UICraftItem2.ccbi",
                                        [this](UICraftItem2& cell, int index) { cell.UpdateInfo(mBuilding, index); });
    LoadItems1();
    LoadItems2();
    KeepUp(*this, [this] { Follow(); });
    Hear(News::BuildingCompleted, [this](const Event& building) {
        // Completion of other buildings changes nothing here. For this one only the queue is
        // reloaded at once; the recipe list is rebuilt in Follow.
        if (building.Number() != mBuilding) return;  // a larger shop has more recipes and places
        Helper::LearnShopRecipes();
        LoadItems2();
    });
}

// Materials come and go, and with them what can be made.
void UICraft::Follow() {
    // Unlike LoadItems1, this updates the shown list and leaves the selection alone, so the player
    // isn't thrown back to the first recipe.
    mRecipes = InPlace(mRecipes, Helper::CraftList(mBuilding, mFoodType, mInStock), kExistsForever);
    UpdateEmpty(mEmpty, Helper::kNoMaterials, mRecipes.empty());
    mContainer->Show(mRecipes);
    // Only when nothing was chosen, as after an empty list, is the first recipe taken. Otherwise
    // the details are drawn again, because stocks and prices may have changed.
    if (mRecipe == 0 && !mRecipes.empty()) return DoSelect(mRecipes.front());
    ShowRecipe();
}

void UICraft::LoadItems1() {
    // Starts afresh after a change of filter: the grid is shown anew and the first recipe becomes
    // the chosen one.
    mRecipes = Helper::CraftList(mBuilding, mFoodType, mInStock);
    for (int type = 0; type < 3; ++type)
        if (mFoodTypes[type]) mFoodTypes[type]->SetHighlighted(type == mFoodType);
    if (mCheckBtn) mCheckBtn->SetHighlighted(mInStock);
    UpdateEmpty(mEmpty, Helper::kNoMaterials, mRecipes.empty());
    mContainer->ShowAnew(mRecipes);
    // Zero means no recipe; Choose then hides the details.
    DoSelect(mRecipes.empty() ? 0 : mRecipes.front());
}

void UICraft::LoadItems2() {
    const int places = Helper::CraftPlaces(mBuilding);
    const auto held = static_cast<int>(DataManager::Instance()->craft[mBuilding].size());
    UpdateLable(mCount, Format("%d", places));
    // Shows whichever is larger. With 4 places held and 6 possible there are 6 cells, and the last
    // two present themselves as for sale.
    mContainer2->Show(std::max(held, places));
}

void UICraft::DoSelect(int recipe) {
    // A recipe that isn't in the current list is ignored and the selection stays. Zero is let
    // through to clear it.
    if (recipe != 0 && std::ranges::count(mRecipes, recipe) == 0) return;
    Choose(recipe);
    BringIntoView(recipe);
}

void UICraft::Choose(int recipe) {
    // Set before the grid is refreshed, since each cell compares its recipe with mRecipe to draw
    // itself as chosen.
    mRecipe = recipe;
    if (mBg) mBg->SetVisible(recipe != 0);
    mContainer->Refresh();
    ShowRecipe();
}

Node* UICraft::BringIntoView(int recipe) {
    const auto place = std::ranges::find(mRecipes, recipe);
    // The search covers the list as it is filtered now, so a recipe hidden by the food type or the
    // stock filter also gives null.
    if (place == mRecipes.end()) return nullptr;
    const auto index = static_cast<int>(place - mRecipes.begin());
    mContainer->BringIntoView(index);
    return mContainer->CellAt(index);
}

void UICraft::ShowRecipe() {
    const int recipe = mRecipe;
    if (recipe == 0) return;
    const bool isGear = mGear != nullptr, open = Helper::IsCraftOpen(mBuilding, recipe);
    // The layout decides which details exist: whichever of the gear, prop and food panels it lacks
    // stays null and is skipped.
    if (isGear) {
        mGear->UpdateInfo(recipe);
        mGear->HideIntro();
    }
    if (mProp) mProp->UpdateInfo(recipe);
    if (mFood) mFood->UpdateInfo(itemConfig::Of(recipe));
    if (mRes) mRes->UpdateInfo(recipe);
    ShowPrices();
    // equLike holds the unliked recipes, so being absent from it means liked.
    const bool liked = std::ranges::count(DataManager::Instance()->equLike, recipe) == 0;
    UpdateFrame(mLike, liked ? "heart.png" : "heart_off.png");
    if (mBtnMake) mBtnMake->SetVisible(open);
    // Ten recipe levels make one building level: a recipe of level 25 asks for level 2.
    const int level = formulaConfigMgr::Instance()[recipe].lv / 10;
    UpdateLable(mText, open ? "" : Helper::LevelAndName(level, Helper::GetBuildName(mBuilding)));
}

void UICraft::ShowPrices() {
    // Finished jobs count as free too, because OnMaking collects them before it looks for a place.
    const auto places = std::ranges::count_if(DataManager::Instance()->craft[mBuilding], [](const auto& place) {
        return place.formulaId < 1 || place.seconds <= 0;
    });
    const int price = Helper::CraftCoins(mRecipe);
    // Limited by materials and by places, but never below 1: materials for 5 and 2 places give 2,
    // materials for none still give 1. The upper bound is raised to 1 as well, because std::clamp
    // is undefined when it lies below the lower one.
    mPieces = std::clamp(Helper::CalMaxMakeNum(mRecipe), 1, std::max(static_cast<int>(places), 1));
    UpdateNeedCoin(mNeedCoin, price);
    UpdateNeedCoin(mAllCoins, price * mPieces);
}

int UICraft::FindCraftId(int part) const {
    const auto found = std::ranges::find_if(mRecipes, [&](int recipe) { return itemConfig::Of(recipe).part == part; });
    return found == mRecipes.end() ? -1 : *found;
}

void UICraft::ClickItems2ByIndex(int index) {
    // A cell that isn't there gives null, and the call does nothing.
    if (auto* cell = dynamic_cast<UICraftItem2*>(mContainer2->CellAt(index))) cell->OnClick(nullptr, Released);
}

void UICraft::CollectFinished() {
    std::vector<std::pair<int, int>> gains;
    // Scrolling and the pop-up are separate: work can be collected without bringing any research
    // points.
    if (Helper::CollectCraft(mBuilding, gains)) mContainer2->ScrollTo(0);  // to what is at work now
    if (!gains.empty()) UICraftResult::Show(gains, false);
}

void UICraft::Refresh() {
    LoadItems2();
    // Choosing the same recipe again repaints the cells and works out the prices anew.
    Choose(mRecipe);
}

int UICraft::FreePlace() const {
    const auto& places = DataManager::Instance()->craft[mBuilding];
    // A finished job still holds its place until it is collected, so CollectFinished has to run
    // first for that place to be found.
    const auto free = std::ranges::find_if(places, [](const auto& place) { return place.formulaId < 1; });
    return free == places.end() ? -1 : static_cast<int>(free - places.begin());
}

void UICraft::OnMaking(Node*, int) {
    if (mRecipe == 0) return;
    CollectFinished();
    const int place = FreePlace();
    if (place == -1) {
        UITextTip::Say(kNoSpace);
    } else if (DataManager::Instance()->CanPayCoins(Helper::CraftCoins(mRecipe))) {
        // A failed start opens the offer to buy what is missing. The dialog gets the recipe as its
        // tag and calls OnMaking again once the purchase succeeds.
        if (Helper::StartCraft(mBuilding, place, mRecipe))
            mContainer2->BringIntoView(place);
        else
            Director::Instance().RunningScene()->Add(UICraftBuyRes::createNode("UICraftBuyRes.ccbi"), 0, mRecipe);
    }
    // Runs whether or not a job was started, since collecting alone may have changed the queue.
    Refresh();
}

void UICraft::OnEquMax(Node* sender, int event) {
    if (mRecipe == 0) return;
    // Must be read before OnMaking, whose refresh works out mPieces anew. With 3 pieces, OnMaking
    // starts one and the loop at most 2 more.
    int more = mPieces - 1;   // than the first one
    OnMaking(sender, event);  // says why not, or asks
    while (more > 0 && Helper::StartCraft(mBuilding, FreePlace(), mRecipe)) --more;
    Refresh();
}

void UICraft::OnFoodType(Node* sender, int) {
    if (sender) ShowFood(sender->Tag());
}

void UICraft::ShowFood(int type) {
    // Pressing the type already shown keeps the selection and scroll position, which LoadItems1
    // would reset.
    if (type == mFoodType) return;
    mFoodType = type;
    LoadItems1();
}

void UICraft::OnLike(Node*, int) {
    std::vector<int>& unliked = DataManager::Instance()->equLike;
    // A toggle: if nothing was erased, the recipe was liked until now and is entered as unliked.
    if (std::erase(unliked, mRecipe) == 0) unliked.push_back(mRecipe);
    Choose(mRecipe);
}

void UICraft::OnHide(Node*, int) {
    mInStock = !mInStock;
    LoadItems1();
}

void UICraft::OnAddPlace(Node* sender, int) {
    // The first call comes from a button and only asks, showing the price. The dialog is given
    // this method again, and the purchase below is reached only when the sender is null.
    if (sender)
        return UIConfirmDlg::Ask(Helper::TextFromCode(kMorePlaces), this, &UICraft::OnAddPlace,
                                 Helper::CraftPositionPrice(mBuilding));
    if (!Helper::AddCraftPosition(mBuilding)) return;
    UITextTip::Say(Helper::kAdded);
    LoadItems2();
    // One more place can raise the number of pieces, and so the price for all of them.
    ShowRecipe();
}

void UINewProplnfo::Bind(Binder<UINewProplnfo>& layout) {
    layout.Member("mName", &UINewProplnfo::mName);
    layout.Member("mIntro", &UINewProplnfo::mIntro);
    layout.Member("mIcon", &UINewProplnfo::mIcon);
}

void UINewProplnfo::UpdateInfo(int recipe) {
    const itemConfig& item = itemConfig::Of(recipe);
    UpdateLable(mName, item.name);
    UpdateLable(mIntro, item.description);
    UpdateFrame(mIcon, GoodsPicture(recipe));
}
