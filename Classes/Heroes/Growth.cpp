// Experience and levels. The town holds back who runs ahead of it, and each sort of class has its last level.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Format.h"
#include "Hero.h"
#include "Maths.h"
#include "buildingConfig.h"

std::int64_t Hero::AddExp(int amount) {
    DataManager& town = *DataManager::Instance();
    if (amount >= 1)
        amount =
            Cut(static_cast<float>(amount) * (static_cast<float>(Talent(giftConfig::Kind::Experience) + 100) / 100));
    const float share = std::clamp(static_cast<float>(level - town.worldLevel) * -0.2f + 1, 0.0f, 1.0f);
    exp = std::clamp<std::int64_t>(exp + Cut(share * static_cast<float>(amount)), 0, MaxExp());
    if (exp < nextLevelExp) return exp;
    CalHeroLevel(exp);
    MakeAttr();
    if (level % 5 == 0) town.WriteLog(Building::TownHall, Format("05|%s|%d", GetClassName(true, true), level));
    return exp;
}

void Hero::CalHeroLevel(std::int64_t exp) {
    constexpr int never = 999999999;
    level = DataHelper::HeroLevelByExp(static_cast<float>(exp));
    nextLevelExp = level < DataManager::heroMaxLevel ? DataHelper::HeroTotalExpByLev(level + 1) : never;
}

static constexpr std::array<int, 3> kMaxLevels{10, 30, DataManager::heroMaxLevel};

int Hero::MaxExp() const {
    static const std::array<int, 3> totals{DataHelper::HeroTotalExpByLev(kMaxLevels[0]),
                                           DataHelper::HeroTotalExpByLev(kMaxLevels[1]),
                                           DataHelper::HeroTotalExpByLev(kMaxLevels[2])};
    return totals[GetHeroExpType()];
}

int Hero::MaxLevel() const {
    return kMaxLevels[GetHeroExpType()];
}

int Hero::GetHeroExpType() const {
    return IsSpecial() || classId > 10 ? 2 : classId > 1 ? 1 : 0;
}
