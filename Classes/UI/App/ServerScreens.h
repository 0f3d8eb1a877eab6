// Shows on the screens that are open what the talk with the server has to tell.
#pragma once
#include "ServerView.h"

class ServerScreens : public ServerView {
public:
    std::function<void()> ShowWaiting() override;
    void ShowTip(const std::string& text) override;
    void UpdateUserID() override;
    void UpdateRewardBtnState() override;
    void ShowArchiveWaiting(int tag, const std::string& text) override;
    void CloseArchiveWaiting() override;
    void ShowArchiveTip(const std::string& text) override { ShowTip(text); }
    void UpdateArchiveItem() override;
};
