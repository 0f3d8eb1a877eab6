// Leads a newcomer through a chapter of the tutorial, on the real screens: everything is dark but what to press next,
// and the mayor's assistant says why. A tap there presses the real button, so that what follows is the game itself.
// Where there is nothing to press, a tap anywhere goes on.
//
// What else comes up over that is the player's own affair: the guide steps aside until it is gone. When the town lies
// open again and nothing is left to point at, the chapter was broken off.
//
// Its tag is the chapter; the steps of all chapters are a table in UIGuide.cpp. What else a chapter shows stands in its
// layout: a step plays the timeline named after its line.
#pragma once
#include <array>
#include <vector>

#include "Control.h"
#include "PeopleState.h"
#include "Screen.h"

class Label;
class NineSlice;

class UIGuide : public Screen<UIGuide> {
public:
    static constexpr int Above = 9999990;  // its z-order in the scene: only the trail of the finger lies higher

    static void Bind(Binder<UIGuide>& layout);
    UIGuide();
    static bool Leads() { return Self() && Self()->Visible(); }  // it presses, not the player
    Rect Lit() const;  // what waits for a tap, in the window; without a size while it is looked for, or for any place

private:
    struct Step;
    static const std::vector<std::vector<Step>> sChapters;

    void OnLoaded() override;
    void OnEntered() override;
    void OnLeaving() override;
    void Update(float dt) override;
    void Draw(Canvas& canvas) override;

    const Step& Now() const;
    void Show();
    void Appear();
    void Look();             // for what the step points at
    bool MayGoOn(float dt);  // nothing lies over that
    void Point(const Rect& window);
    void Tapped(Vec2 at);
    bool Press(Control& target);  // false when it didn't do what it should
    void Next();
    void Finish();
    void OnWelcome(Node*, int);  // the newcomers may stay
    void OnSendAway(Node*, int) { Next(); }
    void OnWalk(Node*) { MoveGuests("walk"); }
    void OnStand(Node*) { MoveGuests("stand"); }
    void MoveGuests(std::string_view motion);

    Node *mTalk = nullptr, *mHand = nullptr, *mNext = nullptr;
    NineSlice* mRim = nullptr;
    Label* mText = nullptr;
    std::array<Node*, 5> mGuests{};
    std::array<Label*, 2> mPleas{};

    NodeRef<Control> mTarget;
    Rect mLight;  // moves to where the next target is
    std::vector<peopleInfo> mNewcomers;
    size_t mStep = 0;
    float mMissing = 0;  // seconds
    int mFailed = 0;     // presses of this step
};
