// The mayor makes a hero an offer for the materials that he carries. The dialog's tag is his id. The nearer the offer
// comes to what they are worth, the likelier he accepts; otherwise it may go wrong in three ways.
#pragma once
#include <array>

#include "Button.h"
#include "Label.h"
#include "LiveQuestion.h"
#include "Screen.h"
#include "Slider.h"

class Hero;
class UIHeroBagItemM;

class UITrade : public Screen<UITrade, LiveQuestion> {
public:
    static void Bind(Binder<UITrade>& layout);
    UITrade() { TakeAllTouches(); }

    void valueChanged(Node* sender, int event);
    void OnFresh(Node* sender, int event);  // other goods, for diamonds
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

private:
    void OnEntered() override;
    Hero* Partner() const;
    int Offer() const;
    Now AskAnew() override;
    void Refresh();
    void ShowNewGoods();

    std::array<UIHeroBagItemM*, 4> mGoods{};
    Slider* mBar = nullptr;
    Label *mNothing = nullptr, *mPrice = nullptr, *mTradeRate = nullptr, *mNeedDiamond = nullptr;
    Button *mTradeBtn = nullptr, *mFreshBtn = nullptr;
};
