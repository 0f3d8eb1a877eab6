// Capsules that roll out of the machine and open, one after the other. What is in them belongs to the town already: a
// tap goes on to the next one, and nothing is lost by leaving. The last thing that shows always waits for a tap.
#pragma once
#include <vector>

#include "Label.h"
#include "Reward.h"
#include "Screen.h"
#include "Sprite.h"

class CapsuleShow : public Screen<CapsuleShow> {
public:
    static void Bind(Binder<CapsuleShow>& layout);
    CapsuleShow() { TakeAllTouches(); }
    void Show(const std::vector<Reward>& prizes);

private:
    void Next();
    void OnSeen(Node*) { mSeen = true; }
    void OnShown(Node*);
    void Finish();

    Sprite *mTop = nullptr, *mBottom = nullptr, *mFrame = nullptr, *mIcon = nullptr;
    Label *mNum = nullptr, *mName = nullptr;
    std::vector<Reward> mPrizes;
    size_t mOpened = 0;
    bool mSeen = false;  // what was in the first one
};
