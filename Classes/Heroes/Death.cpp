// The fallen lie in the church until they have come round. It costs them coins, and now and then a piece of their gear.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Hero.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Random.h"
#include "Roster.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "itemConfig.h"
#include "logConfig.h"

namespace {

constexpr int kHealingPotion = 8200101;

using Helper::Constant;

// A key below 1 is no piece of gear and is turned down before its worth is looked up.
bool CanReplace(const Hero& hero, int itemKey) {
    return itemKey >= 1 && hero.coin >= Helper::Worth(itemKey);
}

// Answers what was taken, for the log. At a share of 0.1 a purse of 1000 loses 100; it can't go
// below 0.
int DeathPenalty(Hero& hero) {
    const int lost = Cut(Constant("Adventurers.DeathGoldE") * static_cast<float>(hero.coin));
    hero.coin = std::max<std::int64_t>(hero.coin - lost, 0);
    return lost;
}

// What he could replace, as a rule; the unluckiest lose anything that isn't locked. Answers the piece, or -1.
int DeathPenaltyEqu(Hero& hero) {
    // There are 101 possible draws, and 0 to 9 cost him something: 0 to 2 hit any of the six
    // slots, 3 to 5 slot 0, 6 and 7 one of slots 1 to 3, and 8 and 9 slot 4 or 5.
    const int drawn = Random::Int(0, 100);
    if (drawn > 9) return -1;
    const int slot = drawn <= 2   ? Random::Int(0, 5)
                     : drawn <= 5 ? 0
                     : drawn <= 7 ? Random::Int(1, 3)
                                  : Random::Int(4, 5);
    const int itemKey = hero.GetEqu(slot);
    // A locked piece is kept whatever was drawn. Above a draw of 2 he must also have coins enough
    // for its worth, counted after DeathPenalty has taken its share.
    if (itemKey == -1 || hero.IsLocked(itemKey) || (drawn > 2 && !CanReplace(hero, itemKey))) return -1;
    hero.equipment[slot] = 0;
    // The town keeps count of lost pieces by their key.
    ++DataManager::Instance()->dropEqu[itemKey];
    return itemKey;
}

// Lost gear is news for the whole town, too.
void Report(const Hero& hero, int coins, int itemKey, bool bedsAreFull) {
    DataManager& town = *DataManager::Instance();
    // Reads churchTime, so the report has to wait until bed, research and potion have all changed
    // it.
    const int seconds = Cut(hero.churchTime);
    if (itemKey == -1)
        return town.WriteLog(Building::Church,
                             (bedsAreFull ? kLog.FellAndFoundNoBed : kLog.Fell)(hero, coins, seconds));
    for (const int log : {Building::Church, Building::TownHall})
        town.WriteLog(log, (bedsAreFull ? kLog.FellAndLostAndFoundNoBed : kLog.FellAndLost)(
                               hero, coins, ItemCode(itemConfig::IdOf(itemKey)), seconds));
}

void PayFee(Hero& hero) {
    // With a quality factor of 1.5 at level 10 the fee is 1.5 * 1000 + 200 = 1700. Whoever has
    // only 900 pays 900 and is taken in all the same.
    const float fee = Helper::Series("Adventurers.QualityE", hero.quality) * static_cast<float>(hero.level * 100) + 200;
    const auto purse = static_cast<float>(hero.coin), paid = std::min(fee, purse);
    // Holds what he paid, not what was asked, and the church earns exactly that.
    hero.reviveFee = Cut(paid);
    hero.coin = static_cast<std::int64_t>(purse - paid);
    Hero::TownEarns(Building::Church, hero.reviveFee);
}

}  // namespace

// The base time goes by his level, then his talent is applied; the town's research is added only
// in EnterChurch.
float Hero::ReviveTotal() const {
    return Raise(Helper::Series("Adventurers.ResurrectionTimeE", level), Talent(giftConfig::Kind::RevivalTime));
}

void Hero::EnterChurch() {
    // Coins go first, gear second and the fee last: the check whether he could replace a piece
    // sees the purse before the fee is paid.
    const int coins = DeathPenalty(*this), gear = DeathPenaltyEqu(*this);
    PayFee(*this);
    churchTime = Lower(ReviveTotal(), NpcBufferHelper::NewNpcBuffer(Research::RevivalTime));
    const bool full = Helper::CurReviveCount() > Helper::MaxReviveCount();
    // A missing bed and a potion cancel out: 60 seconds become 120 and then 60 again.
    if (full) churchTime *= 2;
    if (UsePotion(kHealingPotion, Building::Church)) churchTime /= 2;
    // Health and mana are full from the moment he enters; what keeps him here is churchTime alone.
    attr.hp = attr.hpMax;
    attr.mp = attr.mpMax;
    Report(*this, coins, gear, full);
}

// Once his time has run out he is free without FinishNow, and it doesn't count as a revival for
// the achievements. If FinishNow refuses, nothing changes.
bool Hero::Revive() {
    DataManager& town = *DataManager::Instance();
    if (churchTime <= 0) return true;
    if (!town.FinishNow(churchTime)) return false;
    churchTime = 0;
    town.achievements.UpdateAchievement(Quest::Revivals, -1, 1, true);
    return true;
}
