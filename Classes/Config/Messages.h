#pragma once
#include <string>
#include <string_view>

// What the game says, by number and in the current language: empty when there is no such text. Many messages are
// patterns to fill with Format.
namespace Helper {

std::string TextFromCode(int code);   // messages
std::string BmfFromCode(int code);    // the labels of layouts
std::string TextFromCode2(int code);  // the tutorial

std::string LevelAndName(int level, std::string_view name);           // "Lv.3 Inn"
std::string Listed(std::string_view list, std::string_view another);  // with the comma of the language: "3, 4", "3、4"

// What many screens have to say.
inline constexpr int kNoCoins = 2063, kNoDiamonds = 2059, kNoMaterials = 2062;  // or too few
inline constexpr int kNoRoom = 2157;                                            // for the coins, in the vault
inline constexpr int kNoNetwork = 2104;
inline constexpr int kNoAnswer = 2229;      // of the server
inline constexpr int kSavingFailed = 3001;  // the disk is full, or out of reach

}  // namespace Helper
