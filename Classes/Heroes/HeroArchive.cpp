// A hero's record: the text under "hero" and his id in the open slot. What the tables don't know any more is left out
// of it. Older records are shorter, and what is out of range in one is set right where it is read.
#include <algorithm>

#include "DataHelper.h"
#include "DataManager.h"
#include "Groups.h"
#include "Hero.h"
#include "Layers.h"
#include "Names.h"
#include "Places.h"
#include "Random.h"
#include "Recruits.h"
#include "SlotKeys.h"
#include "TownMap.h"
#include "UserData.h"
#include "heroConfig.h"
#include "itemConfig.h"
#include "skillConfig.h"

namespace {

// A record's age shows in how many single values it holds, and the limits in Load count them in
// the order of ForEachValue. The first 19 end with look; a shorter list makes Load throw.
constexpr int kLeastValues = 19;  // of the oldest records
constexpr int kMostCoins = 999999;
constexpr std::size_t kOfferedSkills = 3;

// The position here is the stored code less one, so a reordering would give records already
// written another trip. kTripPlaces runs in step: the same index names the place that stands for
// the trip when a record has no usable code.
constexpr const State<Hero>* kTrips[] = {&OutBattle, &BackOutBattle, &OutDuplicate};  // codes 1 to 3
constexpr int kTripPlaces[] = {Location::Wild, Location::WayBack, Location::Dungeon};

template <class Float>
struct Hundredths {  // keeps two decimals; all other floats lose theirs
    Float& value;
};

// The single values in their order.
template <class Record, class Name, class Keep>
void ForEachValue(Record& hero, Name& name, Keep keep) {
    // Saving and loading both run through this one list, and a value is known by its position
    // alone. A new one can only go at the end, or it would shift what older records hold after it.
    // battleCounters takes one place per entry, so its size is part of the format too.
    keep(hero.location);
    keep(hero.prevLocation);
    keep(name);
    keep(hero.gender);
    keep(hero.classId);
    keep(hero.quality);
    keep(hero.battleAction);
    keep(hero.mapLayer);
    keep(hero.stationMark);
    keep(hero.food);
    keep(hero.fatigue);
    keep(hero.exp);
    keep(hero.coin);
    keep(hero.reputation);
    keep(hero.squareTime);
    keep(hero.eventTime);
    keep(hero.churchTime);
    keep(hero.waitTime);
    keep(hero.look);
    keep(hero.spId);
    keep(hero.expedition);
    keep(hero.attention);
    keep(Hundredths{hero.tmpWaitingTime});
    keep(hero.nameId);
    keep(hero.customName);
    keep(hero.recordFlag);
    keep(hero.age);
    keep(hero.moodPoint);
    keep(hero.targetLocation);
    for (auto& counter : hero.battleCounters) keep(counter);
    keep(hero.reviveFee);
    keep(hero.worldExpGiven);
    keep(hero.birthMonth);
}

// The game goes on counting from what is stored, so it stays far away from the end of an int.
int Countable(int number) {
    // An int ends a little above 2147 million, so a stored 2000000000 comes back as 1000000000,
    // with more than that again left to count up in.
    constexpr int most = 1000000000;
    return std::clamp(number, -most, most);
}

struct Writer {
    JsonArray values;
    void operator()(const std::string& text) { values.Add(text); }
    void operator()(double number) { values.Add(Cut(number)); }
    void operator()(Hundredths<const float> number) { values.Add(Cut(number.value * 100)); }
};

struct Reader {
    const Json& values;
    // When the list runs out, the remaining fields are left as they are. That is how a short old
    // record loads: the hero keeps his defaults for what it lacks.
    int size = values.Size(), next = 0;
    bool HasNext() const { return next < size; }
    void operator()(std::string& text) {
        if (HasNext()) text = Helper::ReadName(values[next++].Text());
    }
    template <class Number>
    void operator()(Number& number) {
        if (HasNext()) number = static_cast<Number>(Countable(values[next++].Int()));
    }
    void operator()(Hundredths<float> number) {
        if (HasNext()) number.value = static_cast<float>(values[next++].Int()) / 100;
    }
};

int Positive(int number) {
    return Cut(std::abs(static_cast<double>(number)));
}

// The map becomes one flat list in key order: 5 with 2 and 9 with 1 give 5, 2, 9, 1. Entries that
// fail the test are left out of the list but stay in the map.
template <class Wanted>
Groups::Numbers Select(const std::map<int, int>& pairs, Wanted wanted) {
    Groups::Numbers numbers;
    for (const auto& [key, value] : pairs)
        if (wanted(key, value)) numbers.insert(numbers.end(), {key, value});
    return numbers;
}

bool IsGift(int id, int = 0) {
    return giftConfigMgr::Instance().Find(id);
}

bool IsSkill(int code, int) {
    return !skillConfigMgr::Instance().Group(skillConfig::IdOf(code)).empty();
}

// The key is the first row of a family and ends in 1; the level counts on from it. Skill 121 at
// level 3 needs row 123 in the gift table.
bool IsStudied(int skill, int level) {
    return skill % 10 == 1 && level >= 1 && level <= 3 && IsGift(skill + level - 1);
}

bool IsGood(int key, int count) {
    if (count < 1) return false;
    if (DataHelper::IsMaterial(key)) return key != materialConfig::Coins && DataHelper::FindMaterial(key);
    return itemConfig::QualityOf(key) <= 5 && itemConfigMgr::Instance().Find(itemConfig::IdOf(key));
}

// Slots count from 0 and parts from 1, so an item of part 3 belongs in slot 2 and is dropped from
// any other.
bool IsWorn(int slot, int itemKey) {
    const itemConfig* item = itemKey < 1 ? nullptr : itemConfigMgr::Instance().Find(itemConfig::IdOf(itemKey));
    return item && slot == item->part - 1;
}

template <class Wanted>
void Read(std::map<int, int>& pairs, const Json& array, Wanted wanted) {
    Groups::IntoMap(pairs, Groups::ReadLongs(array));
    std::erase_if(pairs, [&](const auto& pair) { return !wanted(pair.first, pair.second); });
}

void ReadGoods(std::map<int, int>& goods, const Json& array) {
    Read(goods, array, IsGood);
    for (auto& [key, count] : goods) count = std::min(count, DataHelper::kMostOfOne);
}

// Copies as many entries as both sides have: four numbers set the first four of six and leave the
// last two alone, and surplus numbers are ignored.
template <class Number, std::size_t size>
void ReadSome(std::array<Number, size>& into, const Json& array) {
    const Groups::Numbers numbers = Groups::Read(array);
    for (std::size_t i = 0; i < std::min(numbers.size(), size); ++i)
        into[i] = static_cast<Number>(Countable(numbers[i]));
}

int TripCode(const State<Hero>* trip) {
    const auto found = std::ranges::find(kTrips, trip);
    return found == std::end(kTrips) ? -1 : static_cast<int>(found - kTrips) + 1;
}

// TripCode writes -1 for no trip, and codes outside 1 to 3 fall back on the location: in the
// Dungeon, index 2 of kTripPlaces, he gets OutDuplicate, at the Inn null.
const State<Hero>* TripOf(int code, int location) {
    if (code >= 1 && code <= 3) return kTrips[code - 1];
    const auto place = std::ranges::find(kTripPlaces, location);
    return place == std::end(kTripPlaces) ? nullptr : kTrips[place - kTripPlaces];
}

// Gender and classId must be settled before this, since the limits of look and fatigue are looked
// up by them.
void SettleValues(Hero& hero, bool hasMonth) {
    const DataManager& town = *DataManager::Instance();
    hero.age = std::min(hero.age, Hero::MostAge);
    if (hero.age <= 0) {
        hero.age = Random::Int(12, 50);
        const int month = Random::Int(1, 12);
        if (!hasMonth) hero.birthMonth = month;
    }
    hero.birthMonth = std::clamp(hero.birthMonth, 1, 12);
    hero.look = std::clamp(hero.look, 1, Helper::SkinCount(hero.gender));
    hero.quality = std::clamp(hero.quality, 1, 5);
    hero.moodPoint = std::clamp(hero.moodPoint, 0, Hero::MostMood);
    hero.coin = std::clamp<std::int64_t>(hero.coin, 0, kMostCoins);
    hero.reputation = std::max(hero.reputation, 0);
    hero.exp = std::clamp<std::int64_t>(hero.exp, town.heroMinExp, town.heroMaxExp);
    hero.CalHeroLevel(hero.exp);
    hero.fatigue = std::min(hero.fatigue, DataHelper::FatigueMax(hero.classId));
    if (forceConfigMgr::Instance().Group(MapLayer::Area(hero.mapLayer)).empty()) hero.mapLayer = HeroRecord().mapLayer;
}

// The newer map2 lists just the places already visited, so 8, 23 marks the Guild and the Pub as
// done; the older map holds pairs of place and mark. Either is laid over what ResetVisitMap sets
// up, so the reset has to come first.
void ReadWay(Hero& hero, const Json& record) {
    hero.ResetVisitMap();
    if (record.Has("map2")) {
        for (int location : Groups::Read(record["map2"])) hero.visitMap[location] = 1;
    } else {
        Groups::ForEach(Groups::Read(record["map"]), 2, [&](auto pair) { hero.visitMap[pair[0]] = pair[1]; });
    }
    hero.path = Groups::Read(record["path"]);
    // One point outside the town map discards the whole path, not just that point.
    if (std::ranges::any_of(hero.path, [](int point) { return point < 0 || point >= TownMap::Points; }))
        hero.path.clear();
    if (const Json move = record["move"]; !move.IsNull()) {
        const auto at = [&](int i) { return static_cast<float>(move[i].Int()); };
        hero.moveFrom = {at(0), at(1)};
        hero.moveDelta = {at(2), at(3)};
        hero.moveDuration = at(4) / 100;
        hero.moveElapsed = at(5) / 100;
        hero.moveDelay = at(6) / 100;
    }
}

// Needs location to be read already, for TripOf. A team list of fewer than four numbers is
// ignored, and teamPos changes only if tpos is there, which Save writes for a leader alone.
void ReadTeam(Hero& hero, const Json& record) {
    hero.memberIds = Groups::Read(record["member"]);
    if (const Groups::Numbers team = Groups::Read(record["team"]); team.size() >= 4) {
        hero.teamId = team[0];
        hero.teamIndex = team[1] == -1 ? -1 : std::clamp(team[1], 0, 8);
        hero.battleResult = team[2];
        hero.tripState = TripOf(team[3], hero.location);
    }
    if (const Groups::Numbers place = Groups::Read(record["tpos"]); place.size() >= 2)
        hero.teamPos = {static_cast<float>(place[0]) / 100, static_cast<float>(place[1]) / 100};
}

void ReadGoods(Hero& hero, const Json& record) {
    ReadGoods(hero.bag, record["hbag"]);
    Read(hero.equipment, record["equ"], IsWorn);
    ReadGoods(hero.tradeBag, record["tbag"]);
    ReadGoods(hero.tradeMap, record["trade"]);
    ReadSome(hero.equState, record["equst"]);
    ReadSome(hero.equHp, record["equhp"]);
    hero.FreshTradeMap(true);
}

void ReadAbilities(Hero& hero, const Json& record) {
    Read(hero.talents, record["talent"],
         [&](int id, int) { return IsGift(id) && (hero.IsSpecial() || id / 100 != 99); });
    Read(hero.skills, record["skill"], IsStudied);
    Read(hero.battleSkills, record["oskill"], IsSkill);
    hero.studyRecord = Groups::Read(record["sRecord"]);
    // A row may be stored negative and keeps its sign; only the lookup uses the absolute value.
    // Countable comes first because std::abs can't take the lowest int. Unknown rows go before the
    // cut to three, so they take no place from known ones.
    std::erase_if(hero.studyRecord, [](int row) { return !IsGift(std::abs(Countable(row))); });
    if (hero.studyRecord.size() > kOfferedSkills) hero.studyRecord.resize(kOfferedSkills);
    if (const Groups::Numbers course = Groups::Read(record["training_"]); course.size() >= 3) {
        hero.trainSlot = course[0];
        hero.trainId = course[1];
        hero.trainTime = static_cast<float>(course[2]) / 100;
    }
    ReadSome(hero.trainParams, record["train_"]);
    // ReadSome delivers hundredths. The division runs over the whole array, so entries that the
    // list did not reach have to be 0 beforehand.
    for (float& points : hero.trainParams) points /= 100;
    if (const Json god = record["pray"]; god.Size() >= 1) hero.prayId = god[0].Int();
}

}  // namespace

void Hero::Save() {
    exp = std::max<std::int64_t>(exp, 0);
    coin = std::max<std::int64_t>(coin, 0);
    reputation = std::max(reputation, 0);
    // A name without a row is looked up once more. If a row is found, the text is stored empty and
    // Load makes the name from nameId; if not, the text itself has to be kept.
    if (nameId == 0) nameId = Helper::FindNameId(name, gender);
    const std::string unknown = nameId == 0 ? name : "";  // known ones follow the language

    Writer info;
    // as_const gives the const Hundredths that Writer accepts. std::ref is needed because
    // ForEachValue takes keep by value: a copy would collect the values and leave info empty.
    ForEachValue(std::as_const(*this), unknown, std::ref(info));
    Groups::Numbers visited, training;
    for (const auto& [location, done] : visitMap)
        if (location >= 1 && done >= 1) visited.push_back(location);
    for (float points : trainParams) training.push_back(Cut(points * 100));

    JsonObject record;
    record.Add("info", info.values)
        .Add("map2", visited)
        .Add("path", path)
        .Add("team", std::array{teamId, teamIndex, battleResult, TripCode(tripState)})
        .Add("member", memberIds)
        .Add("talent", Select(talents, IsGift))
        .Add("skill", Select(skills, IsStudied))
        .Add("sRecord", studyRecord)
        .Add("oskill", Select(battleSkills, IsSkill))
        .Add("hbag", Select(bag, IsGood))
        .Add("equ", Select(equipment, IsWorn))
        .Add("equst", equState)
        .Add("equhp", equHp)
        .Add("tbag", Groups::FromMap(tradeBag))
        .Add("move", std::array{Cut(moveFrom.x), Cut(moveFrom.y), Cut(moveDelta.x), Cut(moveDelta.y),
                                Cut(moveDuration * 100), Cut(moveElapsed * 100), Cut(moveDelay * 100)})
        .Add("training_", std::array{trainSlot, trainId, Cut(trainTime * 100)})
        .Add("train_", training)
        .Add("pray", std::array{prayId});
    if (teamId == id) record.Add("tpos", std::array{Cut(teamPos.x * 100), Cut(teamPos.y * 100)});
    record.Add("trade", Select(tradeMap, [](int, int count) { return count >= 1; }))
        .Add("log", logCounters)
        .Add("friends", friends);

    UserData::SetStringValue(HeroKey(id).c_str(), JsonObject().Add(std::to_string(id), record).Text(), true);
}

void Hero::Load(const Json& record) {
    const auto members = record.Members();  // one, named by whoever wrote it
    if (members.empty()) throw JsonError("JSON: this is no hero");
    const Json hero = members.back().second, info = hero["info"];
    if (info.Size() < kLeastValues) throw JsonError("JSON: a hero is more than this");
    ForEachValue(*this, name, Reader{info});
    gender = gender > 0;
    classId = Positive(classId);
    if (!heroConfigMgr::Instance().Find(classId)) classId = 1;
    // FollowStory can replace the quality. A hero who had risen higher keeps his own: a stored 4
    // against 3 from the story stays 4.
    const int risenTo = quality;
    if (FollowStory()) {
        quality = std::max(quality, risenTo);
    } else {
        spId = -1;
        // The oldest records know him by the text of his name alone.
        nameId = info.Size() >= 24 ? Positive(nameId) : Helper::FindNameId(name, gender);
        // The table's text replaces the stored one, so the name follows the language. If there is
        // none, nameId goes to 0 and the stored text stays, which makes the next Save look it up
        // again.
        if (std::string known = Helper::FindNameStr(nameId, gender); !known.empty())
            name = std::move(known);
        else
            nameId = 0;
    }
    SettleValues(*this, info.Size() >= 35);
    ReadWay(*this, hero);
    ReadTeam(*this, hero);
    ReadGoods(*this, hero);
    ReadAbilities(*this, hero);
    ReadSome(logCounters, hero["log"]);
    logCounters[Tally::Defeats] = std::min(logCounters[Tally::Defeats], logCounters[Tally::Departures]);
    ReadSome(friends, hero["friends"]);
    // What follows from the fields above is worked out last. Food is capped after UpdateAttr, and
    // the state machine is taken up when everything else is in place.
    ResetBattleSkills();
    UpdateAttr();
    food = std::min(food, static_cast<float>(GetMaxFood()));
    LoadFSMState();
}
