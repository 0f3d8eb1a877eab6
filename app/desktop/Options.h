// What can be said behind ./play.
#pragma once
#include <optional>
#include <span>
#include <string>

#include "Window.h"

struct Options {
    Window::Options window;
    bool hasSize = false;  // else the window is as large as the player had it last
    int frames = -1;
    std::optional<int> language;
    std::string screenshot;
    bool times = false, help = false, version = false;
    std::string serveAt;  // the address of a game server for others, which then runs instead of the game
    int servePort = 0;

    // Nothing, and a line in the log, when a word is unknown or a value makes no sense.
    static std::optional<Options> Read(std::span<char* const> words);
    static const char* const kHelp;
};
