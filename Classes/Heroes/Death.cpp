// The fallen lie in the church until they have come round. It costs them coins, and now and then a piece of their gear.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Format.h"
#include "Hero.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Random.h"
#include "Roster.h"
#include "Storekeeping.h"
#include "buildingConfig.h"
#include "itemConfig.h"

namespace {

constexpr int kHealingPotion = 8200101;

using Helper::Constant;

bool CanReplace(const Hero& hero, int itemKey) {
    return itemKey >= 1 && hero.coin >= Helper::Worth(itemKey);
}

int DeathPenalty(Hero& hero) {
    const int lost = Cut(Constant("Adventurers.DeathGoldE") * static_cast<float>(hero.coin));
    hero.coin = std::max<std::int64_t>(hero.coin - lost, 0);
    return lost;
}

// What he could replace, as a rule; the unluckiest lose anything.
void DeathPenaltyEqu(Hero& hero) {
    const int drawn = Random::Int(0, 100);
    if (drawn > 9) return;
    const int slot = drawn <= 2   ? Random::Int(0, 5)
                     : drawn <= 5 ? 0
                     : drawn <= 7 ? Random::Int(1, 3)
                                  : Random::Int(4, 5);
    const int itemKey = hero.GetEqu(slot);
    if (itemKey == -1 || (drawn > 2 && !CanReplace(hero, itemKey))) return;
    hero.equipment[slot] = 0;
    ++DataManager::Instance()->dropEqu[itemKey];
}

void PayFee(Hero& hero) {
    const float fee = Helper::Series("Adventurers.QualityE", hero.quality) * static_cast<float>(hero.level * 100) + 200;
    const auto purse = static_cast<float>(hero.coin), paid = std::min(fee, purse);
    hero.reviveFee = Cut(paid);
    hero.coin = static_cast<std::int64_t>(purse - paid);
    Hero::TownEarns(Building::Church, hero.reviveFee);
}

}  // namespace

float Hero::ReviveTotal() const {
    return Raise(Helper::Series("Adventurers.ResurrectionTimeE", level), Talent(giftConfig::Kind::RevivalTime));
}

void Hero::EnterChurch() {
    const int lost = DeathPenalty(*this);
    DeathPenaltyEqu(*this);
    PayFee(*this);
    churchTime = Lower(ReviveTotal(), NpcBufferHelper::NewNpcBuffer(Research::RevivalTime));
    const bool full = Helper::CurReviveCount() > Helper::MaxReviveCount();
    if (full) churchTime *= 2;
    if (UsePotion(kHealingPotion, Building::Church)) churchTime /= 2;
    attr.hp = attr.hpMax;
    attr.mp = attr.mpMax;
    DataManager::Instance()->WriteLog(
        Building::Church, Format("%d|%s|%d|%d", full ? 77 : 3, GetClassName(true, true), lost, Cut(churchTime)));
}

bool Hero::Revive() {
    DataManager& town = *DataManager::Instance();
    if (churchTime <= 0) return true;
    if (!town.FinishNow(churchTime)) return false;
    churchTime = 0;
    town.achievements.UpdateAchievement(Quest::Revivals, -1, 1, true);
    return true;
}
