/*
 * Lists the unsold equipment for one slot and gives the chosen piece to the selected hero. A new
 * slot or sort order goes through ShowAnew to UpdateInfo, which rebuilds the list, keeps or finds
 * a choice and hands it to Choose. Choose fills the gift's panel and lights its cell, while
 * ThanksStand keeps the promised payment in step with the hero. OnGive checks the piece, its use
 * and the payment once more before anything changes hands. They share mChosen, which UpdateInfo
 * leaves null when the list is empty.
 */
#include "UIZengSong.h"

#include <algorithm>
#include <utility>

#include "ChoiceButtons.h"
#include "DataHelper.h"
#include "Equipment.h"
#include "Fill.h"
#include "Gifts.h"
#include "GoodsCells.h"
#include "GoodsScreen.h"
#include "Hero.h"
#include "KeepUp.h"
#include "Maths.h"
#include "Messages.h"
#include "NewClass.h"
#include "News.h"
#include "Storekeeping.h"
#include "Touches.h"
#include "UIConfirmDlg.h"
#include "UIHero.h"
#include "UINewEquInfo.h"
#include "UITextTip.h"
#include "itemConfig.h"

void UIZengSong::Bind(Binder<UIZengSong>& layout) {
    layout.Member("mContainer", &UIZengSong::mContainer);
    layout.Member("mSlots", &UIZengSong::mSlots);
    layout.Member("mEquInfo0", &UIZengSong::mWorn);
    layout.Member("mEquInfo1", &UIZengSong::mGift);
    layout.Member("mText", &UIZengSong::mText);
    layout.Member("mBare", &UIZengSong::mBare);
    layout.Member("mThanks", &UIZengSong::mThanks);
    layout.Member("mVault", &UIZengSong::mVault);
    layout.Member("mBtn0", &UIZengSong::mGive);
    layout.Member("mBtn2", &UIZengSong::mLock);
    layout.Member("mBtn3", &UIZengSong::mUnlock);
    layout.Press("OnGive", &UIZengSong::OnGive);
    layout.Press("OnLock", &UIZengSong::OnLock);
    layout.Press("OnEqu", &UIZengSong::OnEqu);
}

void UIZengSong::OnEntered() {
    mWorn->HideIntro();
    mGift->HideIntro();
    // The function captures only this and reads list, order and hero whenever a cell is filled, so
    // a rebuilt list needs no new one.
    mContainer->SetCells<UIHouseBagItem>("UIHouseBagItem.ccbi", [this](UIHouseBagItem& cell, int index) {
        const SortItem& good = mGoods[index];
        const Hero* hero = Chosen();
        cell.UpdateInfo(good.key, mOrder, good.item == mChosen, hero && Helper::BetterItem(*hero, good.key));
    });
    mContainer->SetPress([this](int index) { Choose(index); });
    Hear(News::OrderChosen, [this](const Event& event) {
        // The new order is stored and the old one compared in one step; choosing the same order
        // again keeps the list and the choice.
        if (std::exchange(mOrder, event.Number()) == event.Number()) return;
        ShowAnew();
    });
    RosterPanel::OnEntered();
}

void UIZengSong::UpdateInfo() {
    const Hero* hero = Chosen();
    if (!hero) return;
    const bool anew = IsNew(hero->id);
    // For a new hero the old list and choice are dropped, so neither influences the order or the
    // selection below.
    if (anew) {
        mGoods.clear();
        mChosen = nullptr;
    }
    ShopItems pieces = Helper::OffTheShelves();
    // mSlot counts from 0 and FilterItems2 from 1: slot 0 keeps the pieces for which it returns 1.
    std::erase_if(pieces,
                  [this](const ShopItem& piece) { return DataHelper::FilterItems2(piece->itemKey) != mSlot + 1; });
    // Found in the old list, before the next line replaces it. When nothing was chosen this is the
    // list's size, which is 0 after the clearing above.
    const auto place = std::ranges::find(mGoods, mChosen, &SortItem::item) - mGoods.begin();
    mGoods = InPlace(mGoods, Helper::SortEqu(pieces, mOrder));
    LightUp(mSlots, [this](int slot) { return slot == mSlot; });
    // A state of 1 means that the slot is locked; exactly one of the two buttons shows.
    mLock->SetVisible(hero->equState[mSlot] != 1);
    mUnlock->SetVisible(!mLock->Visible());
    mWorn->SetVisible(hero->GetEqu(mSlot) != -1);
    mBare->SetVisible(!mWorn->Visible());
    if (mWorn->Visible()) mWorn->UpdateInfo(hero->GetEqu(mSlot));
    UpdateEmpty(mText, NothingKept([this](int key) { return DataHelper::FilterItems2(key) == mSlot + 1; }),
                mGoods.empty());
    mGive->SetEnabled(!mGoods.empty());
    mGift->SetVisible(!mGoods.empty());
    mContainer->Show(mGoods, &SortItem::item);
    mContainer->SetVisible(!mGoods.empty());
    // The choice is cleared while it is looked up, so leaving early with an empty list can't keep
    // a piece that is gone.
    const auto chosen = std::ranges::find(mGoods, std::exchange(mChosen, nullptr), &SortItem::item);
    if (mGoods.empty()) {
        ThanksStand();
        return;
    }
    if (chosen != mGoods.end()) return Choose(static_cast<int>(chosen - mGoods.begin()));
    // What suits him best, so that a second tap on "Present" finds nothing of use and asks. Then what has taken the
    // gift's place: the same taps again don't give the best piece away.
    const auto use = [hero](const SortItem& good) {
        // Pieces that are no improvement all rank at -1, so a best rank of -1 means that none is
        // of use to him.
        return Helper::BetterItem(*hero, good.key) ? Helper::EquSocre(*hero, good.key) : -1;
    };
    const auto best = std::ranges::max_element(mGoods, {}, use);
    const bool ofUse = use(*best) >= 0;
    // Without a useful piece the old place is kept, cut to the list's end: place 4 stays 4 among
    // five pieces and becomes 2 among three.
    const int next = static_cast<int>(ofUse ? best - mGoods.begin() : std::min(place, std::ssize(mGoods) - 1));
    anew ? mContainer->ScrollTo(next) : mContainer->BringIntoView(next);
    Choose(next);
}

// The index counts in mGoods and must lie within it.
void UIZengSong::Choose(int index) {
    mChosen = mGoods[index].item;
    const int gear = mChosen->itemKey;
    mGift->UpdateInfo(gear);
    if (const Hero* hero = Chosen())
        mGift->MarkNeeds(Helper::IsForClass(gear, hero->classId), hero->level >= itemConfig::Of(gear).level);
    ThanksStand();
    mContainer->Choose(mChosen);
}

// What he would pay is shown by what he has now, and whether the vault may be too full for it; false when the player
// has read something else of him.
bool UIZengSong::ThanksStand() {
    const Hero* hero = Chosen();
    const std::string thanks = hero && mChosen ? ThanksOf(*hero, mChosen->itemKey) : "";
    mVault->SetVisible(hero && mChosen && Helper::ThanksFor(*hero, mChosen->itemKey).vaultIsShort);
    // The label itself remembers what the player last read, so no second copy has to be kept in
    // step.
    const bool same = thanks == mThanks->Text();
    if (!same) {
        Touches::Instance().LetGoIfByItself(*mGive);
        UpdateLable(mThanks, thanks);
    }
    return same;
}

// He pays as far as his purse goes, even with what his next class costs.
std::string UIZengSong::ThanksOf(const Hero& hero, int gear) {
    constexpr int givesBack = 3862, has = 3863, needs = 3864, givesAll = 3865;
    const auto [least, most, vaultIsShort] = Helper::ThanksFor(hero, gear);
    // Below one coin there is nothing to promise, and the empty text clears the label.
    if (most < 1) return {};
    const std::string purse = Grouped(Cut(static_cast<double>(hero.coin)));
    // When both bounds agree, one sentence names the purse. Otherwise, with bounds of 100 and 300,
    // the first line names these and a second one the purse.
    const bool all = least == most;
    const std::string thanks =
        all ? Helper::TextFromCode(givesAll, purse) : Helper::TextFromCode(givesBack, Grouped(least), Grouped(most));
    // If his next class has a price, the second line sets the purse against it, whether or not the
    // bounds agree.
    if (const int price = Helper::PriceOfNewClass(hero))
        return thanks + '\n' + Helper::TextFromCode(needs, purse, Grouped(price));
    return all ? thanks : thanks + '\n' + Helper::TextFromCode(has, purse);
}

void UIZengSong::OnEqu(Node* sender, int) {
    // A tap on the slot already lit is ignored; it would throw away the choice.
    if (!IsLit(sender)) ShowSlot(sender->Tag());
}

void UIZengSong::ShowSlot(int slot) {
    mSlot = slot;
    ShowAnew();
}

void UIZengSong::ShowAnew() {
    // Forgetting the hero makes UpdateInfo treat even the same one as new.
    mHero = 0;
    UpdateInfo();
}

void UIZengSong::OnGive(Node* sender, int) {
    constexpr int noUse = 3247;
    Hero* hero = Chosen();
    if (!hero || !mChosen) return;
    // The piece may have gone or been put on sale since the list was drawn; then the list is
    // rebuilt and nothing is given.
    if (Helper::HasGone(*mChosen) || mChosen->flag == SaleFlag::OnSale) {
        UpdateInfo();
        return UITextTip::Say(Helper::kHasChanged);
    }
    const bool suits = Helper::BetterItem(*hero, mChosen->itemKey);
    // The question is empty when the piece suits him. This handler is also the callback, so a
    // confirmed gift passes through the same checks again.
    if (UIConfirmDlg::Asks(sender, suits ? "" : Helper::TextFromCode(noUse, hero->GetName(false)), this,
                           &UIZengSong::OnGive))
        return;
    // ThanksStand has already written the new payment when it returns false, so the next tap is
    // made on terms that the player could read.
    if (!ThanksStand()) return UITextTip::Say(Helper::kHasChanged);
    UITextTip::Say(Helper::Give(*hero, *mChosen));
    UIHero::Self()->UpdateHero();
}

void UIZengSong::OnLock(Node*, int) {
    constexpr int locked = 2309;
    Hero* hero = Chosen();
    if (!hero) return;
    // A state of 1 becomes 0 and any other becomes 1.
    hero->equState[mSlot] = hero->equState[mSlot] != 1;
    if (hero->equState[mSlot] == 1) UITextTip::Say(locked);
    UIHero::Self()->UpdateHero();
}
