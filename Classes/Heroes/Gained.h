// What a hero gains where a talent changes it by a percentage. Most gains are small and come one after the other, so
// what is left of a whole one is the chance of one more.
#pragma once
#include "Hero.h"
#include "Random.h"

inline float ByTalent(const Hero& hero, giftConfig::Kind talent, int gain) {
    return static_cast<float>(gain) * (gain < 1 ? 1 : (hero.Talent(talent) + 100) / 100);
}

inline int Gained(const Hero& hero, giftConfig::Kind talent, int gain) {
    const float changed = ByTalent(hero, talent, gain);
    return changed == static_cast<float>(gain) ? gain : Random::Whole(changed);
}
