// The work places of a shop, as a strip in its room that folds away. Each level of the shop opens one, the player buys
// it, and heroes take it by themselves. Its tag is the building.
#pragma once
#include <array>

#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UIWorkerListItem;

class UIWorkerList : public Screen<UIWorkerList> {
public:
    static void Bind(Binder<UIWorkerList>& layout);
    void Load();
    void OnHide(Node*, int);

private:
    void OnEntered() override;

    Node* mBg = nullptr;
    std::array<UIWorkerListItem*, 5> mPlace{};
};

class UIWorkerListItem : public Screen<UIWorkerListItem> {
public:
    static void Bind(Binder<UIWorkerListItem>& layout);
    void UpdateInfo(int building);  // the tag is its place in the shop
    void OnInfo(Node* sender, int event);

private:
    enum class State { Locked, ForSale, Bought };

    Node *mWorker = nullptr, *mLove = nullptr, *mPrice = nullptr;
    Node* mWage = nullptr;  // the sign before what he waits for, once his time is over
    Sprite *mBg = nullptr, *mQuality = nullptr, *mIcon = nullptr;
    Label* mStateTime = nullptr;
    State mState = State::Locked;
    int mBuilding = 0;
};
