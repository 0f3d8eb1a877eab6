// The daily sign-in: seven days, one each calendar day, whose rewards grow with the town's class. Nothing is lost by
// staying away; the next day waits.
#pragma once
#include "Reward.h"

namespace Helper {

constexpr int kSignDays = 7;
int NextSignDay();  // 0 to 6: what is before it has been claimed this week
bool CheckSign();   // it can be claimed now
Reward SignReward(int day);
Reward ClaimSign();  // an empty one when it can't

}  // namespace Helper
