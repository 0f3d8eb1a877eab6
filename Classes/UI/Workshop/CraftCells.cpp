/*
 * Fills the two kinds of cells on the crafting screen and answers presses on the queue. A recipe
 * cell only shows what it is given, while a queue cell also remembers building, index and recipe,
 * works out the state of its place and lets that state decide what a press does. UpdateInfo
 * therefore has to run before a queue cell's handlers mean anything. Results go back through
 * UICraft::Self(), which is checked for null since the screen may be gone.
 */
#include "CraftCells.h"

#include <algorithm>

#include "Audio.h"
#include "Countdown.h"
#include "Craft.h"
#include "CraftDialogs.h"
#include "CraftList.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Goods.h"
#include "Messages.h"
#include "UIConfirmDlg.h"
#include "UICraft.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

bool SellsGear(int building) {
    // The test is a range with both ends included, so a building id added between these two would
    // count as a gear shop as well.
    return building >= Building::WeaponShop && building <= Building::JewelleryShop;
}

// Gear shows its shape in the colour of its quality behind it.
void ShowProduct(Sprite* quality, Sprite* icon, int recipe, bool gear) {
    UpdateFrame(icon, GoodsPicture(recipe));
    // A layout without the background sprite still gets its icon.
    if (!quality) return;
    // Set both ways, so a cell that showed gear before loses the background when it is filled with
    // other goods.
    quality->SetVisible(gear);
    if (!gear) return;
    UpdateFrame(quality, Format("%d_s.png", itemConfig::IdOf(recipe)));
    quality->SetTint(QualityColor(itemConfig::QualityOf(recipe)));
}

}  // namespace

void UICraftItem1::Bind(Binder<UICraftItem1>& layout) {
    layout.Member("mBtn", &UICraftItem1::mBtn);
    layout.Member("mStar", &UICraftItem1::mStar);
    layout.Member("mQuality", &UICraftItem1::mQuality);
    layout.Member("mIcon", &UICraftItem1::mIcon);
    layout.Member("mLike", &UICraftItem1::mLike);
    layout.Member("mLevel", &UICraftItem1::mLevel);
    layout.Member("mName", &UICraftItem1::mName);
    layout.Member("mNum", &UICraftItem1::mNum);
    layout.Press("OnClick", &UICraftItem1::OnClick);
}

void UICraftItem1::UpdateInfo(int building, int recipe, bool chosen) {
    const DataManager& town = *DataManager::Instance();
    const formulaConfig& row = formulaConfigMgr::Instance()[recipe];
    const bool gear = SellsGear(building);
    const bool open = Helper::IsCraftOpen(building, recipe);
    UpdateFrame(mBtn, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateLableWithColor(mLevel, Format("Lv.%d", row.lv), open ? Color::White : Color::Red);
    if (mStar) mStar->SetVisible(gear);
    // Picture numbers start one below the quality: quality 3 takes sx_chenghao2_.png.
    UpdateFrame(mStar, Format("sx_chenghao%d_.png", row.quality - 1));
    ShowProduct(mQuality, mIcon, recipe, gear);
    UpdateLable(mName, row.name);
    // Gear and other goods are counted in different places: pieces of gear through GetEquNum, the
    // rest as a number in the bag.
    UpdateLable(mNum, Format("%'d", gear ? Helper::GetEquNum(recipe) : DataHelper::CountOf(town.bag, recipe)));
    // The list holds the recipes that were unliked, so a recipe missing from it shows the heart.
    if (mLike) mLike->SetVisible(std::ranges::count(town.equLike, recipe) == 0);
}

void UICraftItem2::Bind(Binder<UICraftItem2>& layout) {
    layout.Member("mBtn", &UICraftItem2::mBtn);
    layout.Member("mQuality", &UICraftItem2::mQuality);
    layout.Member("mIcon", &UICraftItem2::mIcon);
    layout.Member("mPortions", &UICraftItem2::mPortions);
    layout.Member("mHammer", &UICraftItem2::mHammer);
    layout.Member("mSteam", &UICraftItem2::mSteam);
    layout.Member("mTime", &UICraftItem2::mTime);
    layout.Press("OnClick", &UICraftItem2::OnClick);
    layout.Press("OnBoost", &UICraftItem2::OnBoost);
    layout.Press("OnClose", &UICraftItem2::OnClose);
}

void UICraftItem2::UpdateInfo(int building, int index) {
    mBuilding = building;
    mIndex = index;
    const auto& places = DataManager::Instance()->craft[building];
    // The grid may show more cells than there are places in the list; an index past its end is a
    // place still to be bought.
    const bool owned = index < static_cast<int>(places.size());
    // Zero stands for an empty place as well as for one not owned; mState keeps the two apart.
    mRecipe = owned ? places[index].formulaId : 0;
    // Captures copies and not the cell, so the countdown goes on asking about the job it was
    // started for, even when the cell is filled anew.
    const auto left = [building, index, recipe = mRecipe] {
        return static_cast<int>(Helper::BoostCraft(building, index, recipe));
    };
    // The order of the tests matters: the remaining time is asked only for a place that is owned
    // and has a recipe. A job with less than one second left counts as finished.
    mState = !owned ? ForSale : mRecipe < 1 ? Free : left() >= 1 ? Busy : Finished;
    // The timelines are called by the number of the state, Finished being "1", so reordering the
    // enum would play the wrong ones.
    Play(Format("%d", static_cast<int>(mState)));
    const bool gear = SellsGear(building);
    // Jobs run one after another, so only the first with time left is at work. With 0, 40 and 90
    // seconds, index 1 is at work and index 2 waits, drawn dimmer. Busy is tested first because it
    // implies an owned place, which keeps begin() + index inside the list.
    const bool atWork = mState == Busy && std::none_of(places.begin(), places.begin() + index,
                                                       [](const auto& earlier) { return earlier.seconds >= 1; });
    if (mRecipe > 0) ShowProduct(mQuality, mIcon, mRecipe, gear);
    for (Sprite* picture : {mQuality, mIcon})
        if (picture) picture->SetOpacity(mState == Busy && !atWork ? 130 : 255);
    if (mPortions) mPortions->SetVisible(building == Building::Farm);
    if (mHammer) mHammer->SetVisible(atWork && gear);
    if (mSteam) mSteam->SetVisible(atWork && !gear);
    // The callback captures nothing of the cell and looks the screen up again, so it doesn't
    // depend on either still being there.
    CountDown(mTime, left, [] {
        Audio::Instance().Play("craft_complete.mp3");
        if (UICraft::Self()) UICraft::Self()->ShowQueue();  // the next one begins
    });
}

void UICraftItem2::OnClick(Node* sender, int event) {
    UICraft* screen = UICraft::Self();
    if (!screen) return;
    // The sender is passed on because OnAddPlace asks for confirmation only when it has one.
    if (mState == ForSale) return screen->OnAddPlace(sender, event);
    if (mState != Finished) return;
    // Collects for the whole building and not just for this place, hence the full refresh
    // afterwards.
    screen->CollectFinished();
    screen->Refresh();
}

void UICraftItem2::OnBoost(Node*, int) {
    if (mState == Busy) UICraftTimeFastDlg::Show(mBuilding, mIndex, mRecipe);
}

// Who waits behind others goes at once, who is at work after a question.
void UICraftItem2::OnClose(Node* sender, int) {
    constexpr int question = 2344, allBack = 2345;
    if (Helper::BoostCraft(mBuilding, mIndex, mRecipe) <= 0) return;  // it is finished
    // Checked before the question, so nobody is asked about a refund that can't be taken.
    if (!DataManager::Instance()->CanTakeCoins(Helper::CraftRefund(mBuilding, mIndex, mRecipe))) return;
    const bool waits = Helper::IsCraftWaiting(mBuilding, mIndex, mRecipe);
    const std::string doubt = waits ? "" : Helper::TextFromCode(question) + "\n" + Helper::TextFromCode(allBack);
    // True means a question is now open and nothing is cancelled yet. The dialog is given this
    // same handler, so the checks above stand before the answer's pass as well.
    if (UIConfirmDlg::Asks(sender, doubt, this, &UICraftItem2::OnClose)) return;
    if (Helper::CancelCraft(mBuilding, mIndex, mRecipe) && UICraft::Self()) UICraft::Self()->Refresh();
}
