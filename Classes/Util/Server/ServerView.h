// What the screens show of the talk with the server. They provide it.
#pragma once
#include <functional>
#include <string>

#include "Provided.h"

class ServerView : public Provided<ServerView> {
public:
    // Covers the screen while a request runs; the answer takes the cover away again, whatever has happened to the
    // screen.
    virtual std::function<void()> ShowWaiting() {
        return [] {};
    }
    virtual void ShowTip(const std::string& /*text*/) {}  // in the middle of the running scene
    virtual void UpdateUserID() {}                        // on the title scene
    virtual void UpdateRewardBtnState() {}                // in the premium shop

    // The save slots: the cover while one is uploaded, which also closes by itself, and their list.
    virtual void ShowArchiveWaiting(int /*tag*/, const std::string& /*text*/) {}
    virtual void CloseArchiveWaiting() {}
    virtual void ShowArchiveTip(const std::string& /*text*/) {}
    virtual void UpdateArchiveItem() {}
};
