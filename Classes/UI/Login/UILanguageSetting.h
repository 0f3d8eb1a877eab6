// An older switch between the two kinds of Chinese and English, for layouts that want one. Entering, it folds the
// present language into these three.
#pragma once
#include "Screen.h"
#include "Sprite.h"

class UILanguageSetting : public Screen<UILanguageSetting> {
public:
    static void Bind(Binder<UILanguageSetting>& layout);
    void UpdateInfo(int step);
    void OnLeft(Node*, int) { UpdateInfo(-1); }
    void OnRight(Node*, int) { UpdateInfo(1); }

private:
    void OnEntered() override { UpdateInfo(0); }
    Sprite* mLanguage = nullptr;
};
