// Whatever lies in the roster and tells about the chosen hero. The roster has it drawn anew when another one is chosen;
// who changes the hero asks the roster for that, too.
#pragma once
#include <utility>

#include "KeepUp.h"
#include "Node.h"

class Hero;

class RosterPanel : public Layer {
public:
    virtual void UpdateInfo() = 0;

protected:
    static Hero* Chosen();  // null without a roster, and when he has left
    // Lists begin anew with another hero.
    bool IsNew(int hero) { return std::exchange(mHero, hero) != hero; }
    void OnEntered() override {
        KeepUp(*this, [this] { UpdateInfo(); });  // he lives on while one looks at him
    }

    int mHero = 0;  // whom it shows
};
