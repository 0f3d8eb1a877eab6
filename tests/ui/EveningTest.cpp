// An evening of play: a mayor who only presses what he sees gets ahead.
#include "BuildingScene.h"
#include "Chapters.h"
#include "CraftCells.h"
#include "DataManager.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "Jumps.h"
#include "NewGame.h"
#include "OpenScreen.h"
#include "Random.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "SlotSummary.h"
#include "UICraft.h"
#include "UIMisson.h"
#include "UITown.h"

namespace {

// Plays one town through its screens by button title, as a player would. Constructor order
// matters: the seed and the clock are fixed before the town is founded, so that each run starts
// from the same state.
struct EveningTest : ScreenTest {
    EveningTest() {
        Random::Seed(3);
        Clock::Set(1700000000);
        FoundTown(0, "Here");
        FinishChapters();
        Dawnhall::Open();
        Pass(10);
    }
    ~EveningTest() override { SelectSlot(0); }
    // Moves the clock and the frames together: each second is one clock step and two half-second
    // frames, so Pass(300) draws 600 frames.
    void Pass(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            Clock::Advance(1);
            Frame(0.5f);
            Frame(0.5f);
        }
    }
    // Presses the first visible, enabled button with this title and returns at once, because the
    // press may change the tree that the list was taken from. The frame lets the screen react
    // before the next title is looked up.
    bool PressIfThere(std::string_view title) {
        for (Button* button : All<Button>(Root())) {
            if (!button->VisibleInTree() || !button->Enabled() || button->Title() != title) continue;
            button->Press();
            Frame();
            return true;
        }
        return false;
    }
    void GoHome() {
        // The limit of 20 keeps a screen that refuses to close from hanging the test.
        for (int i = 0; i < 20 && Root()->GoBack(); ++i) Frame(0.5f);
    }

    // One round of play. Nothing is asserted here: a missing button just ends its chain, as a
    // player would move on.
    void Govern() {
        GoHome();
        UITown::Self()->OnBuilding(nullptr, Released);
        // "Upgrade" is tried when there was no "Build" to press.
        PressIfThere("Build") || PressIfThere("Upgrade");
        GoHome();
        Open_UITask(0);
        PressIfThere("All") && PressIfThere("100%") && PressIfThere("Confirm");
        GoHome();
        for (const int part : {1, 2, 5}) {
            if (Open_UIManufacture(part) && UICraft::Self()) {
                if (!All<UICraftItem2>(UICraft::Self()).empty()) UICraft::Self()->ClickItems2ByIndex(0);
                PressIfThere("MAX");
            }
            GoHome();
        }
        OpenScreen("UIMisson2.ccbi");
        Frame();
        if (const auto missions = All<UIQuestItem>(Root()); !missions.empty()) {
            All<Button>(missions.front()).front()->Press();
            PressIfThere("Dispatch") && PressIfThere("Automatic") && PressIfThere("Dispatch");
        }
        GoHome();
        OpenScreen("UIDailyTask.ccbi");  // and leaves it open
        // Ends once no enabled "Receive" is left in view.
        while (PressIfThere("Receive")) {
        }
    }
};

}  // namespace

TEST_F(EveningTest, WhoPressesWhatHeSeesGetsAhead) {
    const int diamonds = town.diamond;
    // Twelve rounds of 300 seconds make one hour on the game's clock.
    for (int hour = 0; hour < 12; ++hour) {
        Govern();
        Pass(300);
        EXPECT_GE(SummaryOf(0).lastSaveTime, Clock::Seconds() - 60) << "a power cut takes more than a minute";
    }
    EXPECT_GE(town.build.size(), 10u);
    EXPECT_GE(town.missonRecord.size(), 1u);
    EXPECT_GT(town.diamond, diamonds) << "daily tasks pay";
    EXPECT_GT(town.worldLevel, 3);
    // The bar belongs to the prefix, so that a line beginning with "110|" isn't counted.
    constexpr const char* bought = "11|";
    int sold = 0;
    for (const auto& [building, log] : town.buildingLogs)
        sold += std::ranges::count_if(log, [](const std::string& line) { return line.starts_with(bought); });
    EXPECT_GT(sold, 5) << "pieces that heroes have bought";
}
