// The three shops for weapons, armour and jewellery: heroes look around, buy, put on sale what they have outgrown, and
// may stay to work.
#include "DataManager.h"
#include "Places.h"
#include "Rooms.h"
#include "Shopping.h"
#include "nameConfig.h"

namespace {

// These numbers are handed to the walking helpers as the situation of a walk. They start at 1, and
// AfterPause's walk passes -1 instead.
enum Talk { Buys = 1, Sells, Enters, Leaves, Browses };

// Pointers to one shop's states. A pointer to member such as &Shop::buy names the step, so one set
// of handlers serves three shops.
struct Shop {
    const State<Hero>*pause, *buy, *sell, *work, *leave;
};
// The rows follow the order of the location numbers, since GoOn takes hero.location - WeaponShop
// as the index: the weapon shop is row 0. Just addresses are stored, so the table can be constant
// although the states are defined further down.
constexpr Shop kShops[] = {
    {&InWeaponsShop_SaleResult, &InWeaponsShop_Buy, &InWeaponsShop_Sale, &InWeaponsShop_Work, &OutWeaponsShop},
    {&InArmorShop_SaleResult, &InArmorShop_Buy, &InArmorShop_Sale, &InArmorShop_Work, &OutArmorShop},
    {&InJewelryShop_SaleResult, &InJewelryShop_Buy, &InJewelryShop_Sale, &InJewelryShop_Work, &OutJewelryShop}};

// The hero must be in one of the three shops; the index isn't checked, and another location would
// read outside the table.
void GoOn(Hero& hero, const State<Hero>* Shop::*step) {
    hero.stateMachine.ChangeState(*(kShops[hero.location - Location::WeaponShop].*step));
}

void ComeIn(Hero& hero) {
    Room::ComeIn(hero, Enters);
}

void AtTheDoor(Hero& hero) {
    if (!Room::Walked(hero)) return;
    // A visitor turns round at the door when the shop's setting has nothing on sale. Other heroes
    // go in regardless, as they may still sell or work.
    const bool closed = hero.nameId == nameConfig::Visitor &&
                        !DataManager::Instance()->ShopSetting(PlaceAt(hero.location).building).onSale;
    GoOn(hero, closed ? &Shop::leave : &Shop::pause);
}

void Pause(Hero& hero) {
    hero.waitTime = 1 + Random::Real();
    Room::WalkTo(hero, {600 + Room::Steps(20, -5, 5), 150 + Room::Steps(10, -9, 3)}, -1);
}

void AfterPause(Hero& hero) {
    // The wait is asked about after the walk has ended, unlike in Decide, which asks about it
    // first in each update.
    if (Room::Walked(hero) && Room::Waited(hero)) GoOn(hero, &Shop::buy);
}

void WalkAlongShelves(Hero& hero, Talk situation, float delay) {
    Room::WalkTo(hero, {300 + Room::Steps(80, 0, 10), 130 + Room::Steps(10, 0, 10)}, situation, delay);
}

void Browse(Hero& hero) {
    hero.waitTime = 3 + 2 * Random::Real();
    WalkAlongShelves(hero, Buys, 0);
}

void Decide(Hero& hero) {
    // Until the wait is over, each finished walk is followed by another along the shelves. Once it
    // is over he buys at once, even in the middle of a walk.
    if (!Room::Waited(hero)) {
        if (Room::Walked(hero)) WalkAlongShelves(hero, Browses, 1 + 0.5f * Random::Real());
        return;
    }
    BuyGear(hero);
    // Asked after the purchase, so the answer reflects what he owns now. Without anything to sell
    // he skips the counter.
    GoOn(hero, hero.IsHasItemForSaling() ? &Shop::sell : &Shop::work);
}

void GoToCounter(Hero& hero) {
    hero.waitTime = 1 + Random::Real();
    Room::WalkTo(hero, {150 + Room::Steps(20, -5, 5), 100 + Room::Steps(10, -3, 3)}, Sells);
}

void Sell(Hero& hero) {
    if (!Room::Walked(hero)) return;
    // Reached in each update from his arrival at the counter until the wait is over, not once per
    // visit.
    OfferGear(hero);
    if (Room::Waited(hero)) GoOn(hero, &Shop::work);
}

void SeekWork(Hero& hero) {
    hero.Ai_CheckWorkEvent(PlaceAt(hero.location).building);
}

void Work(Hero& hero) {
    // SeekWork has had its chance when the state began. Who got no work there leaves at the first
    // update; who did stays until the work state ends.
    if (!hero.IsWorkState()) GoOn(hero, &Shop::leave);
}

void GoOut(Hero& hero) {
    // Starts from where he stands, because this state follows both the door and the work step.
    Room::GoOut(hero, hero.GetPostion(), Leaves);
}

}  // namespace

using namespace Location;

const State<Hero> InWeaponsShop{"InWeaponsShop", ComeIn, AtTheDoor, nullptr, WeaponShop};
// Despite its name this step comes right after the door, before he buys or sells anything.
const State<Hero> InWeaponsShop_SaleResult{"InWeaponsShop_SaleResult", Pause, AfterPause, nullptr, WeaponShop};
const State<Hero> InWeaponsShop_Buy{"InWeaponsShop_Buy", Browse, Decide, nullptr, WeaponShop};
const State<Hero> InWeaponsShop_Sale{"InWeaponsShop_Sale", GoToCounter, Sell, nullptr, WeaponShop};
const State<Hero> InWeaponsShop_Work{"InWeaponsShop_Work", SeekWork, Work, nullptr, WeaponShop};
const State<Hero> OutWeaponsShop{"OutWeaponsShop", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, WeaponShop};

// The handlers are the same as for weapons; the location given last tells the shops apart.
const State<Hero> InArmorShop{"InArmorShop", ComeIn, AtTheDoor, nullptr, ArmourShop};
const State<Hero> InArmorShop_SaleResult{"InArmorShop_SaleResult", Pause, AfterPause, nullptr, ArmourShop};
const State<Hero> InArmorShop_Buy{"InArmorShop_Buy", Browse, Decide, nullptr, ArmourShop};
const State<Hero> InArmorShop_Sale{"InArmorShop_Sale", GoToCounter, Sell, nullptr, ArmourShop};
const State<Hero> InArmorShop_Work{"InArmorShop_Work", SeekWork, Work, nullptr, ArmourShop};
const State<Hero> OutArmorShop{"OutArmorShop", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, ArmourShop};

const State<Hero> InJewelryShop{"InJewelryShop", ComeIn, AtTheDoor, nullptr, JewelleryShop};
const State<Hero> InJewelryShop_SaleResult{"InJewelryShop_SaleResult", Pause, AfterPause, nullptr, JewelleryShop};
const State<Hero> InJewelryShop_Buy{"InJewelryShop_Buy", Browse, Decide, nullptr, JewelleryShop};
const State<Hero> InJewelryShop_Sale{"InJewelryShop_Sale", GoToCounter, Sell, nullptr, JewelleryShop};
const State<Hero> InJewelryShop_Work{"InJewelryShop_Work", SeekWork, Work, nullptr, JewelleryShop};
const State<Hero> OutJewelryShop{"OutJewelryShop", GoOut, Room::WalkThen<PersonWalk>, Room::Leave, JewelleryShop};
