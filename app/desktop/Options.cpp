#include "Options.h"

#include <charconv>

const char* const Options::kHelp =
    "./play [options]\n"
    "  --size WxH         the window's size in points, 1280x720 unless given\n"
    "  --language N       0 简体中文, 1 繁體中文, 2 English, 3 日本語, 4 한국어; remembered\n"
    "  --offscreen        draw into memory: no window, no sound, as fast as it goes\n"
    "  --frames N         end after so many frames\n"
    "  --screenshot FILE  write the last frame as a PNG\n"
    "  --times            log how long the start took\n"
    "\n"
    "Settings, from the environment:\n"
    "  XDG_DATA_HOME               where the game keeps its towns, in lanternfell/; ~/.local/share unless set\n"
    "  XDG_CACHE_HOME              where it keeps drawn pictures; ~/.cache unless set\n"
    "  LANTERNFELL_SERVER          the game server's whole address, such as https://example.org/app; without one the\n"
    "                              game starts its own, which only this machine can reach\n"
    "  LANTERNFELL_TIME_SERVER     the same for the time; the game server unless set\n"
    "  LANTERNFELL_KEY             three bytes, such as 5a01ff, that disguise stored towns; towns stored with another\n"
    "                              key can't be read\n";

static bool ReadNumber(std::string_view text, int lowest, int& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= lowest;
}

std::optional<Options> Options::Read(std::span<char* const> words) {
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        const std::string_view value = i + 1 < words.size() ? words[i + 1] : "";
        bool good = true, takesValue = true;
        if (word == "--size") {
            const size_t x = std::min(value.find('x'), value.size());
            good = ReadNumber(value.substr(0, x), 1, options.window.width) && x < value.size() &&
                   ReadNumber(value.substr(x + 1), 1, options.window.height);
        } else if (word == "--language") {
            good = ReadNumber(value, 0, options.language.emplace()) && *options.language <= 4;
        } else if (word == "--frames") {
            good = ReadNumber(value, 0, options.frames);
        } else if (word == "--screenshot") {
            options.screenshot = value;
            good = !value.empty();
        } else {
            takesValue = false;
            good = word == "--offscreen" || word == "--times" || word == "--help";
            options.window.offscreen |= word == "--offscreen";
            options.times |= word == "--times";
            options.help |= word == "--help";
        }
        if (!good) return std::nullopt;
        i += takesValue;
    }
    return options;
}
