#include "Jumps.h"

#include "BuildingScene.h"
#include "DataManager.h"
#include "MainTown.h"
#include "Storekeeping.h"
#include "UICraft.h"
#include "UIResQuest.h"
#include "buildingConfig.h"

bool Open_Panel(int building, std::string_view handler) {
    if (!MainTown::Self()) return false;
    MainTown::Self()->Open(building);
    if (DataManager::Instance()->BuildingLevel(building) < 1) return false;
    BuildingScene* room = BuildingScene::Current();
    if (room && !room->OpenPanel()) room->Press(handler);
    return true;
}

bool Open_UIManufacture(int part) {
    if (!Open_Panel(Helper::ShopOf(part), "OnManufacture")) return false;
    if (UICraft* craft = UICraft::Self())
        if (const int recipe = craft->FindCraftId(part); recipe != -1) craft->DoSelect(recipe);
    return true;
}

bool Open_FarmFood(int type) {
    if (!Open_Panel(Building::Farm, "OnBtn1_")) return false;
    if (UICraft* craft = UICraft::Self()) craft->ShowFood(type);
    return true;
}

bool Open_UITask(int material) {
    if (!Open_Panel(Building::Guild, "OnPublishTask")) return false;
    if (material > 0 && UIResQuest::Self()) UIResQuest::Self()->DoSelect(material);
    return true;
}
