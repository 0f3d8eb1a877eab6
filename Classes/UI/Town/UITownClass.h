// The town's stars: what the next one asks for and costs.
#pragma once
#include <array>

#include "Button.h"
#include "KeepUp.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"
#include "TownClass.h"

class UITownClassItem0 : public Screen<UITownClassItem0> {
public:
    static void Bind(Binder<UITownClassItem0>& layout);
    void UpdateInfo(const Requirement& requirement);

private:
    Sprite* mTypePic = nullptr;
    Label *mText = nullptr, *mNum = nullptr;
};

class UITownClass : public Screen<UITownClass> {
public:
    static void Bind(Binder<UITownClass>& layout);
    void UpdateInfo(int level);  // -1: the next one
    void OnStepUp(Node* sender, int event);
    void OnUpdate(Node* sender, int event);  // looks at the star of the button's tag

private:
    void OnEntered() override {
        KeepUp(*this, [this] { UpdateInfo(mLevel); });
    }

    Label *mName = nullptr, *mIntro = nullptr, *mNeedCoin = nullptr;
    Button* mStepUp = nullptr;
    Node* mStars = nullptr;
    std::array<UITownClassItem0*, 6> mReqs{};
    std::array<Sprite*, 7> mLocks{};
    int mLevel = -1;  // as UpdateInfo takes it
};
