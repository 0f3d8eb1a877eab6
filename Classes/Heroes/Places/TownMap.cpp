/*
 * Decides where a hero goes next and finds the way there over a fixed net of streets. DoPathing
 * turns two locations into their doors and follows a table of next steps, which is worked out once
 * from the positions and streets below. A walk asks NextActionPos twice: without `commit` when the
 * hero sets out, and with it on arrival, when he is put into the place and its state. In between,
 * hero.targetLocation holds the plan, and the second call relies on it so that he enters the place
 * he walked to.
 */
#include "TownMap.h"

#include <algorithm>
#include <array>

#include "Hero.h"
#include "Places.h"
#include "Random.h"
#include "nameConfig.h"

namespace {

// A point's number is its index here. The streets and the doors of the places refer to it, so the
// order must stay.
constexpr Vec2 kPositions[TownMap::Points] = {
    {840, 1317},  {724, 1057},  {1308, 1293}, {1447, 1189}, {1793, 1159}, {1316, 1005}, {1502, 910},  {870, 790},
    {1298, 653},  {1497, 813},  {1698, 814},  {1698, 916},  {1628, 492},  {1545, 446},  {1220, 606},  {1666, 382},
    {1914, 508},  {2048, 573},  {1976, 613},  {1601, 670},  {1789, 767},  {1982, 863},  {2293, 704},  {2058, 901},
    {2434, 638},  {1798, 959},  {1602, 1056}, {1408, 960},  {1214, 864},  {1397, 1158}, {1226, 1253}, {1081, 1180},
    {841, 1058},  {775, 1027},  {903, 1280},  {1352, 1504}, {1665, 1345}, {1785, 1408}, {2231, 1180}, {2291, 1213},
    {2186, 1157}, {952, 734},   {-22, 240},   {1353, 541},  {1416, 766},  {2375, 746},  {2776, 848},  {2551, 960},
    {2180, 764},  {1884, 1455}, {1355, 1183}, {1720, 1045}, {2530, 592},  {1676, 1019}};

// Each street is listed once and serves both ways. The net must hang together: between points
// without a connection the next step would stay at 0.
constexpr struct {
    int from, to;
} kStreets[] = {{0, 34},  {1, 33},  {2, 30},  {3, 29},  {4, 26},  {5, 27},  {6, 27},  {7, 41},  {8, 14},
                {9, 44},  {10, 20}, {11, 25}, {12, 13}, {13, 15}, {13, 43}, {14, 41}, {14, 43}, {15, 16},
                {16, 17}, {16, 19}, {17, 18}, {17, 22}, {19, 20}, {19, 43}, {19, 44}, {20, 21}, {21, 23},
                {21, 25}, {21, 48}, {22, 24}, {22, 45}, {22, 48}, {24, 46}, {24, 52}, {25, 40}, {25, 53},
                {26, 27}, {26, 29}, {26, 53}, {27, 28}, {28, 32}, {28, 41}, {28, 44}, {29, 50}, {30, 31},
                {30, 50}, {31, 32}, {31, 34}, {32, 33}, {34, 35}, {35, 36}, {36, 37}, {36, 50}, {37, 38},
                {37, 49}, {38, 39}, {38, 40}, {40, 47}, {41, 42}, {46, 47}, {47, 48}, {51, 53}};

// For each point the neighbour that comes next on the way to each other one: the fewest streets, and of those ways the
// shortest.
using Hops = std::array<std::array<int, TownMap::Points>, TownMap::Points>;

Hops FindHops() {
    // Added for each street, so that their number outweighs their length: two streets of 900 cost
    // 201800, three of 100 cost 300300.
    constexpr double corner = 100000;  // longer than any way
    std::array<std::array<double, TownMap::Points>, TownMap::Points> length;
    Hops hops{};
    for (int from = 0; from < TownMap::Points; ++from) {
        // Stands for "no way yet". A way has at most 53 streets and a length below one corner, so
        // a real one is always cheaper.
        length[from].fill(corner * TownMap::Points);
        length[from][from] = 0;
        // Lets DoPathing end when both doors are the same; the path then holds that point twice.
        hops[from][from] = from;
    }
    for (const auto& [a, b] : kStreets) {
        length[a][b] = length[b][a] = corner + kPositions[a].Distance(kPositions[b]);
        hops[a][b] = b;
        hops[b][a] = a;
    }
    // The point passed through has to be the outermost loop, or ways over several points would be
    // missed.
    for (int by = 0; by < TownMap::Points; ++by)
        for (int from = 0; from < TownMap::Points; ++from)
            for (int to = 0; to < TownMap::Points; ++to) {
                if (length[from][by] + length[by][to] >= length[from][to]) continue;
                length[from][to] = length[from][by] + length[by][to];
                // The first step towards `to` is the first step towards the point between.
                hops[from][to] = hops[from][by];
            }
    return hops;
}

int AfterVisit(Hero& hero, bool commit) {
    // A target of Street means that nothing is planned; GoIn puts it back to that after each
    // arrival.
    const bool decided = commit && hero.targetLocation != Location::Street;
    const int next = decided ? hero.targetLocation : hero.NextVisitIndex();
    // Anything outside the tour means that he is done with it: visitors end at the guild, others
    // at the square.
    if (std::ranges::count(kTour, next)) return next;
    return hero.nameId == nameConfig::Visitor ? Location::Guild : Location::Square;
}

int Next(Hero& hero, bool commit) {
    switch (hero.location) {
        case Location::CityGate:
            if (hero.nameId != nameConfig::Visitor) return Location::Guild;
            // A visitor's first stop is the alchemy shop; once he has been there, his tour
            // decides.
            return hero.visitMap[Location::AlchemyShop] == 0 ? Location::AlchemyShop : AfterVisit(hero, commit);
        case Location::Square:
            return hero.teamId == -1 ? Location::Guild : Location::LeavingGate;
        case Location::Church:
            return Location::Guild;
        default:
            return PlaceAt(hero.location).building == -1 ? Location::Guild : AfterVisit(hero, commit);
    }
}

}  // namespace

std::vector<int> TownMap::DoPathing(int fromLocation, int toLocation) {
    static const Hops hops = FindHops();
    const int to = PlaceAt(toLocation).door;
    // Walked from start to end, then reversed: from point 12 to 43 it gives 12, 13, 43 and returns
    // 43, 13, 12.
    std::vector<int> points{PlaceAt(fromLocation).door};
    do points.push_back(hops[points.back()][to]);
    while (points.back() != to);
    std::ranges::reverse(points);
    return points;
}

Vec2 TownMap::GetTownMapItemPoint(int point, bool jitter) {
    Vec2 at = kPositions[point];
    if (!jitter) return at;
    // Moves the point by up to 15 each way, in steps of 5.
    at.x += 5.0f * static_cast<float>(Random::Int(-3, 3));
    at.y += 5.0f * static_cast<float>(Random::Int(-3, 3));
    return at;
}

int TownMap::NextActionPos(Hero& hero, bool commit) {
    const int next = Next(hero, commit);
    if (!commit) return next;
    if (hero.location == Location::Square) {
        // A new tour begins at the square. The old marks must go before SetVisited below, or the
        // new one would be lost with them.
        hero.ResetVisitMap();
        hero.path.clear();
    }
    if (std::ranges::count(kTour, next)) hero.SetVisited(next, 1);
    // Set before the state changes, because the places' handlers read the location as soon as they
    // start.
    hero.location = next;
    hero.stateMachine.ChangeState(*PlaceAt(next).state);
    return next;
}
