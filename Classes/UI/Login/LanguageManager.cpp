/*
 * Switches texts, pictures and fonts among five languages and remembers the choice. SetLanguage
 * installs the translators and stores the index, then calls LoadPath, LoadCsv and LoadUi; the last
 * comes at the end because it redraws the title scene from what the others have set.
 */
#include "LanguageManager.h"

#include "Files.h"
#include "Frame.h"
#include "Login.h"
#include "Platform.h"
#include "SdkHelper.h"
#include "Store.h"
#include "Text.h"
#include "TranslateStr.h"
#include "Translation.h"

LanguageManager* LanguageManager::Instance() {
    static LanguageManager manager;
    return &manager;
}

int LanguageManager::GetLanguage() const {
    return static_cast<int>(TextLanguage());
}

int LanguageManager::GetSysLanguage() const {
    return SdkHelper::Instance()->IsChineseOnly() ? 0 : Platform::Current().GetSysLanguage();
}

void LanguageManager::SetLanguage(int language) {
    // This keeps the index within the five folders of LoadPath, which doesn't check it: -1 and 5
    // both become 0.
    if (language < 0 || language > 4) language = 0;
    Helper::SetLg(language);
    Helper::SetBTNTranslateStrCallback(Helper::TranslateStr2);
    Helper::SetBMFTranslateStrCallback(Helper::TranslateStr2);
    Helper::SetTTFTranslateStrCallback(Helper::TranslateStr1);
    Store::SetInt("lg", language);
    LoadPath(language);
    LoadCsv(language);
    LoadUi(language);
}

void LanguageManager::LoadPath(int language) {
    constexpr const char* folders[] = {"languages/ch", "languages/zh", "languages/en", "languages/jp", "languages/kr"};
    // The same file names now lead to another folder, so cached pictures would go on showing the
    // old language.
    Frames::Instance().Clear();
    Textures::Instance().Clear();
    Files::Instance().SetFolders({"assets", folders[language]});
}

void LanguageManager::LoadCsv(int language) {
    SetTextLanguage(language);
}

void LanguageManager::LoadUi(int language) {
    if (Login::Self()) Login::Self()->UpdateLanguageUi(language);
}
