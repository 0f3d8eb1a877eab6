// The square, the last stop of a tour: heroes linger, something small may happen to them, and they gather teams for the
// next trip.
#include <algorithm>
#include <utility>

#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "HeroView.h"
#include "Places.h"
#include "Rooms.h"
#include "eventConfig.h"
#include "nameConfig.h"

namespace {

enum Talk { Gathers = 1, Wishes, Enters, Leaves, Strolls };

// The leader isn't counted, as his own id is not in the list: a full team is five heroes, and
// SetOff charges for size() + 1.
constexpr int kMostMembers = 4;
constexpr float kHappened = 99999;  // an event time: no further one in this stay

void Note(LogEntry entry) {
    DataManager::Instance()->WriteLog(Building::Square, std::move(entry));
}

bool IsWarrior(const Hero& hero) {
    return hero.GetHeroClassType() == 2;
}

// Looks at the members alone, not at the leader, and passes over ids that no longer belong to
// anybody.
bool HasWarrior(const Hero& leader) {
    return std::ranges::any_of(leader.memberIds, [](int id) {
        const Hero* member = EntityManager::Instance()->GetEntityFromID(id);
        return member && IsWarrior(*member);
    });
}

// The last place is kept for a warrior until the team is about to leave. Who has set off takes nobody along any more.
bool Welcomes(const Hero& leader, const Hero& hero) {
    // A leader is known by carrying his own id as teamId.
    if (leader.location != Location::Square || leader.teamId != leader.id) return false;
    if (leader.stationMark > 0 || leader.squareTime <= 0) return false;
    // The levels may differ by 3 either way: a leader of level 10 takes heroes from 7 to 13.
    if (std::abs(leader.level - hero.level) > 3 || std::ssize(leader.memberIds) >= kMostMembers) return false;
    const bool lastPlace = std::ssize(leader.memberIds) == kMostMembers - 1;
    // With three members, no warrior among them and 300 left on the leader's clock, a leader whose
    // classId isn't 1 accepts just a warrior. From 120 downwards anybody who passed the tests
    // above may have the place.
    return !lastPlace || leader.classId == 1 || IsWarrior(hero) || HasWarrior(leader) || leader.squareTime <= 120;
}

// The rich can do without.
bool WantsToTravel(const Hero& hero) {
    if (hero.coin < 300000) return true;
    // From 300000 coins about nine in ten still want to go, from 600000 about eight in ten, from
    // 1000000 about half.
    return Random::Int(0, 100) > (hero.coin >= 1000000 ? 49 : hero.coin >= 600000 ? 19 : 9);
}

void Join(Hero& hero, Hero& leader) {
    // Has to be settled before he is added to the list; afterwards HasWarrior would find the hero
    // himself. The first warrior to join makes the leader choose the destination anew.
    const bool bolder = IsWarrior(hero) && !HasWarrior(leader);
    hero.teamId = leader.id;
    leader.memberIds.push_back(hero.id);
    if (bolder) leader.ChooseLand();
    // Counted after he was added, so the first member stands 75 to the left of where the leader's
    // walk ends and the fourth 300.
    const auto place = static_cast<float>(leader.memberIds.size());
    Room::WalkTo(hero, leader.moveFrom + leader.moveDelta - Vec2{75 * place, 0}, Gathers);
    // A full team has nobody left to wait for, so the leader's time is set to 15. The log tells of
    // joining just while places remain.
    if (std::ssize(leader.memberIds) == kMostMembers)
        leader.squareTime = 15;
    else
        Note(kLog.JoinedTeam(hero, leader, AreaCode(leader.MapIndex(true) / 100)));
}

void FindTeam(Hero& hero) {
    if (hero.teamId == -1 && hero.IsHired()) hero.stationMark = 0;  // home for long, but never given back to himself
    if (hero.IsHired()) {
        // The argument is elapsed time, so this huge step uses up his stay at once. Hired heroes
        // look for no team.
        hero.UpdateSquareTime(kHappened);
        hero.ChangeValueOutHotel(false);
        return;
    }
    if (hero.nameId == nameConfig::Visitor) return;
    // A leader who comes in with a full team needn't linger; he still waits in WaitsForTeam until
    // the members are here.
    if (hero.teamId == hero.id && std::ssize(hero.memberIds) >= kMostMembers) hero.squareTime = 0;
    if (hero.teamId != -1 || !WantsToTravel(hero)) return;
    const auto& heroes = EntityManager::Instance()->Heroes();
    // Takes the first leader who fits, in the order of the register, not the best one. The hero
    // can't find himself, since his teamId is still -1.
    const auto leader = std::ranges::find_if(heroes, [&](const Hero* other) { return Welcomes(*other, hero); });
    if (leader != heroes.end()) return Join(hero, **leader);
    // Nobody would have him, so he leads a team of his own that later arrivals can find through
    // Welcomes.
    hero.teamId = hero.id;
    hero.ChooseLand();
    Note(kLog.SeeksTeam(hero, AreaCode(hero.MapIndex(true) / 100)));
}

void Stroll(Hero& hero, Talk situation) {
    const bool free = hero.teamId == -1;
    const float delay = 1 + 2 * Random::Real();
    Room::WalkTo(hero, free ? Room::Anywhere() : hero.GetPostion(), situation, delay);
    // Must follow WalkTo, which sets a delay itself. Who belongs to a team keeps his place and
    // just repeats this walk on the spot after a longer pause.
    if (!free) hero.moveDelay = static_cast<float>(Random::Int(15, 30));
}

void ComeIn(Hero& hero) {
    DataManager& town = *DataManager::Instance();
    HeroView::Current().Arrives(hero, Location::Square);
    const Vec2 from{Room::Steps(10, -5, 5) + Room::Back(), Room::Steps(20, 0, 10)};
    const Vec2 to{480 + Room::Steps(80, 0, 9), Room::Steps(20, 0, 10)};
    // Has to come before FindTeam: joining a team replaces this walk with one to the place beside
    // the leader.
    hero.MovingTo(from, to, Building::Square, Random::Int(0, 1) ? Enters : Gathers, Room::kPace, 0);
    // Each arrival brings the next reward of the square nearer.
    town.plazaRewardTime -= Helper::Whole("World.FountainAddTime");
    if (hero.eventTime <= 0) hero.ResetEventTime();
    // Time that is left over is kept. GoOut sets both clocks to 0, so a new visit gets fresh ones,
    // and FindTeam may shorten them afterwards.
    if (hero.squareTime <= 0) hero.ResetSquareTime();
    FindTeam(hero);
}

// Calls use(member) for each member who is still in the town's register.
template <class Use>
void ForMembers(const std::vector<int>& members, Use use) {
    for (int id : members)
        if (Hero* member = EntityManager::Instance()->GetEntityFromID(id)) use(*member);
}

void BreakUp(Hero& leader) {
    const auto goHome = [](Hero& hero) {
        hero.SetDefault();
        // Set again after SetDefault and before the change of state, because the way home is
        // chosen by the location he leaves.
        hero.location = Location::Square;
        hero.stateMachine.ChangeState(OutPlaza);
    };
    // The list is taken from the leader before anybody is sent home, so nothing that happens to a
    // member can change it during the loop.
    ForMembers(std::exchange(leader.memberIds, {}), goHome);
    goHome(leader);
}

// The town gets the fee in full, even from heroes who can't pay it all.
void SetOff(Hero& leader) {
    DataManager& town = *DataManager::Instance();
    const int area = leader.MapIndex(true) / 100;
    const int fee = town.GetMainQusetPrice(area, true);
    const auto leave = [&](Hero& hero) {
        // Departures are counted just for the areas that IsFuBenMap accepts.
        if (DataManager::IsFuBenMap(area)) ++hero.logCounters[Tally::Departures];
        hero.stateMachine.ChangeState(OutPlaza);
        hero.AddCoin(-fee);
    };
    ForMembers(leader.memberIds, [&](Hero& member) {
        // From here on the leader's list alone holds the team; StartTour goes through it to send
        // the members into the street.
        member.memberIds.clear();
        leave(member);
    });
    leave(leader);
    // The leader pays too: with a fee of 50 and three members the town gets 200.
    Hero::TownEarns(Building::Square, fee * static_cast<int>(leader.memberIds.size() + 1));
    Note(kLog.SetOff(leader, AreaCode(area)));
}

// Members go when their leader goes, and he goes when all are here. Who has lost his leader goes alone.
bool WaitsForTeam(Hero& hero) {
    if (hero.teamId == -1) return false;
    if (hero.teamId == hero.id) return !hero.IsMembersArrived(Location::Square);
    if (hero.findLeader()) return true;
    // He is taken out of the team here, so callers must read teamId after this method, not before.
    hero.LeaveTeam();
    return false;
}

void Linger(Hero& hero) {
    const float dt = Hero::s_hero_update_dt;
    if (Room::Walked(hero)) Stroll(hero, Strolls);
    if (hero.UpdateEventTime(dt)) {
        hero.DoPalzaEnvet(DataManager::Instance()->BuildingLevel(Building::Square));
        // Keeps the clock from falling below 0 again, so one stay brings one event.
        hero.eventTime = kHappened;
        Stroll(hero, Wishes);
    }
    // The team is asked about once his own time is over, and then again in each update until it is
    // ready.
    if (!hero.UpdateSquareTime(dt) || WaitsForTeam(hero)) return;
    // A member whose leader is still there has returned above, so loners and leaders are left. A
    // leader with fewer than two members gives up, unless his stationMark is above 0; with two,
    // three heroes travel.
    if (hero.teamId == -1)
        hero.stateMachine.ChangeState(OutPlaza);
    else if (hero.stationMark <= 0 && hero.memberIds.size() < 2)
        BreakUp(hero);
    else
        SetOff(hero);
}

void GoOut(Hero& hero) {
    Room::GoOut(hero, hero.GetPostion(), Leaves);
    // Makes ComeIn set both clocks anew on the next visit. A leader with no time left also takes
    // in nobody more.
    hero.squareTime = hero.eventTime = 0;
}

// In a file, the leader first.
void StartTour(Hero& hero) {
    // Members wait here too, as WaitsForTeam holds them while they have a leader. It is the
    // leader's update that sends the whole team off; for a loner the list is empty.
    if (!Room::Walked(hero) || WaitsForTeam(hero)) return;
    float delay = 0;
    ForMembers(hero.memberIds, [&](Hero& member) {
        // The members follow at 0.45, 0.9, 1.35 and 1.8, while the leader starts without delay.
        delay += 0.45f;
        member.stateMachine.ChangeState(PersonWalk);
        // Comes after the change of state, because PersonWalk begins a new walk that would replace
        // the delay.
        member.SetOffLater(delay);
    });
    hero.stateMachine.ChangeState(PersonWalk);
}

}  // namespace

void Hero::ResetSquareTime() {
    squareTime = Helper::Constant("World.SquareTime");
}

void Hero::ResetEventTime() {
    // A random share of the same constant that ResetSquareTime uses, so the event falls within a
    // stay of full length.
    eventTime = Helper::Constant("World.SquareTime") * Random::Real();
}

bool Hero::UpdateEventTime(float dt) {
    // Counts down while it answers, so it may be called just once per update.
    return (eventTime -= dt) < 0;
}

// The larger the square, the more is at stake there.
void Hero::DoPalzaEnvet(int squareLevel) {
    const auto& events = eventConfigMgr::Instance();
    int total = 0;
    for (const eventConfig& event : events) total += event.weight;
    // A draw by weight: with weights 10, 30 and 60 and 25 drawn, the first row leaves 15 and the
    // second -15, so the second is taken. The draw can't exceed the total, so a row is always
    // found, provided the table has one.
    int drawn = Random::Int(0, total);
    const eventConfig& event =
        *std::ranges::find_if(events, [&](const auto& row) { return (drawn -= row.weight) <= 0; });
    if (squareLevel < 1) return;
    int amount = event.amount1.empty() ? 0 : event.amount1[0];
    if (event.amount1.size() == 2) {
        // At level 3 the raise is 15, so a range of 10 to 20 becomes 25 to 50. Level 1 adds
        // nothing, and an event with a single amount keeps it at any level.
        const int raise = squareLevel >= 2 ? squareLevel * 5 : 0;
        amount = Random::Int(amount + raise, event.amount1[1] + 2 * raise);
    }
    switch (event.effectKind1) {
        case eventConfig::Effect::GainCoins:
            AddCoin(amount);
            break;
        case eventConfig::Effect::Wish:
            AddCoin(-Helper::Whole("World.SquareCost"));
            AddExp(amount);
            break;
        case eventConfig::Effect::OpenBox:
            OpenBoxId(amount);
            break;
        case eventConfig::Effect::LoseCoins:
            // Who has nothing to lose is spared, and nothing is written to the log.
            if (coin < 1) return;
            // Nobody loses more than he has: with 30 coins an event of 80 takes 30, and the log
            // tells of 30.
            amount = static_cast<int>(std::min<std::int64_t>(amount, coin));
            AddCoin(-amount);
            break;
        case eventConfig::Effect::Talk:
            break;
        case eventConfig::Effect::None:
            return;
    }
    // The event's id is the code of its log line; the amount goes along when the event's text
    // tells it.
    const std::string code = std::to_string(event.id);
    Note(event.TellsAmount() ? LogLine<HeroCode, int>{code}(*this, amount) : LogLine<HeroCode>{code}(*this));
}

const State<Hero> InPlaza{"InPlaza", ComeIn, Linger, nullptr, Location::Square};
const State<Hero> OutPlaza{"OutPlaza", GoOut, StartTour, Room::Leave, Location::Square};
