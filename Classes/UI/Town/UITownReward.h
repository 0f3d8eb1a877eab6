// The fountain's diamonds and the houses' rent on the map of the town: a countdown, then a button, then what it
// brought.
#pragma once
#include "Events.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "TownIncome.h"

class TownReward : public Layer {
public:
    void OntBtn(Node* sender, int event);
    void OnBack(Node*);  // at the end of "ShowReward": the next countdown begins

protected:
    TownReward(Helper::Income income, EventName answer) : mIncome(income), mAnswer(answer) {}
    template <class T>
    static void BindReward(Binder<T>& layout) {
        layout.Member("mTimeBar", &TownReward::mTimeBar);
        layout.Member("mTime", &TownReward::mTime);
        layout.Member("mReward", &TownReward::mReward);
        layout.Press("OntBtn", &TownReward::OntBtn);
        layout.Call("OnBack", &TownReward::OnBack);
    }
    void OnEntered() override;

private:
    void Take(std::int64_t serverTime);

    const Helper::Income mIncome;
    const EventName mAnswer;  // the event that brings the server's time
    bool mAsked = false;
    NineSlice* mTimeBar = nullptr;
    Label *mTime = nullptr, *mReward = nullptr;
};

class UIPlazaReward : public Screen<UIPlazaReward, TownReward> {
public:
    UIPlazaReward() : Screen(Helper::Income::Fountain, {"PlazaRewardMsg"}) {}
    static void Bind(Binder<UIPlazaReward>& layout) { BindReward(layout); }
};

class UITownReward : public Screen<UITownReward, TownReward> {
public:
    UITownReward() : Screen(Helper::Income::Rent, {"TownRewardMsg"}) {}
    static void Bind(Binder<UITownReward>& layout) { BindReward(layout); }
};
