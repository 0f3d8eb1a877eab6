// The capsule machine: draws prizes, hands them out and keeps the last series for the screen to show.
#pragma once
#include <vector>

#include "PeopleState.h"
#include "Reward.h"

class GashaponHelper {
public:
    static GashaponHelper* Instance();

    void DoGashaponing(int n);  // a series of n prizes
    // One draw; false when the prize can't be given, and nothing has happened.
    bool DoAlgo(std::vector<Reward>& results);
    const std::vector<Reward>& Results() const { return mResults; }
    Reward GetItem(int i) const;  // an empty reward outside the series
    // An adventurer among the prizes carries the index of who he is as his count.
    const peopleInfo* GetPeopleInfo(int i) const;

private:
    std::vector<Reward> mResults;
    std::vector<peopleInfo> mPeople;
};
