// Medals, which the workshop makes of rune stones at once.
#pragma once

namespace Helper {

int MakeMedal(int recipe);  // the message that tells how it went; it has been made when that is kMedalMade
inline constexpr int kMedalMade = 2089;

}  // namespace Helper
