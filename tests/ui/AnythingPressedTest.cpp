// A restless player: taps and drags wherever something can be pressed, in a town that lives meanwhile.
#include "Chapters.h"
#include "DataManager.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "NewGame.h"
#include "Random.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "UIGuide.h"
#include "buildingConfig.h"

namespace {

struct AnythingPressedTest : ScreenTest {
    AnythingPressedTest() {
        FoundTown(0, "Here");
        Random::Seed(11);
        Clock::Set(Clock::Now());
    }
    ~AnythingPressedTest() override { SelectSlot(0); }
    void TapSomething() {
        std::vector<Vec2> places;
        for (Button* button : All<Button>(Root()))
            if (button->VisibleInTree()) {
                const Size size = button->ContentSize();
                const Vec2 middle = button->NodeToWorld({size.width / 2, size.height / 2});
                if (middle.x > 0 && middle.x < 1280 && middle.y > 0 && middle.y < 720) places.push_back(middle);
            }
        if (places.empty()) return Tap({640, 360});
        Tap(places[Random::Int(0, static_cast<int>(places.size()) - 1)]);
    }
    // A town that was founded in passing: its tutorial has tests of its own.
    void SkipTutorial() {
        FinishChapters();
        Dawnhall::Open();
        for (int i = 0; i < 40; ++i) Frame(0.1f);
    }
    void LeaveEverything() {
        if (UIGuide::Self()) return SkipTutorial();
        for (int back = 0; back < 30 && Root()->GoBack(); ++back)
            for (int i = 0; i < 10; ++i) Frame(0.1f);
        if (UIGuide::Self()) return;  // it has begun in between
        std::string shown;
        for (const Label* label : All<Label>(Root()))
            if (label->VisibleInTree()) shown += label->Text() + " | ";
        ASSERT_FALSE(Root()->GoBack()) << "something can't be left: " << shown;
    }
};

}  // namespace

TEST_F(AnythingPressedTest, NothingBreaksAndEveryScreenCanBeLeft) {
    for (const int building : {Building::WeaponShop, Building::ArmourShop, Building::JewelleryShop, Building::Workshop,
                               Building::AlchemyShop, Building::Farm, Building::TradingCentre, Building::Bank})
        town.build[building] = {3};
    town.coin = 300000;
    town.diamond = 5000;
    SkipTutorial();
    const char* more = std::getenv("TAPS");  // for a long night
    for (int tap = 1, end = more ? std::atoi(more) : 600; tap <= end; ++tap) {
        TapSomething();
        if (tap % 50 == 0) Clock::Advance(Random::Int(-3600, 86400));  // a device's clock is no promise
        ASSERT_GE(town.coin, 0);
        ASSERT_GE(town.diamond, 0);
        if (tap % 60 == 0) LeaveEverything();
    }
}
