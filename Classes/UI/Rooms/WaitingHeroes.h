// The church's dead and the inn's sleepers: how long each still takes, and what it costs to have him back at once. Who
// is back leaves the list by himself.
#pragma once
#include <vector>

#include "CellGrid.h"
#include "Hero.h"
#include "KeepUp.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

// A list of waiting heroes, whichever place they wait in. The derived class hands over a Kind,
// binds with BindList and calls SetRows on entering; from then on LoadItems refreshes the ids and
// the count.
class WaitingList : public Layer {
public:
    void LoadItems();

protected:
    // What sets one list apart from another, such as who waits, how many places are taken and how
    // many there are.
    struct Kind {
        std::vector<Hero*> (*waiting)();
        int (*taken)();
        int (*beds)();
        float Hero::*left;
    };
    explicit WaitingList(const Kind& kind) : mKind(kind) {}
    // The bound members are private here, so derived screens bind them through this template with
    // their own Binder type.
    template <class T>
    static void BindList(Binder<T>& layout) {
        layout.Member("mContainer", &WaitingList::mContainer);
        layout.Member("mNum", &WaitingList::mNum);
        layout.Member("mText", &WaitingList::mText);
    }
    // The row type needs an UpdateInfo that takes a hero's id. The cells are set up before KeepUp
    // is given LoadItems, which fills them.
    template <class Row>
    void SetRows(std::string_view layout) {
        mContainer->SetCells<Row>(layout, [this](Row& row, int index) { row.UpdateInfo(mHeroes[index]); });
        KeepUp(*this, [this] { LoadItems(); });
    }
    void OnLeaving() override;

private:
    const Kind mKind;
    CellGrid* mContainer = nullptr;
    Label *mNum = nullptr, *mText = nullptr;
    // Ids, not pointers: a hero may be gone by the time his row is drawn.
    std::vector<int> mHeroes;
};

// The part of a row that church and inn share. The derived row's UpdateInfo calls Show, which sets
// the hero that Finish acts on.
class WaitingHero : public Layer {
protected:
    template <class T>
    static void BindHero(Binder<T>& layout) {
        layout.Member("mQulity", &WaitingHero::mQulity);
        layout.Member("mIcon", &WaitingHero::mIcon);
        layout.Member("mLv", &WaitingHero::mLv);
        layout.Member("mName", &WaitingHero::mName);
        layout.Member("mPower", &WaitingHero::mPower);
        layout.Member("mTime", &WaitingHero::mTime);
        layout.Member("mNeedCoin", &WaitingHero::mNeedCoin);
        layout.Member("mState", &WaitingHero::mState);
    }
    const Hero* Show(int hero, float Hero::*left);  // null once he has gone for good
    void Finish(bool (Hero::*finish)(), WaitingList* list);

    // The church shows or hides it, the inn changes its picture.
    Sprite* mState = nullptr;
    int mHero = -1;

private:
    Sprite *mQulity = nullptr, *mIcon = nullptr;
    Label *mLv = nullptr, *mName = nullptr, *mPower = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
};

class UIChurchList : public Screen<UIChurchList, WaitingList> {
public:
    UIChurchList();
    static void Bind(Binder<UIChurchList>& layout) { BindList(layout); }

protected:
    void OnEntered() override;
};

class UIChurchListItem : public Screen<UIChurchListItem, WaitingHero> {
public:
    static void Bind(Binder<UIChurchListItem>& layout);
    void UpdateInfo(int hero);
    void OnRevive(Node*, int) { Finish(&Hero::Revive, UIChurchList::Self()); }

private:
    Node* mIconCover = nullptr;  // what is still missing of him
    Label* mLastForce = nullptr;
    // 0 until the cover has been measured.
    float mFullHeight = 0;
};

class UIHotelList : public Screen<UIHotelList, WaitingList> {
public:
    UIHotelList();
    static void Bind(Binder<UIHotelList>& layout) { BindList(layout); }

protected:
    void OnEntered() override;
};

class UIHotelListItem : public Screen<UIHotelListItem, WaitingHero> {
public:
    static void Bind(Binder<UIHotelListItem>& layout);
    void UpdateInfo(int hero);
    void OnRest(Node*, int) { Finish(&Hero::Rest, UIHotelList::Self()); }
};
