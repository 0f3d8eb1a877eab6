/*
 * Keeps three translation callbacks, passes text through the one that is asked for, and stores a
 * language number as given.
 */
#include "Translation.h"

namespace Helper {

namespace {
void SetOnce(TranslateStrCallback& hook, const TranslateStrCallback& callback) {
    // The first callback that is not empty stays; later ones are ignored.
    if (!hook) hook = callback;
}
std::string Do(const TranslateStrCallback& hook, const char* text) {
    // Without a hook the answer is an empty string, not the given text.
    return hook ? hook(text) : std::string();
}
}  // namespace

void SetLg(int language) {
    g_lg = language;
}
void SetBTNTranslateStrCallback(const TranslateStrCallback& callback) {
    SetOnce(g_BTNTranslateStrCallback, callback);
}
void SetBMFTranslateStrCallback(const TranslateStrCallback& callback) {
    SetOnce(g_BMFTranslateStrCallback, callback);
}
void SetTTFTranslateStrCallback(const TranslateStrCallback& callback) {
    SetOnce(g_TTFTranslateStrCallback, callback);
}

std::string DoBTNTranslateStrCallback(const char* text) {
    return Do(g_BTNTranslateStrCallback, text);
}
std::string DoBMFfTranslateStrCallback(const char* text) {
    return Do(g_BMFTranslateStrCallback, text);
}
std::string DoTTFTranslateStrCallback(const char* text) {
    return Do(g_TTFTranslateStrCallback, text);
}

}  // namespace Helper
