// All heroes at a glance: how tired they are or how they feel, and how long the busy ones still take. A tap on that
// time offers to end it.
#pragma once
#include <vector>

#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class UIHeroView : public Screen<UIHeroView> {
public:
    static void Bind(Binder<UIHeroView>& layout);
    void OnShowType(Node* sender, int event);
    void HurryUp(int hero);

private:
    void OnEntered() override;
    void Load();

    CellGrid* mContainer = nullptr;
    Label* mHeroCount = nullptr;
    Node* mNobody = nullptr;
    std::vector<int> mHeroes;
    bool mMoods = false;
};

class UIHeroViewItem : public Screen<UIHeroViewItem> {
public:
    static void Bind(Binder<UIHeroViewItem>& layout);
    void UpdateInfo(const Hero* hero, bool mood, bool chosen);
    void OnSelect(Node*, int) { CellGrid::Press(*this); }
    void OnStateTime(Node* sender, int event);

private:
    Sprite *mSelectedTag = nullptr, *mQuality = nullptr, *mIcon = nullptr;
    Node* mFollowTag = nullptr;
    NineSlice* mBar = nullptr;
    Label* mStateTime = nullptr;
    int mHero = -1;
};
