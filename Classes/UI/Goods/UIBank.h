// The bank's counter: heroes with coins to spare are offered tickets (page 1), and tickets are bought back from those
// who hold some (page 2). Heroes also come by themselves, as far as the two switches allow.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "KeepUp.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

struct BankList {
    void Open(bool holders);
    void Load();  // once a second: heroes earn, spend, come and go
    void Header();
    void Switch(bool buying);  // whether heroes may buy tickets, or sell them
    void ShowSwitches();

    CellGrid* mContainer = nullptr;
    Button *mBtnBuy = nullptr, *mBtnSell = nullptr;
    Label *mNum = nullptr, *mPrice = nullptr, *mMaxNum = nullptr, *mInterest = nullptr, *mText = nullptr;
    std::vector<int> mHeroes;
    bool mHolders = false;
};

template <class T>
class BankPage : public Screen<T>, public BankList {
public:
    static void Bind(Binder<T>& layout) {
        layout.Member("mContainer", &BankPage::mContainer);
        layout.Member("mBtnBuy", &BankPage::mBtnBuy);
        layout.Member("mBtnSell", &BankPage::mBtnSell);
        layout.Member("mNum", &BankPage::mNum);
        layout.Member("mPrice", &BankPage::mPrice);
        layout.Member("mMaxNum", &BankPage::mMaxNum);
        layout.Member("mInterest", &BankPage::mInterest);
        layout.Member("mText", &BankPage::mText);
        layout.Press("OnBuy", &BankPage::OnBuy);
        layout.Press("OnSell", &BankPage::OnSell);
    }
    void OnBuy(Node*, int) { Switch(true); }
    void OnSell(Node*, int) { Switch(false); }

protected:
    void OnEntered() override {
        Open(T::OfHolders);
        KeepUp(*this, [this] { Load(); });
    }
};

class UIBank01 : public BankPage<UIBank01> {
public:
    static constexpr bool OfHolders = false;
};
class UIBank02 : public BankPage<UIBank02> {
public:
    static constexpr bool OfHolders = true;
};

class UIBankItem : public Screen<UIBankItem> {
public:
    static void Bind(Binder<UIBankItem>& layout);
    void UpdateInfo(const Hero& hero, bool buysBack);
    void OnDeal(Node* sender, int event);

private:
    Sprite *mQulity = nullptr, *mIcon = nullptr;
    Label *mName = nullptr, *mLv = nullptr, *mTotalCoin = nullptr, *mSpCoin = nullptr;
    Button* mBtnSell = nullptr;
    int mHero = -1, mPending = 0;
    bool mBuysBack = false;
};
