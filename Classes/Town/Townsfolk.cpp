// The keepers of six buildings: their level follows from their experience.
#include "Townsfolk.h"

#include <algorithm>

#include "DataManager.h"
#include "Maths.h"
#include "News.h"
#include "npclvConfig.h"
#include "prayConfig.h"

// Turns collected experience into levels and bonuses, for keepers and for the gods prayed to.
// UpdateNpcExp adds and caps the experience, then has CalNpcLevel find the level in the table.
// NpcBuff reads only the level stored there, so a change to npcExp needs CalNpcLevel after it.
// Prayers are counted separately, in prayInfoMap.
bool DataManager::CalNpcLevel(int npcId) {
    const auto levels = npclvConfigMgr::Instance().Group(npcId);
    if (levels.empty()) return false;
    int& exp = npcExp[npcId];
    exp = std::min(exp, levels.back().totalExp);
    const auto next = std::ranges::find_if(levels, [&](const npclvConfig& row) { return row.totalExp > exp; });
    npcLvInfo& info = npcLevels[npcId];
    if (next == levels.end()) {
        info = {levels.back().lv, 0, levels.back().totalExp, 0};
        return true;
    }
    // With totals of 100 and 300 and an experience of 150, the next row is the one with 300, low
    // is 100 and the share comes to 0.25. Before the first total it counts from 0.
    const int low = next == levels.begin() ? 0 : (next - 1)->totalExp;
    info = {next->lv - 1, static_cast<float>(exp - low) / static_cast<float>(next->totalExp - low), low,
            next->totalExp};
    return true;
}

// A keeper is never further than the town itself.
void UpdateNpcExp(int npc, int amount) {
    DataManager* town = DataManager::Instance();
    int& exp = town->npcExp[npc];
    exp = Added(exp, amount);
    if (const npclvConfig* limit = npclvConfigMgr::Instance().Find(npc, town->worldLevel))
        exp = std::min(exp, limit->totalExp);
    town->CalNpcLevel(npc);
    Events::Instance().Send(News::KeeperLearned, npc);
}

float Helper::NpcBuff(int npc, int kind) {
    float sum = 0;
    for (const auto& buff : npclvConfigMgr::Instance().At(npc, DataManager::Instance()->npcLevels[npc].level).buffs)
        if (buff.id == kind) sum += buff.value;
    return sum;
}

float Helper::NpcBuff(int kind) {
    float sum = 0;
    for (const auto& [npc, exp] : DataManager::Instance()->npcExp) sum += NpcBuff(npc, kind);
    return sum;
}

int Helper::Blessing(int god) {
    const auto& gods = DataManager::Instance()->prayInfoMap;
    const auto prayers = gods.find(god);
    return prayConfigMgr::Instance()[god].bonusBase + (prayers == gods.end() ? 0 : prayers->second.level);
}

void Helper::UpdatePrayLevel(int maxLevel, int prayId, int points) {
    DataManager::prayInfo& pray = DataManager::Instance()->prayInfoMap[prayId];
    pray.points = pray.level < maxLevel ? Added(pray.points, points) : 0;
    // The next level costs 100 points more each time: at level 2, 299 points change nothing and
    // 300 raise it to 3. One call gives one level at most, and the surplus is dropped.
    if (pray.points / 100 <= pray.level) return;
    ++pray.level;
    pray.points = 0;
}
