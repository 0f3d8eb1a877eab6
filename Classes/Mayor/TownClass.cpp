/*
 * Measures the town against the quests that a class of the table asks for, and raises the class
 * once they are met and paid for. Each quest becomes a Requirement, a reached number beside a
 * required one; CheckTownUpdate wants all six met, and StepUp builds on that.
 */
#include "TownClass.h"

#include <algorithm>

#include "DataManager.h"
#include "EntityManager.h"
#include "townquestConfig.h"

namespace {

template <class Test>
int Count(Test test) {
    return static_cast<int>(std::ranges::count_if(EntityManager::Instance()->Townsmen(), test));
}

int Reached(const townquestConfig& quest) {
    using Kind = townquestConfig::Kind;
    const DataManager& town = *DataManager::Instance();
    switch (quest.kind) {
        case Kind::BuildingLevel:
            return town.BuildingLevel(quest.param);
        case Kind::WorldLevel:
            return town.worldLevel;
        case Kind::Heroes:
            return EntityManager::Instance()->GetCount();
        case Kind::SpecialHeroes:
            return Count([](const Hero* hero) { return hero->IsSpecial(); });
        case Kind::HeroesOfLevel:
            return Count([&](const Hero* hero) { return hero->level >= quest.param; });
        case Kind::AreasOpened:
            // The comparison gives 1 or 0 rather than a count, which is why CheckQuest requires 1
            // here and not the target.
            return town.MapOpendCount() >= quest.target;
        case Kind::None:
            break;
    }
    return -1;
}

}  // namespace

Requirement Helper::CheckQuest(int quest) {
    const townquestConfig* row = townquestConfigMgr::Instance().Find(quest);
    // The default Requirement has -1 against 0, so an unknown quest or one without a kind can't be
    // met.
    if (!row || row->kind == townquestConfig::Kind::None) return {};
    return {Reached(*row), row->kind == townquestConfig::Kind::AreasOpened ? 1 : row->target, row->text};
}

std::array<Requirement, 6> TownClassHelper::Requirements(int classRow) {
    std::array<Requirement, 6> requirements;
    const townclassConfig& row = townclassConfigMgr::Instance()[classRow];
    // Quest 0 gives 0 against 0, which counts as met, unlike the default of -1.
    for (size_t i = 0; i < requirements.size(); ++i)
        requirements[i] = row.quests[i] == 0 ? Requirement{0} : Helper::CheckQuest(row.quests[i]);
    return requirements;
}

bool TownClassHelper::CheckTownUpdate(int classRow) {
    return townclassConfigMgr::Instance().Find(classRow) &&
           std::ranges::all_of(Requirements(classRow), &Requirement::IsMet);
}

bool TownClassHelper::StepUp() {
    DataManager& town = *DataManager::Instance();
    const int next = town.GetNexTownClassLevel(), row = next + 1;
    const int coins = townclassConfigMgr::Instance()[row].upgradeCoins;
    // Payment stands last in the chain, so it is only tried when the limit and the requirements
    // have let the step through.
    if (next > town.TownMaxLevel() || !CheckTownUpdate(row) || !town.PayCoins(coins)) return false;
    town.FinishownClassUpdate();
    return true;
}
