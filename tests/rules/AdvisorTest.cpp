#include "Advisor.h"

#include <set>

#include "BattleTest.h"
#include "Concerns.h"
#include "assistantConfig.h"
#include "buildingConfig.h"

TEST(Advisor, DoesNotSayEverythingAtOnce) {
    Random::Seed(7);
    Advisor::cd = {{5, 77}};
    Advisor::InitAllCd();
    std::set<int> tenths;
    for (const assistantConfig& subject : assistantConfigMgr::Instance()) {
        const int rest = Advisor::cd.at(subject.id);
        if (subject.id == 5) {
            EXPECT_EQ(rest, 77) << "it was resting already";
            continue;
        }
        EXPECT_EQ(rest * 10 % subject.cdMax, 0) << subject.id;
        tenths.insert(rest * 10 / subject.cdMax);
    }
    EXPECT_EQ(tenths.size(), 11u) << "from none to the whole rest";
}

struct AdvisorTest : BattleTest {
    AdvisorTest() { Advisor::cd.clear(); }
};

TEST_F(AdvisorTest, MentionsEachThingOnceWhileItIsOnHisList) {
    using enum assistantConfig::Type;
    Advisor::CheckCondition(NewArea, 1, {"p2"});
    Advisor::CheckCondition(NewArea, 1, {"p3"});
    Advisor::CheckCondition(Defeat, 1, {"p2"});
    ASSERT_EQ(town.assistantMsgs.size(), 1u);
    EXPECT_EQ(town.assistantMsgs[0].id, 21);
    EXPECT_EQ(town.assistantMsgs[0].wordId, 95101);
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Now);
    EXPECT_EQ(Advisor::cd, (std::map<int, int>{{21, 1200}}));

    town.Save(true);
    ASSERT_TRUE(Reopen());
    ASSERT_EQ(town.assistantMsgs.size(), 1u) << "it waits until it is read";
    EXPECT_EQ(town.assistantMsgs[0].text, "p2");
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Now);

    town.assistantMsgs.resize(6 + 3 * town.BuildingLevel(1) + 1);
    Advisor::CheckCondition(Defeat, 1, {"c2&h120"});
    EXPECT_NE(town.assistantMsgs.back().id, 22) << "he has enough to say";
}

TEST_F(AdvisorTest, CallsAnAreaNewOnce) {
    for (const std::string news : {"p3", ""}) {
        AddParty({2, 3, 4}, 70).expedition = 2;
        Begin(201);
        Finish();
        ASSERT_TRUE(town.IsMapOpened(2));
        EXPECT_EQ(town.assistantMsgs.empty() ? "" : town.assistantMsgs[0].text, news);
        town.assistantMsgs.clear();
        heroes.Clear(false);
    }
}

TEST_F(AdvisorTest, WritesWhenThereIsNothingToEatAndThePantryIsFull) {
    constexpr int meals = 37;
    for (const assistantConfig& subject : assistantConfigMgr::Instance())
        if (subject.id != meals) Advisor::cd[subject.id] = 100000;
    const auto writes = [this] {
        for (int minute = 0; minute < 30; ++minute) Advisor::CheckCondition();
        return !town.assistantMsgs.empty();
    };
    town.build[Building::Guild].level = town.build[Building::Farm].level = 1;
    EXPECT_FALSE(writes());
    for (const materialConfig& material : materialConfigMgr::Instance()) {
        town.Discover(material.id);
        town.bag[material.id] = 900;
    }
    EXPECT_TRUE(writes());
}
