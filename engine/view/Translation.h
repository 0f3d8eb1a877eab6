// How the texts of layouts get into the language of the player, while a layout is read.
//
// The game sets the language index and three callbacks: for titles of buttons, for labels in letterings (".fnt") and
// for all other labels. Each turns a layout's text into the shown one; an empty answer keeps the layout's text. The
// first callback that is installed stays.
#pragma once
#include <functional>
#include <string>

namespace Helper {

using TranslateStrCallback = std::function<std::string(const char*)>;

inline int g_lg = 0;  // 0 simplified Chinese, 1 traditional Chinese, 2 English, 3 Japanese, 4 Korean
inline TranslateStrCallback g_BTNTranslateStrCallback, g_BMFTranslateStrCallback, g_TTFTranslateStrCallback;

void SetLg(int language);
void SetBTNTranslateStrCallback(const TranslateStrCallback& callback);
void SetBMFTranslateStrCallback(const TranslateStrCallback& callback);
void SetTTFTranslateStrCallback(const TranslateStrCallback& callback);

std::string DoBTNTranslateStrCallback(const char* text);
std::string DoBMFfTranslateStrCallback(const char* text);
std::string DoTTFTranslateStrCallback(const char* text);

}  // namespace Helper
