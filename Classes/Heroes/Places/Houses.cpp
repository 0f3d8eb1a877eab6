// Pub, alchemy shop, refining institute, farm, trading centre and bank: heroes go through to the back of the house, do
// what is done there, and come out again.
#include <algorithm>

#include "DataManager.h"
#include "Farm.h"
#include "Places.h"
#include "Rooms.h"
#include "nameConfig.h"

namespace {

// Shared by all these houses, and above the 1 to 4 that ComeIn can draw.
constexpr int kLeaves = 9;

template <int talks>  // how many things he may say about it
void ComeIn(Hero& hero) {
    Room::Cross(hero, PlaceAt(hero.location).building, Random::Int(1, talks));
}

void GoOut(Hero& hero) {
    Room::CrossBack(hero, 80 + Room::Steps(20, 1, 3), PlaceAt(hero.location).building, kLeaves);
}

// Whether he got anything is not asked: he turns to the door either way.
void Drink(Hero& hero) {
    hero.Ai_BuyFood(Building::Pub);
}

void BuyPotion(Hero& hero) {
    // Called at each update, so nothing below may run before he has arrived; each path after this
    // changes the state, which keeps it to one purchase.
    if (!Room::Walked(hero)) return;
    // Visitors turn back when the shop has nothing on sale for them, without buying or looking for
    // work.
    if (hero.nameId == nameConfig::Visitor && !DataManager::Instance()->ShopSetting(Building::AlchemyShop).onSale)
        return hero.stateMachine.ChangeState(OutBuild18);
    // Entering sets waitTime to 0, so a newcomer buys; with time still running he skips this. Only
    // when the purchase fails does he craft for himself.
    if (hero.waitTime <= 0 && !hero.Ai_BuyFood(Building::AlchemyShop)) hero.AutoCraftTools();
    hero.stateMachine.ChangeState(InBuild18_Work);
}

void SeekWork(Hero& hero) {
    hero.Ai_CheckWorkEvent(Building::AlchemyShop);
}

// Whoever was given no work when he entered this state leaves at its first update, the others once
// their work ends.
void Work(Hero& hero) {
    if (!hero.IsWorkState()) hero.stateMachine.ChangeState(OutBuild18);
}

void LeaveCounter(Hero& hero) {
    // Keeps him at the height where he stood, in whole units and within the 0 to 180 that heroes
    // come in at: 75.6 becomes 75, and 200 becomes 180. CrossBack sets the other coordinate
    // itself.
    const int height = static_cast<int>(std::clamp(hero.GetPostion().y, 0.0f, 180.0f));
    Room::CrossBack(hero, static_cast<float>(height), Building::AlchemyShop, kLeaves);
}

void Repair(Hero& hero) {
    hero.RepairEqu();
}

// The ticket is looked at on entering the way out, before the walk to the door begins.
void LeaveBank(Hero& hero) {
    hero.Ai_CheckTicket();
    GoOut(hero);
}

}  // namespace

using Room::Leave, Room::WalkThen;

const State<Hero> InBuild17{"InBuild17", ComeIn<3>, WalkThen<Drink, OutBuild17>, nullptr, Location::Pub};
const State<Hero> OutBuild17{"OutBuild17", GoOut, WalkThen<PersonWalk>, Leave, Location::Pub};

const State<Hero> InBuild18{"InBuild18", ComeIn<3>, BuyPotion, nullptr, Location::AlchemyShop};
const State<Hero> InBuild18_Work{"InBuild18_Work", SeekWork, Work, nullptr, Location::AlchemyShop};
const State<Hero> OutBuild18{"OutBuild18", LeaveCounter, WalkThen<PersonWalk>, Leave, Location::AlchemyShop};

const State<Hero> InBuild19{"InBuild19", ComeIn<3>, WalkThen<Repair, OutBuild19>, nullptr, Location::Laboratory};
const State<Hero> OutBuild19{"OutBuild19", GoOut, WalkThen<PersonWalk>, Leave, Location::Laboratory};

const State<Hero> InBuild20{"InBuild20", ComeIn<3>, WalkThen<WorkInFields, OutBuild20>, nullptr, Location::Farm};
const State<Hero> OutBuild20{"OutBuild20", GoOut, WalkThen<PersonWalk>, Leave, Location::Farm};

// Nothing is done at the back here: he crosses the room and turns round. The bank works the same
// way, apart from the ticket.
const State<Hero> InBuild21{"InBuild21", ComeIn<4>, WalkThen<OutBuild21>, nullptr, Location::TradingCentre};
const State<Hero> OutBuild21{"OutBuild21", GoOut, WalkThen<PersonWalk>, Leave, Location::TradingCentre};

const State<Hero> InBuild24{"InBuild24", ComeIn<4>, WalkThen<OutBuild24>, nullptr, Location::Bank};
const State<Hero> OutBuild24{"OutBuild24", LeaveBank, WalkThen<PersonWalk>, Leave, Location::Bank};
