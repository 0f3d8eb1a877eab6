// Finds the texts of layouts, which are written in simplified Chinese, in the player's language. An empty answer means
// that there is none, and the layout's text stays.
#pragma once
#include <string>

namespace Helper {

bool IncludeChinese(const char* text);        // or any other character beyond plain Latin
std::string TranslateStr1(const char* text);  // of true-type labels
std::string TranslateStr2(const char* text);  // of button titles and labels in letterings

}  // namespace Helper
