#include "Advisor.h"

#include <set>

#include "TownTest.h"
#include "assistantConfig.h"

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

struct AdvisorTest : TownTest {};

TEST_F(AdvisorTest, MentionsEachThingOnceWhileItIsOnHisList) {
    using enum assistantConfig::Type;
    Advisor::cd.clear();
    Advisor::CheckCondition(NewArea, 1, {"Mine Mountain"});
    Advisor::CheckCondition(NewArea, 1, {"Witch's Residence"});
    Advisor::CheckCondition(Defeat, 1, {"Mine Mountain"});
    ASSERT_EQ(town.assistantMsgs.size(), 1u);
    EXPECT_EQ(town.assistantMsgs[0].id, 21);
    EXPECT_EQ(town.assistantMsgs[0].wordId, 95101);
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Now);
    EXPECT_EQ(Advisor::cd, (std::map<int, int>{{21, 1200}}));

    town.Save(true);
    ASSERT_TRUE(Reopen());
    ASSERT_EQ(town.assistantMsgs.size(), 1u) << "it waits until it is read";
    EXPECT_EQ(town.assistantMsgs[0].text, "Mine Mountain");
    EXPECT_EQ(town.assistantMsgs[0].postTime, -Now);

    town.assistantMsgs.resize(6 + 3 * town.BuildingLevel(1) + 1);
    Advisor::CheckCondition(Defeat, 1, {"Lv.9 Warrior"});
    EXPECT_NE(town.assistantMsgs.back().id, 22) << "he has enough to say";
}
