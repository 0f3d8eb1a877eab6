// The clock of the town: season, date, hour, how far the world has come, and the button that hurries the working day
// on.
#pragma once
#include "Button.h"
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UIDaytAccelerate : public Screen<UIDaytAccelerate> {
public:
    static void Bind(Binder<UIDaytAccelerate>& layout);
    void OnSpeed(Node* sender, int event);

private:
    void OnEntered() override;
    void UpdateNewDay();
    void UpdateInfo();
    void UpdateWorldExp();
    void HurryOn();

    Sprite* mSeason = nullptr;
    Label *mDate = nullptr, *mState = nullptr, *mName = nullptr, *mNextExp = nullptr, *mTick = nullptr;
    NineSlice* mExpBar = nullptr;
    Button* mSpeed = nullptr;
    int mSteps = 0;
};
