// One material of the board: how many the town asks for, and what that will cost once heroes bring them. Moving the
// slider publishes at once; filling the panel doesn't.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Slider.h"

struct materialConfig;

// The months in which a crop yields more.
class UIResQuestItemInfo20Ex : public Screen<UIResQuestItemInfo20Ex> {
public:
    static void Bind(Binder<UIResQuestItemInfo20Ex>& layout);
    void UpdateInfo(const materialConfig& crop);
    void OnInfo(Node* sender, int event);

private:
    Label *mNum0 = nullptr, *mNum1 = nullptr;
};

class UIResQuestItemInfo : public Screen<UIResQuestItemInfo> {
public:
    static void Bind(Binder<UIResQuestItemInfo>& layout);
    void UpdateInfo(int building, int material);
    void valueChanged1(Node* sender, int event);
    void OnOpen(Node*, int) { mBtnOpen->SetVisible(!mBtnOpen->Visible()); }

private:
    void OnLoaded() override { mBtnOpen->FoldOutside(); }
    void ShowCost(int units);

    Label *mName = nullptr, *mIntro = nullptr, *mBaseCoin = nullptr, *mBuyNum = nullptr;
    Slider* mBar = nullptr;
    Node* mBtnOpen = nullptr;  // explains when the town pays
    UIResQuestItemInfo20Ex* mSeason = nullptr;
    int mBuilding = 0, mMaterial = 0;
    bool mFilling = false;
};
