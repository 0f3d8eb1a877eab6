// What he says when he sets out for something. The town hears some of it; the speech bubbles over his head are the
// view's.
#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "Hero.h"
#include "News.h"
#include "Random.h"
#include "wordConfig.h"

void Hero::Say(int place, int situation) const {
    constexpr std::size_t remembered = 100;
    if (place == -1 || situation == -1) return;
    const wordConfig& words = wordConfigMgr::Instance().At(place, situation);
    if (Random::Int(1, 100) > (words.chance + Talent(giftConfig::Kind::Talkativeness)) / 2 || words.lineList.empty())
        return;
    const int line = words.lineList[Random::Int(0, static_cast<int>(words.lineList.size()) - 1)];

    auto& said = DataManager::Instance()->logTown;
    if (said.size() >= remembered) said.erase(said.begin(), said.end() - (remembered - 1));
    const auto before = std::ranges::find(said, line, &DataManager::TownMessage::lineId);
    if (before != said.end()) said.erase(before);
    said.push_back({Clock::Seconds(), NameCode(), line});
    Events::Instance().Send(News::HeroSpoke);
}
