/*
 * Owns the heroes and hands out plain pointers to them. A hero is made with MakeHero, may be
 * adjusted by the caller, and belongs to the town only after RegisterEntity has taken him over.
 * The lists are built anew on each call.
 */
#include "EntityManager.h"

#include <algorithm>

#include "AchievementHelper.h"
#include "Random.h"
#include "TownView.h"
#include "nameConfig.h"

EntityManager* EntityManager::Instance() {
    static EntityManager manager;
    return &manager;
}

std::unique_ptr<Hero> EntityManager::MakeHero(int classId, int spId) const {
    // The id is not reserved: of two heroes made before either is registered, both get the same
    // one, and the second is then turned away.
    return std::make_unique<Hero>(GetMaxId() + 1, classId, spId);
}

void EntityManager::RegisterEntity(std::unique_ptr<Hero> hero, bool announce) {
    const auto [place, isNew] = mHeroes.try_emplace(hero->id, nullptr);
    // The hero that was passed in is destroyed here, so callers must not keep a pointer to him.
    if (!isNew) return;
    place->second = std::move(hero);
    if (!announce) return;
    Hero& newcomer = *place->second;
    if (newcomer.moodPoint < 1) newcomer.moodPoint = Random::Int(150, 250);
    AchievementHelper* achievements = AchievementHelper::Instance();
    if (newcomer.spId != -1) achievements->UpdateAchievement(Quest::SpecialHeroes, newcomer.spId, 1, false);
    achievements->UpdateAchievement(Quest::HeroQuality + newcomer.quality, -1, 1, true);
    TownView::Current().HeroesChanged();
}

void EntityManager::RemoveEntity(int id) {
    // Deletes the hero, and pointers from the lists or from GetEntityFromID dangle afterwards.
    mHeroes.erase(id);
}

Hero* EntityManager::GetEntityFromID(int id) const {
    const auto found = mHeroes.find(id);
    return found == mHeroes.end() ? nullptr : found->second.get();
}

std::vector<Hero*> EntityManager::Heroes() const {
    std::vector<Hero*> heroes;
    for (const auto& [id, hero] : mHeroes) heroes.push_back(hero.get());
    return heroes;
}

std::vector<Hero*> EntityManager::Townsmen() const {
    std::vector<Hero*> heroes = Heroes();
    std::erase_if(heroes, [](const Hero* hero) { return hero->IsVisitor(); });
    return heroes;
}

int EntityManager::GetMaxId() const {
    // The map is sorted, so its last key is the highest. An empty register answers 1, which gives
    // the first hero id 2.
    return mHeroes.empty() ? 1 : std::max(mHeroes.rbegin()->first, 1);
}

int EntityManager::GetCount() const {
    return static_cast<int>(
        std::ranges::count_if(Townsmen(), [](const Hero* hero) { return hero->nameId != nameConfig::Visitor; }));
}

bool EntityManager::IsSpHeroExist(int spId) const {
    return std::ranges::any_of(Heroes(), [&](const Hero* hero) { return hero->spId == spId; });
}
