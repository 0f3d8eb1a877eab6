/*
 * Fills the lists of heroes waiting in the church and the inn, whose rows share their countdown,
 * price and early finish. LoadItems collects ids from the functions a list was built with, and a
 * row looks its hero up again by id. A row that finishes a hero early has the list loaded anew.
 */
#include "WaitingHeroes.h"

#include <algorithm>

#include "Countdown.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Maths.h"
#include "Messages.h"
#include "Roster.h"
#include "TownState.h"
#include "UITextTip.h"
#include "forceConfig.h"

namespace {

// Looks the hero up on every call, so a countdown that outlasts him reads 0 rather than a stale
// pointer.
float Left(int id, float Hero::*left) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    return hero ? hero->*left : 0;
}

}  // namespace

void WaitingList::LoadItems() {
    std::vector<int> heroes;
    for (const Hero* hero : mKind.waiting()) heroes.push_back(hero->id);
    mHeroes = InPlace(mHeroes, heroes);
    UpdateLable(mNum, Format("%d/%d", mKind.taken(), mKind.beds()));
    mText->Parent()->SetVisible(mHeroes.empty());
    // mHeroes is set before this, since the rows read it by index.
    mContainer->Show(mHeroes);
}

void WaitingList::OnLeaving() {
    SaveTown();
}

const Hero* WaitingHero::Show(int id, float Hero::*left) {
    mHero = id;
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(id);
    SetVisible(hero != nullptr);
    if (!hero) return nullptr;
    ShowHero(*hero, {mQulity, mIcon, mLv, mName});
    UpdateCoin(mPower, hero->BattleScore());
    const auto seconds = [id, left] { return Cut(Left(id, left)); };
    CountDown(mTime, seconds);
    CountDownPrice(mNeedCoin, seconds);
    return hero;
}

void WaitingHero::Finish(bool (Hero::*finish)(), WaitingList* list) {
    Hero* hero = EntityManager::Instance()->GetEntityFromID(mHero);
    if (!hero) return;
    // The hero's own method decides; on false the list stays as it is.
    if (!(hero->*finish)()) return;
    if (list) list->LoadItems();
}

UIChurchList::UIChurchList()
    : Screen({Helper::FilterByRevive, Helper::CurReviveCount, Helper::MaxReviveCount, &Hero::churchTime}) {}

void UIChurchList::OnEntered() {
    SetRows<UIChurchListItem>("UIChurchListItem.ccbi");
}

void UIChurchListItem::Bind(Binder<UIChurchListItem>& layout) {
    BindHero(layout);
    layout.Member("mIconCover", &UIChurchListItem::mIconCover);
    layout.Member("mLastForce", &UIChurchListItem::mLastForce);
    layout.Press("OnRevive", &UIChurchListItem::OnRevive);
}

void UIChurchListItem::UpdateInfo(int id) {
    const Hero* hero = Show(id, &Hero::churchTime);
    if (!hero) return;
    mState->SetVisible(hero->IsHired());
    // A mapLayer of 305 is split into 3 and 5 for the lookup.
    UpdateLable(mLastForce, forceConfigMgr::Instance().At(hero->mapLayer / 100, hero->mapLayer % 100).name);
    // Measured once, before the cover is first cut; a later measure would take the cut height for
    // the full one.
    if (mFullHeight == 0) mFullHeight = mIconCover->ContentSize().height;
    // With a churchTime of 30 and a total of 120 the cover keeps a quarter of its height; the 1.0f
    // prevents a division by 0.
    const float missing = std::clamp(hero->churchTime / std::max(hero->ReviveTotal(), 1.0f), 0.0f, 1.0f);
    mIconCover->SetContentSize({mIconCover->ContentSize().width, mFullHeight * missing});
}

UIHotelList::UIHotelList()
    : Screen({Helper::FilterByRest, Helper::CurRestCount, Helper::MaxRestCount, &Hero::waitTime}) {}

void UIHotelList::OnEntered() {
    SetRows<UIHotelListItem>("UIHotelListItem.ccbi");
}

void UIHotelListItem::Bind(Binder<UIHotelListItem>& layout) {
    BindHero(layout);
    layout.Press("OnRest", &UIHotelListItem::OnRest);
}

void UIHotelListItem::UpdateInfo(int id) {
    if (!Show(id, &Hero::waitTime)) return;
    const bool room = std::ranges::count(OpenTown().hotelIds, id) > 0;
    UpdateFrame(mState, room ? "house_tag1.png" : "house_tag0.png");
}
