// The teams of the town: who waits on the square for company, and where the others are. Beside them all about the hero
// whom the player has tapped, who can be followed or called back with his team.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "ShownAttributes.h"
#include "Sprite.h"

class Hero;

class UIHeroAttrCommon3 : public Screen<UIHeroAttrCommon3> {
public:
    static void Bind(Binder<UIHeroAttrCommon3>& layout);
    void UpdateInfo(const Hero& hero);

private:
    Label *mName = nullptr, *mPower0 = nullptr;
    Sprite* mTarget = nullptr;
    AttributeLabels mAttributes{};
};

class UIPlazaList : public Screen<UIPlazaList> {
public:
    static void Bind(Binder<UIPlazaList>& layout);
    void LoadItems();
    void UpdateInfo(int hero);

    void OnTrace(Node* sender, int event);
    void OnDelTeam(Node* sender, int event);
    void ShowEquInfo(int slot);

protected:
    void OnEntered() override;

private:
    void ShowSomebody(bool somebody);
    void ShowEquipment(const Hero& hero);

    CellGrid* mContainer = nullptr;
    Label *mNum = nullptr, *mPosition = nullptr, *mText = nullptr, *mNeedCoin = nullptr;
    Node *mInfoBg = nullptr, *mNobody = nullptr;  // about a hero, or nobody
    Button* mDelTeam = nullptr;
    UIHeroAttrCommon3* mAttributes = nullptr;
    std::array<Sprite*, 6> mIcons{}, mLocks{};
    std::array<Label*, 6> mLevels{};
    std::array<NineSlice*, 6> mWear{};
    std::vector<int> mLeaders;
};
