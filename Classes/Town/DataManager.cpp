/*
 * Holds the one town of the running game and looks after its saving, its resetting and its flag
 * words. Save first brings the values into range and then writes them all within one batch of the
 * store, so a single answer tells whether they were kept. Clear puts the town back to its starting
 * values and can delete its stored keys too; the constructor begins with it.
 */
#include "DataManager.h"

#include <algorithm>
#include <source_location>

#include "Clock.h"
#include "DataHelper.h"
#include "Format.h"
#include "Log.h"
#include "Messages.h"
#include "Names.h"
#include "SlotKeys.h"
#include "Store.h"
#include "TimeHelper.h"
#include "TownKeeper.h"
#include "TownView.h"
#include "UserData.h"

DataManager* DataManager::Instance() {
    // Built at the first call. The constructor, and whatever Clear reaches from there, must not
    // call Instance() itself, as the object isn't finished yet.
    static DataManager town;
    return &town;
}

const TownState& OpenTown() {
    return *DataManager::Instance();
}

bool SaveTown() {
    return DataManager::Instance()->Save(true);
}

DataManager::DataManager()
    : worldMaxExp(DataHelper::WorldTotalExpByLev(worldMaxLevel)),
      heroMinExp(DataHelper::HeroTotalExpByLev(1)),
      heroMaxExp(DataHelper::HeroTotalExpByLev(heroMaxLevel)),
      heroMaxLevelExp(Helper::GetLevelExp(heroMaxLevel)) {
    // False, because creating the object must leave the stored keys alone.
    Clear(false);
}

static bool IsKept(Store::Batch& batch) {
    // Ends the batch, so no write that belongs to it may follow.
    const bool kept = batch.End();
    if (!kept) TownView::Current().ShowTip(Helper::TextFromCode(Helper::kSavingFailed));
    return kept;
}

// Whoever keeps towns knows what belongs to one beside this floor: heroes and their battles.
bool DataManager::Save(bool flush) {
    // Without this, a town that was never loaded could overwrite the stored one.
    if (!mLoaded) return false;
    worldExp = std::max(worldExp, 0);
    coin = std::max(coin, 0);
    diamond = std::max(diamond, 0);
    for (int& points : studyPoints) points = std::clamp(points, 0, 99999);
    lastSaveTime = Clock::Seconds();
    if (createTime < 1) createTime = lastSaveTime;
    if (townNameId == -1) townNameId = Helper::FindNameId(townName);

    Store::Batch batch;
    SaveFishCoin();
    TownKeeper::Current().Write(*this);
    if (flush) UserData::Save();
    const bool kept = IsKept(batch);
    TownView::Current().Saved();
    return kept;
}

bool DataManager::SaveWith(const std::function<void()>& change) {
    // Opened before the change runs, so that its writes and those of Save fall into one batch.
    Store::Batch batch(Store::Batch::Remember);
    change();
    Save(true);
    return IsKept(batch);
}

void DataManager::Clear(bool deleteKeys) {
    if (deleteKeys) {
        // It has a name so that it lives to the end of the block and spans all the deletions.
        const Store::Batch batch;
        for (const SlotNumber& number : SlotNumbers()) UserData::deleteValueForKey(number.key.c_str());
        for (const std::string& key : OtherKeys()) UserData::deleteValueForKey(key.c_str());
        TownKeeper::Current().DeleteSections();
    }
    // Replaces only the TownState part; members that DataManager itself declares stay. The lines
    // below must follow, or this would wipe what they set.
    static_cast<TownState&>(*this) = {};
    teamIds.assign(teamCount * teamSize, -1);
    recruitTime = Clock::Seconds() + DataHelper::RecruitTime();
    lastSaveTime = Clock::Seconds();
    livedUntil = Helper::TimeHelper::Instance()->Now();
    FitDaily();
}

// The default argument is evaluated at the call, so the log names the line in SetFlag or GetFlag.
// A bit out of range is logged and then wrapped, 64 to 0, which keeps the shift defined.
static std::int64_t Mask(int bit, const std::source_location& caller = std::source_location::current()) {
    if (bit < 0 || bit > 63)
        LogError(Format("%s:%d: %s: a word has no flag %d", caller.file_name(), static_cast<int>(caller.line()),
                        caller.function_name(), bit));
    return static_cast<std::int64_t>(std::uint64_t{1} << (bit & 63));
}

void DataManager::SetFlag(std::int64_t& word, int bit, int on) {
    const std::int64_t mask = Mask(bit);
    word = on ? word | mask : word & ~mask;
}

bool DataManager::GetFlag(std::int64_t word, int bit) {
    // Compared with 0 rather than tested for being positive, since flag 63 is the sign bit.
    return (word & Mask(bit)) != 0;
}
