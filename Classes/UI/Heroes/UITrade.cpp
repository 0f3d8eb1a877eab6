/*
 * Lets the player offer coins for the goods in a hero's tradeMap, on a slider that runs from one
 * percent of their worth to the whole. The hero is looked up by tag at each use instead of being
 * kept, and he may be gone by then. ReadyForTrade or FreshTradeMap settles the goods, Refresh
 * draws them and sets the slider's limits, and OnYes passes the offer to DoTrade and closes.
 * Meanwhile AskAnew tells whether the goods are still those that the player saw.
 */
#include "UITrade.h"

#include <algorithm>
#include <ranges>

#include "DataManager.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsCells.h"
#include "Hero.h"
#include "Maths.h"
#include "Messages.h"
#include "UIHero.h"
#include "UITextTip.h"

namespace {
constexpr int kOtherGoods = 50;  // diamonds

// One percent of the worth, the lowest offer: 5 for goods worth 500.
int Least(const Hero& partner) {
    return Cut(static_cast<float>(partner.tradeTotal) * 0.01f);
}
}  // namespace

void UITrade::Bind(Binder<UITrade>& layout) {
    layout.Members("mGoods", &UITrade::mGoods);
    layout.Member("mNothing", &UITrade::mNothing);
    layout.Member("mBar", &UITrade::mBar);
    layout.Member("mPrice", &UITrade::mPrice);
    layout.Member("mTradeRate", &UITrade::mTradeRate);
    layout.Member("mNeedDiamond", &UITrade::mNeedDiamond);
    layout.Member("mTradeBtn", &UITrade::mTradeBtn);
    layout.Member("mFreshBtn", &UITrade::mFreshBtn);
    layout.Press("valueChanged", &UITrade::valueChanged);
    layout.Press("OnFresh", &UITrade::OnFresh);
    layout.Press("OnYes", &UITrade::OnYes);
    layout.Press("OnNo", &UITrade::OnNo);
}

Hero* UITrade::Partner() const {
    return EntityManager::Instance()->GetEntityFromID(Tag());
}

int UITrade::Offer() const {
    return Cut(mBar->Value());
}

void UITrade::OnEntered() {
    if (Hero* hero = Partner()) hero->ReadyForTrade();
    ShowNewGoods();
}

// He goes on living meanwhile: what he sells or uses up can't be paid for. The player's offer stays; it is no new one
// when he has offered the whole worth, and less of the same is worth less.
LiveQuestion::Now UITrade::AskAnew() {
    // While the player drags the slider nothing is recomputed, so its limits don't move under his
    // finger.
    if (mBar->Held()) return Now::Same;
    Hero* hero = Partner();
    if (!hero) return Now::Over;
    // This must be a copy, because ReadyForTrade may change the very map that is compared below.
    const std::map<int, int> offered = hero->tradeMap;
    // Read before Refresh sets new limits, while the slider still stands against the old worth.
    const bool offersAll = Offer() >= hero->tradeTotal;
    hero->ReadyForTrade();
    if (offered.empty() && !hero->tradeMap.empty())
        ShowNewGoods();
    else
        Refresh();
    // With the whole worth offered, three pieces of a kind shrinking to two is still the same
    // question; with half of it offered, that is a change. A kind that appears or vanishes is a
    // change at any offer.
    const bool sameKinds = std::ranges::equal(offered | std::views::keys, hero->tradeMap | std::views::keys);
    return hero->tradeMap == offered || (sameKinds && offersAll) ? Now::Same : Now::Changed;
}

void UITrade::ShowNewGoods() {
    Refresh();
    // The first offer lies midway between the limits that Refresh has just set: for a worth of 500
    // it is (500 + 5) / 2, so 252.
    if (const Hero* hero = Partner()) mBar->SetValue(static_cast<float>((hero->tradeTotal + Least(*hero)) / 2));
    Touches::Instance().ForgetWhatLiesThere();
}

void UITrade::Refresh() {
    const Hero* hero = Partner();
    if (!hero) return;
    constexpr int nothing = 3182;
    const bool offers = !hero->tradeMap.empty();
    UpdateLable(mNothing, offers ? "" : Helper::TextFromCode(nothing));
    auto good = hero->tradeMap.begin();
    for (UIHeroBagItemM* cell : mGoods) {
        cell->SetVisible(good != hero->tradeMap.end());
        // Cells without goods are skipped here, before the iterator could be read at its end.
        if (!cell->Visible()) continue;
        cell->UpdateInfo(good->first, good->second);
        ++good;
    }
    mBar->SetMinimum(static_cast<float>(Least(*hero)));
    mBar->SetMaximum(static_cast<float>(hero->tradeTotal));
    // UpdateNeedDiamond stands first so that the label is brought up to date even when he has no
    // other goods.
    mFreshBtn->SetEnabled(UpdateNeedDiamond(mNeedDiamond, kOtherGoods) && hero->HasOtherGoods());
}

void UITrade::valueChanged(Node*, int) {
    const Hero* hero = Partner();
    const int worth = hero ? hero->tradeTotal : 0;
    // Goods worth nothing give 0 instead of a division by zero; an offer of 125 for 500 shows
    // 25.00%.
    const float share = worth ? static_cast<float>(Offer()) / static_cast<float>(worth) * 100 : 0;
    const bool payable = UpdateNeedCoin(mPrice, Offer());
    UpdateLable(mTradeRate, Format("%.2f%%", share));
    mTradeBtn->SetEnabled(payable && Offer() > 0);
}

void UITrade::OnFresh(Node*, int) {
    Hero* hero = Partner();
    if (!hero) return Remove();
    // Asked before paying, so no diamonds are spent when there is nothing else to show.
    if (!hero->HasOtherGoods()) return Refresh();
    if (!DataManager::Instance()->PayDiamonds(kOtherGoods)) return;
    hero->FreshTradeMap(false);
    ShowNewGoods();
}

void UITrade::OnYes(Node*, int) {
    constexpr int cheated = 2217, lost = 2219;
    // AskAnew makes no comparison while the slider is held, so it is released before the question
    // is checked again.
    mBar->LetGo();
    if (!StillAsks()) return;
    if (Hero* hero = Partner()) {
        const int offer = Offer();
        // The name is taken before the deal, so the messages below don't depend on what the trade
        // does to the hero.
        const std::string name = hero->GetName(false);
        switch (hero->DoTrade(offer)) {
            case Hero::Deal::Done:
                UITextTip::Say(Helper::kTraded);
                break;
            case Hero::Deal::Cheated:
                UITextTip::Say(Helper::TextFromCode(cheated, name, offer));
                break;
            case Hero::Deal::Refused:
                UITextTip::Say(Helper::TextFromCode(Helper::kRefused, name));
                break;
            case Hero::Deal::Lost:
                UITextTip::Say(Helper::TextFromCode(lost, offer));
                break;
            case Hero::Deal::TooPoor:
                break;
        }
    }
    Remove();
    if (UIHero::Self()) UIHero::Self()->UpdateHero();
}
