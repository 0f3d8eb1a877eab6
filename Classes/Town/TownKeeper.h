// Stores the open town. Its heroes and battles are stored with it, and those stand above it.
#pragma once
#include "Provided.h"

class DataManager;

class TownKeeper : public Provided<TownKeeper> {
public:
    virtual void Write(const DataManager& /*town*/) {}  // into the open slot, all of it
    virtual void DeleteSections() {}                    // of the town in the open slot
};
