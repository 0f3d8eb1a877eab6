// Takes a saved town to another slot, machine or server as one text, and lets one in that came from there.
#include <algorithm>

#include "DataManager.h"
#include "Sections.h"
#include "SlotKeys.h"
#include "Store.h"
#include "UserData.h"

namespace {

// The markers of the diamond cards follow the cards themselves.
void SettleCardMarkers() {
    const std::string lastingCard = SlotKey::Bought(32002);
    if (UserData::GetIntValue(SlotKey::TimedCard, -1) == -1)
        for (const int card : {30001, 30002, 30003}) UserData::deleteValueForKey(SlotKey::Bought(card).c_str());
    if (UserData::GetIntValue(SlotKey::LastingCard, -1) == -1)
        UserData::deleteValueForKey(lastingCard.c_str());
    else
        UserData::SetIntValue(lastingCard.c_str(), 1);
}

}  // namespace

std::string DataManager::MakeArchive() const {
    JsonObject archive;
    for (const SlotNumber& number : SlotNumbers())
        archive.Add(number.key, UserData::GetLongValue(number.key.c_str(), number.otherwise));
    for (const std::string& key : SectionsOnTheRoad())
        archive.Add(key, UserData::GetStringValue(key.c_str(), "", true));
    return archive.Text();
}

bool DataManager::CanLoadArchive(std::string_view text) {
    try {
        const Json archive = Json::Parse(text);
        for (const SlotNumber& number : SlotNumbers())
            if (number.required || archive.Has(number.key)) archive[number.key].Long();
        return std::ranges::all_of(SectionsOnTheRoad(), [&](const std::string& key) {
            const std::string section = archive.Has(key) ? archive[key].Text() : "";
            return section.empty() || CanLoad(key, section);
        });
    } catch (const JsonError&) {
        return false;
    }
}

bool DataManager::CanLoad(std::string_view section, std::string_view text) {
    try {
        DataManager spare;
        std::ranges::find(Sections(), section, &Section::key)->read(spare, ParseSection(text));
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

bool DataManager::LoadArchive(std::string_view text) {
    if (!CanLoadArchive(text)) return false;
    const Json archive = Json::Parse(text);
    Store::Batch batch;
    for (const SlotNumber& number : SlotNumbers())
        if (archive.Has(number.key)) UserData::SetIntValue(number.key.c_str(), archive[number.key].Long());
    SettleCardMarkers();
    for (const std::string& key : SectionsOnTheRoad())
        if (archive.Has(key))
            UserData::SetStringValue(key.c_str(), archive[key].Text(), true);
        else
            UserData::deleteValueForKey(key.c_str());  // it is older than that, and the slot held another town
    // The festivals of this month, the guests whom they will bring, and the newest recipe were that town's, too.
    for (const char* key : {SlotKey::GalasHeld, SlotKey::GalaVisitors, SlotKey::LastRecipe})
        UserData::deleteValueForKey(key);
    if (!batch.End()) return false;
    Clear(false);
    return Load();
}
