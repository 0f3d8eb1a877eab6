// Mans a team of nine places for a mission or a dungeon, which its tag names, and sends it out. A touch on a hero
// chooses him; each place then shows what a touch on it does: he comes, leaves, moves there or changes places.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;
class UINewTeamSpine;

class UINewTeam : public Screen<UINewTeam> {
public:
    static constexpr int Garrison = 10000;  // a tag from here on only mans the team of that number

    static void Bind(Binder<UINewTeam>& layout);
    void Place(int place);        // the chosen hero
    static void Hurry(int hero);  // offers to end what keeps him

private:
    void OnEntered() override;
    void OnLeaving() override;
    bool IsGarrison() const { return Tag() >= Garrison; }
    void Load();
    void ShowState();  // what can be done with the team, or where it is
    void LoadHeroList();
    void LoadMonsters();
    void ShowFlight();                    // instead of them
    const char* SignOf(int place) const;  // what a touch on it does; empty for nothing
    void OnAuto(Node*, int);
    void OnClear(Node*, int);
    void OnGoTaskClick(Node* sender, int event);

    std::array<UINewTeamSpine*, 9> mSpines{};
    std::array<Sprite*, 9> mMonsters{}, mBosses{};
    CellGrid* mTableViewRoot = nullptr;
    Node *mTeams = nullptr, *mEnemies = nullptr, *mChoice = nullptr, *mOut = nullptr;
    Node *mFight = nullptr, *mPower = nullptr, *mNoFight = nullptr;
    Sprite* mLand = nullptr;
    Button* mGoButton = nullptr;
    Label *mTitle = nullptr, *mTotalPower = nullptr, *mTotalPower1 = nullptr, *mNeedCoin = nullptr,
          *mTotalHeroCount = nullptr, *mWhere = nullptr, *mBackIn = nullptr, *mFlightTime = nullptr,
          *mWhoever = nullptr;
    std::vector<int> mHeroes, mEntries;
    int mTeam = 0;
};

class UINewTeamSpine : public Screen<UINewTeamSpine> {
public:
    static void Bind(Binder<UINewTeamSpine>& layout);
    void LoadHero(const Hero* hero, bool chosen, const char* sign);
    void UpdateStateTime();

private:
    Node *mPlace = nullptr, *mSpine = nullptr;
    Sprite* mOpState = nullptr;
    Label *mLevel = nullptr, *mStateTime = nullptr;
    int mHero = -1;
};

class UINewTeamItem : public Screen<UINewTeamItem> {
public:
    static void Bind(Binder<UINewTeamItem>& layout);
    void LoadHero(const Hero& hero, bool chosen);

private:
    Button* mBtn = nullptr;
    Sprite *mIcon = nullptr, *mQuality = nullptr;
    Label *mSortValue = nullptr, *mStateTime = nullptr;
    Sprite* mTeamTag = nullptr;
    Node *mFollow = nullptr, *mBtnBattle = nullptr;
    int mHero = -1;
};
