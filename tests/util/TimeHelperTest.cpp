/*
 * Checks that the game's time follows the server while the device's clock may be wrong. The
 * fixture fixes the device time, makes a new TimeHelper and then drives it with ticks, answers and
 * the news that the app has returned after some seconds.
 */
#include "TimeHelper.h"

#include <gtest/gtest.h>

#include "Clock.h"
#include "News.h"
#include "Store.h"
#include "Timers.h"

// Starts the game anew at a device time; the server's answers are sent by hand.
struct TimeHelperTest : testing::Test {
    TimeHelperTest() {
        Store::Open("");
        Start(1000);
    }
    ~TimeHelperTest() override { Clock::Release(); }
    void Start(int deviceTime) {
        Clock::Set(deviceTime);
        // Assigning alone would make the new helper before the old one is gone, and both would
        // exist at once.
        time.reset();
        time = std::make_unique<Helper::TimeHelper>();
    }
    void Run(int seconds) {
        for (int i = 0; i < seconds; ++i) Timers::Instance().Tick(1);
    }
    void Answer(const std::string& text) { Events::Instance().Send(Answers::Time, std::string_view(text)); }
    void ServerSays(int seconds) { Answer(R"({"reCode":200,"data":{"timestamp":)" + std::to_string(seconds) + "}}"); }
    std::unique_ptr<Helper::TimeHelper> time;
};

TEST_F(TimeHelperTest, FollowsTheServerHoweverWrongTheDeviceIs) {
    Run(10);
    EXPECT_EQ(time->Now(), 1010);
    for (const int server : {1130, 100'000'000, 15}) {
        ServerSays(server);
        EXPECT_EQ(time->Now(), server);
        Run(5);
        EXPECT_EQ(time->Now(), server + 5);
    }
}

TEST_F(TimeHelperTest, AWrongDeviceIsPutRightFromItsNextStartOn) {
    // The server is 600 seconds behind the device here. That difference outlives the helper, so a
    // start at 5000 gives 4400, though no answer has come yet.
    ServerSays(400);
    Start(5000);
    EXPECT_EQ(time->Now(), 4400);
    EXPECT_FALSE(time->bServerTimeKnown);
}

TEST_F(TimeHelperTest, StaysRightAfterALongAbsence) {
    ServerSays(1100);
    Events::Instance().Send(News::Returned, 100'000);
    EXPECT_EQ(time->Now(), 101'100);
    ServerSays(101'101);
    EXPECT_EQ(time->Now(), 101'101);
}

TEST_F(TimeHelperTest, AnAnswerThatHasWaitedForTheAppIsAskedForAgain) {
    // No answer came before the absence, so the first one after it may be just as old. The 1000 is
    // therefore passed over, and the next answer counts.
    Events::Instance().Send(News::Returned, 100'000);
    ServerSays(1000);
    EXPECT_EQ(time->Now(), 101'000);
    ServerSays(101'002);
    EXPECT_EQ(time->Now(), 101'002);
}

TEST_F(TimeHelperTest, GoesOnForYears) {
    // A float of this size moves in steps of 32, so single seconds added to one would be lost.
    Events::Instance().Send(News::Returned, 400'000'000);
    Run(10);
    EXPECT_EQ(time->Now(), 400'001'010);
}

TEST_F(TimeHelperTest, DropsWhatIsNoTime) {
    for (const char* text :
         {"{", "{}", "[]", R"({"reCode":200})", R"({"reCode":200,"data":null})",
          R"({"reCode":"200","data":{"timestamp":5}})", R"({"reCode":200,"data":{"timestamp":"5"}})",
          R"({"reCode":200,"data":{"timestamp":99999999999999999999}})",
          R"({"reCode":200,"data":{"timestamp":9000000000000000000}})",
          R"({"reCode":200,"data":{"timestamp":-2147483647}})", R"({"reCode":500,"data":{"timestamp":5}})"})
        Answer(text);
    EXPECT_FALSE(time->bServerTimeKnown);
    EXPECT_EQ(time->Now(), 1000);
    // After all these the helper must still take a proper answer.
    Answer("");
    ServerSays(1000);
    EXPECT_TRUE(time->bServerTimeKnown);
}
