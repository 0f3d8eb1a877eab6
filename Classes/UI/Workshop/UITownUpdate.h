// The workshop's board of research: what the town can study now, and beside it all about the chosen one.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class UITownUpdateItemInfo;

class UITownUpdate : public Screen<UITownUpdate> {
public:
    static void Bind(Binder<UITownUpdate>& layout);
    void Refresh();  // what the chosen one and all others say of their state; tells when one has ended

protected:
    void OnEntered() override;

private:
    void Choose(int index);

    CellGrid* mContainer = nullptr;
    Label* mNum = nullptr;
    UITownUpdateItemInfo* mInfo = nullptr;
    std::vector<int> mResearch;
    bool mRuns = false;  // one of them, when last looked at
};

// Not studied, running with the time left, or done.
class UITownUpdateItemState : public Screen<UITownUpdateItemState> {
public:
    static void Bind(Binder<UITownUpdateItemState>& layout);
    void UpdateState(int research);

private:
    Sprite* mState = nullptr;
    Label* mTime = nullptr;
};

class UITownUpdateItem : public Screen<UITownUpdateItem> {
public:
    static void Bind(Binder<UITownUpdateItem>& layout);
    void UpdateInfo(int research, bool chosen);
    void OnClick(Node*, int) { CellGrid::Press(*this); }

private:
    Button* mBtn = nullptr;
    Sprite* mIcon = nullptr;
    Label* mName = nullptr;
    UITownUpdateItemState* mState = nullptr;
};
