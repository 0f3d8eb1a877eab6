/*
 * Runs real windows on SDL's dummy video driver and checks how they react to what the system tells
 * them. Most tests push SDL events into the queue, let Window::Run handle a few frames and compare
 * what the callbacks heard, while the last one hands keyboard events directly to Input. Director,
 * Clock, Touches and Keyboard are shared by the whole process, so a test that starts a scene, sets
 * the clock or opens the keyboard undoes that at its end.
 */
#include "Window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "Clock.h"
#include "Director.h"
#include "Input.h"
#include "Keyboard.h"
#include "Touches.h"

TEST(Window, RestsWhileNobodySeesIt) {
    // SDL chooses its driver when video starts, so the variable has to be set before Window::Open.
    // The 1 overwrites a value that is there already.
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    const auto window = Window::Open({.title = "test"});
    ASSERT_TRUE(window);
    const auto push = [](int what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = static_cast<Uint8>(what);
        // SDL copies the event into its queue, so a local one will do.
        SDL_PushEvent(&event);
    };
    std::string heard;
    struct Picture : Node {
        void Draw(Canvas&) override { onDraw(); }
        std::function<void()> onDraw;
    };
    auto scene = std::make_unique<Scene>();
    scene->Add(std::make_unique<Picture>())->onDraw = [&] {
        // This acts on one frame alone: the first one drawn after the window went away. Adding
        // "drawn " makes the condition false for later frames.
        if (heard != "away ") return;
        heard += "drawn ";
        push(SDL_WINDOWEVENT_RESTORED);  // or it would wait for ever
    };
    Director::Instance().Run(std::move(scene));
    // The exposure makes the resting window draw once, and that drawing in turn pushes the
    // restore. So the three words have to come in the order away, drawn, back.
    window->onBackground = [&] {
        heard += "away ";
        push(SDL_WINDOWEVENT_EXPOSED);
    };
    window->onForeground = [&] { heard += "back "; };
    window->Run(2);
    EXPECT_EQ(heard, "");
    // SDL switches the screen saver off by default, so this holds only if it was allowed again.
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());
    push(SDL_WINDOWEVENT_MINIMIZED);
    window->Run(3);
    EXPECT_EQ(heard, "away drawn back ");
    Director::Instance().Quit();
}

TEST(Window, TellsHowLongTheMachineHasSlept) {
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    const auto window = Window::Open({.title = "test"});
    ASSERT_TRUE(window);
    std::vector<int> heard;
    window->onWake = [&](int seconds) { heard.push_back(seconds); };
    Clock::Set(1e9);
    // Of these jumps, 28801 and 61 are reported, each less one second. The 5 is too short to count
    // as sleep, and a clock set back by an hour is no sleep at all.
    for (const int passed : {0, 5, 28801, 0, -3600, 61}) {
        Clock::Advance(passed);
        window->Run(1);
    }
    Clock::Release();
    EXPECT_EQ(heard, (std::vector{28800, 60}));
}

TEST(Window, LetsGoOfWhatIsDraggedWhenItLosesTheFocus) {
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    const auto window = Window::Open({.title = "test"});
    ASSERT_TRUE(window);
    int held = 0;
    auto scene = std::make_unique<Scene>();
    // The comma expression counts the touch and returns true to claim it. There is no handler for
    // an ordinary end, so held can come down again only through cancelled.
    scene->Listen(TouchListener{.began = [&](const TouchPtr&) { return ++held, true; },
                                .cancelled = [&](const TouchPtr&) { --held; }});
    Director::Instance().Run(std::move(scene));
    // One frame gets the new scene running before the finger comes down.
    window->Run(1);
    Touches::Instance().Began(0, {640, 360});
    EXPECT_EQ(held, 1);
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    SDL_PushEvent(&event);
    window->Run(1);
    EXPECT_EQ(held, 0);
    Director::Instance().Quit();
}

TEST(Window, IsAsLargeAsAskedOrAsTheScreenAllows) {
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);  // with a screen of 1024 x 768
    const auto window = Window::Open({.title = "test", .width = 1280, .height = 720});
    ASSERT_TRUE(window);
    Size heard;
    window->onResized = [&](Size pixels) { heard = pixels; };
    const struct {
        Size asked, given;
        // Too large a wish shrinks in proportion: 1600 x 900 by 1024 / 1600 gives 1024 x 576, and
        // 900 x 1536 by 768 / 1536 gives 450 x 768. The first case changes nothing because the
        // window has that size already.
        bool changes;
    } cases[] = {{{1600, 900}, {1024, 576}, false}, {{640, 400}, {640, 400}, true}, {{900, 1536}, {450, 768}, true}};
    for (const auto& [asked, given, changes] : cases) {
        EXPECT_EQ(window->Resize(asked), changes);
        window->Run(2);
        EXPECT_EQ(window->PixelSize(), given);
        EXPECT_EQ(heard, given);
    }
}

TEST(Window, HandsOverWhatIsComposedPastedAndEntered) {
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    const auto window = Window::Open({.title = "test"});
    ASSERT_TRUE(window);
    std::string heard;
    Keyboard::Instance().Open({
        .typed = [&](std::string_view text) { (heard += text) += ' '; },
        .composed = [&](std::string_view text) { ((heard += '(') += text) += ") "; },
        .enter = [&] { heard += "enter"; },
    });
    const auto press = [](SDL_Keycode key, Uint16 with = KMOD_NONE) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym = {.sym = key, .mod = with};
        Input::Handle(event, {}, {});
    };
    const auto write = [](Uint32 how, const char* text) {
        SDL_Event event{.type = how};
        // The two kinds of event keep their text in different members of the union, but both
        // arrays have the same size in SDL 2, so one sizeof serves both.
        SDL_strlcpy(how == SDL_TEXTINPUT ? event.text.text : event.edit.text, text, sizeof event.text.text);
        Input::Handle(event, {}, {});
    };
    write(SDL_TEXTEDITING, "글");
    press(SDLK_1);
    // The digit arrives while 글 is still being composed. It has to wait until the syllable is
    // typed and the composition emptied, which is why 1 comes after 글 in the expected text.
    write(SDL_TEXTINPUT, "1");
    write(SDL_TEXTINPUT, "글");
    write(SDL_TEXTEDITING, "");
    window->Run(1);  // what was put back
    SDL_SetClipboardText("灯火镇");
    press(SDLK_v, KMOD_LCTRL);
    press(SDLK_KP_ENTER);
    // The callbacks refer to local variables, so the keyboard must let go of them before the test
    // ends.
    Keyboard::Instance().Close();
    EXPECT_EQ(heard, "(글) 글 () 1 灯火镇 enter");
}
