// Opens every layout that the game has, with its class, and compares what each side expects of the other.
#include <filesystem>
#include <iostream>
#include <sstream>

#include "Binder.h"
#include "LanguageManager.h"
#include "Layout.h"
#include "Screens.h"
#include "TranslateStr.h"
#include "Translation.h"

namespace {

std::string TranslateOrTell(const char* text) {
    std::string found = Helper::TranslateStr1(text);
    if (found.empty()) found = Helper::TranslateStr2(text);
    if (found.empty() && Helper::IncludeChinese(text)) LogError(std::string("no translation: ") + text);
    return found;
}

}  // namespace

TEST(Layouts, EveryLayoutAndItsClassKnowEachOther) {
    RegisterScreens();
    for (auto* hook : {&Helper::g_BTNTranslateStrCallback, &Helper::g_TTFTranslateStrCallback}) *hook = TranslateOrTell;
    LanguageManager::Instance()->SetLanguage(2);

    std::stringstream log;
    std::streambuf* old = std::clog.rdbuf(log.rdbuf());
    for (const auto& file : std::filesystem::directory_iterator("assets/layouts")) {
        if (file.path().extension() != ".json") continue;
        EXPECT_TRUE(ReadLayout(file.path().filename().string())) << file.path();
    }
    std::clog.rdbuf(old);
    EXPECT_EQ(log.str(), "");

    for (const auto& [name, kind] : LayoutClasses::All()) {
        const auto expectMet = [&](const auto& names, const char* what) {
            for (const auto& [own, entry] : names)
                EXPECT_TRUE(entry.met) << name << ": no layout has the " << what << " " << own;
        };
        expectMet(kind.members, "member");
        expectMet(kind.presses, "handler");
        expectMet(kind.calls, "call");
    }
    for (auto* hook : {&Helper::g_BTNTranslateStrCallback, &Helper::g_TTFTranslateStrCallback}) *hook = nullptr;
    LanguageManager::Instance()->SetLanguage(0);
}
