/*
 * Steps through three languages in a circle, storing each choice at once.
 */
#include "UILanguageSetting.h"

#include "Fill.h"
#include "LanguageManager.h"

void UILanguageSetting::Bind(Binder<UILanguageSetting>& layout) {
    layout.Member("mLanguage", &UILanguageSetting::mLanguage);
    layout.Press("OnLeft", &UILanguageSetting::OnLeft);
    layout.Press("OnRight", &UILanguageSetting::OnRight);
}

void UILanguageSetting::UpdateInfo(int step) {
    constexpr const char* pictures[] = {"sz_lg_ch.png", "sz_lg_zh.png", "sz_lg_en.png"};
    // Adding 3 keeps a step left from going negative: 0 - 1 + 3 gives 2. Language 4 with step 0
    // becomes 1.
    const int language = (LanguageManager::Instance()->GetLanguage() + step + 3) % 3;
    LanguageManager::Instance()->SetLanguage(language);
    UpdateFrame(mLanguage, pictures[language]);
}
