/*
 * Builds the lists that the collection book shows from the config tables, and counts from the
 * town's own records how much of them it has. The lists of recipes, monsters and storytellers are
 * made at the first call and kept, so the tables must be loaded by then. Whether a special hero
 * may come is decided in one place, which the inviting itself asks again before it takes any
 * cards.
 */
#include "CollectionBook.h"

#include <algorithm>
#include <map>

#include "DataManager.h"
#include "EntityManager.h"
#include "Grant.h"
#include "Messages.h"
#include "Recruits.h"
#include "formulaConfig.h"
#include "monsterConfig.h"
#include "npcstoryindexConfig.h"
#include "spheroConfig.h"

namespace {

constexpr int kUnlisted = 41005;  // a monster that nobody writes about
constexpr int kOnBoard = 2152, kTooFewCards = 3260;

// The map is walked by ascending key, so the ids come out by their number in the book. Where two
// rows share a number, the later one has already replaced the earlier.
std::vector<int> InOrder(const std::map<int, int>& byNumber) {
    std::vector<int> ids;
    for (const auto& [number, id] : byNumber) ids.push_back(id);
    return ids;
}

}  // namespace

const std::vector<int>& Helper::BookRecipes() {
    static const std::vector<int> recipes = [] {
        std::map<int, int> byNumber;
        for (const formulaConfig& recipe : formulaConfigMgr::Instance())
            if (recipe.type == formulaConfig::Gear) byNumber[recipe.bookNo] = recipe.id;
        return InOrder(byNumber);
    }();
    return recipes;
}

const std::vector<int>& Helper::BookMonsters() {
    static const std::vector<int> monsters = [] {
        std::map<int, int> byNumber;
        for (const monsterConfig& monster : monsterConfigMgr::Instance())
            if (monster.bookEntry == monster.id && monster.bookEntry != kUnlisted)
                byNumber[monster.bookOrder] = monster.bookEntry;
        return InOrder(byNumber);
    }();
    return monsters;
}

int Helper::SpecialHeroesInTown() {
    return static_cast<int>(std::ranges::count_if(spheroConfigMgr::Instance(), [](const spheroConfig& hero) {
        return EntityManager::Instance()->IsSpHeroExist(hero.id);
    }));
}

int Helper::MonstersMet() {
    // The bool counts as 1 or 0, so the unlisted monster is taken off once if it was met, and
    // otherwise nothing is.
    return static_cast<int>(DataManager::Instance()->monsterIds.size()) - IsMet(kUnlisted);
}

bool Helper::IsMet(int bookEntry) {
    return std::ranges::count(DataManager::Instance()->monsterIds, bookEntry) > 0;
}

const std::vector<int>& Helper::Storytellers() {
    static const std::vector<int> keepers = [] {
        std::vector<int> found;
        // A keeper is compared with the last one found only, so the rows of one keeper must stand
        // together in the table, or he would be listed twice.
        for (const npcstoryindexConfig& story : npcstoryindexConfigMgr::Instance())
            if (found.empty() || found.back() != story.npcId) found.push_back(story.npcId);
        return found;
    }();
    return keepers;
}

bool Helper::IsStoryOpen(int keeper, int story) {
    const npcstoryindexConfig& row = npcstoryindexConfigMgr::Instance().At(keeper, story);
    return row.unlockType == npcstoryindexConfig::Unlock::KeeperLevel &&
           DataManager::Instance()->npcLevels[keeper].level >= row.unlockLevel;
}

int Helper::NextStoryLevel(int keeper) {
    int next = 0;
    // The lowest level among the stories still closed wins, whatever their order. With stories at
    // 2, 5 and 8 and a keeper of level 3 this gives 5.
    for (const npcstoryindexConfig& story : npcstoryindexConfigMgr::Instance().Group(keeper))
        if (!IsStoryOpen(keeper, story.storyId) && (next == 0 || story.unlockLevel < next)) next = story.unlockLevel;
    return next;
}

Helper::Invitation Helper::InvitationOf(int specialHero) {
    const spheroConfig* hero = spheroConfigMgr::Instance().Find(specialHero);
    if (!hero || !hero->convertible || EntityManager::Instance()->IsSpHeroExist(specialHero)) return Invitation::None;
    return DataManager::Instance()->IsEnoughHeroCard(hero->cardCost) ? Invitation::Possible : Invitation::TooFewCards;
}

int Helper::Invite(int specialHero, bool invite) {
    DataManager& town = *DataManager::Instance();
    const Invitation invitation = InvitationOf(specialHero);
    if (invitation == Invitation::None) return -1;
    if (invitation == Invitation::TooFewCards) return kTooFewCards;
    if (const int full = DataHelper::FullTown()) return full;
    // Special heroes stand in this list under their negated id, so number 12 is looked for as -12.
    if (std::ranges::count(town.rRecord, -specialHero, &peopleInfo::nameId)) return kOnBoard;
    if (!invite) return 0;
    // Cards are taken only after every check has passed. Paying and moving in come before the one
    // save, so both are kept together.
    town.AddHeroCard(spheroConfigMgr::Instance()[specialHero].cardCost, Flow::Spend);
    newDropFun({RewardKind::SpecialHero, specialHero, 1});
    town.Save(true);
    return 0;
}
