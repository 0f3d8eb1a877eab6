/*
 * Owns the heroes in a map by id and goes through them by a second list of plain pointers, sorted
 * by id. Registering and removing change both, so that they hold the same heroes. During an update
 * removals are noted and carried out after the loop, because a hero may ask for his own while he
 * is living his step. The counts and searches walk the list and differ in whether visitors are
 * among those they look at.
 */
#include "EntityManager.h"

#include <algorithm>
#include <utility>

#include "AchievementHelper.h"
#include "BattleManager.h"
#include "HeroView.h"
#include "NpcBufferHelper.h"
#include "Places.h"
#include "Random.h"
#include "TownView.h"
#include "UserData.h"
#include "nameConfig.h"

namespace {

constexpr int kBuilders[] = {9007, 9008};  // the talents that make buildings rise faster

// Stricter than Townsmen(), which asks for the stationMark alone: whoever bears the nameId Visitor
// isn't counted either.
bool LivesHere(const Hero* hero) {
    return !hero->IsVisitor() && hero->nameId != nameConfig::Visitor;
}

}  // namespace

EntityManager* EntityManager::Instance() {
    static EntityManager manager;
    return &manager;
}

// By index, as newcomers may join meanwhile.
void EntityManager::Update(float dt) {
    mLiving = true;
    // The size is read anew each round, so a newcomer with the highest id, who lands at the end,
    // still lives through this update.
    for (std::size_t i = 0; i < mList.size(); ++i) mList[i]->Update(dt);
    mLiving = false;
    // mLiving must be false by now, or RemoveEntity would just note the ids again. An id that was
    // noted twice finds nobody the second time.
    for (int id : std::exchange(mLeaving, {})) RemoveEntity(id);
}

// The id isn't reserved: of two heroes made before either is registered, both get the same one,
// and RegisterEntity drops the second. In an empty register the first gets 2, as GetMaxId() is at
// least 1.
std::unique_ptr<Hero> EntityManager::MakeHero(int classId, int spId) const {
    return std::make_unique<Hero>(GetMaxId() + 1, classId, spId);
}

void EntityManager::RegisterEntity(std::unique_ptr<Hero> hero, bool announce) {
    const auto [place, isNew] = mHeroes.try_emplace(hero->id, nullptr);
    if (!isNew) return;
    place->second = std::move(hero);
    Hero& newcomer = *place->second;
    // Keeps the list sorted by id; GetMaxId() relies on the last one having the highest.
    mList.insert(std::ranges::lower_bound(mList, newcomer.id, {}, &Hero::id), &newcomer);
    if (!announce) return;
    if (newcomer.moodPoint < 1) newcomer.moodPoint = Random::Int(150, 250);
    AchievementHelper* achievements = AchievementHelper::Instance();
    if (newcomer.spId != -1) achievements->UpdateAchievement(Quest::SpecialHeroes, newcomer.spId, 1, false);
    achievements->UpdateAchievement(Quest::HeroQuality + newcomer.quality, -1, 1, true);
    TownView::Current().HeroesChanged();
}

void EntityManager::RemoveEntity(int id) {
    if (mLiving) return mLeaving.push_back(id);
    const Hero* leaving = GetEntityFromID(id);
    if (!leaving) return;
    // The view hears of it while the hero still exists. Then his pointer leaves the list, and last
    // the map destroys him.
    HeroView::Current().Leaves(*leaving);
    std::erase(mList, leaving);
    mHeroes.erase(id);
    if (tracingHeroId == id) Follow(-1);
}

void EntityManager::RecallAll() {
    for (Hero* hero : Townsmen()) {
        hero->stationMark = 0;
        // Has to come before SetDefault, which puts him at the gate and so wipes out that he was
        // in a room.
        if (hero->location == Location::InnRoom) hero->ChangeValueOutHotel(true);  // he has paid for that night
        hero->SetDefault();
        // Whoever draws one of the two null doors stays at the gate.
        hero->StepOutOf(
            {&OutHotel, &OutAssociation, &OutWeaponsShop, &OutArmorShop, &OutJewelryShop, nullptr, nullptr});
    }
    BattleManager::Instance()->Clear(false);
    UserData::SetStringValue(SlotKey::Fights, "", true);
}

void EntityManager::Follow(int heroId) {
    const Hero* hero = GetEntityFromID(heroId);
    // Asking for a visitor changes nothing, and whoever was followed before still is. An unknown
    // id, however, ends the following.
    if (hero && hero->IsVisitor()) return;
    tracingHeroId = hero ? heroId : -1;
    BattleManager::Instance()->DoTracing(hero ? hero->teamId : -1);
    HeroView::Current().Follows(hero);
}

Hero* EntityManager::GetEntityFromID(int id) const {
    const auto found = mHeroes.find(id);
    return found == mHeroes.end() ? nullptr : found->second.get();
}

std::vector<Hero*> EntityManager::Townsmen() const {
    std::vector<Hero*> heroes = Heroes();
    std::erase_if(heroes, [](const Hero* hero) { return hero->IsVisitor(); });
    return heroes;
}

int EntityManager::GetMaxId() const {
    return mList.empty() ? 1 : std::max(mList.back()->id, 1);
}

int EntityManager::GetCount() const {
    return static_cast<int>(std::ranges::count_if(mList, LivesHere));
}

int EntityManager::TargetIdCount(int classId) const {
    return static_cast<int>(
        std::ranges::count_if(mList, [&](const Hero* hero) { return LivesHere(hero) && hero->classId == classId; }));
}

bool EntityManager::IsSpHeroExist(int spId) const {
    return std::ranges::any_of(mList, [&](const Hero* hero) { return hero->spId == spId; });
}

// Who has both talents brings in the first.
float EntityManager::SkillBuildTime() const {
    float factor = 1;
    // Talents multiply rather than add up: two heroes with 10 percent each leave 0.9 * 0.9 = 0.81
    // of the time. Visitors help too, but not the dead, whose churchTime still runs.
    for (const Hero* hero : mList) {
        if (hero->churchTime > 0) continue;
        const auto talent = std::ranges::find_if(kBuilders, [&](int id) { return hero->talents.contains(id); });
        if (talent != std::end(kBuilders)) factor *= 1 - giftConfigMgr::Instance()[*talent].effects[0].value / 100;
    }
    return factor * (1 - NpcBufferHelper::NewNpcBuffer(Research::BuildingTime) / 100);
}
