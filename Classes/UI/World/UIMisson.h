// The map of the world: seven lands with a dungeon each, the mission of the day on its land, and where teams are now.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "Label.h"
#include "Reward.h"
#include "Screen.h"
#include "Sprite.h"

class UIMisson : public Screen<UIMisson> {
public:
    static void Bind(Binder<UIMisson>& layout);
    void LoadTask();          // the missions of the board
    void UpdateFubenState();  // the lands that are known, and the next one under its lock
    void OnFlushClick(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void ShowMapTeamDot();
    void UpdateMissonTime();
    Vec2 PlaceOf(int area) const;  // of the world, or one that a mission leads to

    std::array<Node*, 7> mFuben{};
    std::array<Sprite*, 7> mLock{};
    Node *mQuestRoot = nullptr, *mTeamDotRoot = nullptr;
    Label *mFlushTime = nullptr, *mNeedDiamond = nullptr;
};

// A mission on the map; its tag is the mission.
class UIQuestItem : public Screen<UIQuestItem> {
public:
    static void Bind(Binder<UIQuestItem>& layout);

private:
    void OnEntered() override;
    void OnClick(Node*, int);
    Button* mBtn = nullptr;
    Sprite* mUnderWay = nullptr;
};

// A team on the map; its tag is the leader's id. A press follows him.
class UIMapTeamDot : public Screen<UIMapTeamDot> {
public:
    static void Bind(Binder<UIMapTeamDot>& layout);

private:
    void OnEntered() override;
    Button* mBtn = nullptr;
    Sprite* mIcon = nullptr;
};

// What waits at a mission or in a dungeon and what it brings; its tag says which. "Dispatch" mans a team for it.
class UIMissonAward : public Screen<UIMissonAward> {
public:
    static void Bind(Binder<UIMissonAward>& layout);
    UIMissonAward() { TakeAllTouches(); }

private:
    void OnEntered() override;
    void ShowLand(int area);
    void ShowMisson(int misson);
    void OnClick(Node*, int);

    Node* mBox = nullptr;
    Sprite* mMissonStar = nullptr;
    Label *mMissonName = nullptr, *mMissonInto = nullptr, *mLevel = nullptr;
    std::array<Button*, 7> mIcon{};
    std::array<Label*, 7> mItemNum{};
    Button* mAcceptMisson = nullptr;
    std::vector<Reward> mRewards;
};
