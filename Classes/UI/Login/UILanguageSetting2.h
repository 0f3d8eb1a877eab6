// The language dialog: a button for each language, written in that language.
#pragma once
#include "Button.h"
#include "Screen.h"

class UILanguageSetting2 : public Screen<UILanguageSetting2> {
public:
    static void Bind(Binder<UILanguageSetting2>& layout);
    void UpdateInfo();
    void OnClose(Node*, int) { Remove(); }
    void OnCheck(Node* sender, int event);

private:
    void OnLoaded() override { CloseOutside(mBg, On::Ended); }
    void OnEntered() override { UpdateInfo(); }

    Node* mBg = nullptr;
    Label* mTitle = nullptr;
    std::array<Button*, 5> mBtn{};
};
