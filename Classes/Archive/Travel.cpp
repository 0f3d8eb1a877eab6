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
    if (UserData::GetIntValue("VIP1", -1) == -1)
        for (const char* marker : {"SJ30001", "SJ30002", "SJ30003"}) UserData::deleteValueForKey(marker);
    if (UserData::GetIntValue("VIP2", -1) == -1)
        UserData::deleteValueForKey("SJ32002");
    else
        UserData::SetIntValue("SJ32002", 1);
}

}  // namespace

std::string DataManager::MakeArchive() const {
    JsonObject archive;
    for (const SlotNumber& number : SlotNumbers())
        archive.Add(number.key, UserData::GetIntValue(number.key.c_str(), number.otherwise));
    for (const std::string& key : TravellingSections())
        archive.Add(key, UserData::GetStringValue(key.c_str(), "", true));
    return archive.Text();
}

bool DataManager::CanLoadArchive(std::string_view text) {
    try {
        const Json archive = Json::Parse(text);
        for (const SlotNumber& number : SlotNumbers())
            if (number.required || archive.Has(number.key)) archive[number.key].Int();
        DataManager spare;
        for (const std::string& key : TravellingSections()) {
            if (!archive.Has(key)) continue;
            const std::string section = archive[key].Text();
            if (!section.empty()) std::ranges::find(Sections(), key, &Section::key)->read(spare, ParseSection(section));
        }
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
        if (archive.Has(number.key)) UserData::SetIntValue(number.key.c_str(), archive[number.key].Int());
    SettleCardMarkers();
    for (const std::string& key : TravellingSections())
        if (archive.Has(key)) UserData::SetStringValue(key.c_str(), archive[key].Text(), true);
    if (!batch.End()) return false;
    Clear(false);
    return Load();
}
