// The map of the world, larger than the window and dragged: seven lands with a dungeon each, the mission of the day on
// its land, and where teams are now. A panel at the left, which slides away, tells when the board is drawn anew.
#pragma once
#include <array>

#include "Button.h"
#include "Label.h"
#include "PanZoomLayer.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class UIMisson : public Screen<UIMisson> {
public:
    static void Bind(Binder<UIMisson>& layout);
    static bool Open();           // below the views of a followed hero, which give the map back
    void LoadTask();              // the missions of the board
    void UpdateFubenState();      // the lands that are known, and the next one under its lock
    void OpenFuBen(int area);     // its dungeon, which has to make room for itself
    void FoldPanel(bool folded);  // the map remembers it until the game ends
    void HideUi();                // leaves the bare map
    void ShowArea(int area);      // in the middle, as far as the map reaches
    void OnFlushClick(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void ShowFirstTask();
    void ShowMapTeamDot();
    void PlaceTeam(Hero& leader, int area) const;
    void UpdateMissonTime();

    static inline bool sFolded = false;

    PanZoomLayer* mBg = nullptr;
    std::array<Node*, 7> mDungeons{}, mCloud{}, mField{};
    std::array<Sprite*, 7> mLock{};
    std::array<Label*, 7> mName{};
    Node *mLand = nullptr, *mQuestRoot = nullptr, *mTeamDotRoot = nullptr, *mTaskSprite = nullptr, *mTop = nullptr;
    Sprite* mTeamSign = nullptr;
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
