/*
 * Answers questions about levels, experience, teams and goods from the configuration tables. A
 * constant is found by name, and for a series its value is the number of a group in the series
 * table, where the level picks the row. The experience functions share Curve, TotalExp and LevelOf
 * and differ in the curve they name. The filters share PartOf, which classifies one key, and
 * Sorted, which groups a whole list or map by that class.
 */
#include "DataHelper.h"

#include <algorithm>

#include "Clock.h"
#include "DataManager.h"
#include "Maths.h"
#include "Messages.h"
#include "buildingConfig.h"
#include "constvalueConfig.h"
#include "itemConfig.h"
#include "seriesConfig.h"

namespace Helper {

float Constant(std::string_view name) {
    return constvalueConfigMgr::Instance()[name].value;
}

int Whole(std::string_view constant) {
    return Cut(Constant(constant));
}

// Two lookups: the constant gives the number of the series, and the level gives the row in it.
float Series(std::string_view constant, int level) {
    return seriesConfigMgr::Instance().At(Whole(constant), level).value;
}

std::string GetBuildName(int building) {
    return std::string(buildingConfigMgr::Instance().At(building, 1).name);
}

std::string NotBuilt(int building) {
    constexpr int noneYet = 2354;
    return TextFromCode(noneYet, GetBuildName(building));
}

int GetDays(std::int64_t seconds) {
    const std::tm day = Clock::Local(seconds);
    return day.tm_yday + 365 * day.tm_year;
}

}  // namespace Helper

namespace {

using Helper::Constant;
using Helper::Whole;

constexpr const char* kHeroExp = "Adventurers.Exp";
constexpr const char* kWorldExp = "World.Exp";
constexpr int kOrdinary = 1;  // trade class of the materials that everybody deals in

std::span<const seriesConfig> Curve(const char* constant) {
    return seriesConfigMgr::Instance().Group(Whole(constant));
}

// The sum is cut after each step, not once at the end: steps of 10.5 and 20.5 give 10 and then 30,
// not 31.
int TotalExp(const char* curve, int level) {
    int sum = 0;
    for (const seriesConfig& step : Curve(curve))
        if (step.level >= 1 && step.level <= level) sum = Cut(static_cast<float>(sum) + step.value);
    return sum;
}

// Takes each step that the experience covers off it and answers the last one's level. The first level costs nothing
// to be at.
int LevelOf(const char* curve, float exp) {
    // With steps of 0, 100 and 200, an experience of 250 pays 0 and 100; the 150 left don't cover
    // 200, so the answer is level 2. An empty curve, or less than the first step, gives level 1.
    const auto steps = Curve(curve);
    if (steps.empty() || exp < steps.front().value) return 1;
    auto step = steps.begin();
    for (exp -= step->value; step + 1 != steps.end() && exp >= (step + 1)->value; exp -= step->value) ++step;
    return step->level;
}

template <class Parts>
int PartOf(int itemKey, Parts equipment) {
    // Materials are sorted out first, so only other keys are asked for a part. A material that
    // isn't in the table gives -1, like one of another trade class.
    if (DataHelper::IsMaterial(itemKey)) {
        const materialConfig* material = DataHelper::FindMaterial(itemKey);
        return material && material->tradeClass == kOrdinary ? 9 : -1;
    }
    return equipment(itemConfig::Of(itemKey).part);
}

template <class Sort>
std::map<int, ShopItems> Sorted(const ShopItems& items, SaleFlag flag, Sort sort) {
    // Goods with a negative saleTime are left out. Within a group they keep the order of the list,
    // and a group without goods has no entry at all.
    std::map<int, ShopItems> sorted;
    for (const ShopItem& item : items)
        if (item->saleTime >= 0 && item->flag == flag) sorted[sort(item->itemKey)].push_back(item);
    return sorted;
}

template <class Sort>
std::map<int, std::map<int, int>> Sorted(const std::map<int, int>& counts, Sort sort) {
    // Counts of 0 or less are dropped, so a group may be missing here as well.
    std::map<int, std::map<int, int>> sorted;
    for (const auto& [key, count] : counts)
        if (count > 0) sorted[sort(key)].emplace(key, count);
    return sorted;
}

}  // namespace

namespace Helper {

// Changes the caller's number. With steps of 0, 100 and 200, an exp of 250 answers level 2 and
// leaves 150, the progress towards the next level.
int Exp2Level(int& exp) {
    int level = 1;
    for (const seriesConfig& step : Curve(kHeroExp)) {
        if (static_cast<float>(exp) < step.value) break;
        exp = Cut(static_cast<float>(exp) - step.value);
        level = step.level;
    }
    return level;
}

int Level2Exp(int level) {
    return TotalExp(kHeroExp, level);
}

int GetLevelExp(int level) {
    const seriesConfig* step = seriesConfigMgr::Instance().Find(Whole(kHeroExp), level);
    // A missing level needs -1, because 0 could be the true cost of a step.
    return step ? Cut(step->value) : -1;
}

}  // namespace Helper

namespace DataHelper {

int HeroTotalExpByLev(int level) {
    return TotalExp(kHeroExp, level);
}
int WorldTotalExpByLev(int level) {
    return TotalExp(kWorldExp, level);
}
int HeroLevelByExp(float exp) {
    return LevelOf(kHeroExp, exp);
}
int WorldLevelByExp(float exp) {
    // The curve may have more steps than the town may climb, so the result is capped.
    return std::min(LevelOf(kWorldExp, exp), DataManager::worldMaxLevel);
}

int HeroSkillPointByExp(float exp) {
    // With a giftLvMin of 10 and a giftPerLv of 5, level 9 has no point, level 10 has 1, level 19
    // has 2 (2.8 cut) and level 20 has 3.
    const int beyond = HeroLevelByExp(exp) - Whole("Adventurers.giftLvMin");
    return beyond < 0 ? 0 : Cut(static_cast<float>(beyond) / Constant("Adventurers.giftPerLv") + 1);
}

int HeroSkillPointUsed(std::map<int, int>& skills) {
    int used = 0;
    // The clamped level is written back into the caller's map before it is added: levels 0, 2 and
    // 5 become 1, 2 and 3, and the answer is 6.
    for (auto& [skill, level] : skills) used += level = std::clamp(level, 1, 3);
    return used;
}

// At least a minute is paid, and a part of a diamond as a whole one.
int FastBuilding(int secondsLeft) {
    const float minutes = std::max(static_cast<float>(secondsLeft) / 60.0f, 1.0f);
    const auto rate = static_cast<float>(Whole("World.TimeToToken"));
    // 90 seconds at a rate of 3 make 4.5, then 5.499, and cost 5. A whole result such as 6 stays
    // 6.
    return Cut(minutes * rate + 0.999f);
}

int RecruitTime() {
    return Whole("World.ReFreshLandTime");
}

int GetTeamCount(int townHallLevel) {
    // Without a town hall there are no teams, and the series isn't asked.
    return townHallLevel < 1 ? 0 : Cut(Helper::Series("world.GarrisonTeamNumE", townHallLevel));
}

int GetOpenTeamCount() {
    return GetTeamCount(DataManager::Instance()->BuildingLevel(Building::TownHall));
}

int FatigueMax(int classId) {
    switch (classId) {
        case 2:
        case 51:
        case 52:
            return 120;
        case 3:
        case 4:
            return 80;
        case 5:
            return 90;
        case 21:
        case 22:
            return 150;
        default:
            // Every class not named above.
            return 100;
    }
}

std::string getCurrentTime(const char* format) {
    return Clock::Text(Clock::Seconds(), format);
}

int FilterItems(int itemKey) {
    return PartOf(itemKey, [](int part) {
        // Indexed by the part, so the entry at 0 is only a filler. The range is tested before the
        // lookup, since another part would read outside the array.
        constexpr int category[] = {-1, 0, 1, 1, 1, 2, 2};
        return part >= 1 && part <= 6 ? category[part] : -1;
    });
}

int FilterItems2(int itemKey) {
    return PartOf(itemKey, [](int part) { return part; });
}

std::map<int, ShopItems> FilterItems(const ShopItems& items, SaleFlag flag) {
    // The lambda is needed because FilterItems is overloaded: its bare name wouldn't tell the
    // template which one is meant.
    return Sorted(items, flag, [](int key) { return FilterItems(key); });
}
std::map<int, ShopItems> FilterItems2(const ShopItems& items, SaleFlag flag) {
    return Sorted(items, flag, [](int key) { return FilterItems2(key); });
}
std::map<int, std::map<int, int>> FilterItems(const std::map<int, int>& counts) {
    return Sorted(counts, [](int key) { return FilterItems(key); });
}
std::map<int, std::map<int, int>> FilterItems2(const std::map<int, int>& counts) {
    return Sorted(counts, [](int key) { return FilterItems2(key); });
}

}  // namespace DataHelper
