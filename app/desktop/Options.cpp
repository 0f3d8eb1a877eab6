/*
 * Holds the help text and reads the command line into an Options. Read goes through the words from
 * left to right, takes the following word as the value where an option needs one, and checks it at
 * once. The first word or value that it can't use is logged and ends the reading, so the caller
 * gets complete options or none. Flags such as help are only noted here.
 */
#include "Options.h"

#include <charconv>

#include "Log.h"

// The literals join into one text. Names and ranges stand both here and in Read, and the language
// numbers are also those of Desktop::LanguageOf: change them together.
const char* const Options::kHelp =
    "./play [options]\n"
    "  --size WxH         the window's size in points, as it was last unless given\n"
    "  --language N       0 简体中文, 1 繁體中文, 2 English, 3 日本語, 4 한국어; remembered\n"
    "  --offscreen        draw into memory: no window, no sound, as fast as it goes\n"
    "  --frames N         end after so many frames\n"
    "  --screenshot FILE  write the last frame as a PNG\n"
    "  --times            log how long the start took\n"
    "  --version          say which version this is\n"
    "  --serve ADDRESS:PORT\n"
    "                     no game, but a game server for you and your friends, until Ctrl+C; see below\n"
    "\n"
    "Settings, from the environment:\n"
    "  XDG_DATA_HOME               where the game keeps its towns, in lanternfell/; ~/.local/share unless set. By the\n"
    "                              player.key in there your friends know you: take it along to a new computer\n"
    "  XDG_CACHE_HOME              where it keeps drawn pictures; ~/.cache unless set\n"
    "  LANTERNFELL_SERVER          a game server's whole address, as its host has sent it; without one the game\n"
    "                              starts its own, which only this machine can reach\n"
    "  LANTERNFELL_TIME_SERVER     the same for the time; the game server unless set\n"
    "  LANTERNFELL_KEY             three bytes, such as 5a01ff, that disguise stored towns; towns stored with another\n"
    "                              key can't be read\n"
    "\n"
    "A game server for several players:\n"
    "  ./play --serve 0.0.0.0:8080                              on one machine, which everybody else can reach\n"
    "  LANTERNFELL_SERVER=http://MACHINE:8080/app#KEY ./play    on the machine of each player\n"
    "The server tells this address as it starts, with its KEY; in place of MACHINE its host puts the name or the IP\n"
    "address by which the others reach his computer. That is the invitation: whoever has it can play there, nobody\n"
    "else is heard, and nobody on the way can read or change what is said. 0.0.0.0 stands for all networks that the\n"
    "computer is in.\n"
    "The server keeps what it knows in shared.db, beside the towns: up to 4 GB, and in a day no more than\n"
    "100 new players and 100 MB from one address. A web server before it names its callers in X-Forwarded-For.\n"
    "The KEY is in shared.db, too: with that file the server can go to any machine or address. If it is lost, so are\n"
    "all friendships and every hero on his way to a friend, and everybody needs a new invitation. Keep copies of it,\n"
    "and keep them to yourself. The server may run meanwhile; the best moment is one when nobody plays.\n";

// The whole text has to be the number: "12x", "+5" and what doesn't fit an int are refused.
// `number` may have changed even so: "-1" with a lowest of 0 is written, then refused.
static bool ReadNumber(std::string_view text, int lowest, int& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= lowest;
}

// `words` must not begin with the program's name, which would be refused as an unknown option.
// When an option with a value is repeated, the later value counts.
std::optional<Options> Options::Read(std::span<char* const> words) {
    Options options;
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string_view word = words[i];
        // Nothing follows the last word; the empty value is refused by each option that takes one.
        const std::string_view value = i + 1 < words.size() ? words[i + 1] : "";
        bool good = true, takesValue = true;
        if (word == "--size") {
            // "800x600" is split at 3 into 800 and 600. Without an "x" the position is the value's
            // length, and the test against the size stops before substr could start past the end.
            const size_t x = std::min(value.find('x'), value.size());
            options.hasSize = true;
            good = ReadNumber(value.substr(0, x), 1, options.window.width) && x < value.size() &&
                   ReadNumber(value.substr(x + 1), 1, options.window.height);
        } else if (word == "--language") {
            // emplace gives the optional a value only when the option is there, so language 0
            // stays distinct from none.
            good = ReadNumber(value, 0, options.language.emplace()) && *options.language <= 4;
        } else if (word == "--frames") {
            good = ReadNumber(value, 0, options.frames);
        } else if (word == "--screenshot") {
            options.screenshot = value;
            good = !value.empty();
        } else if (word == "--serve") {
            // The last colon divides, so the address may have colons of its own: "[::1]:8080"
            // gives "[::1]" and 8080. Port 0 is refused, and so is ":8080", which lacks the
            // address.
            const size_t colon = std::min(value.rfind(':'), value.size());
            constexpr int lastPort = 65535;
            options.serveAt = value.substr(0, colon);
            good = !options.serveAt.empty() && colon < value.size() &&
                   ReadNumber(value.substr(colon + 1), 1, options.servePort) && options.servePort <= lastPort;
        } else {
            takesValue = false;
            good = word == "--offscreen" || word == "--times" || word == "--help" || word == "--version";
            // Each word passes all four lines, so they only add: with a plain "=", "--times
            // --offscreen" would lose the times.
            options.window.offscreen |= word == "--offscreen";
            options.times |= word == "--times";
            options.help |= word == "--help";
            options.version |= word == "--version";
        }
        if (!good) {
            const std::string name(word), wrong(value);
            LogError((takesValue ? name + " can't be \"" + wrong + '"' : "there is no " + name) +
                     ": see ./play --help");
            return std::nullopt;
        }
        // True counts as 1 and skips the value. This can't skip past the end, since a missing
        // value has already been refused.
        i += takesValue;
    }
    return options;
}
