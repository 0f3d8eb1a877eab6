#include "SlotSummary.h"

#include <functional>

#include "BaseArchive.h"
#include "DataHelper.h"
#include "Names.h"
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

void ReadBase(SlotSummary& summary, const std::string& text) {
    if (text.empty()) return;
    const auto members = Json::Parse(text).Members();
    if (members.empty()) return;
    const Json& base = members.front().second;
    SlotSummary read = summary;
    read.level = DataHelper::WorldLevelByExp(static_cast<float>(base["0"].Int()));
    read.coins = base["1"].Int();
    read.diamonds = base["2"].Int();
    if (base.Has("10")) read.townName = base["10"].Text();
    read.lastSaveTime = base["11"].Long(0);
    read.createTime = base["16"].Long(0);
    if (std::string known = Helper::FindNameStr(base["17"].Int(-1)); !known.empty()) read.townName = std::move(known);
    read.isForged = g_bXXH32Check && base.Has("23") && text.find("\"22\"") != text.npos &&
                    static_cast<std::uint32_t>(base["23"].Long()) != BaseDigest(text);
    summary = read;
}

void ReadHeroes(SlotSummary& summary, const Texts& texts) {
    const std::string list = texts("ids");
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
    ReadIfSound([&] { ReadBase(summary, stored("base")); });
    ReadIfSound([&] { ReadHeroes(summary, stored); });
    ReadIfSound([&] { summary.hasLastingCard = Helper::GetLongData("VIP2", slot, -1) != -1; });
    return summary;
}

std::optional<SlotSummary> SummaryOf(std::string_view copy) {
    SlotSummary summary;
    try {
        const Json archive = Json::Parse(copy), game = Json::Parse(archive["1"].Text());
        const Json heroes = Json::Parse(archive["3"].Text());
        ReadBase(summary, game["base"].Text());
        ReadHeroes(summary, [&](const std::string& key) { return heroes.Has(key) ? heroes[key].Text() : ""; });
        summary.hasLastingCard = game["VIP2"].Long(-1) != -1;
    } catch (const JsonError&) {
        return std::nullopt;
    }
    return summary;
}

int Helper::FindHeroSpId(std::string_view heroRecord) {
    constexpr int place = 19;
    const auto members = Json::Parse(heroRecord).Members();
    const Json info = members.empty() ? Json() : members.front().second["info"];
    return info.Size() > place ? info[place].Int() : -1;
}
