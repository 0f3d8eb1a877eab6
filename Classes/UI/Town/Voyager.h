// What leaves the town and comes home again: the trade ship, the balloon. It waits, departs, is away, comes back, and
// keeps what it has brought until the player takes it. All that follows from the stored voyage, however long the game
// was closed; the layout has a timeline for each state.
#pragma once
#include "Label.h"
#include "Screen.h"

class Voyager : public Layer {
public:
    void CheckState(bool direct);  // false: the player has seen it leave, and sees it come back

protected:
    enum class State { Ready, Away, Home, Leaving, Returning };

    template <class T>
    static void BindVoyage(Binder<T>& layout) {
        layout.Member("mTime", &Voyager::mTime);
        layout.Call("OnLeave", &Voyager::OnLeave);
        layout.Call("OnBack", &Voyager::OnBack);
    }
    virtual std::int64_t HomeAt() const = 0;  // the second when it is home; 0 without a voyage
    bool IsBack() const { return mState == State::Home || mState == State::Returning; }
    void Depart();
    void SayWhen();  // it will be home

    State mState = State::Ready;

private:
    void OnLeave(Node*) { CheckState(false); }
    void OnBack(Node*) { CheckState(true); }
    void Check();
    void Become(State state);

    Label* mTime = nullptr;
    bool mDirect = true;
};
