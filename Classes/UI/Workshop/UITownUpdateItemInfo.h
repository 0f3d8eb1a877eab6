// One research of the town: what it gives and costs, or what it costs to end it now.
#pragma once
#include "Button.h"
#include "Screen.h"

class UICraftRes;

class UITownUpdateItemInfo : public Screen<UITownUpdateItemInfo> {
public:
    static void Bind(Binder<UITownUpdateItemInfo>& layout);
    void UpdateInfo(int research);
    void OnStudy(Node* sender, int event);
    void OnBoost(Node* sender, int event);

private:
    Label *mName = nullptr, *mIntro = nullptr, *mNeedCoin = nullptr, *mNeedDiamond = nullptr;
    Button *mBtnStudy = nullptr, *mBtnBoost = nullptr;
    UICraftRes* mRes = nullptr;
    int mResearch = -1;
};
