// Shows on the screens that are open what the town's rules have to tell.
#pragma once
#include "TownView.h"

// Answers the calls of TownView with screens, tips and sounds. It has no fields: the methods find
// the open screens anew each time, so a screen may close between two calls without anything here
// having to be told.
class TownScreens : public TownView {
public:
    void ShowTip(const std::string& text) override;
    void Refuse(int message) override;
    void Saved() override;
    void PlayEffect(const char* sound) override;
    void ProductsChanged() override;
    void MissionsChanged() override;
    void MissionWon(int missionId, const std::vector<Reward>& rewards) override;
    void MissionLost(int missionId) override;
    void AreaCleared() override;
    void ShowRewards(const std::vector<Reward>& rewards) override;
    void HeroesChanged() override;
    void NewsWait() override;
    void NewsPass(int message, const std::string& text) override;
    void ShowGains(const std::map<int, int>& countByItemKey, int paidToHeroes) override;
};
