// What comes up over a screen and goes again. Toasts and information share one place, which whatever comes later takes;
// only news, which comes by itself, passes over it and closes nothing that the player reads or chooses, but older news.
#pragma once
#include <memory>

#include "Director.h"
#include "Node.h"
#include "Touches.h"

inline constexpr int kPopUpPlace = 999;  // z-order and tag
inline constexpr int kNews = -999;       // a tag that is nobody's id

// Without a parent it shows on the running scene.
template <class T>
T* ShowPopUp(Node* parent, std::unique_ptr<T> popUp, bool isNews = false) {
    if (!parent) parent = Director::Instance().RunningScene();
    if (!parent || !popUp) return nullptr;
    const int tag = isNews ? kNews : kPopUpPlace;
    parent->RemoveChild(tag);
    return parent->Add(std::move(popUp), isNews ? kPopUpPlace + 1 : kPopUpPlace, tag);
}

// For reports that come by themselves: a tap or the back key of that moment was meant for what lay there before. It
// closes nothing until one can have seen them.
inline void KeepUntilSeen(Node& report) {
    constexpr int above = 999;
    constexpr float glance = 0.4f;
    Node* unseen = report.Add(std::make_unique<Node>(), above);
    unseen->Listen(TouchListener{.solid = true, .fold = [] {}});
    unseen->ScheduleOnce("seen", glance, [unseen] { unseen->Remove(); });
}

// For questions that the town has answered meanwhile: a tap of that moment was meant for them, and presses nothing of
// what lay below.
inline void CloseByItself(Node& question) {
    if (question.Parent()) Touches::Instance().LetGoOf(*question.Parent());
    question.Remove();
}
