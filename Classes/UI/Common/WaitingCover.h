// Lies over a screen while the server is asked. Nothing below it can be touched but the way out of that screen, which
// the back key finds, too; then the cover goes with it.
#pragma once
#include <utility>

#include "Control.h"
#include "Touches.h"

class WaitingCover : public Layer {
protected:
    WaitingCover() {
        Listen(TouchListener{
            .began = [this](const TouchPtr& touch) { return !mWayOut || !mWayOut->Covers(touch->Location()); }});
        ScheduleUpdate();
    }
    void Update(float) override {
        if (mHadWayOut && !(mWayOut && mWayOut->OnScreen())) return Remove();
        if (std::exchange(mSought, true)) return;
        // Not before the first frame: the dialog that sent the request may close right after it.
        Node* all = this;
        while (all->Parent()) all = all->Parent();
        mWayOut = dynamic_cast<Control*>(all->WayBack());
        mHadWayOut = static_cast<bool>(mWayOut);
    }

private:
    NodeRef<Control> mWayOut;
    bool mHadWayOut = false, mSought = false;
};
