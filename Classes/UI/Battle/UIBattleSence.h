// The stage of a fight that the player watches: one land, whose layers pass at speeds of their own while heroes walk
// and stand still while they fight, and the figures of both sides. assets/layouts/parts/land.json has the layers.
#pragma once
#include <vector>

#include "BattleView.h"
#include "MyArmature.h"
#include "Screen.h"

class UIBattleSence : public Screen<UIBattleSence> {
public:
    static void Bind(Binder<UIBattleSence>& layout);
    using Screen::createNode;
    // The dungeon of an area, 1 to 7, or the road there: 199 to 799, below 0 on the way back. Null for all others.
    static std::unique_ptr<UIBattleSence> createNode(int map);
    void SetSpeed(float faster) { mFaster = faster; }  // than other parties, -0.6 to 0.6; before it enters

    void BgScrolling(bool walking);
    void Shake();

    // --- Who stands there: heroes on the left, monsters on the right, the front rows in the middle
    struct Stand {
        int id;
        bool hero;
        int row;
        Vec2 home;
        MyArmature* figure;
    };
    struct Place {
        Vec2 at;
        float scale;
    };
    // The i-th of so many rows that are not empty, and the k-th of its members from below.
    static Place PlaceOf(bool heroes, int rows, int i, int members, int k);
    void LoadSide(const BattleView::Side& side, bool heroes);
    void ClearMonsterRes();
    void RemoveFigure(int id);

    const std::vector<Stand>& All() const { return mStands; }
    std::vector<Stand> Row(bool heroes, int row) const;
    const Stand* Find(int id) const;
    const Stand* FindAttackTag(bool heroes, int row) const;  // anybody in that row, null when it is empty
    float RowX(bool heroes, int row) const;                  // 0 when it is empty
    Node* Ground() const { return mHeroNode; }               // what stands there is drawn by its height, see ZOf
    static int ZOf(Vec2 at) { return 720 - static_cast<int>(at.y); }

private:
    void OnEntered() override;
    MyArmature* LoadArmature(const BattleView::Figure& who, Place place, bool hidden);

    Node *mLu = nullptr, *mLuItems = nullptr;  // the road and what stands on it: code moves both as one
    // These drift by timelines of their own.
    Node *mBg = nullptr, *mBgItems = nullptr, *mQianJing = nullptr, *mQianJingItems = nullptr;
    Node* mHeroNode = nullptr;
    float mFaster = 0;
    std::vector<Stand> mStands;
};
