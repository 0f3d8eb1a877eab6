// Tells the open town's screens what heroes do; it lives as long as the map. While an absence is made up for, it looks
// away: the stages are filled anew afterwards.
#pragma once
#include "HeroView.h"

class HeroWatch : public HeroView {
public:
    void Moves(const Hero& hero, int place, int situation) override;
    void Arrives(const Hero& hero, int location) override;
    void Leaves(const Hero& hero) override;
    void BattleBegins() override;
    void Follows(const Hero* hero) override;
    void AsksForRecall(const Hero& hero) override;
    void HasBought(const Hero& hero, int itemKey) override;
    void CoinsRise(int building, int coins) override;
    float ExtraWidth() const override;
};
