/*
 * Derives each state of a voyage from HomeAt and the clock, checked every second until the voyage
 * is over. Depart plays the leaving; the layout's OnLeave then resumes the checks, and OnBack
 * turns Returning into Home.
 */
#include "Voyager.h"

#include "Clock.h"
#include "Fill.h"
#include "Messages.h"
#include "UITextTip.h"

void Voyager::Become(State state) {
    // In the order of State, whose value is the index.
    static constexpr const char* timelines[] = {"ready", "update", "finish", "leave", "back"};
    mState = state;
    Play(timelines[static_cast<int>(state)]);
}

void Voyager::Depart() {
    // Otherwise a check could cut the leaving timeline short.
    Unschedule("checkTime");
    Become(State::Leaving);
}

void Voyager::SayWhen() {
    constexpr int backIn = 3119;
    UpdateTime(mTime, HomeAt() - Clock::Seconds());
    UITextTip::Say(Helper::TextFromCode(backIn, mTime->Text()));
}

void Voyager::CheckState(bool direct) {
    mDirect = direct;
    Schedule("checkTime", 1, [this](float) { Check(); });
    Check();
}

void Voyager::Check() {
    const std::int64_t home = HomeAt();
    const auto left = static_cast<int>(home - Clock::Seconds());
    if (home != 0 && left > 0) {
        UpdateTime(mTime, left);
        if (mState != State::Away) Become(State::Away);
        return;
    }
    Unschedule("checkTime");
    Become(home == 0 ? State::Ready : mDirect ? State::Home : State::Returning);
}
