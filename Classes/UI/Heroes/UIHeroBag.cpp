/*
 * Lists what the chosen hero carries, with his food and his purse. UpdateInfo gathers entries from
 * his bag, fits them to the order already on the screen and gives them to the grid. A cell looks
 * up its count in the bag when it is filled, so mGoods holds keys and copies but no amounts.
 */
#include "UIHeroBag.h"

#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsCells.h"
#include "Hero.h"
#include "OpenScreen.h"
#include "Storekeeping.h"
#include "UIHero.h"
#include "UITextTip.h"
#include "materialConfig.h"

namespace {

// His bank tickets are golden keys: whoever has one shows his purse.
bool ShowsPurse(const Hero& hero) {
    constexpr int trusting = 4;
    return hero.MoodPointLevel() >= trusting || hero.Tickets() > 0;
}

}  // namespace

void UIHeroBag::Bind(Binder<UIHeroBag>& layout) {
    layout.Member("mContainer", &UIHeroBag::mContainer);
    layout.Member("mFood", &UIHeroBag::mFood);
    layout.Member("mCoin", &UIHeroBag::mCoin);
    layout.Member("mEmpty", &UIHeroBag::mEmpty);
    layout.Member("mTradeBtn", &UIHeroBag::mTradeBtn);
    layout.Press("OnTrade", &UIHeroBag::OnTrade);
    layout.Press("OnTip", &UIHeroBag::OnTip);
}

void UIHeroBag::OnEntered() {
    // Set before the base class enters, so that the grid can already fill cells if it is shown
    // from there.
    mContainer->SetCells<UIGood>("UIGood.ccbi", [this](UIGood& cell, int index) {
        const Hero* hero = Chosen();
        if (hero) cell.UpdateInfo(mGoods[index].key, DataHelper::CountOf(hero->bag, mGoods[index].key));
    });
    RosterPanel::OnEntered();
}

void UIHeroBag::UpdateInfo() {
    const Hero* hero = Chosen();
    if (!hero) return;
    const bool another = IsNew(hero->id);
    // For another hero there is no old order to keep; for the same one mGoods stays and guides
    // InPlace.
    if (another) mGoods.clear();
    std::vector<SortItem> goods;
    for (const auto& [key, count] : hero->bag) {
        if (key == materialConfig::Diamonds || count < 1) continue;
        // Three of one piece of gear become three entries, copies 0 to 2; three of a material
        // become one entry, copy 0.
        for (int copy = 0; copy < (Helper::IsGear(key) ? count : 1); ++copy) goods.push_back({key, nullptr, copy});
    }
    constexpr int nothing = 3376;
    mGoods = InPlace(mGoods, goods);
    mContainer->Show(mGoods, &SortItem::Id);
    // A refresh for the same hero leaves the list where the player has scrolled it.
    if (another) mContainer->ScrollTo(0);
    mContainer->SetVisible(!mGoods.empty());
    UpdateEmpty(mEmpty, nothing, mGoods.empty());
    UpdateLable(mFood, Format("%d/%d", static_cast<int>(hero->food), hero->GetMaxFood()));
    UpdateLable(mCoin, ShowsPurse(*hero) ? Grouped(static_cast<int>(hero->coin)) : "???");
    mTradeBtn->SetEnabled(!mGoods.empty());
}

void UIHeroBag::OnTrade(Node*, int) {
    if (const Hero* hero = Chosen()) OpenScreen("UITrade.ccbi", hero->id, UIHero::Self());
}

void UIHeroBag::OnTip(Node*, int) {
    constexpr int inABetterMood = 2173;
    // Uses the same test as the purse label, so the hint comes only while that shows question
    // marks.
    if (const Hero* hero = Chosen(); hero && !ShowsPurse(*hero)) UITextTip::Say(inABetterMood);
}
