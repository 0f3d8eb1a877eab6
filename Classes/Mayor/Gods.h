// The gods of the church, whose blessing grows with the prayers that heroes say and the mayor pays for.
#pragma once
#include <vector>

namespace Helper {

inline constexpr int kHighestGod = 7;

std::vector<int> OpenGods();  // some answer in a larger church only
int GodLevel(int god);
int GodLevelLimit();         // as high as the church lets them rise
int PrayersLeft(int god);    // to the next level
int GetPrayCount(int god);   // heroes with the blessing
int PrayerPrice(int tries);  // in coins

// What came of each try: 2 a great success, 1, or 0. Nothing at all when the town can't pay.
std::vector<int> DoGodAlgo(int god, int tries);

}  // namespace Helper
