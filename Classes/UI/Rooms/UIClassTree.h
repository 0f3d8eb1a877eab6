// The classes of one branch, what a change to them takes, and whether the mayor lets heroes change to them at all.
#pragma once
#include "Button.h"
#include "Label.h"
#include "Screen.h"

class UIClassTreeItem;

class UIClassTree : public Screen<UIClassTree> {
public:
    static void Bind(Binder<UIClassTree>& layout);
    void UpdateSelectInfo(int classId);

    void OnSex(Node* sender, int event);
    void OnOpen(Node* sender, int event);

private:
    void OnEntered() override { OnSex(nullptr, 0); }
    void UpdateBtnState();

    Node* mBg = nullptr;  // the items, tagged with their place
    Button* mBtn = nullptr;
    Label *mIntro = nullptr, *mNeedLv = nullptr, *mNeedQuality = nullptr, *mNeedCoin = nullptr;
    int mSex = 0, mSelected = -1;
};

// One class; its tag is 1 for the adventurer, 2 for the base class, 21 and 22 for what becomes of that.
class UIClassTreeItem : public Screen<UIClassTreeItem> {
public:
    static void Bind(Binder<UIClassTreeItem>& layout);
    void UpdateInfo(int baseClass, int sex);
    void ShowHero(int classId, int sex);
    void Selected();
    void SetChosen(int classId) { mBtn->SetHighlighted(mClass == classId); }

private:
    Button* mBtn = nullptr;
    Node *mClassIcon = nullptr, *mLockBg = nullptr;
    Label *mClassType = nullptr, *mBuildName = nullptr, *mBuildLevel = nullptr;
    int mClass = -1;
};
