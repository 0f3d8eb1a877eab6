// The standing teams: who is in them and what keeps them, and which of them goes exploring.
#pragma once
#include <array>
#include <string>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

int MostTeams();               // that a town can have, however large its hall
std::string LockOf(int team);  // the picture of the town hall that opens it; empty for a team that is open

class UIMissonGarrisonView : public Screen<UIMissonGarrisonView> {
public:
    static void Bind(Binder<UIMissonGarrisonView>& layout);
    void SetTarget(int target);
    void OnGoTaskClick(Node*, int);

private:
    int Team() const { return mContainer2->Chosen() - 1; }
    void Refresh();

    CellGrid* mContainer2 = nullptr;
    Button* mGoButton = nullptr;
    Label* mNeedCoin = nullptr;
    int mTarget = 0;
};

class UIMissonGarrison : public Screen<UIMissonGarrison> {
public:
    static void Bind(Binder<UIMissonGarrison>& layout);
    void UpdateInfo(int team, bool chosen);

private:
    void UpdateState();
    void OnHeroSt(int place);

    Button *mClickBtn = nullptr, *mCompileButton = nullptr;
    Label* mCompileLabel = nullptr;
    Sprite* mState = nullptr;
    std::array<Sprite*, 5> mHero{}, mQuality{};
    std::array<Node*, 5> mGuanZhu{};
    std::array<Button*, 5> mHeroSt{};
    std::array<int, 5> mMembers{};
    int mTeam = 0;
};
