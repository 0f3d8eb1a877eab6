// Draws the finger's trail over the whole game: a streak and sparks that follow it and fade when it lifts. It takes no
// touches; it hears of them from the events that their listeners send.
#pragma once
#include "Events.h"
#include "Screen.h"

class UITouchEffectLayer : public Screen<UITouchEffectLayer> {
public:
    UITouchEffectLayer() { LetTouchesThrough(); }

protected:
    void OnEntered() override;

private:
    void Began(const Event& event);
    void Moved(const Event& event);
    void Ended();

    NodeRef<Node> mStreak, mStars;
};
