/*
 * Settles one exploration that is due: the run is closed, the party gains experience, its boxes
 * are drawn and handed out, and everyone is called back before the town is saved. The report
 * returned is for showing only, since the rewards have been granted by then.
 */
#include "Expeditions.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Grant.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Random.h"
#include "buildingConfig.h"
#include "expeditionConfig.h"

namespace {

constexpr int kMostBalloonLevels = 7;

// Everybody learns the same; true when there was anybody.
bool Learn(Hero* leader, int exp) {
    if (!leader) return false;
    leader->AddExp(exp);
    for (const int id : leader->memberIds)
        if (Hero* member = EntityManager::Instance()->GetEntityFromID(id)) member->AddExp(exp);
    return true;
}

void BringHome(Drops& finds, float plenty) {
    for (Reward& reward : finds) {
        // A random recipe keeps its count, while other finds are multiplied and made whole again.
        if (reward.kind != RewardKind::RandomRecipe)
            reward.count = Random::Whole(static_cast<float>(reward.count) * plenty);
        // The entry is replaced by what granting it returned, so the report shows that result and
        // not the draw.
        reward = Helper::newDropFun(reward);
    }
}

void Merge(Drops& into, const Drops& from) {
    for (const Reward& reward : from) {
        const auto same = std::ranges::find_if(
            into, [&](const Reward& each) { return each.kind == reward.kind && each.itemId == reward.itemId; });
        if (same == into.end())
            into.push_back(reward);
        else
            same->count += reward.count;
    }
}

}  // namespace

float Helper::PlentyOfFinds(bool together) {
    const int balloon = std::clamp(DataManager::Instance()->BuildingLevel(Building::Balloon), 1, kMostBalloonLevels);
    const float found = together ? 1 + Constant("Expedition.AwardPE") : 1;
    // The balloon adds 5 for each level and 5 more: 10 at level 1, 40 at level 7. Research is
    // applied on top of that result.
    return Raise(Raise(found, static_cast<float>(5 * (balloon + 1))),
                 NpcBufferHelper::NewNpcBuffer(Research::ExplorationFinds));
}

std::optional<ExpeditionReport> Helper::SettleExpedition(int leader) {
    DataManager& town = *DataManager::Instance();
    const std::vector<int> due = town.LeadersWhoAreDue();
    if (due.empty()) return std::nullopt;
    // A leader who isn't due, as well as the default 0, is replaced by the first who is.
    if (!std::ranges::count(due, leader)) leader = due.front();
    const int run = -std::abs(town.offlineMap[leader].first);
    // The target was read before this, and the run is ended even if its leader can't be found any
    // more. In that case nobody gets anything.
    town.EndExpedition(leader);
    Hero* hero = EntityManager::Instance()->GetEntityFromID(leader);
    if (!hero) return std::nullopt;

    ExpeditionReport report{expeditionConfig::IdOf(run), {hero->id}};
    report.heroes.insert(report.heroes.end(), hero->memberIds.begin(), hero->memberIds.end());
    const expeditionConfig* row = expeditionConfigMgr::Instance().Find(report.expedition);
    const int option = expeditionConfig::OptionOf(run);
    if (row && option >= 1 && option <= 3) {
        const expeditionConfig::Option& chosen = row->options[option - 1];
        report.together = Learn(hero->findLeader(), chosen.heroExp);
        Drops more;
        // The first choice draws three times from its boxes, the other two once.
        for (int roll = 0; roll < (option == 1 ? 3 : 1); ++roll) {
            boxDrop(chosen.firstBox, report.finds);
            if (report.together) boxDrop(chosen.secondBox, more);
        }
        BringHome(report.finds, PlentyOfFinds(report.together));
        BringHome(more, PlentyOfFinds(false));  // these are what a whole party brings already
        // Both lists have been granted already. Merging only adds up equal kinds and items, so
        // that each shows as one line.
        Merge(report.finds, more);
    }
    hero->Recall(true, true);
    town.Save(true);
    return report;
}
