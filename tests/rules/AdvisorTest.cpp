#include "Advisor.h"

#include <gtest/gtest.h>

#include <set>

#include "Random.h"
#include "assistantConfig.h"

TEST(Advisor, DoesNotSayEverythingAtOnce) {
    Random::Seed(7);
    UIAssistant::cd = {{5, 77}};
    UIAssistant::InitAllCd();
    std::set<int> tenths;
    for (const assistantConfig& subject : assistantConfigMgr::Instance()) {
        const int rest = UIAssistant::cd.at(subject.id);
        if (subject.id == 5) {
            EXPECT_EQ(rest, 77) << "it was resting already";
            continue;
        }
        EXPECT_EQ(rest * 10 % subject.cdMax, 0) << subject.id;
        tenths.insert(rest * 10 / subject.cdMax);
    }
    EXPECT_EQ(tenths.size(), 11u) << "from none to the whole rest";
}
