// What the town yields from time to time, for the mayor to collect: diamonds in the fountain, rent from the houses. The
// server's time decides, so that nobody gains by setting his clock.
#pragma once
#include <cstdint>

namespace Helper {

enum class Income { Fountain, Rent };

int IncomePause(Income income);                       // seconds from one time to the next
int IncomeWait(Income income, std::int64_t now);      // what is left of them; 0: it waits
int Collect(Income income, std::int64_t serverTime);  // the diamonds or coins; 0: the rent waits, as the vault is full

}  // namespace Helper
