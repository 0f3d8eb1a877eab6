// The harbour's exchange: the player loads what has left his shelves onto the ship, by hand or as it fits, and sends it
// overseas. The better the harbour, the more the ship carries and the longer it is away.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "SortEqu.h"

class UIWorldTrade : public Screen<UIWorldTrade> {
public:
    static void Bind(Binder<UIWorldTrade>& layout);
    void ChangeTradeLevel(int index);  // from 0
    void OnAuto(Node*, int);
    void OnOk(Node* sender, int event);
    void OnInfo(Node*, int);
    void OnExchange(Node* sender, int);  // by tag: a level less or more

private:
    void OnEntered() override;
    void OnLeaving() override;
    void LoadItems();
    void Press(int index);
    void ShowLoad();
    int Levels() const;
    std::vector<int> Loaded() const;

    CellGrid* mContainer = nullptr;
    Button* mBtnOk = nullptr;
    NineSlice* mBar = nullptr;
    Label *mCoin = nullptr, *mNum = nullptr, *mPoint = nullptr, *mTime = nullptr, *mLevel = nullptr, *mText = nullptr;
    std::vector<SortItem> mGoods;
    ShopItems mLoad;
    int mTradeLevel = 0, mOrder = 0;
};

// How much room each kind of equipment takes aboard.
class UIWorldTradeTip : public Screen<UIWorldTradeTip> {
public:
    static void Bind(Binder<UIWorldTradeTip>& layout);

private:
    void OnEntered() override;

    Node* mBg = nullptr;
    std::array<Label*, 6> mSize{};
};
