/*
 * Draws rewards at random and gathers them in a list. boxDrop rolls for each entry of a box, the
 * trueBoxDrop that takes an id picks one entry by weight, and the one that takes an entry rolls
 * its chance, then adds a count or goes back to the former for a nested box.
 */
#include "Boxes.h"

#include "Discovery.h"
#include "Random.h"
#include "boxConfig.h"

// The reference points into the vector and may dangle after the next addition, so use it at once.
static Reward& Place(Drops& drops, RewardKind kind, int itemId) {
    for (Reward& drop : drops)
        if (drop.kind == kind && drop.itemId == itemId) return drop;
    return drops.emplace_back(kind, itemId, 0);
}

void boxDrop(int boxId, Drops& drops, int bonus, float left) {
    for (const auto& entry : boxConfigMgr::Instance()[boxId].entries) {
        // The bonus is added after the scaling and isn't reduced by it.
        const int chance = left < 1 ? Random::Whole(left * static_cast<float>(entry.chance)) : entry.chance;
        if (Random::Int(1, 100) <= chance + bonus) trueBoxDrop(entry.trueBoxId, drops);
    }
}

void trueBoxDrop(int trueBoxId, Drops& drops) {
    const auto& entries = truesureboxConfigMgr::Instance()[trueBoxId].entries;
    if (entries.empty()) return;
    int total = 0;
    for (const auto& entry : entries) total += entry.weight;

    int drawn = Random::Int(1, total);
    // With weights 20, 30 and 50, a draw of 45 falls to 25, then to -5, and takes the second
    // entry.
    for (const auto& entry : entries) {
        drawn -= entry.weight;
        if (drawn <= 0) return trueBoxDrop(entry, 100, drops);
    }
}

void trueBoxDrop(const truesureboxConfig::Entry& entry, int chance, Drops& drops) {
    if (entry.itemId < 1 || entry.minCount < 1 || entry.maxCount < entry.minCount) return;
    if (Random::Int(1, 100) > chance) return;
    if (entry.kind == RewardKind::TreasureBox) return trueBoxDrop(entry.itemId, drops);

    const bool recipe = entry.kind == RewardKind::Recipe;  // learned once, whatever its range says
    const int count = recipe ? Random::Int(1, 1) : Random::Int(entry.minCount, entry.maxCount);
    Place(drops, entry.kind, entry.itemId).count += count;
    if (entry.kind == RewardKind::Material) Helper::CheckNewMaterial(entry.itemId);
}

// Counts already in the list stay as they are.
void Helper::GetBoxDrop(Drops& list, int boxId) {
    for (const auto& box : boxConfigMgr::Instance()[boxId].entries)
        for (const auto& entry : truesureboxConfigMgr::Instance()[box.trueBoxId].entries)
            Place(list, entry.kind, entry.itemId);
}
