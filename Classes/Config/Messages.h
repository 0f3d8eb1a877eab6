#pragma once
#include <string>

// What the game says, by number and in the current language: empty when there is no such text. Many messages are
// patterns to fill with Format.
namespace Helper {

std::string TextFromCode(int code);   // messages
std::string BmfFromCode(int code);    // the labels of layouts
std::string TextFromCode2(int code);  // the tutorial

inline constexpr int kSavingFailed = 3001;  // the disk is full, or out of reach

}  // namespace Helper
