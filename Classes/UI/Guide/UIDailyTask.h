// The day's tasks: go where one is done, or claim its diamonds.
#pragma once
#include <vector>

#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UIDailyTask : public Screen<UIDailyTask> {
public:
    static void Bind(Binder<UIDailyTask>& layout);
    void LoadList();  // rewards first, then what is open, then what is claimed
    void OnClose(Node*) { Remove(); }

private:
    void OnLoaded() override;
    void OnEntered() override;
    void Follow();  // each task in its place

    Node* mBg = nullptr;
    CellGrid* mList = nullptr;
    std::vector<int> mTasks;
};

class UIDailyTaskItem : public Screen<UIDailyTaskItem> {
public:
    static void Bind(Binder<UIDailyTaskItem>& layout);
    void LoadItem(int task);
    void OnClick(Node* sender, int event);

private:
    Sprite* mRes = nullptr;
    Label *mResNum = nullptr, *mText = nullptr, *mNum = nullptr;
    NineSlice* mBar = nullptr;
    int mTask = -1;
};
