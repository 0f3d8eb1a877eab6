/*
 * Fills the two pages of the bank's counter and carries out the trades made in their rows.
 * BankList picks and sorts the heroes of a page and keeps only their ids, so a row looks its hero
 * up again when it is filled or pressed. The button of a row leads to OnDeal, which runs first to
 * ask the player and then, without a sender, to trade. Price, ticket counts and switches lie in
 * DataManager, which both pages share. Open has to come before Load, since it sets which heroes
 * the page is for.
 */
#include "UIBank.h"

#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Market.h"
#include "Messages.h"
#include "Random.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"

namespace {

constexpr int kLeastCoins = 1000;

// Null when the hero is gone, so callers test the result before they use it.
Hero* Find(int id) {
    return EntityManager::Instance()->GetEntityFromID(id);
}

// The smaller of what his coins buy and what is left of the issue: 5000 coins at a price of 1000
// would buy 5, but with 3 tickets left it is 3. A price below 1 counts as 1, which keeps the
// division from failing.
int MostFor(const Hero& hero) {
    const DataManager::bankItemInfo& bank = DataManager::Instance()->BankTicket();
    const int room = bank.issuedCount - bank.soldCount;
    return static_cast<int>(std::min<std::int64_t>(hero.coin / std::max(bank.price, 1), room));
}

// A hero is offered half of what he could pay, and no more than suits his level.
int Offer(const Hero& hero) {
    const int most = MostFor(hero);
    if (most < 1) return 0;
    // With 10 tickets within reach at level 25 the limits are 5 and 2 * 3 + 3 = 9, so the roll is
    // from 1 to 5. Up to 3 within reach, the offer is a single ticket.
    return Random::Int(1, std::min(most <= 3 ? 1 : most / 2, hero.level / 10 * 3 + 3));
}

}  // namespace

void BankList::Open(bool holders) {
    mHolders = holders;
    mContainer->SetCells<UIBankItem>("UIBankItem.ccbi", [this](UIBankItem& row, int index) {
        if (const Hero* hero = Find(mHeroes[index])) row.UpdateInfo(*hero, mHolders);
    });
    ShowSwitches();
}

void BankList::Load() {
    std::vector<Hero*> heroes = EntityManager::Instance()->Townsmen();
    // Counted before the list is thinned out, as mNum shows those who can trade out of the whole
    // town.
    const auto all = heroes.size();
    DataManager::Instance()->UpdateBankTicket();
    std::erase_if(heroes,
                  [this](const Hero* hero) { return mHolders ? hero->Tickets() < 1 : hero->coin < kLeastCoins; });
    // Most tickets first, and among equals most coins: 2 tickets and 500 coins come before no
    // ticket and 9000 coins.
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const Hero* hero) { return std::pair(hero->Tickets(), hero->coin); });
    std::vector<int> ids;
    for (const Hero* hero : heroes) ids.push_back(hero->id);
    mHeroes = InPlace(mHeroes, ids, [](int id) { return Find(id) != nullptr; });  // who can't trade now may do so soon
    mContainer->Show(mHeroes);
    mText->Parent()->SetVisible(mHeroes.empty());
    // Counts ids and not mHeroes, which may still hold heroes who can't trade at the moment.
    UpdateLable(mNum, Format("%d/%d", static_cast<int>(ids.size()), static_cast<int>(all)));
    Header();
}

void BankList::Header() {
    const DataManager::bankItemInfo& bank = DataManager::Instance()->BankTicket();
    UpdateCoin(mPrice, mHolders ? Helper::TicketPayment(1) : bank.price);
    UpdateLable(mMaxNum, Format("%'d/%'d", bank.soldCount, bank.issuedCount));
    constexpr int aMonth = 3482;
    UpdateLable(mInterest, Helper::TextFromCode(aMonth, kTicketInterest, Grouped(kTicketInterest * bank.soldCount)));
}

void BankList::Switch(bool buying) {
    DataManager& town = *DataManager::Instance();
    // Seen from the heroes: buying is their buying from the bank.
    if (buying)
        town.ChangeBuyFlag(kTicket, !town.IsCanBuy(kTicket));
    else
        town.ChangeSellFlag(kTicket, !town.IsCanSell(kTicket));
    ShowSwitches();
}

void BankList::ShowSwitches() {
    DataManager& town = *DataManager::Instance();
    UpdateFrame(mBtnBuy, town.IsCanBuy(kTicket) ? "switch_on.png" : "switch.png");
    UpdateFrame(mBtnSell, town.IsCanSell(kTicket) ? "switch_on.png" : "switch.png");
}

void UIBankItem::Bind(Binder<UIBankItem>& layout) {
    layout.Member("mQulity", &UIBankItem::mQulity);
    layout.Member("mIcon", &UIBankItem::mIcon);
    layout.Member("mName", &UIBankItem::mName);
    layout.Member("mLv", &UIBankItem::mLv);
    layout.Member("mTotalCoin", &UIBankItem::mTotalCoin);
    layout.Member("mSpCoin", &UIBankItem::mSpCoin);
    layout.Member("mBtnSell", &UIBankItem::mBtnSell);
    layout.Press("OnDeal", &UIBankItem::OnDeal);
}

void UIBankItem::UpdateInfo(const Hero& hero, bool buysBack) {
    constexpr int sell = 63, buyBack = 64;  // titles of the button
    mHero = hero.id;
    mBuysBack = buysBack;
    ShowHero(hero, {mQulity, mIcon, mLv, mName});
    constexpr int trusting = 4;  // of his moods
    const bool tells = hero.MoodPointLevel() >= trusting || hero.Tickets() > 0;
    // Cut to 999,999,999 before the cast, so that a larger fortune still fits an int.
    UpdateLable(mTotalCoin, tells ? Grouped(static_cast<int>(std::min<std::int64_t>(hero.coin, 999999999))) : "???");
    UpdateLable(mSpCoin, Format("x%d", hero.Tickets()));
    UpdateLable(mBtnSell, Helper::BmfFromCode(buysBack ? buyBack : sell));
    // The same limits as in BankList::Load. They are needed here too, because a row may stay in
    // the list after its hero has dropped below them.
    mBtnSell->SetEnabled(buysBack ? hero.Tickets() > 0 : hero.coin >= kLeastCoins);
}

void UIBankItem::OnDeal(Node* sender, int) {
    constexpr int offer = 2339, backQuestion = 2338, bought = 2221, tooPoor = 4102;
    DataManager& town = *DataManager::Instance();
    Hero* hero = Find(mHero);
    if (!hero) return;
    if (sender) {
        // Buying back is for the hero's whole holding; there is no choice of a smaller number.
        if (mBuysBack)
            mPending = hero->Tickets();
        else if (!UIConfirmDlg::Self() || mPending > MostFor(*hero))  // he keeps the offer that the player has read
            mPending = Offer(*hero);
        // Tested before the empty offer below, so that a hero without the price of one ticket gets
        // a message, while a sold-out issue just ends the deal.
        if (!mBuysBack && hero->coin < town.BankTicket().price)
            return UITextTip::Say(Helper::TextFromCode(tooPoor, hero->GetName(false)));
        if (mPending < 1) return;
    }
    const int coins = mBuysBack ? Helper::TicketPayment(mPending) : mPending * town.BankTicket().price;
    // Both tests run on the press and again on the confirmation, since the town's coins may have
    // changed in between.
    if (mBuysBack && !town.CanPayCoins(coins)) return;
    if (!mBuysBack && !town.CanTakeCoins(coins)) return;
    if (sender) {
        const std::string question = Helper::TextFromCode(mBuysBack ? backQuestion : offer);
        return UIConfirmDlg::Ask(question + Format("\nx%d = %s", mPending, Grouped(coins)), this, &UIBankItem::OnDeal);
    }
    constexpr int accepts = 61;  // of a hundred, from this roll on
    if (mBuysBack)
        hero->SellTicket(mPending);
    else if (Random::Int(1, 100) < accepts)
        return UITextTip::Say(Helper::TextFromCode(Helper::kRefused, hero->GetName(false)));
    else
        hero->BuyTicket(mPending);
    UITextTip::Say(mBuysBack ? bought : Helper::kTraded);
    UpdateInfo(*hero, mBuysBack);
    if (UIBank01::Self()) UIBank01::Self()->Header();
    if (UIBank02::Self()) UIBank02::Self()->Header();
}
