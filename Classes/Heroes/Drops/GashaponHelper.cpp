/*
 * Draws prizes from a weighted table and gives each to the town as soon as it is drawn. A draw
 * picks a row, then an item of its pool and a count, swaps coins that don't fit, and may be
 * refused; only after that does it count towards the guaranteed special hero. Adventurers are kept
 * in a list of their own, and their prize carries the index that newDropFun uses to find them
 * again.
 */
#include "GashaponHelper.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Grant.h"
#include "Random.h"
#include "Recruits.h"
#include "cachaboxConfig.h"
#include "materialConfig.h"
#include "spheroConfig.h"

namespace {

constexpr int kPatience = 49;  // draws without a special hero; the next one brings him
// Refused draws don't count towards the series, so this is what ends the loop when hardly any
// prize can be given; the series may then be shorter than asked for.
constexpr int kMostTries = 10000;

// Both ends are drawn, so the first prize is a little likelier than its weight says.
const cachaboxConfig* DrawRow() {
    const auto& table = cachaboxConfigMgr::Instance();
    int total = 0;
    for (const cachaboxConfig& row : table) total += row.weight;
    int drawn = Random::Int(0, total);
    for (const cachaboxConfig& row : table) {
        if (row.weight < 1) continue;
        drawn -= row.weight;
        // If the row that was hit has an empty pool, the draw stays at or below 0 and the next row
        // with a weight and a pool is taken. If none follows, there is no prize.
        if (drawn <= 0 && !row.pool.empty()) return &row;
    }
    return nullptr;
}

// A full vault takes diamonds instead.
Reward FitVault(Reward prize, int row) {
    if (prize.kind != RewardKind::Coins || DataManager::Instance()->HasRoomFor(prize.count)) return prize;
    // Coins of rows 8, 9 and 10 become 100, 200 and 300 diamonds.
    const int diamonds = row == 10 ? 300 : row == 9 ? 200 : row == 8 ? 100 : prize.count;
    return {RewardKind::Diamonds, materialConfig::Diamonds, diamonds};
}

// There is no bed left for an adventurer, or the special hero has come already.
bool IsRefused(const Reward& prize, const std::vector<Reward>& earlier) {
    const EntityManager& heroes = *EntityManager::Instance();
    if (prize.kind == RewardKind::Adventurer) return DataHelper::FullTown() != 0;
    const auto isSame = [&](const Reward& other) { return other.kind == prize.kind && other.itemId == prize.itemId; };
    return prize.kind == RewardKind::SpecialHero &&
           (heroes.IsSpHeroExist(prize.itemId) || std::ranges::any_of(earlier, isSame));
}

// All but his name and his talents, which he gets when he moves in.
peopleInfo NewAdventurer(const cachaboxConfig& row) {
    peopleInfo person = NewPerson();
    person.gender = Random::Int(0, 1);
    person.skin = Helper::RandSkin(person.gender);
    // For adventurers the range of the count is the range of their quality. The level is kept as
    // experience, which SettleAdventurer turns back into a level.
    person.quality = Random::Int(row.minCount, row.maxCount);
    if (row.levelRange.size() >= 2)
        person.exp = DataHelper::HeroTotalExpByLev(Random::Int(row.levelRange[0], row.levelRange[1]));
    return person;
}

}  // namespace

GashaponHelper* GashaponHelper::Instance() {
    static GashaponHelper helper;
    return &helper;
}

void GashaponHelper::DoGashaponing(int n) {
    // Only the prizes are cleared. The people stay, so indexes handed out in earlier series still
    // hold.
    mResults.clear();
    for (int tries = 0; static_cast<int>(mResults.size()) < n && tries < kMostTries; ++tries) DoAlgo(mResults);
}

bool GashaponHelper::DoAlgo(std::vector<Reward>& results) {
    const cachaboxConfig* row = DrawRow();
    if (!row) return false;
    DataManager& town = *DataManager::Instance();
    Reward prize{row->kind, row->pool[Random::Int(0, static_cast<int>(row->pool.size()) - 1)], 0};
    prize.count = Random::Int(row->minCount, row->maxCount);
    prize = FitVault(prize, row->id);
    // Has to come before the list of people and the count of draws are touched, since a refused
    // draw must leave no trace.
    if (IsRefused(prize, results)) return false;

    if (prize.kind == RewardKind::Adventurer) {
        // The index must be in place before newDropFun runs, as that looks the person up by it.
        prize.count = static_cast<int>(mPeople.size());
        mPeople.push_back(NewAdventurer(*row));
    }
    if (prize.kind == RewardKind::SpecialHero) town.gashaponPity = 0;
    if (town.gashaponPity < kPatience) {
        ++town.gashaponPity;
    } else {
        // After 49 draws without him, the prize is replaced by a special hero whom the town hasn't
        // got. If it has them all, the prize stays as drawn, but the count starts again.
        town.gashaponPity = 0;
        std::vector<int> owned, notOwned;
        town.GetGashaponHeroCount(owned, notOwned);
        if (!notOwned.empty())
            prize = {RewardKind::SpecialHero, notOwned[Random::Int(0, static_cast<int>(notOwned.size()) - 1)], 1};
    }
    results.push_back(prize);
    // What newDropFun answers is left aside on purpose of the index: for an adventurer it would
    // carry his level, and GetPeopleInfo could no longer find him.
    Helper::newDropFun(prize);
    return true;
}

Reward GashaponHelper::GetItem(int i) const {
    return i >= 0 && i < static_cast<int>(mResults.size()) ? mResults[i] : Reward{};
}

// The pointer holds only until the next adventurer is drawn, because the list may move when it
// grows.
const peopleInfo* GashaponHelper::GetPeopleInfo(int i) const {
    return i >= 0 && i < static_cast<int>(mPeople.size()) ? &mPeople[i] : nullptr;
}

// Looks only at special heroes of quality 3 and 4, and adds to both lists without clearing them.
void DataManager::GetGashaponHeroCount(std::vector<int>& owned, std::vector<int>& notOwned) const {
    for (const spheroConfig& hero : spheroConfigMgr::Instance())
        if (hero.quality == 3 || hero.quality == 4)
            (EntityManager::Instance()->IsSpHeroExist(hero.id) ? owned : notOwned).push_back(hero.id);
}
