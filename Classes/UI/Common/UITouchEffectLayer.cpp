/*
 * Keeps one pair of effects for the current touch: Began makes them, Moved carries them along and
 * Ended lets them go.
 */
#include "UITouchEffectLayer.h"

#include "Action.h"
#include "Particles.h"
#include "Streak.h"

namespace {
constexpr int kStreak = 11, kStars = 22;  // tags and z-orders
}

void UITouchEffectLayer::OnEntered() {
    Hear(kTouchBegan, [this](const Event& event) { Began(event); });
    Hear(kTouchMoved, [this](const Event& event) { Moved(event); });
    Hear(kTouchEnded, [this](const Event&) { Ended(); });
}

void UITouchEffectLayer::Began(const Event& event) {
    // Sparks of the last touch may still be waiting out their 0.3 seconds under the same tag.
    RemoveChild(kStreak);
    RemoveChild(kStars);
    mStreak = mStars = {};
    const TouchPtr touch = event.Finger();
    if (!touch) return;
    static const Properties stars = ReadProperties("star.plist");
    mStreak = Add(Streak::Create(0.3f, 0.15f, 12, Color::White, "streak.png"), kStreak, kStreak);
    mStars = Add(Particles::Create(stars), kStars, kStars);
    mStars->SetScale(0.5f);
    // Places both at the finger at once, before it has moved.
    Moved(event);
}

void UITouchEffectLayer::Moved(const Event& event) {
    const TouchPtr touch = event.Finger();
    if (!touch) return;
    for (const auto& effect : {mStreak, mStars})
        if (effect) effect->SetPosition(WorldToNode(touch->Location()));
}

void UITouchEffectLayer::Ended() {
    if (mStreak) mStreak->Remove();
    if (mStars) mStars->Run(Sequence(Wait(0.3f), RemoveSelf()));
    // Forgotten here, so that a later move does not drag the fading sparks along.
    mStreak = mStars = {};
}
