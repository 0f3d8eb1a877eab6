#include "HeroWatch.h"

#include "BattleStage.h"
#include "FullScreenFit.h"
#include "Hero.h"
#include "HeroStage.h"
#include "MainTown.h"

void HeroWatch::Moves(const Hero& hero, int place, int situation) {
    for (HeroStage* stage : HeroStage::Open())
        if (stage->Shows(hero)) stage->ArmMovingTo(hero, place, situation);
}

// Whatever way he took: who is somewhere else is here no more.
void HeroWatch::Arrives(const Hero& hero, int location) {
    const bool outside = location == Location::Wild || location == Location::Dungeon || location == Location::WayBack;
    if (hero.IsTracing() && !outside) BattleStage::Close();
    for (HeroStage* stage : HeroStage::Open())
        if (!stage->Shows(hero)) stage->SendOff(hero.id);
}

void HeroWatch::Leaves(const Hero& hero, int) {
    for (HeroStage* stage : HeroStage::Open()) stage->SendOff(hero.id);
}

void HeroWatch::BattleBegins(const Hero&, int) {
    BattleStage::Follow();
}

void HeroWatch::Follows(const Hero*) {
    BattleStage::Close();
    BattleStage::Follow();
}

void HeroWatch::CoinsRise(int building, int coins) {
    if (MainTown::Self()) MainTown::Self()->ShowAddCoinEffect(building, coins);
}

float HeroWatch::ExtraWidth() const {
    return static_cast<float>(g_fullScreenFitOffsetX);
}
