// The courses of a class hall, each with the hero who takes it now. Heroes begin one by themselves while they visit the
// hall; the mayor can only have it over at once. The screen's data is the hall's building.
#pragma once
#include <vector>

#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;
struct trainConfig;

class UITrainList : public Screen<UITrainList> {
public:
    static void Bind(Binder<UITrainList>& layout);
    void LoadItems();

private:
    void OnEntered() override;
    void OnLeaving() override;

    CellGrid* mContainer = nullptr;
    Label* mNum = nullptr;
    std::vector<const trainConfig*> mCourses;
    std::vector<int> mTrainees;  // by course; -1: nobody
};

class UITrainListItem : public Screen<UITrainListItem> {
public:
    static void Bind(Binder<UITrainListItem>& layout);
    void UpdateInfo(const trainConfig& course, int trainee);
    void OnBoost(Node*, int);

private:
    Sprite *mQulity = nullptr, *mIcon = nullptr;
    Label *mLv = nullptr, *mName = nullptr, *mEffectStr1 = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
    Node *mTaken = nullptr, *mFree = nullptr;
    NineSlice* mTimeBar = nullptr;
    int mTrainee = -1;
};
