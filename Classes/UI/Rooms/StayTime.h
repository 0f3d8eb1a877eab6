// How long the hero whom the player follows stays out of sight in this room: asleep, dead, at his lessons or at work.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class StayTime : public Screen<StayTime> {
public:
    static void Bind(Binder<StayTime>& layout);

private:
    void OnEntered() override;
    void Update(float) override;

    Node* mPlate = nullptr;
    Sprite* mCurHero = nullptr;
    Label* mTime = nullptr;
};
