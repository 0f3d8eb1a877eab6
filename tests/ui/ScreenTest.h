// A running scene for tests of screens, in English, with nothing stored and an empty town: what a player reads, and
// what he presses. The game's clock stands at the device's time, and only tests move it.
#pragma once
#include "Button.h"
#include "Clock.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "LanguageManager.h"
#include "Screens.h"
#include "Stage.h"
#include "Store.h"
#include "TimeHelper.h"
#include "Timers.h"
#include "TownScreens.h"

struct ScreenTest : Stage {
    ScreenTest() {
        Store::Open("");
        RegisterScreens();
        LanguageManager::Instance()->SetLanguage(2);
        ClearTown();
        Timers::Instance().UnscheduleAll(&clock);
        clock.launchTime = Clock::Seconds();
        clock.runTime = 0;
    }
    ~ScreenTest() override {
        ClearTown();
        LanguageManager::Instance()->SetLanguage(0);
        Clock::Release();
    }

    // The node and all below it that are of this kind.
    template <class T>
    static std::vector<T*> All(Node* node) {
        std::vector<T*> found;
        if (auto* wanted = dynamic_cast<T*>(node)) found.push_back(wanted);
        for (Node* child : node->Children()) std::ranges::copy(All<T>(child), std::back_inserter(found));
        return found;
    }
    testing::AssertionResult Shows(std::string_view text) {
        auto others = testing::AssertionFailure() << "on the screen:";
        for (const Label* label : All<Label>(Root())) {
            if (!label->VisibleInTree()) continue;
            if (label->Text() == text) return testing::AssertionSuccess();
            others << "\n  " << label->Text();
        }
        return others;
    }
    void Press(std::string_view title) {
        if (Button* button = Pressable(title)) return button->Press();
        FAIL() << "no button can be pressed that says " << title;
    }
    bool CanPress(std::string_view title) { return Pressable(title); }
    Hero& AddHero(int id, int location = Location::CityGate) {  // a warrior
        heroes.RegisterEntity(std::make_unique<Hero>(id, 2, -1), false);
        Hero& hero = *heroes.GetEntityFromID(id);
        hero.location = location;
        return hero;
    }

    DataManager& town = *DataManager::Instance();
    EntityManager& heroes = *EntityManager::Instance();
    Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();

private:
    Button* Pressable(std::string_view title) {
        for (Button* button : All<Button>(Root()))
            if (button->VisibleInTree() && button->Enabled() && button->Title() == title) return button;
        return nullptr;
    }

    TownScreens mScreens;
    void ClearTown() {
        heroes.Clear(false);
        town.Clear(false);
    }
};
