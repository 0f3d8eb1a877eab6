// Who looks at the heroes: the map, the rooms, the street under a followed hero. Nothing happens while nobody looks,
// and what a view draws by chance comes from a source of its own, so that a watched town lives as an unwatched one.
#pragma once
#include "Provided.h"

class Hero;

class HeroView : public Provided<HeroView> {
public:
    // A move of his begins: the record says from where to where. `place` and `situation` choose what he may say, -1 for
    // nothing.
    virtual void Moves(const Hero& /*hero*/, int /*place*/, int /*situation*/) {}
    // He is at that location from now on, whether or not he has left the one before.
    virtual void Arrives(const Hero& /*hero*/, int /*location*/) {}
    virtual void Leaves(const Hero& /*hero*/) {}
    virtual void HasBought(const Hero& /*hero*/, int /*itemKey*/) {}
    virtual void CoinsRise(int /*building*/, int /*coins*/) {}
    virtual void BattleBegins() {}
    virtual void Follows(const Hero* /*hero*/) {}        // the player has chosen him; null: nobody any more
    virtual void AsksForRecall(const Hero& /*hero*/) {}  // a recall that the player has to confirm first
    virtual float ExtraWidth() const { return 0; }       // of a wide window, on each side
};
