/*
 * Turns research points placed in a furnace into a chance of a new gear recipe. A change of level,
 * part or fuel ends in UpdateAlgo, which works out the power and the shares of the five qualities
 * from what is placed, draws the quality of the next recipe and repaints the screen. Firing passes
 * that drawn quality on, shows the result and chooses the same level again, which empties the
 * furnace and draws anew. Placed points are counted in the screen until then, and the stock shown
 * is the town's count less these.
 */
#include "UIDevelop.h"

#include "ChoiceButtons.h"
#include "CraftDialogs.h"
#include "CraftList.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "HeldButton.h"
#include "KeepUp.h"
#include "Maths.h"
#include "Messages.h"
#include "News.h"
#include "TownLog.h"
#include "TownState.h"
#include "UIDevelopResult.h"
#include "UIPokekdex.h"
#include "UIPokekdexPage1.h"
#include "UITextTip.h"
#include "workshopConfig.h"

void UIDevelop::Bind(Binder<UIDevelop>& layout) {
    layout.Members("mPoint", &UIDevelop::mPoints);
    layout.Members("mNum", &UIDevelop::mNums);
    layout.Members("mRate", &UIDevelop::mRates);
    layout.Member("mLevel", &UIDevelop::mLevel);
    layout.Member("mRate", &UIDevelop::mRate);
    layout.Member("mMaxNum", &UIDevelop::mMaxNum);
    layout.Member("mPointNum", &UIDevelop::mPointNum);
    layout.Member("mNeedCoin", &UIDevelop::mNeedCoin);
    layout.Member("mIntro", &UIDevelop::mIntro);
    layout.Member("mLastFid", &UIDevelop::mLastFid);
    layout.Member("mQuality", &UIDevelop::mQuality);
    layout.Member("mPointBar", &UIDevelop::mPointBar);
    layout.Member("mKinds", &UIDevelop::mKinds);
    layout.Member("mFire", &UIDevelop::mFire);
    layout.Member("mBtnDevelop", &UIDevelop::mBtnDevelop);
    layout.Press("OnLeft", &UIDevelop::OnLeft);
    layout.Press("OnRight", &UIDevelop::OnRight);
    layout.Press("OnEqu", &UIDevelop::OnEqu);
    layout.Press("OnAuto", &UIDevelop::OnAuto);
    layout.Press("OnDevelop", &UIDevelop::OnDevelop);
    layout.Press("OnPokekdex", &UIDevelop::OnPokekdex);
    // Registers OnAdd0 to OnAdd2 and OnDel0 to OnDel2. sort and step are captured by value because
    // the handlers outlive the loop. Place checks the limits at each call, so a button that is
    // held down cannot overfill the furnace.
    for (size_t sort = 0; sort < 3; ++sort) {
        for (const auto& [handler, step] : {std::pair("OnAdd%d", 1), {"OnDel%d", -1}})
            layout.Press(Format(handler, sort), [sort, step](UIDevelop& self, Node*, int event) {
                CountWhileHeld(self, event, [&self, sort, step] { self.Place(sort, step); });
            });
    }
}

void UIDevelop::OnEntered() {
    Events::Instance().Send(News::TownCovered, 1);
    Helper::LearnShopRecipes();
    ChooseLevel(Helper::MaxDevelopLevel());
    UpdateLastFid();
    // ShowStock only rewrites labels, whereas UpdateAlgo here would also draw another quality for
    // the same fuel.
    KeepUp(*this, [this] { ShowStock(); });
}

// Sends the 0 that answers the 1 from OnEntered; the two have to stay paired.
void UIDevelop::OnLeaving() {
    Events::Instance().Send(News::TownCovered, 0);
    SaveTown();
}

const workshopConfig& UIDevelop::Level() const {
    return workshopConfigMgr::Instance()[mChosenLevel];
}

void UIDevelop::ChooseLevel(int level) {
    mChosenLevel = level;
    // Must follow the new level, which UpdateAlgo reads through Level(). Fuel is not carried over,
    // as needPoints belongs to the level.
    ResetAll();
    UpdateCollectInfo();
}

void UIDevelop::ResetAll() {
    mPlaced = {};
    UpdateAlgo();
}

void UIDevelop::UpdateAlgo() {
    const workshopConfig& level = Level();
    const float power = Helper::DevelopPower(mPlaced), most = Helper::MaxDevelopPower(level);
    const Helper::QualityChances chances = Helper::CalDevelopChances(level, Cut(power));
    // Drawn before firing, at every change, so that OnDevelop passes on a quality that belongs to
    // the fuel now in place.
    mDrawnQuality = Helper::DrawQuality(chances);
    mShares = Helper::SharesOf(chances);
    // Finds the highest quality with a share of at least 1 percent, as an index from 0. Shares of
    // 60, 30, 10, 0 and 0 stop it at 2, so mRate shows 10% and the picture is d_q_2.png. With no
    // such share it ends at 0.
    int best = 4;
    while (best > 0 && mShares[best] < 1) --best;

    ShowStock();
    for (size_t sort = 0; sort < mPlaced.size(); ++sort) UpdateLable(mNums[sort], Format("%d", mPlaced[sort]));
    for (size_t i = 0; i < mShares.size(); ++i) {
        UpdateLable(mRates[i], Format("%d%%", mShares[i]));
        if (mRates[i]) mRates[i]->Parent()->SetOpacity(mShares[i] > 0 ? 255 : 110);
    }
    UpdateLable(mLevel, Format("Lv.%d", level.recipeLevel));
    UpdateLable(mMaxNum, Format("%d/%d", Placed(), level.needPoints));
    UpdateLable(mPointNum, Format("%'d/%'d", Cut(power), Cut(most)));
    UpdateLable(mRate, Format("%d%%", mShares[best]));
    UpdateFrame(mQuality, Format("d_q_%d.png", best));
    UpdateBar(mPointBar, power / most);
    if (mFire) {
        mFire->SetVisible(power > 0);
        // The flame grows with the power: half of the most gives a scale of 0.95, all of it 1.45.
        mFire->SetScale(0.45f + power / most);
    }
    if (mBtnDevelop) mBtnDevelop->SetEnabled(Placed() >= level.needPoints);
}

void UIDevelop::ShowStock() {
    for (size_t sort = 0; sort < mPlaced.size(); ++sort)
        UpdateLable(mPoints[sort], Format("%'d", OpenTown().studyPoints[sort] - mPlaced[sort]));
    UpdateNeedCoin(mNeedCoin, Helper::DevelopCoins(Level()));
}

void UIDevelop::UpdateCollectInfo() {
    constexpr int collected = 2264;
    const int recipeLevel = Level().recipeLevel;
    const Helper::Collected recipes = Helper::CollectedRecipes(recipeLevel, mPart);
    UpdateLable(mIntro, Helper::TextFromCode(collected, recipeLevel, recipes.known, recipes.total));
    LightUp(mKinds, [this](int tag) { return tag + 1 == mPart; });
}

void UIDevelop::UpdateLastFid() {
    const int last = Helper::LastDeveloped();
    UpdateLable(mLastFid, last == -1 ? "" : Format("No.%d", last));
}

void UIDevelop::Place(size_t sort, int step) {
    // A point goes in only while the level needs more and the town has one of that sort left; it
    // comes out only if one is in. If 10 are needed and 4, 3 and 3 are placed, adding does nothing
    // until one is removed.
    const bool possible =
        step > 0 ? Placed() < Level().needPoints && mPlaced[sort] < OpenTown().studyPoints[sort] : mPlaced[sort] > 0;
    if (!possible) return;
    mPlaced[sort] += step;
    UpdateAlgo();
}

void UIDevelop::Step(int by) {
    const int levels = Helper::MaxDevelopLevel();
    // Levels count from 1, so the sum is done from 0. Adding levels keeps it from going negative:
    // of 5 levels, -1 from level 1 gives (0 - 1 + 5) % 5 + 1 = 5, and +1 from level 5 gives 1.
    if (levels > 1) ChooseLevel((mChosenLevel - 1 + by + levels) % levels + 1);
}

void UIDevelop::OnEqu(Node* sender, int) {
    if (!sender || IsLit(sender)) return;
    mPart = sender->Tag() + 1;
    ChooseLevel(mChosenLevel);
}

void UIDevelop::OnAuto(Node*, int) {
    ResetAll();
    mPlaced = Helper::FillFurnace(Level());
    UpdateAlgo();
}

void UIDevelop::OnDevelop(Node*, int) {
    constexpr int noCoins = 2067, allKnown = 3560, onlyKnownOnes = 3561;
    if (Placed() < Level().needPoints) return;
    const std::vector<int> missing = Helper::MissingQualities(Level().recipeLevel, mPart);
    if (missing.empty()) return UITextTip::Say(allKnown);
    // Qualities count from 1 and mShares from 0. If only 4 and 5 are missing and mShares[3] and
    // mShares[4] are both 0, firing could find nothing new, so it is refused before anything is
    // spent.
    if (std::ranges::none_of(missing, [this](int quality) { return mShares[quality - 1] > 0; })) {
        std::string names;
        for (const int quality : missing) names = Helper::Listed(names, Helper::QualityName(Format("q%d", quality)));
        return UITextTip::Say(Helper::TextFromCode(onlyKnownOnes, names));
    }
    if (!OpenTown().IsEnoughCoin(Helper::DevelopCoins(Level()))) return UITextTip::Say(noCoins);
    const Helper::Developed found = Helper::Develop(Level(), mPlaced, mDrawnQuality, mPart);
    if (found.isNew) {
        // Has to come before ChooseLevel below, which works out mShares again for an empty
        // furnace.
        UIDevelopResult::Show(found.recipe, mShares);
    } else {
        const std::array left = {std::pair(1, found.left[0]), std::pair(2, found.left[1]), std::pair(3, found.left[2])};
        UICraftResult::Show(left, true);
    }
    UpdateLastFid();
    ChooseLevel(mChosenLevel);
}

void UIDevelop::OnPokekdex(Node*, int) {
    constexpr int gear = 1;
    UIPokekdex* book = Director::Instance().RunningScene()->Add(UIPokekdex::createNode("UIPokekdex.ccbi"), gear, gear);
    if (!book) return;
    if (const int last = Helper::LastDeveloped(); last != -1 && UIPokekdexPage1::Self())
        UIPokekdexPage1::Self()->DoSelect(last);
    book->OnlyShowBtn(gear);
}
