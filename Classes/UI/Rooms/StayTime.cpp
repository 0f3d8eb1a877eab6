/*
 * Looks up the followed hero at each update and shows the plate, with his picture and the time
 * left, only while his location belongs to this room and he has at least a whole second to wait.
 */
#include "StayTime.h"

#include "BuildingScene.h"
#include "EntityManager.h"
#include "Fill.h"

namespace {
// 0 while he can be seen, or has nothing to wait for.
float SecondsLeft(const Hero& hero) {
    // Church time counts wherever he stands; the other waits only while his x is below 0.
    if (hero.churchTime > 0) return hero.churchTime;
    if (hero.GetPostion().x >= 0) return 0;
    if (hero.location == Location::InnRoom) return hero.waitTime;
    return hero.IsWorkState() ? hero.GetWorkTime() : hero.trainTime;
}
}  // namespace

void StayTime::Bind(Binder<StayTime>& layout) {
    layout.Member("mPlate", &StayTime::mPlate);
    layout.Member("mCurHero", &StayTime::mCurHero);
    layout.Member("mTime", &StayTime::mTime);
}

void StayTime::OnEntered() {
    Update(0);
    ScheduleUpdate();
}

void StayTime::Update(float) {
    const EntityManager& heroes = *EntityManager::Instance();
    const Hero* hero = heroes.GetEntityFromID(heroes.tracingHeroId);
    const BuildingRoom& room = Ancestor<BuildingScene>()->room;
    const bool here = hero && hero->location >= room.from && hero->location <= room.to;
    // The fraction is dropped, so 0.9 seconds already hide the plate.
    const int left = here ? static_cast<int>(SecondsLeft(*hero)) : 0;
    mPlate->SetVisible(left > 0);
    if (left < 1) return;
    UpdateFrame(mCurHero, hero->GetTxSFileName());
    UpdateTime(mTime, left);
}
