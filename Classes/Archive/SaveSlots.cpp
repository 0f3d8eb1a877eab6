#include "SaveSlots.h"

#include "BattleManager.h"
#include "CloudKitManager_Bridge.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Json.h"
#include "Names.h"
#include "NewGame.h"
#include "Store.h"
#include "TimeHelper.h"
#include "UserData.h"

bool IsSlotEmpty(int slot) {
    return Helper::GetIntData("Init", slot, -1) == -1;
}

bool EnterSlot(int slot) {
    if (!OpenSlot(slot)) return false;
    InitGame();
    return true;
}

bool FoundTown(int slot, const std::string& name) {
    if (!IsSlotEmpty(slot) || !OpenSlot(slot)) return false;
    DataManager& town = *DataManager::Instance();
    town.townName = name;
    town.townNameId = Helper::FindNameId(name);
    town.SaveWith([] {
        UserData::SetIntValue("Story", 1);
        InitGame();
    });
    return true;
}

bool RepairSlot(int slot) {
    if (!OpenSlot(slot)) return false;
    DataManager& town = *DataManager::Instance();
    town.SaveWith([&] {
        town.ClearMisson(true);
        EntityManager::Instance()->RecallAll();
    });
    return true;
}

void DelArchive(int slot) {
    const Store::Batch batch(Store::Batch::Remember);
    SelectSlot(slot);
    BattleManager::Instance()->Clear(true);
    EntityManager::Instance()->Clear(true);
    DataManager::Instance()->Clear(true);
    for (const char* permit : {kLastUpload, kNextDownload}) UserData::deleteValueForKey(permit);
}

void DelAllArchive() {
    const Store::Batch batch(Store::Batch::Remember);
    Store::Remove("lgid");
    for (const int slot : {0, 1, 2}) DelArchive(slot);
    CloudKitManager_Bridge::s_archiveMap.clear();
}

std::string PackTowns() {
    JsonObject towns;
    bool any = false;
    for (int slot = 0; slot < SlotsOnOffer; ++slot) {
        if (IsSlotEmpty(slot)) continue;
        SelectSlot(slot);
        const std::string town = CloudKitManager_Bridge::Pack();
        if (town.empty()) return {};
        towns.Add(std::to_string(slot), town);
        any = true;
    }
    DataManager& town = *DataManager::Instance();
    return any ? JsonObject().Add("fish", town.AddFish(0, Flow::Gain)).Add("towns", towns).Text() : "";
}

bool UnpackTowns(const std::string& text) {
    const int before = UserData::ArchiveIndex();
    try {
        const Json all = Json::Parse(text);
        Store::Batch wholeMachine;
        DelAllArchive();
        DataManager::Instance()->SaveFishCoin(all["fish"].Int());
        const Json towns = all["towns"];
        for (int slot = 0; slot < SlotsOnOffer; ++slot) {
            const std::string name = std::to_string(slot);
            if (!towns.Has(name)) continue;
            SelectSlot(slot);
            if (!CloudKitManager_Bridge::Unpack(towns[name].Text())) throw JsonError("a town that can't be taken over");
        }
        if (wholeMachine.End()) return true;
    } catch (const JsonError&) {  // has undone the batch
    }
    OpenSlot(before);
    return false;
}

bool MayUpload(int slot) {
    const Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();
    const int last = Helper::GetIntData(kLastUpload, slot, -1);
    return clock.bServerTimeKnown && (last == -1 || Helper::GetDays(clock.Now()) > Helper::GetDays(last));
}

bool MayDownload(int slot) {
    const Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();
    return clock.bServerTimeKnown && clock.Now() >= Helper::GetIntData(kNextDownload, slot, -1);
}
