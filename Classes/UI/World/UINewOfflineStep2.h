// Who is back from exploring, and what they have found and learned. A tap closes it once all of it can be seen.
#pragma once
#include <array>
#include <vector>

#include "CellGrid.h"
#include "Expeditions.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UINewOfflineStep2 : public Screen<UINewOfflineStep2> {
public:
    static void Bind(Binder<UINewOfflineStep2>& layout);
    void Show(const ExpeditionReport& report);

private:
    void OnLoaded() override;
    void OnEntered() override;
    void OnFinish(Node*) { mFinished = true; }

    Sprite* mTitleTag = nullptr;
    Label* mName = nullptr;
    std::array<Node*, 5> mHeroNode{};
    CellGrid* mContainer = nullptr;
    Drops mFinds;
    bool mFinished = false;
};

class UINewOfflineStep2Item : public Screen<UINewOfflineStep2Item> {
public:
    static void Bind(Binder<UINewOfflineStep2Item>& layout);
    void ShowHero(int hero);

private:
    Node* mSpine = nullptr;
    Sprite* mStar = nullptr;
    Label* mLevel = nullptr;
};
