// One behaviour of a hero, a monster or a side of a battle, and the machine that runs one of them at a time. States
// hold no data: whoever is in a state carries all that it needs.
//
// `Execute` has to work without `Enter`: after loading, and after a battle, it runs first.
#pragma once

template <class T>
struct State {
    const char* name;  // as code and tests call it
    void (*Enter)(T&) = nullptr;
    void (*Execute)(T&) = nullptr;
    void (*Exit)(T&) = nullptr;
    int location = -1;  // where a hero is while he is in it; -1: where he was
};

template <class T>
class StateMachine {
public:
    explicit StateMachine(T& owner) : mOwner(owner) {}

    void Update() {
        if (mCurrent) Run(mCurrent->Execute);
    }
    // The old state's Exit and the new one's Enter run in here: the caller must not go on as if nothing had happened.
    void ChangeState(const State<T>& next) {
        if (mCurrent) Run(mCurrent->Exit);
        mCurrent = &next;
        if constexpr (requires { mOwner.location; })
            if (next.location != -1) mOwner.location = next.location;
        Run(next.Enter);
    }
    void SetCurrentState(const State<T>* state) { mCurrent = state; }  // without Exit and Enter
    const State<T>* CurrentState() const { return mCurrent; }
    bool IsIn(const State<T>& state) const { return mCurrent == &state; }

private:
    void Run(void (*step)(T&)) {
        if (step) step(mOwner);
    }
    T& mOwner;
    const State<T>* mCurrent = nullptr;
};
