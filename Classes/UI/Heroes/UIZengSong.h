// The page of the roster from which the mayor gives equipment away: slot by slot what the shops didn't sell, beside
// what the hero wears there.
#pragma once
#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "RosterPanel.h"
#include "Screen.h"
#include "SortEqu.h"

class UINewEquInfo;

class UIZengSong : public Screen<UIZengSong, RosterPanel> {
public:
    static void Bind(Binder<UIZengSong>& layout);

    void UpdateInfo() override;
    void OnGive(Node* sender, int event);
    void OnLock(Node* sender, int event);  // he may not change what he wears there, or may again
    void OnEqu(Node* sender, int event);   // by tag: another slot
    void ShowSlot(int slot);

private:
    void OnEntered() override;
    void ShowAnew();
    void Choose(int index);
    bool ThanksStand();
    static std::string ThanksOf(const Hero& hero, int gear);

    CellGrid* mContainer = nullptr;
    Node *mSlots = nullptr, *mBare = nullptr;  // he wears nothing there
    UINewEquInfo *mWorn = nullptr, *mGift = nullptr;
    Label *mText = nullptr, *mThanks = nullptr, *mVault = nullptr;
    Button *mGive = nullptr, *mLock = nullptr, *mUnlock = nullptr;
    std::vector<SortItem> mGoods;
    ShopItem mChosen;
    int mSlot = 0, mOrder = 0;
};
