#pragma once
#include <string>
#include <string_view>

#include "Format.h"
#include "Message.h"

// What the game says, by number and in the current language: empty when there is no such text.
namespace Helper {

std::string TextFromCode(int code);   // messages
std::string BmfFromCode(int code);    // the labels of layouts
std::string TextFromCode2(int code);  // the tutorial

// Many messages are patterns to fill: TextFromCode(2002, level, className, name).
template <class First, class... Others>
std::string TextFromCode(Message<Field<First>, Field<Others>...> message, const First& first, const Others&... others) {
    return FormatAll(TextFromCode(message.code), {first, others...});
}

std::string LevelAndName(int level, std::string_view name);           // "Lv.3 Inn"
std::string Listed(std::string_view list, std::string_view another);  // with the comma of the language: "3, 4", "3、4"

// What is said in several places.
inline constexpr int kNoCoins = 2063, kNoDiamonds = 2059, kNoMaterials = 2062;  // or too few
inline constexpr int kNoRoom = 2157;                                            // for the coins, in the vault
inline constexpr int kWrongInput = 2160, kOnceADay = 2155, kEnterFirst = 3033;
inline constexpr int kNoAnswer = 2229;      // of the server
inline constexpr int kSavingFailed = 3001;  // the disk is full, or out of reach
inline constexpr int kDamaged = 3002;       // the town
inline constexpr int kGotDiamonds = 2008, kBought = 2057, kThanks = 2153;
inline constexpr int kTraded = 2216, kRefused = 2218, kAdded = 2230;
inline constexpr int kFullTown = 2077, kMakeRoom = 3440, kVisitorsNeeded = 2288, kWorldLevel = 2003;
inline constexpr int kTakeSomeDown = 2359;  // from the shelves
inline constexpr int kFiltersHideAll = 3331;
inline constexpr int kHasChanged = 4101;   // while he was asked
inline constexpr int kFoundNobody = 3152;  // in a special search
inline constexpr int kOffTheyGo = 2099, kAlreadyAway = 3007, kBusy = 3832, kNoLongerOffered = 3420;
inline constexpr int kFront = 2213;  // of a team; its middle and its back follow
inline constexpr int kAge = 2226;
inline constexpr int kInTheCapsules = 2166;
// News that pass by over the town (UITipBar.h).
inline constexpr int kNewAchievement = 2171, kSomebodyFound = 3153;
inline constexpr int kTechnologyResearched = 3880, kSkillResearched = 3881, kExplorersBack = 3882, kShipBack = 3883;

}  // namespace Helper
