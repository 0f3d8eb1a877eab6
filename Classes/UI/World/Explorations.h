// Teams that explore a land on foot: from a point on the map of the world, for one of three times. They are not fought
// for but awaited, like those of the balloon, and the balloon tells when they are due.
#pragma once
#include <array>
#include <string>

#include "Button.h"
#include "Label.h"
#include "LiveQuestion.h"
#include "Screen.h"
#include "Sprite.h"

class UIMissonGarrisonView;

// The point, once the land's missions are done; its tag is the land, from 0. It counts down while somebody is there.
class UIOfflineDot : public Screen<UIOfflineDot> {
public:
    static void Bind(Binder<UIOfflineDot>& layout);
    void OnDot(Node*, int);

private:
    void OnEntered() override;
    void Look();

    Sprite* mDot = nullptr;
    Label* mTime = nullptr;
};

// How long? Its tag is the point's.
class UIOfflineStep0 : public Screen<UIOfflineStep0> {
public:
    static void Bind(Binder<UIOfflineStep0>& layout);

private:
    void OnLoaded() override { CloseOutside(Child(123)); }
    void OnEntered() override;
    void Choose(int option);

    Label *mName = nullptr, *mText = nullptr;
    std::array<Button*, 3> mBtnTime{};
};

// Who goes? Its tag is the exploration, as Helper::Explore takes it, or a mission.
class UIOfflineStep1 : public Screen<UIOfflineStep1> {
public:
    static void Bind(Binder<UIOfflineStep1>& layout);

private:
    void OnLoaded() override { CloseOutside(Child(123)); }
    void OnEntered() override;

    Label *mName = nullptr, *mTime = nullptr;
    UIMissonGarrisonView* mGarrison = nullptr;
};

// Calls the hero's whole team home. Who has explored for as long as he should brings his finds, all others are asked
// about.
void CallHome(int hero);

// Shall they come home early? Its tag is one of them.
class UIOfflineStep3 : public Screen<UIOfflineStep3, LiveQuestion> {
public:
    static void Bind(Binder<UIOfflineStep3>& layout);
    void OnYes(Node*, int);

private:
    void OnEntered() override;
    Now AskAnew() override;
    std::string Question() const;  // empty when nobody is out any more

    Label* mText = nullptr;
};

// Over the bare map, while the player follows one of them: where they are, and for how long. Its tag is the leader.
class UIOfflineStep4 : public Screen<UIOfflineStep4> {
public:
    static void Bind(Binder<UIOfflineStep4>& layout);
    static void Follow();  // shows the followed hero's exploration, or takes the view away

private:
    void OnEntered() override;
    Label *mName = nullptr, *mTime = nullptr;
};
