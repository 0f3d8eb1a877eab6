// Which buildings he means to visit before he goes to the square.
#include "DataManager.h"
#include "Hero.h"
#include "buildingConfig.h"

// Rebuilds visitMap from nothing and gives every place of the plan an entry: 0 where he may go, 1
// where he isn't welcome or nothing stands.
void Hero::ResetVisitMap() {
    constexpr struct {
        int location, building;
        int classType = 0;  // a hall: for those of its class, and for adventurers who may choose one
    } plan[] = {{Location::Church, Building::Church},
                {Location::Inn, Building::Inn},
                {Location::WeaponShop, Building::WeaponShop},
                {Location::ArmourShop, Building::ArmourShop},
                {Location::JewelleryShop, Building::JewelleryShop},
                {Location::WarriorsHall, Building::WarriorsHall, 2},
                {Location::MagesHall, Building::MagesHall, 3},
                {Location::PriestsHall, Building::PriestsHall, 4},
                {Location::ThievesHall, Building::ThievesHall, 5},
                {Location::Pub, Building::Pub},
                {Location::AlchemyShop, Building::AlchemyShop},
                {Location::Laboratory, Building::Laboratory},
                {Location::Farm, Building::Farm},
                {Location::TradingCentre, Building::TradingCentre},
                {Location::Bank, Building::Bank}};
    // From level 10 on, class 1 is let into all four halls. At level 9 a hall opens to him only if
    // its class type is his own.
    const bool chooses = classId == 1 && level >= 10;
    visitMap.clear();
    for (const auto& [place, building, classType] : plan) {
        const bool welcome = classType == 0 || classType == GetHeroClassType() || chooses;
        // The church counts as standing whatever its level, so it always gets 0; the others must
        // have reached level 1.
        const bool stands = building == Building::Church || DataManager::Instance()->BuildingLevel(building) >= 1;
        visitMap[place] = welcome && stands ? 0 : 1;
    }
}
