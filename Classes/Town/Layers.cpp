/*
 * Derives from a layer's number whether it is a boss floor, how strong heroes should be there and
 * how much dearer food is.
 */
#include "Layers.h"

#include <algorithm>
#include <array>

#include "DaytAccelerateHelper.h"

bool Helper::IsBossLayer(int layer) {
    // One row of the area is not counted as a floor. The cast comes first, so an area without rows
    // gives -1 and no boss.
    const int floors = static_cast<int>(forceConfigMgr::Instance().Group(MapLayer::Area(layer)).size()) - 1;
    return floors > 0 && !MapLayer::IsRoad(layer) && MapLayer::Floor(layer) >= floors;
}

int Helper::ForceLevel(int layer) {
    // Layers from 10100 on have a three-digit area: 10203 gives 1 and level 10, as 105 does.
    const int area = layer < 10100 ? layer / 100 : layer / 10000;
    return 10 * std::clamp(area, 1, 7);
}

float Helper::FoodSurcharge(int layer) {
    constexpr std::array seasons{0.05f, 0.0f, 0.1f, 0.15f};
    constexpr std::array areas{0.0f, 0.15f, 0.0f, 0.0f, 0.25f, 0.2f, 0.2f};
    const int area = MapLayer::Area(layer);
    if (MapLayer::IsRoad(layer) || area < 1 || area > 7) return 0;
    // Both tables start at 0, seasons and areas at 1: season 3 in area 5 gives 0.1 + 0.25.
    return seasons[DaytAccelerateHelper::Instance()->GetSeason(-1) - 1] + areas[area - 1];
}
