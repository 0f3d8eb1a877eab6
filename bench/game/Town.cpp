// The town where 200 heroes live, with all its houses: its map, its saves, and time that passes in a hurry.
#include "Figures.h"

#include <malloc.h>

#include "BuildingScene.h"
#include "Chapters.h"
#include "DataManager.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "Files.h"
#include "Format.h"
#include "Layout.h"
#include "Life.h"
#include "MainTown.h"
#include "NewGame.h"
#include "Places.h"
#include "Random.h"
#include "SaveSlots.h"
#include "UIDaytAccelerate.h"

namespace {
constexpr int kWork = 1, kNight = 4;

DataManager& Town() {
    return *DataManager::Instance();
}

// Makes the same busy town on each run: the seed comes first, so that what follows draws the same
// random numbers. By the measure of TellAbsence, where 60 passes are three minutes, the 300 passes
// here let fifteen minutes go by.
void Settle() {
    constexpr int heroes = 200;
    Random::Seed(7);
    EnterSlot(0);
    FinishChapters();
    for (int id = Building::Church; id <= Building::Harbour; ++id) Town().build[id].level = 3;
    Town().AddCoin(Town().MaxCoin() / 2, false);
    InitHero(heroes, heroes / 2, 20, true);
    for (int pass = 0; pass < 300; ++pass) Life::Live(Life::Pass);
}

void Open(Window& window, int phase) {
    Town().calendar.phaseIndex = phase;
    // So much time is left that the phase can't end while it is being measured.
    Town().calendar.phaseLeft[phase] = 1e6f;
    Dawnhall::Open();
    window.Run(240);
}

void TellMap(Window& window) {
    Open(window, kWork);
    TellFrame("the town", window, [&] { window.Frame(); });
    // Fetched after the town was opened, and not used again once the second Open has been called
    // below.
    PanZoomLayer& map = *MainTown::Self()->mZoom;
    const Vec2 from = map.Position();
    float x = 0;
    TellFrame("    while it is dragged", window, [&] {
        x = x < 200 ? x + 3.3f : 0;
        // Reckoned from the starting place each time, so no error adds up over the frames. At x =
        // 66 the map stands 66 and 33 away from it.
        map.SetPosition(from - Vec2{x, x / 2});
        window.Frame();
    });
    map.SetScale(map.GetMinScale());
    window.Run(60);
    TellFrame("    from afar", window, [&] { window.Frame(); });
    Open(window, kNight);
    TellFrame("    at night", window, [&] { window.Frame(); });
}

void TellHurry(Window& window) {
    Open(window, kWork);
    double longest = 0, all = 0;
    int frames = 0;
    for (int day = 0; day < 3; ++day) {
        Town().calendar.phaseIndex = kWork;
        // Each of the three days starts with a full work phase, whatever the hurry before has left
        // of it.
        Town().calendar.phaseLeft[kWork] = Town().calendar.phaseLength[kWork];
        // OnSpeed has to stop the calendar before it returns, since the loop runs only until the
        // calendar is running again. Frames are counted over all three days, for the average.
        for (UIDaytAccelerate::Self()->OnSpeed(nullptr, 0); !Town().calendar.running; ++frames) {
            const double took = Took([&] { window.Frame(); });
            longest = std::max(longest, took);
            all += took;
        }
    }
    Tell("a frame of a day that is hurried on", all / frames, 10);
    Tell("    the longest of them", longest, 33);
}

// The panels of all rooms, from the press until all of it has been drawn.
void TellPanels(Window& window) {
    double longest = 0;
    std::string slowest;
    for (int id = Building::Church; id <= Building::Harbour; ++id) {
        const std::string layout = Format("UISceneBuild%.2d", id);
        // Not every number has a room. Number 3 would be looked for as UISceneBuild03.json.
        if (Files::Instance().Find(layout + ".json").empty()) continue;
        Node* open = Dawnhall::Self()->Add(ReadLayout(layout + ".ccbi"));
        // Lets the room itself be drawn first, so that its cost doesn't count for its first panel.
        window.Run(10);
        for (const RoomPanel& panel : RoomOf(id).panels) {
            for (int frame = 0; frame < 10; ++frame) {
                // Posted instead of called, so that the work of opening falls into a timed frame.
                // The lambda holds the panel by reference and has to run while this turn of the
                // loop lasts.
                if (frame == 0) Director::Instance().Post([&] { BuildingScene::Current()->OnPanel(panel); });
                const double took = Took([&] { window.Frame(); });
                if (took > longest) longest = took, slowest = panel.layout;
            }
        }
        // Rooms don't pile up: each is gone before the next is added.
        open->Remove();
    }
    Tell(("the slowest panel to open: " + slowest).c_str(), longest, 33);
}

// Everybody is out fighting.
void TellAbsence() {
    constexpr int parties = 40;
    EntityManager& heroes = *EntityManager::Instance();
    double least = 1e9;
    // Living changes the heroes, so each of the five rounds sets up its 200 anew. Only the passes
    // are timed, not the setting up.
    for (int i = 0; i < 5; ++i) {
        EnterSlot(0);
        heroes.Clear(false);
        for (int party = 0; party < parties; ++party) {
            // The id that the party's first hero is expected to get. That hero is registered at
            // the end of its turn, so the four after it can look it up and join its memberIds.
            const int leader = heroes.GetMaxId() + 1;
            for (const int classId : {22, 31, 41, 52, 21}) {
                auto hero = heroes.MakeHero(classId);
                hero->MoveIn(30 + party);
                hero->stationMark = Hero::Sent;
                hero->mapLayer = 301;  // where they have enough to do
                hero->teamId = leader;
                if (hero->id != leader) heroes.GetEntityFromID(leader)->memberIds.push_back(hero->id);
                // Has to come before RegisterEntity, which takes the hero over and leaves this
                // pointer empty.
                hero->stateMachine.ChangeState(InDuplicate);
                heroes.RegisterEntity(std::move(hero), false);
            }
        }
        least = std::min(least, Took([] {
                             for (int pass = 0; pass < 60; ++pass) Life::Live(Life::Pass);
                         }));
    }
    Tell("three minutes of absence, 40 teams in battle", least, 10);
}
}  // namespace

void MeasureTown(Window& window) {
    // Comes first, as all the figures below are about this town. TellAbsence comes last because it
    // clears the heroes away.
    Settle();
    Tell("a save of all", Least(20, [] { Town().Save(true); }), 10);
    TellMap(window);
    TellHurry(window);
    TellPanels(window);
    Director::Instance().Quit();
    TellAbsence();
}

// Eight hours, in which somebody looks into a house every few minutes. By the third all that is kept has been made.
void MeasureNight(Window& window) {
    constexpr int hour = 3600;
    EnterSlot(0);
    Settle();
    Dawnhall::Open();
    double before = 0;
    // mallinfo2 counts blocks with a mapping of their own apart from the rest of the heap, so both
    // are added. The result is in units of 1 << 20 bytes.
    const auto used = [] { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / (1 << 20); };
    for (int second = 0; second < 8 * hour; ++second) {
        // The memory is noted after 10800 of the 28800 seconds, so the figure tells what the last
        // five hours add.
        if (second == 3 * hour) before = used();
        Director::Instance().Frame(1);
        // The game moves on by one second at a time, but the window draws only every twentieth,
        // 1440 times in all.
        if (second % 20 == 0) window.Frame();
    }
    Tell("memory that a night of play adds", used() - before, 5, "MB");
}
