#include "BaseArchive.h"

#include <xxhash.h>

#include "Clock.h"
#include "DataHelper.h"
#include "Maths.h"
#include "Names.h"
#include "Sections.h"

namespace {

using Town = DataManager;

constexpr XXH32_hash_t kDigestSeed = 2018;
constexpr std::int64_t kLongAgo = 10 * 366 * 86400;  // no clock was ever that far ahead

// A section whose members are numbered "0" to "44" in one object. What was added later may be missing.
std::string WriteBase(const Town& town) {
    JsonObject base;
    const auto add = [&](int number, const auto& value) { base.Add(std::to_string(number), value); };
    const auto addBalance = [&](int number, int balance) {
        for (int check : CheckedBalance(balance)) add(number++, check);
    };
    add(0, town.worldExp);
    add(1, town.coin);
    add(2, town.diamond);
    for (int i = 0; i < 3; ++i) add(3 + i, town.studyPoints[i]);
    add(6, town.recruitTime);
    add(7, town.plazaRewardTime);
    add(8, town.townRewardTime);
    add(9, town.missonRefreshTime);
    add(10, town.townName);
    add(11, town.lastSaveTime);
    addBalance(12, town.diamond);
    add(16, town.createTime);
    add(17, town.townNameId);
    addBalance(18, town.heroCard);
    add(22, town.townClassLevel);
    if (g_bXXH32Check) add(23, BaseDigest(JsonObject().Add("0", base).Text()));
    addBalance(24, town.rune);
    add(28, town.reserved28);
    add(29, town.gashaponPity);
    add(30, town.townSkin);
    add(31, Cut(town.reserved31));
    add(32, Cut(town.playSeconds));
    add(33, town.taxRate);
    add(34, town.reputation);
    add(35, town.reserved35);
    add(36, town.reserved36);
    add(37, town.reserved37);
    for (int i = 0; i < 4; ++i) add(38 + i, town.hallLeader[i]);
    add(42, town.signInState);
    add(43, town.talentSeenFlags);
    add(44, town.achievementRewardFlags);
    return JsonObject().Add("0", base).Text();
}

void ReadBase(Town& town, const Json& root) {
    for (const auto& [name, base] : root.Members()) {
        const auto at = [&base = base](int number) { return base[std::to_string(number)]; };
        const auto read = [&]<class T>(int number, T& value) { value = static_cast<T>(at(number).Long(value)); };
        const auto readBalance = [&](int number, int& balance) {
            std::array<int, 4> checks;
            for (int& check : checks) {
                if (at(number).IsNull()) return;
                check = at(number++).Int();
            }
            balance = BalanceOf(checks, balance);
        };
        town.worldExp = std::max(at(0).Int(), 0);
        town.worldLevel = DataHelper::WorldLevelByExp(town.worldExp);
        town.coin = std::max(at(1).Int(), 0);
        town.diamond = at(2).Int();
        for (int i = 0; i < 3; ++i) town.studyPoints[i] = std::clamp(at(3 + i).Int(), 0, 99999);
        town.recruitTime = at(6).Long();
        town.plazaRewardTime = at(7).Long(0);
        town.townRewardTime = at(8).Long(0);
        const int period = Helper::Whole("Misson.Time");
        town.missonRefreshTime = std::min(at(9).Int(period), period);
        if (!at(10).IsNull()) town.townName = at(10).Text();
        town.lastSaveTime = at(11).Long(Clock::Seconds());
        readBalance(12, town.diamond);
        town.diamond = std::max(town.diamond, 0);
        read(16, town.createTime);
        town.townNameId = at(17).Int(Helper::FindNameId(town.townName));
        if (std::string known = Helper::FindNameStr(town.townNameId); !known.empty()) town.townName = std::move(known);
        readBalance(18, town.heroCard);
        town.townClassLevel = std::clamp(at(22).Int(0), 0, town.TownMaxLevel());
        readBalance(24, town.rune);
        read(28, town.reserved28);
        read(29, town.gashaponPity);
        read(30, town.townSkin);
        read(31, town.reserved31);
        read(32, town.playSeconds);
        read(33, town.taxRate);
        read(34, town.reputation);
        read(35, town.reserved35);
        read(36, town.reserved36);
        read(37, town.reserved37);
        if (!at(38).IsNull())
            for (int i = 0; i < 4; ++i) town.hallLeader[i] = at(38 + i).Int();
        read(42, town.signInState);
        if (town.signInState < 0 || town.signInState > town.lastSaveTime + kLongAgo) town.signInState = 0;
        read(43, town.talentSeenFlags);
        read(44, town.achievementRewardFlags);
    }
}

const Section kSections[] = {{"base", WriteBase, ReadBase}};

}  // namespace

std::span<const Section> BaseSections() {
    return kSections;
}

std::uint32_t BaseDigest(std::string_view base) {
    const std::string_view hashed = base.substr(0, base.find("\"22\""));
    return XXH32(hashed.data(), hashed.size(), kDigestSeed);
}
