// Lies over a screen while the server is asked. Nothing below it can be touched but the way out of that screen, which
// the back key finds, too; then the cover goes with it.
#pragma once
#include "Control.h"
#include "Touches.h"

class WaitingCover : public Layer {
protected:
    WaitingCover() {
        Listen(TouchListener{
            .began = [this](const TouchPtr& touch) { return !mWayOut || !mWayOut->Covers(touch->Location()); }});
        ScheduleUpdate();
    }
    void OnEnter() override {
        Node* all = this;
        while (all->Parent()) all = all->Parent();
        mWayOut = dynamic_cast<Control*>(all->WayBack());
        mHadWayOut = static_cast<bool>(mWayOut);
    }
    void Update(float) override {
        if (mHadWayOut && !(mWayOut && mWayOut->OnScreen())) Remove();
    }

private:
    NodeRef<Control> mWayOut;
    bool mHadWayOut = false;
};
