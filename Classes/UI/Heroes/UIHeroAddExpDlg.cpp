/*
 * Lets the player choose how many of each experience book the chosen hero shall read, and shows
 * beforehand what that would make of him. The counts in mBooks drive it all: Change alters one of
 * them, and UpdateInfo adjusts them to the hero and redraws from the result. OnOk spends them and
 * then refreshes the whole roster, this page included.
 */
#include "UIHeroAddExpDlg.h"

#include <algorithm>

#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "HeldButton.h"
#include "Hero.h"
#include "HeroBars.h"
#include "Messages.h"
#include "TownState.h"
#include "UIHero.h"

namespace {
// An empty answer means that nothing stands against reading; UpdateInfo chooses between button and
// reason by it.
std::string WhyNot(const Hero& hero) {
    constexpr int lastLevel = 3142, aheadOfTown = 3143;
    switch (Helper::WhyNoBooks(hero)) {
        case Helper::Unteachable::LastLevel:
            return Helper::TextFromCode(lastLevel, hero.MaxLevel());
        case Helper::Unteachable::AheadOfTown:
            return Helper::TextFromCode(aheadOfTown, OpenTown().worldLevel);
        default:
            return {};
    }
}
}  // namespace

void UIHeroAddExpDlg::Bind(Binder<UIHeroAddExpDlg>& layout) {
    layout.Members("mNum", &UIHeroAddExpDlg::mLeft, 1);
    // Only the trailing underscore tells these from the labels above: the first chosen count is
    // mNum1_.
    layout.Members([](std::size_t i) { return Format("mNum%d_", i + 1); }, &UIHeroAddExpDlg::mChosen);
    layout.Members("mLv", &UIHeroAddExpDlg::mLevels);
    layout.Members("mPoint", &UIHeroAddExpDlg::mScores);
    layout.Member("mExpBar", &UIHeroAddExpDlg::mExpBar);
    layout.Member("mExpBarNum", &UIHeroAddExpDlg::mExpBarNum);
    layout.Member("mBtnOk", &UIHeroAddExpDlg::mBtnOk);
    layout.Member("mWhyNot", &UIHeroAddExpDlg::mWhyNot);
    layout.Press("OnOk", &UIHeroAddExpDlg::OnOk);
    for (int book = 0; book < static_cast<int>(kExpBooks.size()); ++book)  // the plus has the tag 1
        layout.Press(Format("OnClick%d", book + 1), [book](UIHeroAddExpDlg& page, Node* sender, int event) {
            if (!sender) return;
            // The step is worked out here, once, so the repeats while the button is held do not
            // need the sender.
            CountWhileHeld(page, event, [&page, book, by = sender->Tag() >= 1 ? 1 : -1] { page.Change(book, by); });
        });
}

void UIHeroAddExpDlg::UpdateInfo() {
    const Hero* hero = Chosen();
    if (!hero) return;
    // Counts left over from another hero pass through here first; everything below must use the
    // adjusted ones.
    mBooks = Helper::BooksOfUse(*hero, mBooks);
    const int exp = Helper::ExpOf(mBooks);
    const Helper::Growing then = Helper::Foresee(*hero, exp);
    UpdateLable(mLevels[0], Format("Lv.%d", hero->level));
    UpdateLableWithColor(mLevels[1], Format("Lv.%d", then.level),
                         then.level > hero->level ? Color::Green : Color::White);
    UpdateCoin(mScores[0], hero->BattleScore());
    UpdateCoin(mScores[1], then.score);
    // The lower bound of 1 keeps the division sound when nothing more is needed.
    UpdateBar(mExpBar, static_cast<float>(then.gained) / static_cast<float>(std::max(then.needed, 1)));
    const std::string hurdle = HurdleText(*hero);
    UpdateLable(mExpBarNum, hurdle.empty() ? Format("%'d/%'d", then.gained, then.needed) : hurdle);
    for (std::size_t i = 0; i < mBooks.size(); ++i) {
        const int owned = DataHelper::CountOf(OpenTown().bag, kExpBooks[i].material);
        // With 10 owned and 3 chosen this shows 7, and 3 beside it; the bag itself is untouched
        // until OnOk.
        UpdateLable(mLeft[i], Format("%'d", owned - mBooks[i]));
        UpdateLable(mChosen[i], Format("%'d", mBooks[i]));
    }
    const std::string whyNot = WhyNot(*hero);
    UpdateLable(mWhyNot, whyNot);
    mBtnOk->SetVisible(whyNot.empty());
    mBtnOk->SetEnabled(exp > 0);
}

void UIHeroAddExpDlg::Change(int book, int by) {
    const int owned = DataHelper::CountOf(OpenTown().bag, kExpBooks[book].material);
    // Stops at both ends: with 5 owned, a plus at 5 stays 5, and a minus at 0 stays 0. UpdateInfo
    // may still change the count afterwards.
    mBooks[book] = std::clamp(mBooks[book] + by, 0, owned);
    UpdateInfo();
}

void UIHeroAddExpDlg::OnOk(Node*, int) {
    Hero* hero = Chosen();
    if (!hero) return;
    // The choice is cleared only on success; after a failure the counts stay for another try.
    if (Helper::ReadBooks(*hero, mBooks)) mBooks = {};
    UIHero::Self()->UpdateHero();
}
