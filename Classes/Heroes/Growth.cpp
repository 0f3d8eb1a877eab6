// Experience and levels. The town holds back who runs ahead of it, and each sort of class has its last level.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "ExpBooks.h"
#include "Gained.h"
#include "Hero.h"
#include "Maths.h"
#include "buildingConfig.h"
#include "logConfig.h"

// Each level above the town's worldLevel costs a fifth of the gain: two levels ahead, 100 points
// become about 60, and from five on he learns nothing. The sum stays between 0 and MaxExp().
static std::int64_t HeldBack(const Hero& hero, int amount) {
    const float share =
        std::clamp(static_cast<float>(hero.level - DataManager::Instance()->worldLevel) * -0.2f + 1, 0.0f, 1.0f);
    return std::clamp<std::int64_t>(hero.exp + Cut(share * static_cast<float>(amount)), 0, hero.MaxExp());
}

// Goes the way of AddExp but cuts the fraction where Gained draws for it, so the forecast is the
// same each time, while the real gain may come out slightly higher.
std::int64_t Helper::ExpAfter(const Hero& hero, int amount) {
    return HeldBack(hero, Cut(ByTalent(hero, giftConfig::Kind::Experience, amount)));
}

std::int64_t Hero::AddExp(int amount) {
    exp = HeldBack(*this, Gained(*this, giftConfig::Kind::Experience, amount));
    if (exp < nextLevelExp) return exp;
    // The level comes first, as the attributes build on it. He may rise several levels at once,
    // and the log looks at the one he reaches: from 9 to 11 it stays silent about 10.
    CalHeroLevel(exp);
    MakeAttr();
    if (level % 5 == 0) DataManager::Instance()->WriteLog(Building::TownHall, kLog.HeroLevel(*this, level));
    return exp;
}

void Hero::CalHeroLevel(std::int64_t exp) {
    constexpr int never = 999999999;
    level = DataHelper::HeroLevelByExp(static_cast<float>(exp));
    // On the very last level the threshold is out of reach, so AddExp returns before it works out
    // a level again.
    nextLevelExp = level < DataManager::heroMaxLevel ? DataHelper::HeroTotalExpByLev(level + 1) : never;
}

static constexpr std::array<int, 3> kMaxLevels{10, 30, DataManager::heroMaxLevel};

int Hero::MaxExp() const {
    // Worked out at the first call and then kept for all heroes.
    static const std::array<int, 3> totals{DataHelper::HeroTotalExpByLev(kMaxLevels[0]),
                                           DataHelper::HeroTotalExpByLev(kMaxLevels[1]),
                                           DataHelper::HeroTotalExpByLev(kMaxLevels[2])};
    return totals[GetHeroExpType()];
}

int Hero::MaxLevel() const {
    return kMaxLevels[GetHeroExpType()];
}

// The index into kMaxLevels and the totals above, so both need an entry for each answer. A special
// hero gets the highest limit whatever his class.
int Hero::GetHeroExpType() const {
    return IsSpecial() || heroConfig::IsAdvanced(classId) ? 2 : classId > 1 ? 1 : 0;
}
