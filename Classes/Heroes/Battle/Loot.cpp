// What a beaten group leaves behind, and what each hero makes of it.
#include <algorithm>
#include <utility>

#include "Battle.h"
#include "Boxes.h"
#include "DataManager.h"
#include "Discovery.h"
#include "Grant.h"
#include "Maths.h"
#include "Random.h"
#include "armyConfig.h"
#include "materialConfig.h"
#include "missonConfig.h"

namespace {

// Factors are 32-bit floats, but what they make of an amount is cut before it is rounded: 0.9 of 10 is 8.
int Times(float factor, int amount) {
    return Cut(static_cast<double>(factor) * amount);
}

// What the talents of a party do to each chance. Bad luck takes its share, however small a chance is.
struct Luck {
    void Add(const Hero& hero) {
        more += hero.Talent(giftConfig::Kind::Chests);
        for (const auto& [talent, value] : hero.talents)
            for (const auto& [kind, scope, percent] : giftConfigMgr::Instance()[talent].effects)
                if (kind == giftConfig::Kind::Chests && percent < 0) {
                    more -= percent;
                    left = Raise(left, percent);
                }
    }
    float more = 0, left = 1;
};

// For heroes who are above the level that a task is made for.
float Ease(int level, int wanted, float share) {
    return 1 + static_cast<float>(std::max(level - wanted, 0)) * -share;
}

// The finds that only monsters leave, by grade.
using Finds = std::array<std::vector<int>, 10>;

Finds WildFinds() {
    Finds finds;
    for (const materialConfig& material : materialConfigMgr::Instance().Group(materialConfig::WildFinds))
        finds[material.quality].push_back(material.id);
    return finds;
}

// Each sort of material may bring a wild find of the same grade, and no find comes twice.
void AddWildFinds(Drops& drops) {
    static const Finds all = WildFinds();
    Finds finds = all;
    for (std::size_t i = 0, count = drops.size(); i < count; ++i) {
        if (drops[i].kind != RewardKind::Material || drops[i].count < 1) continue;
        std::vector<int>& grade = finds[drops[i].itemId % 10];
        if (grade.empty()) continue;
        const int found = Random::Int(1, 3) * drops[i].count / 4;
        if (found < 1) continue;
        int& drawn = grade[Random::Int(0, static_cast<int>(grade.size()) - 1)];
        drops.push_back({RewardKind::Material, drawn, found});
        Helper::CheckNewMaterial(drawn);
        drawn = grade.back();
        grade.pop_back();
    }
}

void TeachTown(Hero& leader, int worldExp) {
    const missonConfig* misson =
        DataManager::IsFuBenMap(leader.expedition) ? nullptr : missonConfigMgr::Instance().Find(leader.expedition);
    const int learned = Times(misson ? Ease(leader.level, misson->level, 0.08f) : 1, worldExp);
    if (learned < 1) return;
    leader.worldExpGiven += learned;
    DataManager::Instance()->AddWorldExp(learned, true, true);
}

void Pay(Hero& hero, int coins) {
    DataManager& town = *DataManager::Instance();
    const int tax = Random::Whole(static_cast<double>(town.taxRate) * coins / 100);
    if (tax >= 1) town.EarnCoin(tax, false);
    if (coins > tax) hero.AddCoin(coins - tax);
}

// Whoever is lucky carries more of everything: 50 points are worth 5 %. Of a random recipe all find the one that the
// first of them has found.
void Collect(Hero& hero, Drops& drops) {
    const float luck = 1 + std::clamp(0.001f * static_cast<float>(hero.attr.luk), 0.0f, 0.25f);
    hero.UpdateEquHp();
    for (Reward& drop : drops) {
        const Reward found =
            Helper::newDropFun({drop.kind, drop.itemId, Random::Whole(luck * static_cast<float>(drop.count))}, &hero);
        drop.kind = found.kind;
        drop.itemId = found.itemId;
    }
}

}  // namespace

void Team::ArmyDrop() {
    const armyConfig* army = armyConfigMgr::Instance().Find(std::exchange(mArmyId, -1));
    const forceConfig* floor = MapLayer::Find(mBattle.layer);
    if (!army || !floor) return;
    const DataManager& town = *DataManager::Instance();
    Team& heroes = Opponents();

    Luck luck;
    for (int row = 0; row < Rows; ++row)
        if (heroes.rows[row].left >= 1)
            for (const Hero& hero : heroes.HeroGroup(row)) luck.Add(hero);
    Drops drops;
    if (floor->dropBoxId != 0) boxDrop(floor->dropBoxId, drops, Cut(luck.more), luck.left);
    boxDrop(army->box, drops, Cut(luck.more), luck.left);
    int worldExp = floor->worldExp;
    if (const int area = MapLayer::Area(mBattle.layer);
        town.IsFuBenMap(area) && town.GetMainQuestStateLevel(area) >= 4) {
        for (Reward& drop : drops) drop.count *= 2;
        worldExp *= 2;
    }
    AddWildFinds(drops);
    if (BattleView* view = mBattle.View(); view && !drops.empty()) view->Finds(drops);

    const auto beaten = static_cast<int>(std::ranges::distance(Members()));
    for (Hero& hero : heroes.HeroGroup()) {
        const float ease = Ease(hero.level, army->level, 0.1f);
        if (army->experience >= 1) hero.AddExp(std::max(Times(ease, army->experience), 1));
        if (const int fame = Times(ease, army->reputation); fame >= 1) hero.AddReputation(fame);
        if (army->coinsMax >= 1) Pay(hero, Random::Int(army->coinsMin, army->coinsMax));
        Collect(hero, drops);
        if (hero.teamId == hero.id) TeachTown(hero, worldExp);
        hero.logCounters[Tally::MonstersBeaten] += beaten;
    }
}
