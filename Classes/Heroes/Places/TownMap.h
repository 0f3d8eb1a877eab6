// The streets of the town: points, doors and corners, and who goes where along them.
#pragma once
#include <vector>

#include "Geometry.h"

class Hero;

namespace TownMap {

inline constexpr int Points = 54;

// From door to door with the fewest corners; the destination comes first, the door that he leaves last.
std::vector<int> DoPathing(int fromLocation, int toLocation);

// Where a point lies on the map. With `jitter` somewhere around it, so that heroes don't walk in each other's steps.
Vec2 GetTownMapItemPoint(int point, bool jitter);

// The location where he goes from the place that he is leaving. `commit` takes him there: what he had in mind when he
// set out counts, and his state changes.
int NextActionPos(Hero& hero, bool commit);

}  // namespace TownMap
