// What the rules want to show of the town. The town's screens provide it; nothing happens while none is open.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "Provided.h"
#include "Reward.h"

class TownView : public Provided<TownView> {
public:
    virtual void ShowTip(const std::string& /*text*/) {}  // a toast, unless the town is catching up with an absence
    virtual void Refuse(int /*message*/) {}               // why what the player wants can't be
    virtual void Saved() {}                               // a good moment to let go of pictures that nobody shows
    virtual void PlayEffect(const char* /*sound*/) {}
    virtual void MissionsChanged() {}
    virtual void MissionWon(int /*missionId*/, const std::vector<Reward>& /*rewards*/) {}
    virtual void MissionLost(int /*missionId*/) {}
    virtual void AreaCleared() {}
    virtual void HeroesChanged() {}                                         // how many there are, or how many find room
    virtual void NewsWait() {}                                              // DataManager::Announce
    virtual void NewsPass(int /*message*/, const std::string& /*text*/) {}  // the message in full
    virtual void ProductsChanged() {}                                       // of the diamond shop: one was bought
    virtual void ShowRewards(const std::vector<Reward>& /*rewards*/) {}
    virtual void ShowGains(const std::map<int, int>& /*countByItemKey*/, int /*paidToHeroes*/) {}
};
