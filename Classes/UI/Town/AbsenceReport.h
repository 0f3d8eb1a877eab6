// What the town did without the player, in three pages: how long he was away, what the town has earned, and the goods.
// After a short absence there is only a word of welcome.
#pragma once
#include <map>

#include "Absence.h"
#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "PopUp.h"
#include "Screen.h"
#include "UIProfit4.h"

class UIProfit0 : public Screen<UIProfit0> {
public:
    static void Bind(Binder<UIProfit0>& layout) { layout.Member("mText", &UIProfit0::mText); }
    UIProfit0() {
        CloseOnTap([this] { ShowGains(); });
        KeepUntilSeen(*this);
    }
    void UpdateInfo(const Absence& absence);

private:
    void ShowGains();
    Label* mText = nullptr;
    Gains mGains;
};

class UIProfit1 : public Screen<UIProfit1> {
public:
    static void Bind(Binder<UIProfit1>& layout);
    void UpdateInfo(const Gains& gains);
    void OnClick(Node* sender, int event);

private:
    Label *mLv = nullptr, *mLv2 = nullptr, *mText31 = nullptr, *mText32 = nullptr, *mPaid = nullptr, *mKeys = nullptr,
          *mWithoutRoom = nullptr;
    NineSlice *mBar0 = nullptr, *mBar1 = nullptr;
    std::map<int, int> mItems;
};

class UIProfit2 : public Screen<UIProfit2> {
public:
    static void Bind(Binder<UIProfit2>& layout) {
        layout.Member("mContainer", &UIProfit2::mContainer);
        layout.Member("mPaid", &UIProfit2::mPaid);
        layout.Press("OnClick", &UIProfit2::OnClick);
    }
    UIProfit2() { KeepUntilSeen(*this); }
    // In place of an open one. The page before it has told what was paid, but for a hurried day.
    static void Show(const std::map<int, int>& items, int paidToHeroes = 0);
    void LoadItems(const std::map<int, int>& items);
    void OnClick(Node*, int) { Remove(); }

private:
    CellGrid* mContainer = nullptr;
    Label* mPaid = nullptr;
    std::vector<std::pair<int, int>> mGoods;
};

// The player has just come back: all other news waits until he has read these pages.
inline bool IsComingBack() {
    return UIProfit4::Self() || UIProfit0::Self() || UIProfit1::Self() || UIProfit2::Self();
}

class UIProfit5 : public Screen<UIProfit5> {
public:
    static void Bind(Binder<UIProfit5>& layout) { layout.Member("mText", &UIProfit5::mText); }
    UIProfit5() { CloseOnTap(); }

private:
    void OnLoaded() override;
    Label* mText = nullptr;
};
