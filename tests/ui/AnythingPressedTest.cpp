// A restless player: presses whatever can be pressed, what he knows least first, in a town that lives meanwhile. He
// holds the game to what it shows: whatever he pays was to be read before, and brings him something.
#include <array>
#include <map>
#include <set>
#include <typeinfo>

#include "Chapters.h"
#include "DataManager.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "MainTown.h"
#include "Messages.h"
#include "NewGame.h"
#include "Random.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "Sections.h"
#include "SlotKeys.h"
#include "TownMenus.h"
#include "UIGuide.h"
#include "UserData.h"
#include "buildingConfig.h"
#include "materialConfig.h"

namespace {

struct AnythingPressedTest : ScreenTest {
    AnythingPressedTest() {
        FoundTown(1, "Here");
        Random::Seed(11);
        Clock::Set(Clock::Now());
    }
    ~AnythingPressedTest() override { SelectSlot(0); }

    // The keys of this slot can be told from all others.
    static void ExpectNothingStaysWhenTheTownIsDeleted() {
        DelArchive(1);
        EXPECT_EQ(Store::Keys("b_"), std::vector<std::string>()) << "SlotKeys.cpp doesn't know them";
    }

    struct Place {
        std::string name;
        Vec2 at;
    };
    // The buttons that can be pressed and that no screen lies over.
    std::vector<Place> Places() {
        std::vector<Place> places;
        const std::vector<Node*> screens = Root()->Children();
        for (auto screen = screens.rbegin(); screen != screens.rend(); ++screen) {
            for (const Button* button : All<Button>(*screen)) {
                const Size size = button->ContentSize();
                const Vec2 middle = button->NodeToWorld({size.width / 2, size.height / 2});
                if (button->VisibleInTree() && button->Enabled() && Rect{{}, {1280, 720}}.Contains(middle))
                    places.push_back({typeid(*button->Ancestor<Layer>()).name() + (" " + button->Title()), middle});
            }
            if ((*screen)->Listens()) break;
        }
        return places;
    }
    void TapSomething() {
        Place chosen{"nothing", {640, 5}};  // beside what only such a tap closes
        int least = std::numeric_limits<int>::max();
        for (const Place& place : Places()) {
            const int known = 4 * mTaps[place.name] + Random::Int(0, 7);
            if (known >= least) continue;
            least = known;
            chosen = place;
        }
        ++mTaps[chosen.name];
        Pause();
        Press(chosen);
        for (int seconds = Random::Int(0, 7) > 0 ? 1 : 30; seconds > 0; --seconds) {
            Clock::Advance(1);
            Frame(1);
        }
    }

    std::array<int, 5> Purse() const { return {town.coin, town.diamond, town.rune, town.heroCard, town.fishCoin}; }
    std::set<std::string> NumbersOnScreen() {
        std::set<std::string> numbers;
        for (const Label* label : All<Label>(Root())) {
            if (!label->VisibleInTree()) continue;
            std::string number;
            for (const char letter : label->Text() + ' ')
                if (letter >= '0' && letter <= '9')
                    number += letter;
                else if (letter != ',')
                    numbers.insert(std::exchange(number, {}));
        }
        return numbers;
    }
    // All that the town and its heroes have, without money and what only tells of it.
    std::string Belongings() {
        const PurseState purse = std::exchange(static_cast<PurseState&>(town), {});
        std::string all;
        for (const Section& section : Sections())
            if (!std::set<std::string>{"log", "daily", "archievementIds"}.contains(section.key))
                all += section.write(town);
        static_cast<PurseState&>(town) = purse;
        heroes.Save();
        for (const Hero* hero : heroes.Heroes()) all += UserData::GetStringValue(HeroKey(hero->id).c_str(), "", true);
        for (const std::string& key : OtherKeys()) all += std::to_string(UserData::GetLongValue(key.c_str(), 0)) + ' ';
        return all;
    }
    void Press(const Place& button) {
        const bool inTown = MainTown::Self();
        const std::array<int, 5> purse = Purse();
        const std::set<std::string> read = NumbersOnScreen();
        const std::string belongings = Belongings();
        Touches::Instance().Began(0, button.at);
        Touches::Instance().Ended(0, button.at);
        if (!inTown || !MainTown::Self()) return;  // another town has another purse
        bool paid = false, gained = false;
        for (size_t i = 0; i < purse.size(); ++i) {
            const int price = purse[i] - Purse()[i];
            gained = gained || price < 0;
            if (price <= 0) continue;
            paid = true;
            EXPECT_TRUE(read.contains(std::to_string(price))) << button.name << " takes " << price << " unsaid";
        }
        constexpr int tradeFailed = 2219;  // he had read how likely that was
        if (paid && !gained && !Shows(Helper::TextFromCode(tradeFailed, purse[0] - town.coin))) {
            EXPECT_NE(Belongings(), belongings) << button.name << " takes money for nothing";
        }
    }

    // All houses stand, the warehouse is full, and the purse is empty, half full, full or holds more than it should.
    void Prosper() {
        for (const buildingConfig& row : buildingConfigMgr::Instance())
            if (row.level == 3) town.build[row.type].level = std::max(town.build[row.type].level, row.level);
        for (const materialConfig& material : materialConfigMgr::Instance()) town.bag[material.id] = 50;
        const int halves = Random::Int(0, 3);
        town.coin = town.MaxCoin() / 2 * halves;
        town.diamond = 2000 * halves;
        town.rune = 50 * halves;
    }
    void EnterSomewhere() {
        if (!MainTown::Self()) return;
        if (Button* house = MainTown::Self()->GetBuildBtn(Random::Int(Building::Church, Building::Harbour)))
            house->Press();
    }
    void OpenFromMenu() {
        if (!MainTown::Self()) return;
        const std::vector<Button*> buttons = All<Button>(UITownMenu::Self()->Parent());
        buttons[Random::Int(0, static_cast<int>(buttons.size()) - 1)]->Press();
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

private:
    std::map<std::string, int> mTaps;
};

}  // namespace

TEST_F(AnythingPressedTest, NothingBreaksEveryScreenCanBeLeftAndPricesAreAsShown) {
    SkipTutorial();
    const char *more = std::getenv("TAPS"), *seed = std::getenv("SEED");  // for a long night
    if (seed) Random::Seed(std::atoi(seed));
    for (int tap = 0, end = more ? std::atoi(more) : 1500; tap < end; ++tap) {
        if (tap % 30 == 0) {
            LeaveEverything();
            Prosper();
            tap % 60 == 0 ? EnterSomewhere() : OpenFromMenu();
        }
        if (tap % 30 == 15) {
            Clock::Advance(Random::Int(-3600, 86400));  // a device's clock is no promise
            Frame(1);
        }
        TapSomething();
        ASSERT_GE(town.coin, 0);
        ASSERT_GE(town.diamond, 0);
    }
    ExpectNothingStaysWhenTheTownIsDeleted();
}
