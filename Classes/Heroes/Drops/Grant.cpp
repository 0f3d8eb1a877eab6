/*
 * Turns a reward into its effect on the town or on the hero who found it. newDropFun chooses by
 * kind, and what `id` and `count` mean depends on that kind: a count may be an amount, a level, a
 * quality or an index. It answers the reward as it turned out, which differs from the one passed
 * in for random recipes and adventurers. WhyNotGiven can be asked beforehand whether a gift makes
 * sense, and OpenBoxId gives all that a box holds.
 */
#include "Grant.h"

#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Equipment.h"
#include "GashaponHelper.h"
#include "Messages.h"
#include "Random.h"
#include "Recruits.h"
#include "formulaConfig.h"
#include "spheroConfig.h"
#include "tokenshopConfig.h"

namespace {

constexpr int kNoSpecialHero = 1001;

// What a hero finds on his way is news; all else the player sees when he gets it.
void LearnRecipe(DataManager& town, int id, const Hero* finder) {
    // A recipe that is known already changes nothing: no achievement and no news.
    if (std::ranges::count(town.formula, id)) return;
    town.formula.push_back(id);
    town.achievements.UpdateAchievement(Quest::Recipes, -1, 1, true);
    if (finder) town.Announce(id);
}

Reward LearnRandomRecipe(DataManager& town, const Reward& reward, const Hero* finder) {
    // For this kind the item id is the level and the count is the quality of the recipe that is
    // sought.
    std::vector<int> fitting;
    for (const formulaConfig& recipe : formulaConfigMgr::Instance())
        if (recipe.type == formulaConfig::Gear && recipe.lv == reward.itemId && recipe.quality == reward.count)
            fitting.push_back(recipe.id);
    // If no recipe fits, nothing is learned and the reward goes back unchanged.
    if (fitting.empty()) return reward;
    const int drawn = fitting[Random::Int(0, static_cast<int>(fitting.size()) - 1)];
    LearnRecipe(town, drawn, finder);
    return {RewardKind::Recipe, drawn, 1};
}

void SettleSpecialHero(int id, int level) {
    const spheroConfig* special = spheroConfigMgr::Instance().Find(id);
    // An unknown id, the excepted one and a hero who lives here already are passed over silently.
    if (!special || id == kNoSpecialHero || EntityManager::Instance()->IsSpHeroExist(id)) return;
    peopleInfo person = NewPerson();
    // The negative id takes the place of a drawn name's id: hero 1005 gets -1005.
    person.nameId = -id;
    person.name = special->name;
    person.gender = special->lookVariant;
    person.quality = special->quality;
    person.classId = special->classId;
    person.talents.assign(special->talents.begin(), special->talents.end());
    Helper::Settle(person, level);
}

// The capsule machine has drawn who he is already; his name and his talents are drawn now. Answers his level.
int SettleAdventurer(int classId, int drawn) {
    peopleInfo person = NewPerson();
    int level = 1;
    // If the index leads to nobody, he keeps what NewPerson gave him and starts at level 1.
    if (const peopleInfo* candidate = GashaponHelper::Instance()->GetPeopleInfo(drawn)) {
        person.gender = candidate->gender;
        person.quality = candidate->quality;
        person.skin = candidate->skin;
        level = DataHelper::HeroLevelByExp(static_cast<float>(candidate->exp));
    }
    person.classId = classId;
    DataManager::Instance()->CreateHeroName(person);
    DataHelper::DrawTalents(person.talents);
    Helper::Settle(person, level);
    return level;
}

// With a hired hero it goes into his tradeBag, with any other into his own bag, and without a hero
// into the town's.
void Carry(Hero* hero, int key, int count) {
    if (hero)
        (hero->IsHired() ? hero->tradeBag : hero->bag)[key] += count;
    else
        DataManager::Instance()->UpdateBagItemNum(key, count);
}

}  // namespace

Reward Helper::newDropFun(const Reward& reward, Hero* hero, bool equip) {
    DataManager& town = *DataManager::Instance();
    const auto [kind, id, count] = reward;
    switch (kind) {
        case RewardKind::Coins:
            // What a hired hero finds in coins belongs to the town.
            if (hero && !hero->IsHired())
                hero->AddCoin(count);
            else
                town.AddCoin(count, true);
            break;
        case RewardKind::Equipment:
            // He puts it on only if he isn't hired, it is better than what he has and it isn't
            // locked. Of 3 pieces he then wears one and carries 2; otherwise he carries all 3.
            if (equip && hero && !hero->IsHired() && BetterItem(*hero, id) && !hero->IsLocked(id)) {
                hero->Wear(id);
                if (count > 1) Carry(hero, id, count - 1);
            } else {
                Carry(hero, id, count);
            }
            break;
        case RewardKind::Material:
            // Runes are counted by the town itself and never go into a bag, whoever finds them.
            if (id == materialConfig::SummoningRune) {
                town.AddRune(count, Flow::Gain);
                break;
            }
            Carry(hero, id, count);
            break;
        // These go to the town even when a hero found them.
        case RewardKind::Chest:
        case RewardKind::ExpBook:
            town.UpdateBagItemNum(id, count);
            break;
        case RewardKind::ResearchPoints:
            // Ids 1 to 3 stand for places 0 to 2; any other id is ignored, as it would reach
            // outside the list.
            if (id >= 1 && id <= 3) town.studyPoints[id - 1] += count;
            break;
        case RewardKind::Recipe:
            LearnRecipe(town, id, hero);
            break;
        case RewardKind::RandomRecipe:
            return LearnRandomRecipe(town, reward, hero);
        case RewardKind::Diamonds:
            town.AddDiamond(count, Flow::Gain);
            break;
        case RewardKind::SpecialHero:
            // The count is the level at which he moves in.
            SettleSpecialHero(id, count);
            break;
        case RewardKind::WorldExp:
            town.AddWorldExp(count, false, true);
            break;
        case RewardKind::Adventurer:
            // The count goes in as the index of the drawn person and comes back as his level.
            return {kind, id, SettleAdventurer(id, count)};
        case RewardKind::FishCoins:
            town.AddFish(count, Flow::Gain);
            break;
        case RewardKind::TownSkin:
            // Here the count is the number of the skin, not an amount.
            town.townSkin = count;
            town.Save(true);
            break;
        case RewardKind::HeroCards:
            town.AddHeroCard(count, Flow::Gain);
            break;
        case RewardKind::Product:
            BuySuccess(std::to_string(id), false);
            break;
        case RewardKind::HeroExp:
            // Without a hero there is nobody to gain experience, and the reward has no effect; the
            // same goes for reputation.
            if (hero) hero->AddExp(count);
            break;
        case RewardKind::Reputation:
            if (hero) hero->AddReputation(count);
            break;
        case RewardKind::TreasureBox:  // opened when it was drawn
        case RewardKind::None:
            break;
    }
    return reward;
}

// Answers 0 when nothing speaks against the gift, or else one of the two codes. Only recipes,
// special heroes and products are looked at; other kinds pass.
int Helper::WhyNotGiven(const Reward& gift) {
    constexpr int unknown = 3280, owned = 3281;
    const auto answer = [](bool exists, bool isOwned) { return !exists ? unknown : isOwned ? owned : 0; };
    const auto [kind, id, count] = gift;
    switch (kind) {
        case RewardKind::Recipe:
            return answer(formulaConfigMgr::Instance().Find(id),
                          std::ranges::count(DataManager::Instance()->formula, id));
        case RewardKind::SpecialHero:
            return answer(spheroConfigMgr::Instance().Find(id), EntityManager::Instance()->IsSpHeroExist(id));
        case RewardKind::Product: {
            const tokenshopConfig* product = tokenshopConfigMgr::Instance().Find(id);
            // The product is tested first, so IsSoldOut is never asked about one that doesn't
            // exist.
            if (const int problem = answer(product, product && IsSoldOut(*product))) return problem;
            // One thing inside that can't be given holds back the whole product, and its own
            // problem is the answer. Products within products are followed the same way.
            for (const Reward& content : product->contents)
                if (const int problem = WhyNotGiven(content)) return problem;
            return 0;
        }
        default:
            return 0;
    }
}

Drops Helper::OpenBoxId(int boxId, Hero* hero) {
    Drops drops;
    boxDrop(boxId, drops);
    // Each drop is replaced by what became of it, so the caller can show the recipe that was
    // learned and not just a random one. The hero may put on better gear straight away.
    for (Reward& drop : drops) drop = newDropFun(drop, hero, true);
    return drops;
}
