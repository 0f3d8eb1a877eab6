// The cells of the crafting screen: a recipe, and a place of the queue.
#pragma once
#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class UICraftItem1 : public Screen<UICraftItem1> {
public:
    static void Bind(Binder<UICraftItem1>& layout);
    void UpdateInfo(int building, int recipe, bool chosen);
    void OnClick(Node*, int) { CellGrid::Press(*this); }

private:
    Button* mBtn = nullptr;
    Sprite *mStar = nullptr, *mQuality = nullptr, *mIcon = nullptr, *mLike = nullptr;
    Label *mLevel = nullptr, *mName = nullptr, *mNum = nullptr;
};

class UICraftItem2 : public Screen<UICraftItem2> {
public:
    static void Bind(Binder<UICraftItem2>& layout);
    void UpdateInfo(int building, int index);
    void OnClick(Node* sender, int event);  // buys the place, or collects what is finished
    void OnBoost(Node* sender, int event);
    void OnClose(Node* sender, int event);

private:
    enum State { Busy, Finished, ForSale, Free };  // as its timelines are called

    Button* mBtn = nullptr;
    Sprite *mQuality = nullptr, *mIcon = nullptr, *mPortions = nullptr;
    Node *mHammer = nullptr, *mSteam = nullptr;  // of the job that is at work
    Label* mTime = nullptr;
    State mState = Free;
    int mBuilding = 0, mIndex = -1, mRecipe = 0;
};
