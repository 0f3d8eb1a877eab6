// Who asks in a class hall to change to its class. Data() is the class, 2 to 5.
#pragma once
#include <vector>

#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

// Holds the ids of the asking heroes in mHeroes, and each row gets one of them through UpdateInfo.
// LoadHero is public because the rows call it after an answer, through Self().
class UIChangeClassList : public Screen<UIChangeClassList> {
public:
    static void Bind(Binder<UIChangeClassList>& layout);
    void LoadHero();

private:
    void OnEntered() override;
    void OnLeaving() override;

    CellGrid* mContainer = nullptr;
    Label *mNum = nullptr, *mTip = nullptr;
    std::vector<int> mHeroes;
};

class UIChangeClassListItem : public Screen<UIChangeClassListItem> {
public:
    static void Bind(Binder<UIChangeClassListItem>& layout);
    void UpdateInfo(int hero);

private:
    void OnAccept(Node*, int);
    void OnRefuse(Node*, int);

    Sprite *mQulity = nullptr, *mIcon = nullptr, *mOldTarget = nullptr, *mNewTarget = nullptr;
    Label *mLv = nullptr, *mName = nullptr, *mIntro = nullptr, *mTime = nullptr;
    // Stays -1 until UpdateInfo gives the row a hero.
    int mHero = -1;
};
