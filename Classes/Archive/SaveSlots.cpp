/*
 * Carries out what can be done with whole save slots: entering, founding, repairing, deleting, and
 * moving all towns to another machine. Most of it goes through SelectSlot, which drops the open
 * town, and then OpenSlot, which loads the chosen one. Repair, deletion and takeover run inside a
 * Store::Batch, so that a failure on the way leaves no half-changed store. MayUpload and
 * MayDownload answer from the server's time and the times kept per slot.
 */
#include "SaveSlots.h"

#include "BattleManager.h"
#include "CloudKitManager_Bridge.h"
#include "Damage.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Json.h"
#include "Names.h"
#include "NewGame.h"
#include "SlotKeys.h"
#include "Store.h"
#include "StoreFile.h"
#include "TimeHelper.h"
#include "UserData.h"
#include "Visits.h"
#include "townnameConfig.h"

bool EnterSlot(int slot) {
    if (!OpenSlot(slot)) return false;
    InitGame();
    return true;
}

// A slot counts as taken unless its state is Empty, damaged ones included. The name is set before
// SaveWith, so that it goes into the same save as the first goods.
bool FoundTown(int slot, const std::string& name) {
    if (StateOf(slot) != SlotState::Empty) return false;
    SelectSlot(slot);
    GiveUp(DamageOf(slot));  // whatever a town before it has left
    if (!OpenSlot(slot)) return false;
    DataManager& town = *DataManager::Instance();
    town.townName = name;
    town.townNameId = Helper::FindNameId(name);
    town.SaveWith([] {
        UserData::SetIntValue(SlotKey::StorySeen, 1);
        InitGame();
    });
    return true;
}

// A slot without damaged keys is returned at once and isn't even selected. Otherwise the damaged
// keys are given up, the rest is opened, and gaps are filled: a lost name by the first one in the
// config, a lost Founded mark by InitGame.
std::optional<Damage> RepairSlot(int slot) {
    Damage damage = DamageOf(slot);
    if (damage.keys.empty()) return damage;
    if (!Store::SetAside()) return std::nullopt;
    try {
        Store::Batch repair;
        SelectSlot(slot);
        GiveUp(damage);
        // Thrown to reach the handler below, which leads to the same end as text that can't be
        // parsed.
        if (!OpenSlot(slot)) throw JsonError("a town that is beyond repair");
        DataManager& town = *DataManager::Instance();
        if (town.townName.empty()) town.townName = townnameConfigMgr::Instance().begin()->name;
        InitGame();
        // InitGame does nothing for a town that still has its Founded mark, so the first buildings
        // are asked for here as well.
        town.RaiseFirstBuildings();
        town.Save(true);
        if (repair.End()) return damage;
    } catch (const JsonError&) {  // has undone the batch
    }
    // The managers may hold a half-repaired town; selecting the slot anew empties them.
    SelectSlot(slot);
    return std::nullopt;
}

// The slot is selected first, so that the clearing and the two deleted keys concern this slot and
// not the one that was open.
void DelArchive(int slot) {
    const Store::Batch batch(Store::Batch::Remember);
    SelectSlot(slot);
    BattleManager::Instance()->Clear(true);
    EntityManager::Instance()->Clear(true);
    DataManager::Instance()->Clear(true);
    for (const char* permit : {SlotKey::LastUpload, SlotKey::NextDownload}) UserData::deleteValueForKey(permit);
}

// Goes over three slots, one more than SlotsOnOffer, so a town in the third goes too.
void DelAllArchive() {
    const Store::Batch batch(Store::Batch::Remember);
    Store::Remove("lgid");
    for (const int slot : {0, 1, 2}) DelArchive(slot);
    CloudKitManager_Bridge::s_archiveMap.clear();
}

// Packing selects one slot after the other, so the town that was open is closed afterwards and the
// caller has to open one again. A single town that can't be packed makes the whole answer empty,
// rather than sending an incomplete set.
std::string PackTowns() {
    JsonObject towns;
    bool any = false;
    for (int slot = 0; slot < SlotsOnOffer; ++slot) {
        if (StateOf(slot) == SlotState::Empty) continue;
        SelectSlot(slot);
        const std::string town = CloudKitManager_Bridge::Pack();
        if (town.empty()) return {};
        towns.Add(std::to_string(slot), town);
        any = true;
    }
    DataManager& town = *DataManager::Instance();
    if (!any) return {};
    JsonObject decisions;
    for (const std::string& key : Store::Keys(Visits::kDecision)) decisions.Add(key, Store::GetInt(key, 0));
    return JsonObject()
        .Add("version", StoreFile::kVersion)
        .Add("visits", decisions)
        .Add("fish", town.AddFish(0, Flow::Gain))
        .Add("towns", towns)
        .Text();
}

// A text without a version counts as 0, thus not newer. Unreadable text gives false too;
// UnpackTowns refuses it when it parses it itself.
bool AreFromNewerGame(std::string_view text) {
    try {
        return Json::Parse(text)["version"].Int(0) > StoreFile::kVersion;
    } catch (const JsonError&) {
        return false;
    }
}

// The text is parsed before the batch begins, so broken text deletes nothing. Everything old is
// then removed before the new values are written, and slots that the text doesn't name stay empty.
// After success no town is loaded; after a failure the slot open before is opened again.
bool UnpackTowns(const std::string& text) {
    if (AreFromNewerGame(text)) return false;
    const int before = UserData::ArchiveIndex();
    try {
        const Json all = Json::Parse(text);
        Store::Batch wholeMachine;
        DelAllArchive();
        DataManager::Instance()->SaveFishCoin(all["fish"].Int());
        if (all.Has("visits"))
            for (const auto& [key, decision] : all["visits"].Members())
                if (key.starts_with(Visits::kDecision)) Store::SetInt(key, decision.Int());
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

// A change of GetDays counts, not the hours passed. The value -1 stands for a slot never sent.
bool MayUpload(int slot) {
    const Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();
    const std::int64_t last = Helper::GetLongData(SlotKey::LastUpload, slot, -1);
    return clock.bServerTimeKnown && (last == -1 || Helper::GetDays(clock.Now()) != Helper::GetDays(last));
}

// Without a stored time the wait is negative and the download allowed. A wait longer than the
// whole pause can't come from a right clock and doesn't block either.
bool MayDownload(int slot) {
    const Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();
    const std::int64_t wait = Helper::GetLongData(SlotKey::NextDownload, slot, -1) - clock.Now();
    return clock.bServerTimeKnown && (wait <= 0 || wait > kDownloadPause ||  // by a clock that ran ahead
                                      StateOf(slot) == SlotState::Damaged);
}
