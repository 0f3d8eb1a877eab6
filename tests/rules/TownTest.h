// A town to try rules in: nothing stored, a clock that stands still until the test moves it, and a seeded source of
// chance.
#pragma once
#include <gtest/gtest.h>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Messages.h"
#include "NewGame.h"
#include "News.h"
#include "Random.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"

class TownTest : public testing::Test {
protected:
    static constexpr int Now = 1700000000;

    TownTest() {
        Store::Open("");
        Clock::Set(Now);
        Random::Seed(7);
        OpenSlot(0);
    }
    ~TownTest() override {
        heroes.Clear(false);
        town.Clear(false);
        Clock::Release();
    }

    bool Reopen() { return OpenSlot(UserData::ArchiveIndex()); }

    // A man whom logs call h10. He is penniless and without gear.
    Hero& AddHero(int id, int classId = 1, int level = 1) {
        auto hero = std::make_unique<Hero>(id, classId, -1);
        hero->nameId = 1;
        hero->exp = DataHelper::HeroTotalExpByLev(level);
        hero->CalHeroLevel(hero->exp);
        heroes.RegisterEntity(std::move(hero), false);
        return *heroes.GetEntityFromID(id);
    }

    void SendVisitorsAway() {
        for (const Hero* hero : std::vector(heroes.Heroes()))
            if (hero->IsVisitor()) heroes.RemoveEntity(hero->id);
    }

    DataManager& town = *DataManager::Instance();
    EntityManager& heroes = *EntityManager::Instance();
};

// Writes down what the player is told while it lives.
struct Told : TownView {
    void ShowTip(const std::string& text) override { tips.push_back(text); }
    void Refuse(int message) override { tips.push_back(Helper::TextFromCode(message)); }
    void NewsPass(int, const std::string& text) override { tips.push_back(text); }
    std::vector<std::string> tips;
};

// Writes down the events of one name while it lives.
class Heard {
public:
    explicit Heard(EventName name)
        : mHandle(Events::Instance().Listen(name, [this](const Event& event) { numbers.push_back(event.Number()); })) {}
    ~Heard() { Events::Instance().Remove(mHandle); }
    std::vector<int> numbers;

private:
    Events::Handle mHandle;
};
