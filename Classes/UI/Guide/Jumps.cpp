/*
 * Takes the player straight to the panel where something can be made or asked for. Each jump goes
 * through Open_Panel and gives up with false if that fails; after it, the fitting entry is chosen
 * if the expected panel is really there.
 */
#include "Jumps.h"

#include <algorithm>

#include "BuildingScene.h"
#include "MainTown.h"
#include "Proposals.h"
#include "Storekeeping.h"
#include "TownState.h"
#include "UICraft.h"
#include "UIResQuest.h"
#include "buildingConfig.h"

bool Open_Panel(int building, std::string_view handler) {
    if (!MainTown::Self()) return false;
    MainTown::Self()->Open(building);
    // Asked after the building was opened, so the player is taken there even when false comes
    // back.
    if (OpenTown().BuildingLevel(building) < 1) return false;
    BuildingScene* room = BuildingScene::Current();
    // A panel already open is left alone and the answer is still true. That is why the jumps test
    // for their own panel before using it.
    if (room && !room->OpenPanel()) room->Press(handler);
    return true;
}

static void Choose(const std::vector<int>& recipes) {
    if (UICraft::Self() && !recipes.empty()) UICraft::Self()->DoSelect(recipes.front());
}

bool Open_UIManufacture(int part, const Hero* wearer) {
    if (!Open_Panel(Helper::ShopOf(part), "OnManufacture")) return false;
    // Any recipe for the part comes first, as a fallback; the next line replaces it if GearToMake
    // has a suggestion.
    if (UICraft::Self()) UICraft::Self()->DoSelect(std::max(UICraft::Self()->FindCraftId(part), 0));
    Choose(Helper::GearToMake(part, wearer));
    return true;
}

bool Open_FarmFood(int type) {
    constexpr int drinks = 1;
    if (!Open_Panel(Building::Farm, "OnBtn1_")) return false;
    if (UICraft::Self()) UICraft::Self()->ShowFood(type);
    Choose(Helper::ProductsToMake(type == drinks ? Building::Pub : Building::Inn));
    return true;
}

bool Open_Potions() {
    if (!Open_Panel(Building::AlchemyShop, "OnManufacture")) return false;
    Choose(Helper::ProductsToMake(Building::AlchemyShop));
    return true;
}

bool Open_UITask(int material) {
    if (!Open_Panel(Building::Guild, "OnPublishTask")) return false;
    if (material > 0 && UIResQuest::Self()) UIResQuest::Self()->DoSelect(material);
    return true;
}
