// Where a battle is fought: an area times 100 plus a floor. Areas 1 to 7 are the world's, 101 to 702 those of missions,
// two in each area of the world, its land. Floor 99 is an area's road, and its last floor is its boss floor.
#pragma once
#include "forceConfig.h"

namespace MapLayer {

constexpr int Road = 99;
constexpr int Area(int layer) {
    return layer / 100;
}
constexpr int Floor(int layer) {
    return layer % 100;
}
constexpr int Land(int area) {
    return area >= 100 ? area / 100 : area;
}
constexpr bool IsRoad(int layer) {
    return Floor(layer) == Road;
}
inline const forceConfig* Find(int layer) {
    return forceConfigMgr::Instance().Find(Area(layer), Floor(layer));
}

}  // namespace MapLayer

namespace Helper {

bool IsBossLayer(int layer);
int ForceLevel(int layer);       // the level that heroes should have there
float FoodSurcharge(int layer);  // by season and area: 0.1 is a tenth more. None on roads and where missions lead
}  // namespace Helper
