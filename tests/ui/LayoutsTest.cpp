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

// Passes the translation on, even an empty one. A gap is logged only if the text has Chinese in
// it, since other texts can stand as they are.
std::string FoundOrTold(std::string found, const char* text, const char* table) {
    if (found.empty() && Helper::IncludeChinese(text)) LogError(std::string(table) + " has no row for " + text);
    return found;
}

std::string TranslateTitle(const char* text) {
    return FoundOrTold(Helper::TranslateStr2(text), text, "data/bmftext.tsv");
}

std::string TranslateLabel(const char* text) {
    // Labels try the first table and fall back to the second; an error is logged only when both
    // have nothing.
    const std::string found = Helper::TranslateStr1(text);
    return found.empty() ? FoundOrTold(Helper::TranslateStr2(text), text, "data/ttftext.tsv") : found;
}

// What is logged while the layout is read.
std::string Problems(const std::string& layout) {
    std::stringstream log;
    // Diverts the log into a local stream. The old buffer has to be put back before that stream
    // dies, or std::clog would write into memory that is gone.
    std::streambuf* old = std::clog.rdbuf(log.rdbuf());
    const bool read = ReadLayout(layout) != nullptr;
    std::clog.rdbuf(old);
    return read ? log.str() : log.str() + "it cannot be read";
}

}  // namespace

TEST(Layouts, EveryLayoutAndItsClassKnowEachOther) {
    // The classes must be known before the first layout is read, as the layouts name them.
    RegisterScreens();
    // With these set and a language chosen, reading a layout also looks up its texts, so a missing
    // row turns up among its problems.
    Helper::g_BTNTranslateStrCallback = TranslateTitle;
    Helper::g_TTFTranslateStrCallback = TranslateLabel;
    LanguageManager::Instance()->SetLanguage(2);

    for (const auto& file : std::filesystem::directory_iterator("assets/layouts")) {
        if (file.path().extension() != ".json") continue;
        const std::string problems = Problems(file.path().filename().string());
        EXPECT_TRUE(problems.empty()) << file.path().string() << ":\n" << problems;
    }

    // Comes after all layouts have been read, for only reading marks an entry as met. What is
    // still unmarked is known to a class but used by no layout.
    for (const auto& [name, kind] : LayoutClasses::All()) {
        const auto expectMet = [&](const auto& names, const char* what) {
            for (const auto& [own, entry] : names)
                EXPECT_TRUE(entry.met) << name << ": no layout has the " << what << " " << own;
        };
        expectMet(kind.members, "member");
        expectMet(kind.presses, "handler");
        expectMet(kind.calls, "call");
    }
    // The callbacks and the language are shared by the whole process and would otherwise reach the
    // tests that run later.
    Helper::g_BTNTranslateStrCallback = Helper::g_TTFTranslateStrCallback = nullptr;
    LanguageManager::Instance()->SetLanguage(0);
}
