#include "Window.h"

#include <SDL.h>
#include <gtest/gtest.h>

TEST(Window, RestsWhileNobodySeesIt) {
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    const auto window = Window::Open({.title = "test"});
    ASSERT_TRUE(window);
    const auto push = [](int what) {
        SDL_Event event{.type = SDL_WINDOWEVENT};
        event.window.event = static_cast<Uint8>(what);
        SDL_PushEvent(&event);
    };
    std::string heard;
    window->onBackground = [&] {
        heard += "away ";
        push(SDL_WINDOWEVENT_RESTORED);  // or it would wait for ever
    };
    window->onForeground = [&] { heard += "back "; };
    window->Run(2);
    EXPECT_EQ(heard, "");
    push(SDL_WINDOWEVENT_MINIMIZED);
    window->Run(3);
    EXPECT_EQ(heard, "away back ");
}
