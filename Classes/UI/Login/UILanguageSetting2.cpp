/*
 * Takes the chosen language from the pressed button's tag, stores it, and then writes title and
 * buttons anew from the stored value.
 */
#include "UILanguageSetting2.h"

#include "Fill.h"
#include "LanguageManager.h"
#include "Messages.h"

void UILanguageSetting2::Bind(Binder<UILanguageSetting2>& layout) {
    layout.Member("mBg", &UILanguageSetting2::mBg);
    layout.Member("mTitle", &UILanguageSetting2::mTitle);
    layout.Members("mBtn", &UILanguageSetting2::mBtn);
    layout.Press("OnClose", &UILanguageSetting2::OnClose);
    layout.Press("OnCheck", &UILanguageSetting2::OnCheck);
}

void UILanguageSetting2::UpdateInfo() {
    constexpr int title = 4;
    constexpr const char* own[] = {"简体中文", "繁體中文", "English", "日本語", "한국어"};
    const int language = LanguageManager::Instance()->GetLanguage();
    UpdateLable(mTitle, Helper::BmfFromCode(title));
    for (int i = 0; i < 5; ++i) {
        // A layout may have fewer than five buttons.
        if (!mBtn[i]) continue;
        mBtn[i]->SetTitle(own[i]);
        mBtn[i]->SetHighlighted(i == language);
    }
}

void UILanguageSetting2::OnCheck(Node* sender, int) {
    if (!sender) return;
    // The tags in the layout must therefore follow the order of the names in UpdateInfo.
    LanguageManager::Instance()->SetLanguage(sender->Tag());
    UpdateInfo();
}
