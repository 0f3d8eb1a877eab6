/*
 * Estimates what heroes earn over many minutes without simulating them, and reports what the town
 * gained between Start and End. HeroDrop finds the band for a hero's score and draws his earnings
 * and the town's from its rates, multiplied by minutes and luck. CalOffline does so for all
 * townsmen and saves once at the end.
 */
#include "OfflineHelper.h"

#include <algorithm>
#include <optional>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Gains.h"
#include "Random.h"
#include "TownView.h"
#include "timefoundConfig.h"

namespace {

std::optional<TownBefore> before;  // when the fast-forward began

// The best band that holds the score; where its area is not open yet, the best open one below it.
const timefoundConfig* mapIndex(int score) {
    const auto& bands = timefoundConfigMgr::Instance();
    const timefoundConfig* band = bands.end();
    while (band != bands.begin()) {
        --band;
        if (score < band->scoreMin || score > band->scoreMax) continue;
        while (band != bands.begin() && !DataManager::Instance()->IsMapOpened(band->id)) --band;
        return band;
    }
    return nullptr;
}

float Luck() {
    return Random::Real(Helper::Constant("World.JumpTimeExpRMin"), Helper::Constant("World.JumpTimeExpRMax"));
}

}  // namespace

void OfflineHelper::HeroDrop(Hero& hero, int score, int minutes) {
    // Heroes stronger than the last band count as being at its top; otherwise their score would
    // lie outside it.
    score = std::min(score, std::prev(timefoundConfigMgr::Instance().end())->scoreMax);
    const timefoundConfig* band = mapIndex(score);
    if (!band) return;
    DataManager& town = *DataManager::Instance();
    const auto time = static_cast<float>(minutes);
    const auto yield = [&](float rate) { return Random::Whole(rate * Luck() * time); };
    // In a band of 100 to 200, a score of 160 gives 0.6. It can go above 1 when a closed area has
    // sent the hero down to a lower band.
    const float strength =
        static_cast<float>(score - band->scoreMin) / static_cast<float>(band->scoreMax - band->scoreMin);
    if (strength >= 0.6f) {
        for (const auto& [id, request] : town.task)
            if (const materialConfig* material = DataHelper::FindMaterial(id);
                material && material->gatherAreas.Has(band->id))
                hero.bag[id] += yield(material->gatherRate);
        hero.AddReputation(yield(band->reputationRate));
    }
    hero.AddCoin(yield(static_cast<float>(band->heroCoinRate)));
    hero.AddExp(yield(hero.level >= 10 ? static_cast<float>(band->heroExpRate) : 1.0f));
    town.EarnCoin(yield(band->townCoinRate));
    town.AddWorldExp(yield(strength * band->worldExpRate), true, false);
}

void OfflineHelper::CalOffline(int minutes) {
    for (Hero* hero : EntityManager::Instance()->Townsmen()) HeroDrop(*hero, hero->BattleScore(), minutes);
    DataManager::Instance()->Save(true);
}

void OfflineHelper::Start() {
    before.emplace();
}

void OfflineHelper::End(bool show) {
    // Without a Start there is nothing to compare with, so the gains stay empty and nothing is
    // shown.
    const Gains gains = before ? before->Gained() : Gains();
    if (show && !gains.items.empty()) TownView::Current().ShowGains(gains.items, gains.paidToHeroes);
}
