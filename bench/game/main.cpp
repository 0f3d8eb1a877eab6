// The figures that players feel, each beside its goal: tools/bench
#include "Figures.h"

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <string>

#include "Dawnhall.h"
#include "LanguageManager.h"
#include "Login.h"
#include "SaveSlots.h"
#include "Screens.h"
#include "Store.h"

namespace {
// Goes up by one for each figure above its goal in Tell(); main() turns it into the exit status.
int gMissed = 0;

// From the command to the title scene's first frame, as the clock on the wall has it.
double Start() {
    // Higher than any real start, so if no run prints its line, 1e9 is reported and counts as
    // missed.
    double least = 1e9;
    for (int i = 0; i < 8; ++i) {
        FILE* game = popen("build/lanternfell --offscreen --frames 1 --times 2>&1", "r");
        for (char line[256]; std::fgets(line, sizeof line, game);)
            if (double seconds; std::sscanf(line, "first frame after %lf", &seconds) == 1)
                least = std::min(least, 1000 * seconds);
        // Waits for the game to end, so that two runs never compete for the machine.
        pclose(game);
    }
    return least;
}

// From the press on a slot until one sees the town, when nothing has been drawn before.
void EnterTown(Window& window) {
    FoundTown(0, "Here");
    double least = 1e9, longest = 0;
    for (int i = 0; i < 3; ++i) {
        Director::Instance().Quit();
        Frames::Instance().Clear();
        Textures::Instance().Clear();
        Director::Instance().Run(Login::createScene("Login.ccbi"));
        window.Run(30);
        double all = 0, most = 0;
        Director::Instance().Post([] {
            EnterSlot(0);
            Dawnhall::Open();
        });
        // At least two frames, then on until the window shows all. Only the time inside
        // window.Frame() counts: the sum goes to `all`, the slowest one to `most`.
        for (int frame = 0; frame < 2 || !window.ShowsAll(); ++frame) {
            const double took = Took([&] { window.Frame(); });
            all += took;
            most = std::max(most, took);
        }
        // The total is the best of the three rounds, the longest frame the worst of them.
        least = std::min(least, all);
        longest = std::max(longest, most);
    }
    Tell("from the press on a slot to the town", least, 500);
    Tell("    its longest frame", longest, 33);
}
}  // namespace

// A figure equal to its goal is met: 500 against 500 passes, 500.01 is missed.
void Tell(const char* what, double is, double goal, const char* unit) {
    const bool missed = is > goal;
    gMissed += missed;
    std::printf("%-52s%8.2f %-2s   goal %6g %-2s%s\n", what, is, unit, goal, unit, missed ? "   missed" : "");
    std::fflush(stdout);
}

int main() {
    const std::string home = std::filesystem::temp_directory_path() / "lanternfell_bench";
    // Set before the first use of the store and before Start(), whose child process inherits both:
    // the player's own towns stay untouched.
    setenv("XDG_DATA_HOME", home.c_str(), 1);
    setenv("XDG_CACHE_HOME", home.c_str(), 1);
    std::filesystem::create_directories(home);
    Store::Open(home + "/towns.db");
    LanguageManager::Instance()->SetLanguage(2);
    RegisterScreens();
    const auto window = Window::Open({.offscreen = true});

    Tell("from the start to the title", Start(), 300);
    EnterTown(*window);
    MeasureTown(*window);
    MeasureFight(*window);
    MeasureNight(*window);

    Director::Instance().Quit();
    // Turns the store away from towns.db before its folder is removed.
    Store::Open("");
    std::filesystem::remove_all(home);
    return gMissed > 0;
}
