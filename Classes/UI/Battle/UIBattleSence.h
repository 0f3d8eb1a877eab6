// The stage of a fight that the player watches: one land, whose layers pass at speeds of their own while heroes walk
// and stand still while they fight. assets/layouts/parts/land.json has the layers.
#pragma once
#include "Screen.h"

class UIBattleSence : public Screen<UIBattleSence> {
public:
    static void Bind(Binder<UIBattleSence>& layout);
    using Screen::createNode;
    // The dungeon of an area, 1 to 7, or the road there: 199 to 799, below 0 on the way back. Null for all others.
    static std::unique_ptr<UIBattleSence> createNode(int map);

    void BgScrolling(bool walking);

private:
    void OnEntered() override;

    Node *mLu = nullptr, *mLuItems = nullptr;  // the road and what stands on it: code moves both as one
    // These drift by timelines of their own.
    Node *mBg = nullptr, *mBgItems = nullptr, *mQianJing = nullptr, *mQianJingItems = nullptr;
    Node* mHeroNode = nullptr;
};
