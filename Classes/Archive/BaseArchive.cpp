/*
 * Writes the values that every town has as one JSON object with numbered members, and reads them
 * back. A single list pairs each number with its field; a writer and a reader both walk along it,
 * so the two directions can't drift apart. Reading first sets a default, then takes what the text
 * holds, and at the end brings the values into their ranges and derives the level and the name
 * from them. A digest over the beginning of the written text goes into the object itself, so the
 * order of the members matters.
 */
#include "BaseArchive.h"

#include <xxhash.h>

#include "DataHelper.h"
#include "Maths.h"
#include "Names.h"
#include "Sections.h"
#include "UserData.h"

namespace {

constexpr XXH32_hash_t kDigestSeed = 2018;
constexpr std::int64_t kLongAgo = 10 * 366 * 86400;  // no clock was ever that far ahead

constexpr int kOldest = 7;  // so many members stand in every archive; what was added later may be missing

template <class Number>
struct Balance {
    // A reference, so that the reader can change the town through it. For a const town Number
    // becomes const int, which is what the writer's overload takes.
    Number& value;
};
struct Digest {};  // of what stands before member 22

// The section is one object, whose members have numbers for names.
template <class Town, class Keep>
void ForEachMember(Town& town, Keep&& keep) {
    keep(0, town.worldExp);
    keep(1, town.coin);
    keep(2, town.diamond);
    for (int i = 0; i < 3; ++i) keep(3 + i, town.studyPoints[i]);
    keep(6, town.recruitTime);
    keep(7, town.plazaRewardTime);
    keep(8, town.townRewardTime);
    keep(9, town.missonRefreshTime);
    keep(10, town.townName);
    keep(11, town.lastSaveTime);
    // Takes the numbers 12 to 15, which is why the next one is 16; likewise 18 to 21 and 24 to 27.
    // The diamonds have been read as member 4 by then, and BalanceOf gets that value along with
    // the four checks.
    keep(12, Balance{town.diamond});
    keep(16, town.createTime);
    keep(17, town.townNameId);
    keep(18, Balance{town.heroCard});
    keep(22, town.townClassLevel);
    // Must come after member 22, since BaseDigest cuts the text where that one begins.
    keep(23, Digest());
    keep(24, Balance{town.rune});
    keep(28, town.reserved28);
    keep(29, town.gashaponPity);
    keep(30, town.townSkin);
    keep(31, town.reserved31);
    keep(32, town.playSeconds);
    keep(33, town.taxRate);
    keep(34, town.reputation);
    keep(35, town.reserved35);
    keep(36, town.reserved36);
    keep(37, town.reserved37);
    keep(38, town.hallLeader);
    keep(42, town.signInState);
    keep(43, town.talentSeenFlags);
    keep(44, town.achievementRewardFlags);
}

struct Writer {
    JsonObject base;

    void operator()(int number, const auto& value) { base.Add(std::to_string(number), value); }
    void operator()(int number, const float& value) { (*this)(number, Cut(value)); }
    void operator()(int number, const std::array<int, 4>& values) {
        for (const int value : values) (*this)(number++, value);
    }
    void operator()(int number, Balance<const int> balance) { (*this)(number, CheckedBalance(balance.value)); }
    void operator()(int number, Digest) {
        if (g_bXXH32Check) (*this)(number, BaseDigest(Text()));
    }
    // ReadBase goes through the members of the root, hence the object around the numbers. The
    // digest is taken over the same outer object, as it depends on every character from the first
    // brace on.
    std::string Text() const { return JsonObject().Add("0", base).Text(); }
};

struct Reader {
    const Json& base;

    Json At(int number) const { return base[std::to_string(number)]; }
    template <class Number>
    void operator()(int number, Number& value) const {
        const Json stored = At(number);
        // From member 7 on, a missing value leaves the field as it was: without member 9 the
        // refresh time stays at the default from ReadBase. Members 0 to 6 get no such leave and go
        // on to the conversion.
        if (number >= kOldest && stored.IsNull()) return;
        if constexpr (std::same_as<Number, int>)
            value = stored.Int();
        else
            value = static_cast<Number>(stored.Long());
    }
    void operator()(int number, std::string& text) const {
        if (const Json stored = At(number); !stored.IsNull()) text = stored.Text();
    }
    void operator()(int number, std::array<int, 4>& values) const {
        // Only the first of the four is asked for; without it the whole array stays as it is.
        if (At(number).IsNull()) return;
        for (int& value : values) value = At(number++).Int();
    }
    void operator()(int number, Balance<int> balance) const {
        std::array<int, 4> checks;
        for (int& check : checks) {
            const Json stored = At(number++);
            // One missing check is enough to keep the value that the town has so far. Nothing is
            // changed until the four have been read.
            if (stored.IsNull()) return;
            check = stored.Int();
        }
        balance.value = BalanceOf(checks, balance.value);
    }
    void operator()(int, Digest) const {}
};

void SettleBase(TownState& town) {
    town.worldExp = std::max(town.worldExp, 0);
    // Needs the experience from the line above, which can't be negative any more.
    town.worldLevel = DataHelper::WorldLevelByExp(town.worldExp);
    town.coin = std::max(town.coin, 0);
    town.diamond = std::max(town.diamond, 0);
    for (int& points : town.studyPoints) points = std::clamp(points, 0, 99999);
    town.missonRefreshTime = std::min(town.missonRefreshTime, Helper::Whole("Misson.Time"));
    // A town without a number gets one by its name. Then the text that belongs to the number
    // replaces the stored name, unless there is none.
    if (town.townNameId == -1) town.townNameId = Helper::FindNameId(town.townName);
    if (std::string known = Helper::FindNameStr(town.townNameId); !known.empty()) town.townName = std::move(known);
    town.townClassLevel = std::clamp(town.townClassLevel, 0, DataManager::Instance()->TownMaxLevel());
    // The limit lies 316224000 seconds after the last save, so lastSaveTime must have been read by
    // now.
    if (town.signInState < 0 || town.signInState > town.lastSaveTime + kLongAgo) town.signInState = 0;
}

std::string WriteBase(const DataManager& town) {
    Writer base;
    ForEachMember(town, base);
    return base.Text();
}

const Section kSections[] = {{SlotKey::Base, WriteBase, ReadBase}};

}  // namespace

void ReadBase(TownState& town, const Json& root) {
    // Set before the members are read, because an archive may lack member 9.
    town.missonRefreshTime = Helper::Whole("Misson.Time");
    for (const auto& [name, base] : root.Members()) ForEachMember(town, Reader{base});
    SettleBase(town);
}

std::span<const Section> BaseSections() {
    return kSections;
}

std::uint32_t BaseDigest(std::string_view base) {
    // Without a member 22, find gives npos and the whole text is hashed. The comma before that
    // member still belongs to the hashed part.
    const std::string_view hashed = base.substr(0, base.find("\"22\""));
    return XXH32(hashed.data(), hashed.size(), kDigestSeed);
}
