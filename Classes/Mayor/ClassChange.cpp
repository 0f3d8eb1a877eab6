/*
 * Keeps the heroes' requests for another class and answers them. They lie in the town's map by
 * hero id, with the sign of targetClass as their state: positive is open, negative is answered.
 * Accepting and refusing turn the sign, and CleanChangeClassData later removes what is not open.
 */
#include "ClassChange.h"

#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "Random.h"
#include "heroConfig.h"

namespace {
auto& Requests() {
    return DataManager::Instance()->changeClassInfoMap;
}
}  // namespace

std::vector<int> Helper::FilterChangeClassByTarget(int job) {
    std::vector<int> ids;
    for (const auto& [id, request] : Requests())
        if (heroConfig::BaseOf(request.targetClass) == job) ids.push_back(id);
    std::ranges::stable_sort(ids, std::greater(), [](int id) { return Requests()[id].day; });
    return ids;
}

void Helper::CleanChangeClassData() {
    std::erase_if(Requests(), [](const auto& entry) {
        const Hero* hero = EntityManager::Instance()->GetEntityFromID(entry.first);
        return entry.second.targetClass <= 0 || !hero || hero->IsVisitor();
    });
}

int Helper::AcceptChangeClass(Hero& hero) {
    constexpr int givesFrom = 41;  // of a hundred
    int& target = Requests()[hero.id].targetClass;
    if (target <= 0) return 0;
    int gift = 0;
    // Sixty of the 101 possible draws bring a gift. It never exceeds a quarter of his coins: with
    // 4000 he gives 1000 at most.
    if (Random::Int(0, 100) >= givesFrom) {
        const int most = heroConfig::IsAdvanced(target) ? Random::Int(3000, 5000) : Random::Int(1000, 2000);
        gift = static_cast<int>(std::min<std::int64_t>(most, hero.coin / 4));
        hero.coin -= gift;
        DataManager::Instance()->AddCoin(gift, true);
    }
    hero.ChangeClass(hero.classId, target);
    // Turned only after ChangeClass has received the positive class.
    target = -target;
    return gift;
}

void Helper::RefuseChangeClass(const Hero& hero) {
    int& target = Requests()[hero.id].targetClass;
    // Through abs a second refusal leaves the answer negative.
    target = -std::abs(target);
}
