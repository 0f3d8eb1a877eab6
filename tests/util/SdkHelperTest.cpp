/*
 * Checks the reminder of a newer version, the device's id and the offer to share. A Device takes
 * effect merely by existing and collects the titles of the messages shown, so its scope decides
 * what a test sees. Answers arrive as events and time passes only by ticks.
 */
#include "SdkHelper.h"

#include <gtest/gtest.h>

#include "News.h"
#include "Platform.h"
#include "Store.h"
#include "Timers.h"

struct SdkHelperTest : testing::Test {
    struct Device : Platform {
        std::string getUniquePsuedoID() override { return "device"; }
        void ShowMessage(const std::string&, const std::string& title) override { titles.push_back(title); }
        std::vector<std::string> titles;
    };
    int RemindersAfter(const std::string& version) {
        SdkHelper& helper = *SdkHelper::Instance();
        Device device;
        const std::string text = R"({"reCode":200,"data":{"appVersion":)" + version + "}}";
        // The second answer mustn't start a second round of reminders: seven seconds hold two,
        // after three and six, not four.
        for (int i = 0; i < 2; ++i) Events::Instance().Send(Answers::Version, std::string_view(text));
        for (int second = 0; second < 7; ++second) Timers::Instance().Tick(1);
        // The helper outlives this function but the device doesn't, so no reminder may stay
        // scheduled.
        Timers::Instance().UnscheduleAll(&helper);
        return static_cast<int>(device.titles.size());
    }
};

TEST_F(SdkHelperTest, RemindsOfANewerVersionEveryThreeSeconds) {
    // The version must be a string that starts with its number; a blank before it and letters
    // after it do no harm.
    const std::pair<const char*, int> cases[] = {
        {R"("1063")", 0}, {R"("1064")", 2}, {R"(" 1100beta")", 2}, {R"("beta 1100")", 0}, {"1100", 0}, {"null", 0},
    };
    for (const auto& [version, reminders] : cases) EXPECT_EQ(RemindersAfter(version), reminders) << version;
}

TEST_F(SdkHelperTest, AsksTheDeviceThatIsThere) {
    EXPECT_EQ(OpenUDIDHelper::getUniquePsuedoID(), "");
    {
        Device device;
        EXPECT_EQ(OpenUDIDHelper::getUniquePsuedoID(), "device");
    }
    EXPECT_EQ(OpenUDIDHelper::getUniquePsuedoID(), "");
}

TEST_F(SdkHelperTest, SharesOnceAVersion) {
    Store::Open("");
    SdkHelper helper;
    EXPECT_TRUE(helper.IsCanShare());
    helper.UpdateShareVersion();
    EXPECT_FALSE(helper.IsCanShare());
}
