/*
 * Starts the whole application, mostly offscreen or on SDL's dummy video driver, and checks how it
 * fits its window, chooses a language, reports a failed start and tells how long the player was
 * away. Each test launches a GameApp and then looks at the shared singletons that it has set up,
 * such as the director and the open screens. Since that state outlives the application, the
 * fixture puts it back after each test.
 */
#include "GameApp.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "Audio.h"
#include "Clock.h"
#include "Director.h"
#include "FullScreenFit.h"
#include "LanguageManager.h"
#include "Login.h"
#include "News.h"
#include "Platform.h"
#include "Store.h"
#include "TimeHelper.h"
#include "UIMessage.h"
#include "UISetting.h"
#include "UITextTip.h"

namespace {
// A platform whose language the test can set. It isn't handed to the application: constructing it
// is enough.
struct Device : Platform {
    int GetSysLanguage() override { return language; }
    int language = 4;
};

struct GameAppTest : testing::Test {
    GameAppTest() { Store::Open(""); }
    // Language, design size, fit and clock are shared by the whole process, so a wide window or a
    // fixed clock would otherwise leak into the next test.
    ~GameAppTest() override {
        LanguageManager::Instance()->SetLanguage(0);
        Director::Instance().SetDesignSize({1280, 720});
        bNeedFullScreenFit = true;
        g_fullScreenFitOffsetX = 0;
        Clock::Release();
    }
};
}  // namespace

TEST_F(GameAppTest, TheDesignGrowsWithAWideWindow) {
    struct {
        int width, height;
        float design;
        // The design stays 720 high: 1080 / 720 is a scale of 1.5, so 2340 becomes 1560 wide and
        // (1560 - 1280) / 2 = 140 is the offset. For 2338 the half is 139.33, cut to 139. A 4:3
        // window keeps the width of 1280.
        int offset;
    } cases[] = {{2340, 1080, 1560, 140}, {2338, 1080, 1558.6667f, 139}, {1920, 1080, 1280, 0}, {2048, 1536, 1280, 0}};
    for (const auto& [width, height, design, offset] : cases) {
        GameApp app;
        ASSERT_TRUE(app.FinishLaunching({.width = width, .height = height, .offscreen = true}));
        EXPECT_FLOAT_EQ(Director::Instance().DesignSize().width, design);
        EXPECT_EQ(g_fullScreenFitOffsetX, offset);
        EXPECT_EQ(bNeedFullScreenFit, offset > 0);
        ASSERT_TRUE(Login::Self());
        // The scene's x of 640 must lie in the middle of the design. The offset is whole, so 139 +
        // 640 = 779 may miss 779.33 by less than the tolerance of 1.
        EXPECT_NEAR(Director::Instance().RunningScene()->NodeToWorld({640, 0}).x, design / 2, 1);
    }
}

TEST_F(GameAppTest, AWindowMadeWiderOrNarrowerShowsWhatANewOneWould) {
    // Launches at the first size, refits to the last and returns the place and size of every node
    // in the running scene, parents before children. Two calls with the same last size can thus be
    // compared node by node.
    const auto places = [](Size first, Size last) {
        GameApp app;
        app.FinishLaunching(
            {.width = static_cast<int>(first.width), .height = static_cast<int>(first.height), .offscreen = true});
        GameApp::FitDesign(last);
        // A frame of no length, so that no animation moves on between the runs compared.
        Director::Instance().Frame(0);
        std::vector<Rect> found;
        const std::function<void(const Node&)> find = [&](const Node& node) {
            found.push_back({node.NodeToWorld({}), node.ContentSize()});
            for (const Node* child : node.Children()) find(*child);
        };
        find(*Director::Instance().RunningScene());
        return found;
    };
    const Size usual{1280, 720}, wide{2340, 1080};
    places(usual, usual);  // the first title of a process has a preview
    EXPECT_EQ(places(usual, wide), places(wide, wide));
    EXPECT_EQ(places(wide, usual), places(usual, usual));
}

TEST_F(GameAppTest, TheSettingsMakeTheWindowAsLargeAsTheScreenAllows) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);  // with a screen of 1024 x 768
    GameApp app;
    ASSERT_TRUE(app.FinishLaunching({.width = 640, .height = 360}));
    Login::Self()->OnSetting(nullptr, Released);
    UISetting::Self()->OnRight(nullptr, Released);
    // The largest 16:9 window on this screen is limited by its width: 1024 * 9 / 16 = 576.
    EXPECT_EQ(app.View().PointSize(), (Size{1024, 576}));
    EXPECT_EQ(UISetting::WindowSize(), (Size{1600, 900})) << "for a larger screen";
    EXPECT_FALSE(UITextTip::Self());
    UISetting::Self()->OnRight(nullptr, Released);
    EXPECT_TRUE(UITextTip::Self()) << "says why nothing has changed";
}

TEST_F(GameAppTest, TheWindowOpensAsLargeAsItWasLast) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Window::Options next;
    GameApp::RecallWindow(next);
    EXPECT_EQ(next.width, 1280);
    GameApp app;
    ASSERT_TRUE(app.FinishLaunching({.width = 640, .height = 360}));
    app.View().Resize({800, 500});
    app.View().Frame();
    // The application is still alive here, so the new size must have been kept while it ran, not
    // when it quits.
    GameApp::RecallWindow(next);
    EXPECT_EQ(next.width, 800);
    EXPECT_EQ(next.height, 500);
}

TEST_F(GameAppTest, TheDeviceChoosesTheLanguageUntilThePlayerHas) {
    Device device;
    // Nothing resets the language between the two launches, and the second must still end with 4
    // although the device now says 3.
    for (const int next : {4, 3}) {
        device.language = next;
        GameApp app;
        ASSERT_TRUE(app.FinishLaunching({.offscreen = true}));
        EXPECT_EQ(LanguageManager::Instance()->GetLanguage(), 4);
    }
}

TEST_F(GameAppTest, AWindowSaysWhyItCanNotStartUntilThePlayerClosesIt) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    constexpr int runsAlready = 3270;
    for (const auto answer : {&UIMessage::OnClose, &UIMessage::OnConfirm}) {
        // Posted beforehand, because ShowProblem returns only with the player's answer. The
        // message is looked up when the call runs, as it doesn't exist yet.
        Director::Instance().Post([answer] { (UIMessage::Self()->*answer)(nullptr, 0); });
        EXPECT_EQ(GameApp().ShowProblem({}, runsAlready, ""), answer == &UIMessage::OnConfirm);
    }

    SDL_QuitSubSystem(SDL_INIT_AUDIO);  // which may have looked for a sound card
    GameApp app;                        // the cause has gone
    ASSERT_TRUE(app.FinishLaunching({.offscreen = true}));
    EXPECT_TRUE(Audio::Instance().Play("click.mp3")) << "it goes on without a sound";
}

TEST_F(GameAppTest, TellsHowLongThePlayerWasAway) {
    GameApp app;
    std::vector<int> heard;
    const auto listener =
        Events::Instance().Listen(News::Returned, [&](const Event& event) { heard.push_back(event.Number()); });
    Clock::Set(1'700'000'000);
    app.EnterForeground();  // without having left
    // Of these absences just the hour is reported: no time at all and a clock that was set back
    // are both passed over.
    for (const int seconds : {0, 3600, -50}) {
        app.EnterBackground();
        Clock::Advance(seconds);
        app.EnterForeground();
    }
    app.EnterForeground();
    EXPECT_EQ(heard, std::vector{3600});

    Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();
    // The clock leaps by 7200 seconds in both rounds, yet a single 7200 may be heard: a leap that
    // the server's offset already covers is no absence.
    for (const int behind : {7230, 0}) {  // the server has told the game, and now the device is put right
        clock.launchTime = Clock::Seconds();
        clock.runTime = 0;
        clock.serverOffset = behind;
        Clock::Advance(7200);
        GameApp::WakeAfter(7200);
    }
    EXPECT_EQ(heard, (std::vector{3600, 7200}));
    // The listener writes to a local vector, so it has to go before the vector does.
    Events::Instance().Remove(listener);
}
