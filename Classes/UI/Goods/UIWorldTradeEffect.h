// The trade ship at the harbour's pier: it waits, sails off, is away, comes home, and keeps its coins until the player
// takes them. What it does follows from the stored voyage, however long the game was closed.
#pragma once
#include "Label.h"
#include "Screen.h"

class UIWorldTradeEffect : public Screen<UIWorldTradeEffect> {
public:
    static void Bind(Binder<UIWorldTradeEffect>& layout);
    void CheckState(bool direct);  // false: the player has seen it leave, and sees it come back
    void OnClick(Node*, int);

private:
    enum class State { Ready, Away, Home, Leaving, Returning };

    void OnEntered() override;
    void OnLeave(Node*) { CheckState(false); }
    void OnBack(Node*) { CheckState(true); }
    void Check();
    void Become(State state);

    Label* mTime = nullptr;
    State mState = State::Ready;
    bool mDirect = true;
};
