/*
 * Times and pays out the town's two recurring incomes. For each, the moment of the last collection
 * is stored, and the wait is the pause minus what has passed since. LastTime returns a reference,
 * so Collect can set the right one through it.
 */
#include "TownIncome.h"

#include <algorithm>
#include <cstdint>

#include "DataHelper.h"
#include "DataManager.h"
#include "Maths.h"
#include "NpcBufferHelper.h"

namespace {

std::int64_t& LastTime(Helper::Income income) {
    DataManager& town = *DataManager::Instance();
    return income == Helper::Income::Fountain ? town.plazaRewardTime : town.townRewardTime;
}

}  // namespace

int Helper::IncomePause(Income income) {
    if (income == Income::Rent) return Whole("World.HousesLvGoldTime");
    return Cut(
        Lower(static_cast<float>(Whole("World.FountainTime")), NpcBufferHelper::NewNpcBuffer(Research::FountainTime)));
}

int Helper::IncomeWait(Income income, std::int64_t now) {
    // A time before the last collection counts as none passed, so the wait is never longer than
    // the pause.
    const std::int64_t passed = std::max<std::int64_t>(now - LastTime(income), 0);
    return static_cast<int>(std::max<std::int64_t>(IncomePause(income) - passed, 0));
}

int Helper::Collect(Income income, std::int64_t serverTime) {
    DataManager& town = *DataManager::Instance();
    // Room for a single coin is enough to go on; without it the stored time stays untouched.
    if (income == Income::Rent && !town.CanTakeCoins(1)) return 0;
    const int amount = income == Income::Fountain ? town.GetPlazaReward() : town.GetTownReward();
    LastTime(income) = serverTime;
    town.Save(true);
    return amount;
}
