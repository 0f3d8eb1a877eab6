// Heroes who come on their own account: those whom the special recruitment finds, and the month's visitors, who are
// here to shop.
#include <algorithm>
#include <cmath>
#include <ranges>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Messages.h"
#include "Names.h"
#include "News.h"
#include "Places.h"
#include "Random.h"
#include "Recruits.h"
#include "Roster.h"
#include "UserData.h"
#include "nameConfig.h"

namespace {

// The list keeps the order at its front, so the tests for more than this number stop at four
// entries: the order and three finds.
constexpr std::size_t kMostFinds = 3;
constexpr int kSearchSeconds = 86400;
constexpr int kTalents = 3;
constexpr int kRounds = 3;  // each time that somebody looks

// At that moment. The order keeps the second at which its search began as its class; minus that second is an ended
// search.
void Search(int rounds, std::int64_t now) {
    // Does nothing unless a search is running and there is room. A find ends the search after
    // these rounds; without one it goes on until a whole day has passed since it began.
    std::vector<peopleInfo>& people = DataManager::Instance()->rsp;
    if (!Helper::IsCanRecruit()) return;
    bool found = false;
    for (int round = 0; round < rounds && people.size() <= kMostFinds; ++round) {
        std::vector<peopleInfo> finds;
        Helper::SpRecruitMatch(finds);
        for (const peopleInfo& find : finds) {
            if (people.size() > kMostFinds) break;
            MarkTalents(find);
            people.push_back(find);
            found = true;
        }
    }
    // Taken only after the finds have been added, because a growing vector moves its entries and
    // would leave an earlier reference dangling.
    std::int64_t& began = people.front().classId;
    if (!found && now - began < kSearchSeconds) return;
    // The sign marks the end and keeps the time: 5000 becomes -5000. From here on IsCanRecruit
    // answers false, so further calls of Search change nothing.
    began = -began;
    if (found || Helper::SearchFailed()) Events::Instance().Send(News::SearchEnded);
}

// A wish of 0 accepts any value. The difference is taken in 64 bits so that extreme values can't
// overflow it.
bool Near(int value, int wanted) {
    return wanted == 0 || std::abs(std::int64_t{value} - wanted) <= Helper::kRoughly;
}

}  // namespace

namespace Helper {

// Creates the order when the list is still empty, and gives it exactly three talent places, the
// new ones filled with 0. The reference points into the list and is lost when that grows.
peopleInfo& RecruitOrder() {
    std::vector<peopleInfo>& people = DataManager::Instance()->rsp;
    if (people.empty()) people.push_back({"", 0, kEitherGender, 1, 1, 0, {}, 0, 0});
    people.front().talents.resize(kTalents);
    return people.front();
}

// The choice of a gender costs 3000 and so does each wanted talent: one gender with two talents
// makes 9000. Wishes for age and level add nothing.
int RecruitOrderPrice() {
    constexpr int each = 3000;
    const peopleInfo& order = RecruitOrder();
    const auto talents = std::ranges::count_if(order.talents, [](int talent) { return talent > 0; });
    return each * static_cast<int>((order.gender != kEitherGender) + talents);
}

// With no time left the day is over for Search too, so this last look closes the search whether or
// not it finds somebody.
void EndSearchInTime() {
    if (IsCanRecruit() && SearchLeft() == 0) Search(kRounds, Clock::Seconds());
}

// A search begun at 100000 has 36400 seconds left at 150000. A cancelled or ended one has 0, as
// its start is not above zero.
int SearchLeft() {
    const std::int64_t began = RecruitOrder().classId;
    return began > 0 ? static_cast<int>(std::max<std::int64_t>(began + kSearchSeconds - Clock::Seconds(), 0)) : 0;
}

// A new town's order has 1 there, as if a search had been over for ages.
bool SearchFailed() {
    return DataManager::Instance()->rsp.size() == 1 && RecruitOrder().classId < -1;
}

// The first entry is skipped because its classId holds the time of the search and not a class.
int WaitingFinds() {
    return static_cast<int>(std::ranges::count_if(DataManager::Instance()->rsp | std::views::drop(1),
                                                  [](const peopleInfo& find) { return find.classId > 0; }));
}

// The price is asked first, which also makes sure that there is an order to keep when the list is
// cut to one entry. Earlier finds are dropped, and only then does the new day begin.
int StartSearch() {
    DataManager& town = *DataManager::Instance();
    if (!town.IsEnoughCoin(RecruitOrderPrice())) return kNoCoins;
    town.PayCoins(RecruitOrderPrice());
    town.rsp.resize(1);
    RecruitOrder().classId = Clock::Seconds();
    return 0;
}

// Zero stands for neither a running nor an ended search, so SearchFailed does not report it.
// Nothing is paid back here.
void CancelSearch() {
    DataManager::Instance()->rsp.resize(1);
    RecruitOrder().classId = 0;
}

bool HasSeenTalent(int talent) {
    return DataManager::GetFlag(DataManager::Instance()->talentSeenFlags, talent - kFirstTrait);
}

// Works only while no talent at all has been marked, so it fills the marks from the heroes once
// and leaves later ones alone.
void SeeTalentsOfHeroes() {
    if (DataManager::Instance()->talentSeenFlags != 0) return;
    for (const Hero* hero : EntityManager::Instance()->Heroes()) {
        peopleInfo person;
        for (const auto& [talent, value] : hero->talents) person.talents.push_back(talent);
        MarkTalents(person);
    }
}

// Gender, age and level must all fit, where wished for, but one of the wanted talents is enough.
// The order's exp holds a level, which is why the candidate's experience is converted before the
// two are compared.
void SpRecruitMatch(const peopleInfo& candidate, const peopleInfo& order, std::vector<peopleInfo>& out) {
    const auto wanted = [](int talent) { return talent > 0; };
    const auto has = [&](int talent) { return talent > 0 && std::ranges::count(candidate.talents, talent); };
    if ((order.gender == kEitherGender || order.gender == candidate.gender) && Near(AgeOf(candidate), order.ageMonth) &&
        Near(DataHelper::HeroLevelByExp(static_cast<float>(candidate.exp)), order.exp) &&
        (std::ranges::none_of(order.talents, wanted) || std::ranges::any_of(order.talents, has)))
        out.push_back(candidate);
}

void SpRecruitMatch(std::vector<peopleInfo>& out) {
    const peopleInfo& order = DataManager::Instance()->rsp.front();
    // Age and level alone are not enough to search by: without a gender or a talent nobody is
    // rolled.
    if (order.gender == kEitherGender && std::ranges::all_of(order.talents, [](int talent) { return talent == 0; }))
        return;
    std::vector<peopleInfo> rolled;
    DataHelper::AdventurersAppearQualityRate(0, rolled, false);
    for (const peopleInfo& candidate : rolled) SpRecruitMatch(candidate, order, out);
}

bool IsCanRecruit() {
    const auto& people = DataManager::Instance()->rsp;
    return !people.empty() && people.size() <= kMostFinds && people.front().classId > 0;
}

}  // namespace Helper

void DataManager::SpRecruitNewDay(int rounds) {
    Search(rounds, Clock::Seconds());
}

// At each full hour of the search that came meanwhile, so that nothing is lost of short absences.
void DataManager::SpRecruitOffline(int seconds) {
    constexpr int hour = 3600;
    if (!Helper::IsCanRecruit()) return;
    // The start is copied because Search negates the one in the list as soon as it ends, while the
    // loop still counts from it.
    const std::int64_t began = rsp.front().classId, searched = Clock::Seconds() - began;
    // After 10000 seconds of searching, 8000 of them away, 2000 lie before the absence. The loop
    // then looks at the first and second full hour, each with its own time as the present.
    const std::int64_t before = std::max<std::int64_t>(searched - seconds, 0);
    for (std::int64_t full = before / hour + 1; full <= searched / hour; ++full) Search(kRounds, began + full * hour);
}

void DataManager::AddVisitor() {
    // With a townClassLevel of 2 this gives 13 to 15 visitors. The stored bonus is a percentage on
    // top, and it is reset below so that it counts for one arrival only.
    int count = Random::Int(3, 5) + 5 * townClassLevel;
    if (const int more = UserData::GetIntValue(SlotKey::GalaVisitors, 0); more >= 1)
        count += Random::Whole(static_cast<float>(count) * static_cast<float>(more) / 100);
    UserData::SetIntValue(SlotKey::GalaVisitors, 0);
    std::vector<peopleInfo> people;
    while (static_cast<int>(people.size()) < count) DataHelper::AdventurersAppearQualityRate(0, people, false);
    // A roll can add more people than are still needed, so the surplus is cut off.
    people.resize(count);

    EntityManager& heroes = *EntityManager::Instance();
    for (int i = 0; i < count; ++i) {
        std::unique_ptr<Hero> hero = heroes.MakeHero(1);
        peopleInfo& person = people[i];
        person.nameId = nameConfig::Visitor;
        person.name = Helper::FindNameStr(nameConfig::Visitor, person.gender);
        const int level = Random::Int(worldLevel / 2, worldLevel);
        person.exp = DataHelper::HeroTotalExpByLev(level);
        hero->UpdateBaseInfo(person);
        hero->stationMark = Hero::Visitor;
        hero->coin = 999999999;
        // From level 31 he gets one of the eight classes listed, from 11 to 30 one of 2 to 5.
        // Below that the class stays as it is.
        if (hero->level >= 31) {
            constexpr int classes[] = {21, 22, 31, 32, 41, 42, 51, 52};
            hero->classId = classes[Random::Int(0, 7)];
        } else if (hero->level >= 11) {
            hero->classId = Random::Int(2, 5);
        }
        // Places that don't take visitors are marked as done at once, so that they don't remain
        // open on his round.
        hero->ResetVisitMap();
        for (auto& [location, done] : hero->visitMap)
            if (!PlaceAt(location).visitors) done = 1;
        hero->SetTmpWaitingTime(Helper::ArrivalDelay(i));
        // Ownership passes to the EntityManager here, so everything has to be set on the hero
        // before.
        heroes.RegisterEntity(std::move(hero), true);
    }
    Events::Instance().Send(News::VisitorsArrived, count);
}
