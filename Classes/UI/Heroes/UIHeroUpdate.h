// Lets the roster's chosen hero rise a grade: what it brings him, and what it takes.
#pragma once
#include <array>

#include "Button.h"
#include "RosterPanel.h"
#include "Screen.h"
#include "ShownAttributes.h"
#include "Sprite.h"

class UIHeroUpdate : public Screen<UIHeroUpdate, RosterPanel> {
public:
    static void Bind(Binder<UIHeroUpdate>& layout);
    UIHeroUpdate() { TakeAllTouches(); }

    void UpdateInfo() override;
    void OnUpdate(Node* sender, int event);
    void OnMedal(Node* sender, int event);
    void OnClose(Node*, int) { Remove(); }

private:
    AttributeLabels mValues{}, mGains{};
    Sprite *mGrade = nullptr, *mNextGrade = nullptr;
    Node* mConditions = nullptr;  // none for who has the best grade
    Label *mNeedLevel = nullptr, *mNeedRpNum = nullptr, *mMIconNum0 = nullptr;
    Button *mMIcon0 = nullptr, *mStudy = nullptr;
    std::array<Sprite*, 3> mTicks{};
};
