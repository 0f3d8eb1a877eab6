/*
 * Gathers what a slot list shows about a town without loading it into the managers. Both SummaryOf
 * functions use ReadTown and ReadHeroes, and differ in where the texts come from: the store of a
 * slot, or a copy with texts nested in JSON. For a slot, each part is read on its own and damage
 * costs only that part; a copy with a broken frame gives no summary.
 */
#include "SlotSummary.h"

#include <functional>

#include "BaseArchive.h"
#include "Sections.h"
#include "SlotKeys.h"
#include "UserData.h"

namespace {

using Texts = std::function<std::string(const std::string& key)>;

// The part that comes in spite of a damaged one beside it.
template <class Part>
void ReadIfSound(Part read) {
    try {
        read();
    } catch (const std::runtime_error&) {
    }
}

// ReadBase fills a spare TownState, and the summary is touched only after that has succeeded, so a
// damaged text leaves the default values.
void ReadTown(SlotSummary& summary, const std::string& text) {
    if (text.empty()) return;
    const Json root = Json::Parse(text);
    TownState town;
    ReadBase(town, root);
    summary.level = town.worldLevel;
    summary.coins = town.coin;
    summary.diamonds = town.diamond;
    if (!town.townName.empty()) summary.townName = town.townName;
    summary.lastSaveTime = town.lastSaveTime;
    summary.createTime = town.createTime;
    const Json digest = root["0"]["23"];
    // A town counts as forged only if the check is on, a digest is stored and the text has a key
    // "22"; texts without these are let through. The cast to 32 bits makes a digest stored as a
    // negative number comparable: -1 becomes 4294967295.
    summary.isForged = g_bXXH32Check && !digest.IsNull() && text.find("\"22\"") != text.npos &&
                       static_cast<std::uint32_t>(digest.Long()) != BaseDigest(text);
}

// All listed heroes are counted before their records are looked at. A missing or damaged record
// therefore still counts as a hero, just not as a special one.
void ReadHeroes(SlotSummary& summary, const Texts& texts) {
    const std::string list = texts(SlotKey::Heroes);
    if (list.empty()) return;
    const std::vector<int> ids = ReadIds(Json::Parse(list));
    summary.heroes = static_cast<int>(ids.size());
    for (const int id : ids)
        ReadIfSound([&] {
            const std::string record = texts(HeroKey(id));
            if (!record.empty() && Helper::FindHeroSpId(record) != -1) ++summary.specialHeroes;
        });
}

}  // namespace

SlotSummary SummaryOf(int slot) {
    const Texts stored = [slot](const std::string& key) { return Helper::GetStringData(key.c_str(), slot); };
    SlotSummary summary;
    ReadIfSound([&] { ReadTown(summary, stored(SlotKey::Base)); });
    ReadIfSound([&] { ReadHeroes(summary, stored); });
    ReadIfSound([&] { summary.hasLastingCard = Helper::GetLongData(SlotKey::LastingCard, slot, -1) != -1; });
    return summary;
}

// The entries "1" and "3" are texts that hold JSON themselves, hence the second parse. A JsonError
// in the base part ends in nothing, while one in a single hero's record is caught in ReadHeroes.
std::optional<SlotSummary> SummaryOf(std::string_view copy) {
    SlotSummary summary;
    try {
        const Json archive = Json::Parse(copy), game = Json::Parse(archive["1"].Text());
        const Json heroes = Json::Parse(archive["3"].Text());
        ReadTown(summary, game[SlotKey::Base].Text());
        ReadHeroes(summary, [&](const std::string& key) { return heroes.Has(key) ? heroes[key].Text() : ""; });
        summary.hasLastingCard = game[SlotKey::LastingCard].Long(-1) != -1;
    } catch (const JsonError&) {
        return std::nullopt;
    }
    return summary;
}

// Looks at the first member of the record only. Its info needs at least 20 entries for place 19 to
// exist; shorter ones give -1.
int Helper::FindHeroSpId(std::string_view heroRecord) {
    constexpr int place = 19;
    const auto members = Json::Parse(heroRecord).Members();
    const Json info = members.empty() ? Json() : members.front().second["info"];
    return info.Size() > place ? info[place].Int() : -1;
}
