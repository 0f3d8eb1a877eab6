/*
 * Shows what the player owns in a bar on top of other screens, and leads to the shop page for each
 * currency. UpdateInfo reads all balances afresh from DataManager; it runs on entering, once a
 * second and when runes or fish coins change. The node's own tag decides how it starts: a positive
 * one names an animation, while without one the place is read from the parent's tag.
 */
#include "UICoinAndDiamond.h"

#include "Craft.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "News.h"
#include "OpenScreen.h"
#include "Roster.h"
#include "UIBigShop.h"
#include "buildingConfig.h"

namespace {
constexpr int kFirstScene = 900, kBuildings = 26;  // the tag of a building's scene is 900 + its number
constexpr float kAlmostFull = 0.95f;
enum ShopPage { Diamonds = 1, Coins = 2, FishCoins = 5, Runes = 6 };

// A shop that is already open turns to the page, so that no second one is put on top of it.
void OpenShop(ShopPage page) {
    if (UIBigShop::Self()) return UIBigShop::Self()->LoadItems(page);
    OpenScreen("UIBigShop.ccbi", page);
}
}  // namespace

void UICoinAndDiamond::Bind(Binder<UICoinAndDiamond>& layout) {
    layout.Member("mBack", &UICoinAndDiamond::mBack);
    layout.Member("mCoinBar", &UICoinAndDiamond::mCoinBar);
    layout.Member("mCoin", &UICoinAndDiamond::mCoin);
    layout.Member("mMoney", &UICoinAndDiamond::mMoney);
    layout.Member("mRune", &UICoinAndDiamond::mRune);
    layout.Member("mFish", &UICoinAndDiamond::mFish);
    layout.Member("mPostionText", &UICoinAndDiamond::mPostionText);
    layout.Member("mLabelWarning", &UICoinAndDiamond::mLabelWarning);
    layout.Press("OnBack", &UICoinAndDiamond::OnBack);
    layout.Press("OnAddCoin", &UICoinAndDiamond::OnAddCoin);
    layout.Press("OnAddMoney", &UICoinAndDiamond::OnAddMoney);
    layout.Press("OnAddRune", &UICoinAndDiamond::OnAddRune);
    layout.Press("OnAddFish", &UICoinAndDiamond::OnAddFish);
}

void UICoinAndDiamond::OnEntered() {
    if (Tag() > 0) Play(Format("%d", Tag()));
    UpdateInfo();
    // Coins and diamonds have no news that is heard here, so their changes show up within a
    // second.
    Schedule("UICoinAndDiamond_UpdateInfo", 1, [this](float) { UpdateInfo(); });
    Hear(News::RunesChanged, [this](const Event&) { UpdateInfo(); });
    Hear(News::FishCoinsChanged, [this](const Event&) { UpdateInfo(); });
    // A parent with tag 905 gives building 5. Parents that aren't scenes of buildings fall outside
    // the range that UpdatePostionText accepts.
    if (Tag() == NoTag && Parent()) UpdatePostionText(Parent()->Tag() - kFirstScene);
}

void UICoinAndDiamond::UpdateInfo() {
    DataManager& town = *DataManager::Instance();
    const float full = town.FixedCoin();
    // The label's parent is hidden, so whatever surrounds the warning goes with it. At 0.95 of the
    // store the warning appears.
    if (mLabelWarning) mLabelWarning->Parent()->SetVisible(full >= kAlmostFull);
    constexpr int almostFull = 2088, salesAreLost = 3484;
    // While one more coin fits, the store is called almost full; after that the text says that
    // sales are lost.
    UpdateLable(mLabelWarning, Helper::TextFromCode(town.HasRoomFor(1) ? almostFull : salesAreLost));
    UpdateBar(mCoinBar, full);
    // Adding 0 changes nothing and is done for the balance that comes back; the same goes for the
    // diamonds.
    UpdateCoin(mCoin, town.AddCoin(0, false));
    UpdateCoin(mMoney, town.AddDiamond(0, Flow::Gain));
    UpdateCoin(mRune, town.GetRune());
    UpdateCoin(mFish, town.GetFishCoin());
}

void UICoinAndDiamond::UpdatePostionText(int building) {
    // Only 0 to 25 are buildings. For anything else the text and the back button stay as they are.
    if (building < 0 || building >= kBuildings) return;
    std::string place =
        Helper::LevelAndName(DataManager::Instance()->BuildingLevel(building), Helper::GetBuildName(building));
    // ClassOf gives 0 for a building without a class, and otherwise one more than the number that
    // UpdateJobNum expects. The text gets the count of what that returns.
    if (const int learnsThere = Building::ClassOf(building))
        place += Helper::TextFromCode(2290, static_cast<int>(Helper::UpdateJobNum(learnsThere - 1, false).size()));
    UpdateText(place);
    UpdateFrame(mBack, "btn_exit.png", "btn_exit2.png");
}

void UICoinAndDiamond::UpdateText(std::string_view text) {
    UpdateLable(mPostionText, text);
}

void UICoinAndDiamond::OnBack(Node*, int) {
    // The nearest layer above is the screen to close; without one it is the direct parent. This
    // bar hangs below it and goes too, so nothing is done after the removal.
    Node* screen = Ancestor<Layer>();
    if (!screen) screen = Parent();
    if (screen) screen->Remove();
}

void UICoinAndDiamond::OnAddCoin(Node*, int) {
    OpenShop(Coins);
}

void UICoinAndDiamond::OnAddMoney(Node*, int) {
    OpenShop(Diamonds);
}

void UICoinAndDiamond::OnAddRune(Node*, int) {
    OpenShop(Runes);
}

void UICoinAndDiamond::OnAddFish(Node*, int) {
    OpenShop(FishCoins);
}
