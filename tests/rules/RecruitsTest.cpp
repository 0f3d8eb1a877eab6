/*
 * Checks how candidates are rolled, named, sought and hired. Those in the pub lie in town.rRecord;
 * town.rsp holds the search order in its first place and the finds behind it, both as peopleInfo.
 * An order uses some fields differently: classId holds the start time, negated once the search has
 * ended, exp the wanted level and ageMonth the wanted age in years. A hired candidate becomes a
 * hero, while visitors join the list of heroes without being counted as townsmen.
 */
#include "Recruits.h"

#include "Names.h"
#include "Text.h"
#include "TownTest.h"
#include "buildingConfig.h"
#include "giftConfig.h"
#include "nameConfig.h"
#include "npcbufferConfig.h"

// The names expected below are in the language set here. The setting is made by a free function
// and not through the town, so the destructor puts it back for the tests that follow.
struct RecruitsTest : TownTest {
    RecruitsTest() { SetTextLanguage(2); }
    ~RecruitsTest() override { SetTextLanguage(0); }
    static int LevelOf(const peopleInfo& person) { return DataHelper::HeroLevelByExp(static_cast<float>(person.exp)); }
};

TEST_F(RecruitsTest, ACandidateIsDrawnTraitByTrait) {
    Random::Script({1,                                             // one candidate
                    0,  1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0,  // a trait of each group
                    30, 6, 1, 0, 7, 2, 2, 1, 1, 0, 9, 5});         // the second trait comes once only
    // The roll appends to the list, so the empty entry stays first and hers is rolled[1].
    std::vector<peopleInfo> rolled(1);
    DataHelper::AdventurersAppearQualityRate(0, rolled, true);
    EXPECT_EQ(Random::Scripted(), 0);
    ASSERT_EQ(rolled.size(), 2);
    const peopleInfo& her = rolled[1];
    // The draws 30 and 6 become an ageMonth of 3006, which is 30 years and 6 months.
    EXPECT_EQ(her.name, "Olivia·Smith");
    EXPECT_EQ(std::tie(her.nameId, her.gender, her.classId, her.quality, her.skin, her.ageMonth),
              std::tuple(1, 1, 1, 3, 7, 3006));
    EXPECT_EQ(her.talents, (std::vector{9005, 9001}));
    EXPECT_EQ(LevelOf(her), 5);
    // One bit for each trait seen, counted from 9001: 9001 sets bit 0 and 9005 bit 4.
    EXPECT_EQ(town.talentSeenFlags, 0b10001);
    EXPECT_EQ(GetAniFileName(her), "hero011");
    EXPECT_EQ(GetTxBFileName(her), "hero0117_b.png");
    EXPECT_EQ(GetAniFileName({"", -7}), "sphero07");
}

TEST_F(RecruitsTest, AGoodPubAttractsTheExperienced) {
    // The levels met must touch both ends of the range, not merely stay inside, hence the 3000
    // rolls. Research lifts a pub of level 2 from the range 1 to 10 to the range 5 to 15.
    for (const auto& [pub, researched, lowest, highest] :
         {std::tuple{0, false, 1, 5}, {2, false, 1, 10}, {2, true, 5, 15}, {9, false, 5, 35}}) {
        town.build[17] = {pub};
        town.townup.clear();
        if (researched) town.townup[Research::RecruitLevel] = 0;
        std::set<int> levels;
        std::vector<peopleInfo> people;
        for (int i = 0; i < 3000; ++i) {
            std::vector<peopleInfo> rolled;
            DataHelper::AdventurersAppearQualityRate(i % 2, rolled, false);
            people.insert(people.end(), rolled.begin(), rolled.end());
        }
        for (const peopleInfo& each : people) {
            levels.insert(LevelOf(each));
            // The class follows from the level: at most 1 up to level 10, from 2 to 20 up to level
            // 30, and above 20 from level 31.
            EXPECT_EQ(each.classId > 20, LevelOf(each) >= 31);
            EXPECT_EQ(each.classId > 1, LevelOf(each) >= 11);
            std::set<int> groups;
            for (int talent : each.talents) groups.insert(giftConfigMgr::Instance()[talent].exclusionGroup);
            EXPECT_EQ(groups.size(), each.talents.size());
            EXPECT_LE(groups.size(), 3);
            EXPECT_LE(each.quality, 4);
        }
        EXPECT_EQ(*levels.begin(), lowest) << pub;
        EXPECT_EQ(*levels.rbegin(), highest) << pub;
        EXPECT_EQ(DataHelper::LowestRecruitLevel(), lowest);
        EXPECT_EQ(DataHelper::HighestRecruitLevel(), highest);
    }
    EXPECT_EQ(town.talentSeenFlags, 0);
}

TEST_F(RecruitsTest, NobodyTakesTheNameOfATownsmanOrOfWhoMayBecomeOne) {
    const auto named = [](int row) { return peopleInfo{Helper::FindNameStr(row, 0), row}; };
    AddHero(1).name = "Liam·Smith";
    town.rRecord = {named(2)};
    town.rsp = {{}, named(4)};
    // Draws count from 0 and rows from 1: row 1 belongs to the hero, 2 to a candidate and 4 to a
    // find, so the last draw, 2, gives the free row 3.
    Random::Script({0, 1, 3, 2});
    peopleInfo person;
    town.CreateHeroName(person);
    EXPECT_EQ(person.name, "Oliver·Johnson");
    EXPECT_EQ(person.nameId, 3);
    person.name = "Somebody";
    town.CreateHeroName(person);
    EXPECT_EQ(person.name, "Somebody");

    // Adding 100 keeps the new ids clear of hero 1. With each name taken, the search for a free
    // one must still come to an end.
    for (const nameConfig& row : nameConfigMgr::Instance()) AddHero(100 + row.id).name = Helper::FindNameStr(row.id, 0);
    person.name.clear();
    town.CreateHeroName(person);
    EXPECT_FALSE(person.name.empty()) << "when all are taken, one comes again";
}

TEST_F(RecruitsTest, NoTwoOfThoseWhoComeTogetherHaveTheSameName) {
    // The same list goes into each call, so that a newcomer can be compared with those already in
    // it; none of them is put into the town.
    std::vector<peopleInfo> people;
    while (people.size() < 100) DataHelper::AdventurersAppearQualityRate(1, people, false);
    std::set<std::string> names;
    for (const peopleInfo& person : people) names.insert(person.name);
    EXPECT_EQ(names.size(), people.size());
}

TEST_F(RecruitsTest, TheTownHasRoomForMoreAsItGrows) {
    const int first = DataHelper::MaxPeople();
    UserData::SetIntValue("extra1", 3);
    UserData::SetIntValue("extra2", 2);
    town.townClassValues[static_cast<int>(townclassConfig::BonusKind::Heroes)] = 10;
    // 3 + 2 + 10 = 15 more, and the same sum is found under "extra" afterwards.
    EXPECT_EQ(DataHelper::MaxPeople(), first + 15);
    EXPECT_EQ(UserData::GetIntValue("extra", 0), 15);
    town.build[1] = {2};
    EXPECT_GT(DataHelper::MaxPeople(), first + 15);
}

TEST_F(RecruitsTest, AnOrderFitsWhoIsNearEnough) {
    // The person is 30 years old and of level 10. An age of 25 and a level of 15 are 5 away and
    // fit; 24, 36 and 16 are 6 away and do not. A 0 asks for nothing, and one shared trait is
    // enough.
    const peopleInfo person{"", 1, 0, 1, 1, 1, {9001, 9004}, DataHelper::HeroTotalExpByLev(10), 3006};
    const struct {
        int gender, age, level;
        std::vector<int> talents;
        bool fits;
    } orders[] = {{2, 0, 0, {}, true},           {0, 25, 15, {0, 0, 0}, true},
                  {1, 0, 0, {}, false},          {2, 24, 0, {}, false},
                  {2, 36, 0, {}, false},         {2, 0, 16, {}, false},
                  {2, 0, 0, {9002, 9004}, true}, {2, 30, 10, {9002, 9003, 0}, false}};
    for (const auto& [gender, age, level, talents, fits] : orders) {
        std::vector<peopleInfo> found;
        Helper::SpRecruitMatch(person, {"", 0, gender, 5, 1, 0, talents, level, age}, found);
        EXPECT_EQ(found.size(), fits) << gender << ' ' << age << ' ' << level;
    }
}

TEST_F(RecruitsTest, ASearchCostsWhatTheOrderNamesAndForgetsEarlierFinds) {
    peopleInfo& order = Helper::RecruitOrder();
    order.ageMonth = 30;
    // An age alone costs nothing; the gender and two traits below make 9000.
    EXPECT_EQ(Helper::RecruitOrderPrice(), 0);
    order.gender = 1;
    order.talents = {0, 9003, 9010};
    town.coin = 8999;
    EXPECT_NE(Helper::StartSearch(), 0);
    town.coin = 9000;
    town.rsp.push_back(NewPerson());
    EXPECT_EQ(Helper::StartSearch(), 0);
    EXPECT_EQ(town.coin, 0);
    EXPECT_EQ(town.rsp.size(), 1);
    EXPECT_TRUE(Helper::IsCanRecruit());
    Clock::Advance(3600);
    EXPECT_EQ(Helper::SearchLeft(), 82800);
    Helper::CancelSearch();
    EXPECT_EQ(Helper::SearchLeft(), 0);
    EXPECT_FALSE(Helper::IsCanRecruit());
}

TEST_F(RecruitsTest, ASearchEndsWithThreeFindsOrAfterADay) {
    Heard found(News::SearchEnded);
    town.rsp = {{"", 0, 0, Now, 1, 0, {0, 0, 0}, 0, 0}};
    town.SpRecruitOffline(3599);
    EXPECT_EQ(town.rsp.size(), 1);
    town.SpRecruitNewDay(50);
    // The order and its three finds; with them the search ends before its day is over.
    EXPECT_EQ(town.rsp.size(), 4);
    EXPECT_EQ(town.rsp[0].classId, -Now);
    EXPECT_FALSE(Helper::IsCanRecruit());
    EXPECT_EQ(found.numbers.size(), 1);

    town.rsp = {{"", 0, 2, Now, 1, 0, {0, 0, 0}, 30, 0}};  // wants nothing that a search could go by
    Clock::Advance(86399);
    town.SpRecruitNewDay(50);
    EXPECT_TRUE(Helper::IsCanRecruit());
    // After 86399 seconds it still runs; one more ends it with the order alone in the list.
    Clock::Advance(1);
    town.Update(1);
    EXPECT_FALSE(Helper::IsCanRecruit());
    EXPECT_EQ(town.rsp.size(), 1);
    EXPECT_TRUE(Helper::SearchFailed());
    EXPECT_EQ(found.numbers.size(), 2) << "that it has ended is news, too";
}

TEST_F(RecruitsTest, ASearchGoesOnForItsWholeDayHoweverLongTheAbsence) {
    constexpr int whole = 100 * 3600, halfHour = 1800, playing = 900;
    for (const int away : {whole, halfHour, playing}) {
        int found = 0;
        for (int i = 0; i < 50; ++i) {
            town.rsp = {{"", 0, 0, Clock::Seconds(), 1, 0, {9001, 0, 0}, 0, 0}};
            // The slices add up to 100 hours, far more than the day of the search: one long
            // absence, 200 short ones or 400 steps of play. Each way must find somebody in more
            // than 25 of 50 searches.
            for (int passed = 0; passed < whole; passed += away) {
                Clock::Advance(away);
                away == playing ? town.DayEvent(1) : town.SpRecruitOffline(away);
            }
            EXPECT_FALSE(Helper::IsCanRecruit());
            found += town.rsp.size() > 1;
        }
        EXPECT_GT(found, 25) << "a single look would hardly ever find somebody with this trait";
    }
}

TEST_F(RecruitsTest, VisitorsComeRichAndOnlyToShop) {
    Heard arrived(News::VisitorsArrived);
    town.townClassLevel = 1;
    town.worldLevel = 40;
    town.build = {{Building::WeaponShop, {1}}, {Building::Pub, {1}}};
    // 9 * 1.5 = 13.5: a draw of 0.6 leaves 13, while 0.4, below the half, makes 14.
    for (const auto& [chance, visitors] : {std::pair{0.6, 13}, {0.4, 14}}) {  // 9, and half as many more
        SendVisitorsAway();
        UserData::SetIntValue("tv6", 50);
        Random::Script({4, chance});
        town.AddVisitor();
        EXPECT_EQ(arrived.numbers.back(), visitors);
    }
    EXPECT_EQ(UserData::GetIntValue("tv6", -1), 0);
    EXPECT_EQ(heroes.GetCount(), 0);
    ASSERT_EQ(heroes.Heroes().size(), 14);
    for (const Hero* visitor : heroes.Heroes()) {
        EXPECT_EQ(visitor->GetName(true), "Visitor");
        EXPECT_EQ(visitor->coin, 999999999);
        EXPECT_GE(visitor->level, 20);
        EXPECT_LE(visitor->level, 40);
        EXPECT_EQ(visitor->classId > 20, visitor->level >= 31);
        // Stops other than the weapon shop are marked as done from the start, as no other shop has
        // been built.
        for (const auto& [location, done] : visitor->visitMap) EXPECT_EQ(done, location != Location::WeaponShop);
    }
}

TEST_F(RecruitsTest, OtherCandidatesComeWhenItIsTimeOrForDiamonds) {
    constexpr int tooEarly = 2075, tooFewDiamonds = 2059;
    town.ResetRecruitTime(false);
    // Four empty entries, which the free refresh replaces with two at most; the paid one costs 300
    // and brings at least three.
    town.rRecord = std::vector<peopleInfo>(4);
    EXPECT_EQ(Helper::RefreshRecruits(false), 0);
    EXPECT_LE(town.rRecord.size(), 2);
    EXPECT_EQ(Helper::RefreshRecruits(false), tooEarly);
    EXPECT_EQ(Helper::RefreshRecruits(true), tooFewDiamonds);
    town.diamond = 301;
    EXPECT_EQ(Helper::RefreshRecruits(true), 0);
    EXPECT_GE(town.rRecord.size(), 3);
    EXPECT_EQ(town.diamond, 1);
    // Two hours are counted from the free refresh: 7199 seconds are too few, 7200 are enough.
    Clock::Advance(7199);
    EXPECT_EQ(Helper::RefreshRecruits(false), tooEarly) << "paying does not change when others come";
    Clock::Advance(1);
    EXPECT_EQ(Helper::RefreshRecruits(false), 0);
}

TEST_F(RecruitsTest, WhoIsHiredWalksOutOfThePubAndCannotBeHiredAgain) {
    constexpr int fullTown = 2077, makeRoom = 3440;
    town.rRecord = {{"Iris", 1, 1, 2, 3, 4, {9001}, DataHelper::HeroTotalExpByLev(12), 3006}};
    // Refers into the list, so Hire has to keep the entry. It counts as taken afterwards, and
    // setting classId below opens it again.
    peopleInfo& candidate = town.rRecord.front();
    ASSERT_EQ(Helper::Hire(candidate), 0);
    ASSERT_EQ(heroes.GetCount(), 1);
    const Hero& hero = *heroes.Heroes().front();
    EXPECT_EQ(std::tie(hero.name, hero.level, hero.quality, hero.age, hero.location),
              std::tuple("Iris", 12, 3, 30, Location::Pub));
    EXPECT_GT(hero.coin, 0);
    EXPECT_EQ(hero.fatigue, DataHelper::FatigueMax(2));
    EXPECT_EQ(town.buildingLogs[Building::Pub], std::vector<std::string>{"38|c2&h11"});
    EXPECT_EQ(Helper::Hire(candidate), -1);
    while (heroes.GetCount() < DataHelper::MaxPeople()) AddHero(heroes.GetMaxId() + 1);
    candidate.classId = 2;
    EXPECT_EQ(Helper::Hire(candidate), fullTown);
    // A larger hall gives room, which is filled up again; the answer then changes from 2077 to
    // 3440.
    town.build[Building::TownHall] = {7};
    while (heroes.GetCount() < DataHelper::MaxPeople()) AddHero(heroes.GetMaxId() + 1);
    EXPECT_EQ(Helper::Hire(candidate), makeRoom) << "no hall is larger";
}
