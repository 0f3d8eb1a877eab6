// One level of a class skill, beside the list of all: what it does, what its research takes, and what heroes pay the
// town to learn it.
#pragma once
#include "Button.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UICraftRes;
struct skillConfig;

class UIOccupationSkillInfo : public Screen<UIOccupationSkillInfo> {
public:
    static void Bind(Binder<UIOccupationSkillInfo>& layout);
    void UpdateInfo(int code);  // skill + level

    void OnDevelop(Node* sender, int event);
    void OnBoost(Node* sender, int event);
    void OnSetPirce(Node* sender, int event);

private:
    const skillConfig& Level() const;
    void SetPrice(int price);

    Label *mName = nullptr, *mLv = nullptr, *mText1 = nullptr, *mHeroLevel = nullptr, *mBuilding = nullptr;
    Label *mNeedCoin = nullptr, *mNeedDiamond = nullptr, *mSkillPirce = nullptr;
    Sprite* mRange = nullptr;
    Node *mFee = nullptr, *mComplete = nullptr;
    Button *mStudy = nullptr, *mBoost = nullptr;
    UICraftRes* mRes = nullptr;
    int mCode = 0;
};
