// The balloon beside the town: it waits, takes a team away, comes back with it, and keeps what they found until the
// player looks. What it does follows from the teams that are exploring, on foot, too: it waits for the first who are
// due.
#pragma once
#include "Label.h"
#include "Screen.h"

class UINewOffline : public Screen<UINewOffline> {
public:
    static void Bind(Binder<UINewOffline>& layout);
    void OnClick(Node*, int);

private:
    enum class State { Ready, Away, Home, Leaving, Returning };

    void OnEntered() override;
    void OnLeave(Node*) { CheckState(false); }
    void OnBack(Node*) { CheckState(true); }
    void CheckState(bool direct);  // false: the player has seen it leave, and sees it come back
    void Check();
    void Become(State state);

    Label* mTime = nullptr;
    State mState = State::Ready;
    bool mDirect = true;
};
