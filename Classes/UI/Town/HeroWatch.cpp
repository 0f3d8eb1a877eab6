/*
 * Passes on what heroes do to the open stages, the view of a fight and the panel of the traced
 * hero. While bUpdateLock is set, moves, arrivals, new fights and coins are dropped; heroes who
 * leave and a change of the traced one still get through.
 */
#include "HeroWatch.h"

#include "BattleStage.h"
#include "BuildingScene.h"
#include "Dawnhall.h"
#include "Explorations.h"
#include "FullScreenFit.h"
#include "Hero.h"
#include "HeroStage.h"
#include "MainTown.h"
#include "Places.h"
#include "UIGetEquTip.h"
#include "UITracing.h"
#include "itemConfig.h"

void HeroWatch::Moves(const Hero& hero, int place, int situation) {
    if (Dawnhall::bUpdateLock) return;
    for (HeroStage* stage : HeroStage::Open())
        if (stage->Shows(hero)) stage->ArmMovingTo(hero, place, situation);
}

// Whatever way he took: who is somewhere else is here no more.
void HeroWatch::Arrives(const Hero& hero, int location) {
    if (Dawnhall::bUpdateLock) return;
    // The fight is closed only when the traced hero comes to a place that is not outside.
    if (hero.IsTracing() && !IsOutside(location)) BattleStage::Close();
    // The reverse of Moves: here the stages that do not show him let him go.
    for (HeroStage* stage : HeroStage::Open())
        if (!stage->Shows(hero)) stage->SendOff(hero.id);
    if (hero.IsTracing()) UITracing::Follow();
}

void HeroWatch::Leaves(const Hero& hero) {
    for (HeroStage* stage : HeroStage::Open()) stage->SendOff(hero.id);
}

void HeroWatch::BattleBegins() {
    if (!Dawnhall::bUpdateLock) BattleStage::Follow();
}

void HeroWatch::Follows(const Hero*) {
    // Marks first, then the old fight is closed before that of the newly traced hero can open.
    for (HeroStage* stage : HeroStage::Open()) stage->UpdateLooks();
    BattleStage::Close();
    UITracing::Follow();
    BattleStage::Follow();
}

void HeroWatch::AsksForRecall(const Hero& hero) {
    CallHome(hero.id);
}

void HeroWatch::HasBought(const Hero& hero, int itemKey) {
    const BuildingScene* room = BuildingScene::Current();
    // Without an open room, or without his figure in it, nothing shows. The tip hangs on the
    // figure, so its position counts from there and it moves along.
    MyArmature* buyer = room ? room->mContainer->Figure(hero.id) : nullptr;
    auto tip = buyer ? UIGetEquTip::createNode("UIGetEquTip.ccbi") : nullptr;
    if (!tip) return;
    tip->SetPosition(-40, 190);
    buyer->Add(std::move(tip), 0, itemConfig::IdOf(itemKey));
}

void HeroWatch::CoinsRise(int building, int coins) {
    if (MainTown::Self() && !Dawnhall::bUpdateLock) MainTown::Self()->ShowAddCoinEffect(building, coins);
}

float HeroWatch::ExtraWidth() const {
    return static_cast<float>(g_fullScreenFitOffsetX);
}
