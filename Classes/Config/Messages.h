#pragma once
#include <string>

// The game's messages by their number, in the current language. Many are patterns to fill with Format.
namespace Helper {

std::string TextFromCode(int code);  // empty when there is no such message
std::string SavingFailed();          // the disk is full, or out of reach

}  // namespace Helper
