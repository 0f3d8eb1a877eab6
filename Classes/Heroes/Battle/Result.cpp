// What a battle that is over changes: moods, the log, areas, missions and bounties.
#include "Result.h"

#include <algorithm>

#include "Advisor.h"
#include "Battle.h"
#include "Boxes.h"
#include "DataManager.h"
#include "Format.h"
#include "Grant.h"
#include "Random.h"
#include "Storekeeping.h"
#include "TownView.h"
#include "buildingConfig.h"
#include "logConfig.h"
#include "missonConfig.h"
#include "wantedConfig.h"

namespace {

using Town = DataManager;

void Note(LogEntry entry) {
    Town::Instance()->WriteLog(Building::TownHall, std::move(entry));
}

// Chests for the town, now and then, when an area has been cleared.
void SpBoxDrop(const Hero& leader, int area) {
    struct Chests {
        int chance, fewest, most;
    };
    constexpr Chests areas[] = {{9, 1, 1}, {9, 1, 2}, {14, 1, 3}, {14, 2, 3}, {19, 2, 4}, {19, 2, 5}, {24, 3, 6}};
    // The roll succeeds in chance out of 100 cases. Area 3 takes the third entry: 14 %, then 1 to
    // 3 of every kind in kChests, drawn separately. Areas outside 1 to 6 share the last entry.
    const auto [chance, fewest, most] = areas[area >= 1 && area <= 6 ? area - 1 : 6];
    if (Random::Int(1, 100) > chance) return;
    int found = 0;
    for (const int chest : Helper::kChests) {
        const int count = Random::Int(fewest, most);
        Town::Instance()->UpdateBagItemNum(chest, count);
        found += count;
    }
    Note(kLog.BroughtChests(leader, AreaCode(area), found));
}

void PayBounty(int dungeon, const Team* party) {
    Town& town = *Town::Instance();
    const auto& dungeons = wantedConfigMgr::Instance();
    const auto wanted = std::ranges::find(dungeons, dungeon, &wantedConfig::area);
    if (wanted == dungeons.end()) return;
    const std::array bounties{0, wanted->coin1Star, wanted->coin2Star, wanted->coin3Star};
    const int star = town.GetMainQuestStar(dungeon);
    const int bounty = star >= 1 && star <= 3 ? bounties[star] : 0;
    // Every hero gets the whole bounty, not a share. The points below are taken even if no star or
    // no party makes a bounty due.
    if (party && bounty >= 1)
        for (Hero& hero : party->HeroGroup()) hero.AddCoin(bounty);
    town.AddMainQuestStatePoint(dungeon, -5);
}

void PayRewards(const missonConfig& misson, const Hero& leader, const Team* party) {
    constexpr int tooManyDiamonds = 21;
    if (misson.worldExp >= 1) Town::Instance()->AddWorldExp(misson.worldExp, true, true);
    if (party)
        for (Hero& hero : party->HeroGroup()) {
            if (misson.exp >= 1) hero.AddExp(misson.exp);
            if (misson.reputation >= 1) hero.AddReputation(misson.reputation);
        }
    Drops drops;
    for (const auto& [kind, itemId, count] : misson.awards) trueBoxDrop({kind, itemId, count, count, 0}, 100, drops);
    // What newDropFun answers replaces the drop and may be of another kind, so coins are counted
    // after this loop. Diamonds from 21 on skip the call but stay in the list that the view gets.
    for (Reward& drop : drops)
        if (drop.kind != RewardKind::Diamonds || drop.count < tooManyDiamonds) drop = Helper::newDropFun(drop);
    int coins = 0;
    for (const Reward& drop : drops) coins += drop.kind == RewardKind::Coins ? drop.count : 0;
    Note(kLog.WonMission(leader, AreaCode(misson.map), coins, misson.worldExp));
    TownView::Current().MissionWon(misson.id, drops);
}

// Whoever calls a party home knows why it comes.
void Fail(int misson, const Hero& leader, Helper::Ending ending) {
    constexpr int beaten = 1, hungry = 2;
    // A lost mission is shown however it ended; a call home is passed over for dungeons alone.
    if (!Town::IsFuBenMap(misson)) return TownView::Current().MissionLost(misson);
    if (ending == Helper::Ending::CalledHome) return;
    Advisor::CheckCondition(assistantConfig::Defeat, ending == Helper::Ending::Hungry ? hungry : beaten,
                            {leader.GetClassName(true, true), leader.id});
}

void ClearArea(Hero& leader, int area) {
    Town& town = *Town::Instance();
    const bool dungeon = Town::IsFuBenMap(leader.expedition), mission = leader.expedition > 0 && !dungeon;
    bool opens = false;
    if (dungeon) {
        // Asked before the area is marked in duplicate, under 300 for area 3. The last dungeon
        // opens nothing, as area + 1 is no dungeon any more.
        opens = !town.IsMapOpened(area) && Town::IsFuBenMap(area + 1);
        town.duplicate[area * 100] = 1;
        TownView::Current().AreaCleared();
        if (opens) Advisor::CheckCondition(assistantConfig::NewArea, 1, {Format("p%d", area + 1)});
        town.achievements.UpdateAchievement(Quest::Areas, -1, town.MapOpendCount(), false);
    }
    // TeachTown has gathered this during the trip. It is emptied even if no line is written, so
    // that the next trip counts from 0.
    const int worldExp = std::exchange(leader.worldExpGiven, 0);
    if (opens)
        Note(kLog.OpenedArea(leader, AreaCode(area), worldExp, AreaCode(area + 1)));
    else if (worldExp >= 1 && !mission)  // a mission has a line of its own, and leaves the area locked
        Note(kLog.ClearedArea(leader, AreaCode(area), worldExp));
    SpBoxDrop(leader, area);
}

}  // namespace

void Helper::CompleteMisson(Hero& leader, const Team* party, Ending ending) {
    const bool won = ending == Ending::Won;
    Town& town = *Town::Instance();
    const int misson = leader.expedition, team = town.GetTeamIndex(leader.id);
    // expedition is 0 once settled, so a second call does nothing.
    if (misson < 1) return;
    const bool dungeon = Town::IsFuBenMap(misson);  // several teams may be there
    // While a mission is under way its state holds the index of the team on it, so a team can't
    // settle another's. If it doesn't match, the expedition is still cleared below.
    if (team != -1 && (dungeon || town.GetMissonState(misson) == team)) {
        if (!dungeon) town.SetMissonState(misson, won ? Town::missonWon : Town::missonOpen);
        town.achievements.UpdateAchievement(won ? Quest::DungeonsWon : Quest::DungeonsLost, -1, 1, true);
        if (!won)
            Fail(misson, leader, ending);
        else if (dungeon)
            PayBounty(misson, party);
        else
            PayRewards(missonConfigMgr::Instance()[misson], leader, party);
    }
    leader.expedition = 0;
}

// Called on the side that gives way, so a call on the monsters means that the heroes won. An early
// end on the monsters' side is Hungry: won stays true, so the heroes gain 3 mood and no defeat is
// counted, though CompleteMisson treats the mission as lost.
void Team::LostBattle(bool early) {
    mBattle.finished = true;
    const bool won = mColor == Monsters;
    const int area = MapLayer::Area(mBattle.layer), floor = MapLayer::Floor(mBattle.layer);
    using enum Helper::Ending;
    const Helper::Ending ending = won ? early ? Hungry : Won : early ? CalledHome : Beaten;
    Team& heroes = mBattle.Heroes();
    for (Hero& hero : heroes.HeroGroup()) {
        hero.battleResult = won;
        hero.AddMoodPoint(won ? 3 : -10);
        hero.logCounters[Tally::Defeats] += !won;
        // What follows is done once for a party, for the leader, whose teamId is his own id.
        if (hero.teamId != hero.id) continue;
        if (ending == Beaten && !mBattle.IsRoad()) Note(kLog.Defeated(hero, AreaCode(area), floor));
        if (ending == Hungry) Note(kLog.RanOutOfFood(hero, AreaCode(area), floor));
        // ClearArea has to come first: it reads expedition, which CompleteMisson sets to 0. After
        // a win the mission is settled if the leader is on his way back; otherwise it goes on.
        if (ending == Won && !mBattle.IsRoad()) ClearArea(hero, area);
        if (ending != Won || hero.location == Location::WayBack) Helper::CompleteMisson(hero, &heroes, ending);
    }
}
