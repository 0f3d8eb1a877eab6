// What a chest, a code or a trip has brought, however much it is. What comes while it is open joins the list.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Reward.h"
#include "Screen.h"
#include "Sprite.h"

class UIBoxDrop : public Screen<UIBoxDrop> {
public:
    static void Bind(Binder<UIBoxDrop>& layout);
    static void Show(const std::vector<Reward>& rewards);

private:
    void OnLoaded() override;
    void ShowItems();

    CellGrid* mContainer = nullptr;
    Label* mText = nullptr;
    Node* mBox = nullptr;
    std::vector<Reward> mRewards;
    Vec2 mPlace;
};

class UIBoxDropItem : public Screen<UIBoxDropItem> {
public:
    static void Bind(Binder<UIBoxDropItem>& layout);
    void UpdateInfo(const Reward& reward);

private:
    Sprite* mBg = nullptr;
    Button* mIcon = nullptr;
    Label *mNum = nullptr, *mName = nullptr;
    Reward mReward;
};
