// Mans a team of nine places for a mission or a dungeon, which its tag names, and sends it out. A touch on a hero
// chooses him, one on a place puts him there, in exchange if somebody stands on it, or takes him out of his own.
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
    static void Bind(Binder<UINewTeam>& layout);
    void Place(int place);  // the chosen hero

private:
    void OnEntered() override;
    void OnLeaving() override;
    void Load();
    void LoadHeroList();
    void Hurry(const Hero& hero);  // offers to end what keeps him
    void OnAuto(Node*, int);
    void OnClear(Node*, int);
    void OnGoTaskClick(Node*, int);

    std::array<UINewTeamSpine*, 9> mSpines{};
    std::array<Sprite*, 9> mMonsters{};
    CellGrid* mTableViewRoot = nullptr;
    Node* mTeams = nullptr;
    Button* mGoButton = nullptr;
    Label *mTitle = nullptr, *mTotalPower = nullptr, *mTotalPower1 = nullptr, *mNeedCoin = nullptr,
          *mTotalHeroCount = nullptr;
    std::vector<int> mHeroes;
    int mTeam = 0;
};

class UINewTeamSpine : public Screen<UINewTeamSpine> {
public:
    static void Bind(Binder<UINewTeamSpine>& layout);
    void LoadHero(const Hero* hero, bool chosen);

private:
    Node *mPlace = nullptr, *mSpine = nullptr;
    Label* mLevel = nullptr;
    int mHero = -1;
};

class UINewTeamItem : public Screen<UINewTeamItem> {
public:
    static void Bind(Binder<UINewTeamItem>& layout);
    void LoadHero(const Hero& hero, bool chosen);

private:
    Button* mBtn = nullptr;
    Sprite *mIcon = nullptr, *mQuality = nullptr;
    Label *mLevel = nullptr, *mStateTime = nullptr, *mTeam = nullptr;
    Node* mTeamTag = nullptr;
};
