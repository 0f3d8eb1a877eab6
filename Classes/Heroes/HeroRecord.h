// Everything that a hero is and has, by topic. Hero.h has what he does; HeroArchive.cpp says how the record is stored.
#pragma once
#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Fighter.h"
#include "Geometry.h"
#include "State.h"

class Hero;

// Where a hero is, by the codes that his record keeps. Places.h has what each of them means for him.
namespace Location {
enum Type {
    LeavingGate,
    CityGate,
    Wild,
    WayBack,
    Dungeon,
    Street,
    Church,
    Guild = 8,
    Square,
    Inn,
    InnHall,
    InnTable,
    InnRoom,
    LeavingInn,
    WeaponShop,
    ArmourShop,
    JewelleryShop,
    WarriorsHall = 19,
    MagesHall,
    PriestsHall,
    ThievesHall,
    Pub,
    AlchemyShop,
    Laboratory,
    Farm,
    TradingCentre,
    Bank = 30,
};
}

// What his log counts.
namespace Tally {
enum Type {
    Departures,
    Defeats,
    MonstersBeaten,
    WeaponsBought,
    ArmourBought,
    JewelleryBought,
    PubVisits,
    InnVisits,
    AlchemyShopVisits,
    CoinsSpent,
    Count,
};
}

struct HeroRecord : Fighter {
    static constexpr int MostAge = 120;

    // --- Who he is
    int nameId = 0;          // a row of the name table; negative: a special hero; 999: a visitor
    std::string name;        // made of nameId in the current language
    std::string customName;  // given by the player
    int gender = 0;          // 0 male, 1 female
    int age = 12;            // up to MostAge
    int birthMonth = 1;      // 1 to 12; in this month he is stronger
    int look = 1;
    int classId = 1;     // 1 adventurer, 2 to 5 the base classes, 21 to 52 the advanced ones
    int quality = 1;     // 1 to 5
    int spId = -1;       // row of the special heroes, -1 for everybody else
    int attention = 0;   // above 0: the player has marked him
    int recordFlag = 1;  // stored, and read by nobody
    std::array<int, 6> friends{};

    // --- Level, purse and needs
    int level = 1;
    std::int64_t exp = 0, nextLevelExp = 0;
    std::int64_t coin = 0;
    int reputation = 0;
    int moodPoint = 0;  // 0 to 255
    float food = 0;
    int fatigue = 0;  // what is left of his strength: 0 is worn out
    int reviveFee = 0;
    int worldExpGiven = 0;
    std::array<int, Tally::Count> logCounters{};

    // --- What he carries
    std::map<int, int> bag;         // materials, item keys, and under 990 his bank tickets
    std::map<int, int> tradeBag;    // what a hired hero brings home for the town
    std::map<int, int> equipment;   // by slot: item key
    std::array<int, 6> equState{};  // 1: the player has locked the slot
    std::array<int, 6> equHp{};     // wear
    std::map<int, int> tradeMap;    // what he would trade with the player, to its value
    int tradeTotal = 0;

    // --- What he can do
    std::map<int, int> talents;                      // innate: row of the gift table, to a drawn value 0 to 10
    std::map<int, int> skills;                       // studied: first row of the family, to its level 1 to 3
    std::vector<int> studyRecord;                    // the three that he is offered
    std::map<int, float> talentValues, skillValues;  // percentages by giftConfig::Kind; they follow from the two above
    int trainSlot = -1, trainId = -1;                // the course that he takes
    float trainTime = 0;
    std::array<float, 9> trainParams{};  // what courses have added to his attributes
    int prayId = -1;                     // the god whose blessing is with him until he is home again

    // --- His team and their trip
    int teamId = -1;                         // the hero who leads his team
    std::vector<int> memberIds;              // a leader's: who else is in the team
    int mapLayer = 199;                      // area x 100 + floor; floor 99 is the area's road
    int battleResult = -1;                   // 0 lost, 1 won, -1 neither
    const State<Hero>* tripState = nullptr;  // to go on with after the battle
    int battleAction = 6;                    // stored, and read by nobody
    float gatherWait = 0;
    Vec2 teamPos;  // the team's mark on the world map

    // --- Where he is and how long he stays. Each update reads these, so they stand together, beside the state machine.
    std::map<int, int> visitMap;  // by location: 0 still to visit on this tour, 1 done
    std::vector<int> path;        // town points still to reach, the next one last
    int walkedDistance = 0, pathDistance = 0;
    int prevLocation = Location::CityGate;
    int targetLocation = Location::Street;  // the street itself: none
    float stationMark = 0;                  // above 0: sent or hired by the player; -999: a visitor, or dismissed
    float tmpWaitingTime = 0;               // seconds before he starts walking
    int location = Location::CityGate;
    int expedition = 0;  // the mission that he leads a team to; negative while away with the balloon
    float squareTime = 0, eventTime = 0;
    float churchTime = 0;  // dead while above 0
    float waitTime = 0;
    Vec2 moveFrom, moveDelta;
    float moveDuration = 0, moveElapsed = 0, moveDelay = 0;
};
