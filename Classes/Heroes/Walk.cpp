// How he moves: one straight line after another. What has been walked is counted here, whether or not anybody sees it.
#include "DataManager.h"
#include "EntityManager.h"
#include "Hero.h"
#include "HeroView.h"
#include "Maths.h"
#include "News.h"
#include "Places.h"
#include "TownMap.h"

// True one call after the time has run out.
static bool RunOut(float& left, float dt) {
    // With 0.5 left and steps of 0.3 the first two calls answer false and leave 0.2 and then -0.1;
    // the third sets 0 and answers true.
    if (left <= 0) {
        left = 0;
        return true;
    }
    left -= dt;
    return false;
}

bool Hero::UpdateWaitTime(float dt) {
    return RunOut(waitTime, dt);
}
bool Hero::UpdateChurchTime(float dt) {
    return RunOut(churchTime, dt);
}
bool Hero::UpdateTmpWaitingTime(float dt) {
    return RunOut(tmpWaitingTime, dt);
}
bool Hero::UpdateSquareTime(float dt) {
    return RunOut(squareTime, dt);
}

// Keeps the line as start, difference and duration, from which GetPostion works out where he is:
// 300 units at speed 60 take 5 seconds. In the street the caller's place and situation are
// replaced by what his target says, with -1 for one without a building.
void Hero::MovingTo(Vec2 from, Vec2 to, int place, int situation, int speed, float delay) {
    moveFrom = from;
    moveDelta = to - from;
    moveDuration = from.Distance(to) / static_cast<float>(speed);
    moveElapsed = 0;
    moveDelay = delay;
    if (location == Location::Street) {
        const int building = PlaceAt(targetLocation).building;
        place = building == -1 ? -1 : 0;
        situation = building;
    }
    HeroView::Current().Moves(*this, place, situation);
    const bool underWay = location == Location::Street && moveDuration > 0;  // and has said where he is going
    if (!underWay) Say(place, situation);
}

void Hero::SetOffLater(float seconds) {
    moveDelay += seconds;
    HeroView::Current().Moves(*this, -1, -1);
}

// The delay runs out before any of the way is counted, and what is left of that step is not
// carried over. The step that reaches the end still answers false; the next call answers true.
bool Hero::UpdateMovingTime(float dt) {
    if (moveDelay > 0) {
        moveDelay -= dt;
        return false;
    }
    if (moveElapsed < moveDuration) {
        moveElapsed += dt;
        return false;
    }
    return true;
}

Vec2 Hero::GetPostion() const {
    // Besides holding him at the end of the line when a step has gone too far, this keeps a
    // duration of 0 out of the divisions below.
    if (moveElapsed >= moveDuration) return moveFrom + moveDelta;
    return {moveFrom.x + moveDelta.x * moveElapsed / moveDuration,
            moveFrom.y + moveDelta.y * moveElapsed / moveDuration};
}

// A path that is not used up stays as it is, and the new points are ignored. The length is cut to
// a whole number after each stretch, so two of 10.6 make 20 and not 21.
void Hero::SavePath(std::span<const int> points) {
    if (!path.empty()) return;
    path.assign(points.begin(), points.end());
    walkedDistance = pathDistance = 0;
    for (std::size_t i = 1; i < path.size(); ++i)
        pathDistance = static_cast<int>(
            static_cast<float>(pathDistance) +
            TownMap::GetTownMapItemPoint(path[i - 1], false).Distance(TownMap::GetTownMapItemPoint(path[i], false)));
}

// Must run before the next MovingTo, which overwrites moveDelta, the stretch just walked. The path
// is used up from its back.
void Hero::ArrivedNextPathIndex() {
    walkedDistance = static_cast<int>(static_cast<float>(walkedDistance) + Vec2{}.Distance(moveDelta));
    if (!path.empty()) path.pop_back();
}

// The visit that opens a building's account counts for the month alone.
void Hero::AddVisitorLog(int buildingId) {
    const auto [account, isNew] = DataManager::Instance()->buildTradeInfoMap.try_emplace(buildingId);
    account->second.buildingId = buildingId;
    ++account->second.visitors;
    if (!isNew) ++account->second.upgradeVisitors;
    Events::Instance().Send(News::BuildingVisited, buildingId);
}

// A trade that opens the account counts its customer as the first visitor. The visitors needed for
// the next level are not touched here.
void Hero::AddTradeCoinLog(int buildingId, int coins) {
    const auto [account, isNew] = DataManager::Instance()->buildTradeInfoMap.try_emplace(buildingId);
    account->second.buildingId = buildingId;
    if (isNew) account->second.visitors = 1;
    ++account->second.trades;
    account->second.tradeCoins = Added(account->second.tradeCoins, coins);
    Events::Instance().Send(News::BuildingVisited, buildingId);
}

bool Hero::IsTracing() const {
    return EntityManager::Instance()->tracingHeroId == id;
}

bool Hero::IsMemberTracing() const {
    // Looks only through his own memberIds, so the answer covers the team where that list is
    // filled.
    return IsTracing() || std::ranges::count(memberIds, EntityManager::Instance()->tracingHeroId);
}
