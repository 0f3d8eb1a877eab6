// A board where the town pays heroes in advance for materials: at the left what it knows, at the right what it waits
// for.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class UITask : public Screen<UITask> {
public:
    static void Bind(Binder<UITask>& layout);
    void OnTab(Node* sender, int event);  // by tag: the sort of materials that the list shows first
    void OnPublish(Node* sender, int event);
    void OnDel(Node* sender, int event);
    void Load();  // with nothing chosen

private:
    void OnEntered() override;
    void OnLeaving() override;
    void Show();
    void Choose(int material, int request);

    Node* mTabs = nullptr;
    CellGrid *mContainer1 = nullptr, *mContainer2 = nullptr;
    Label* mText = nullptr;
    std::vector<int> mMaterials, mRequests;
};

// A material of either list.
class UITaskItem : public Screen<UITaskItem> {
public:
    static void Bind(Binder<UITaskItem>& layout);
    void ShowMaterial(int material, bool chosen);
    void ShowRequest(int material, bool chosen);
    void OnSelect(Node*, int) { CellGrid::Press(*this); }

private:
    void Show(int material, bool chosen);

    Button* mBg = nullptr;
    Sprite *mQuality = nullptr, *mIcon = nullptr;
    Label *mName = nullptr, *mPrice = nullptr, *mNum = nullptr, *mNumTotal = nullptr;
    NineSlice* mBar = nullptr;
};

// How many, and for how many stars.
class UITaskPublishDlg : public Screen<UITaskPublishDlg> {
public:
    static void Bind(Binder<UITaskPublishDlg>& layout);
    UITaskPublishDlg() { TakeAllTouches(); }
    void UpdateInfo(int material);
    void OnChangeNum(Node* sender, int event);  // by tag: so many more or less
    void OnStar(Node* sender, int event);
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

private:
    void ChangeNum(int more);

    Node* mStars = nullptr;
    Sprite *mQuality = nullptr, *mIcon = nullptr;
    Label *mName = nullptr, *mNumTotal = nullptr, *mNum = nullptr, *mPrice = nullptr, *mTotalPrice = nullptr;
    int mMaterial = 0, mCount = 0, mMost = 0, mStar = 1;
};
