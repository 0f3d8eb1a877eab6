// A town to try rules in: nothing stored, a clock that stands still until the test moves it, a seeded source of chance,
// and heroes who do no more than they are told.
#pragma once
#include <gtest/gtest.h>

#include "Clock.h"
#include "DataHelper.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "Events.h"
#include "NewGame.h"
#include "Random.h"
#include "Store.h"
#include "TownView.h"
#include "UserData.h"

class PlainHero : public Hero {
public:
    PlainHero(int id, int classId, int spId) {
        this->id = id;
        this->classId = classId;
        this->spId = spId;
    }
    std::string GetName(bool) const override { return name; }
    std::string GetClassName(bool, bool) const override { return "c" + std::to_string(classId) + "&h10"; }
    int BattleScore() const override { return score; }
    int HeroState() const override { return state; }
    int MonthRevenue() const override { return tax; }
    void AddMoodPoint(int points) override { moodPoint = std::clamp(moodPoint + points, 0, 255); }
    void AddCoin(int amount) override { coin += amount; }
    void AddExp(int amount) override { exp += amount; }
    void AddReputation(int amount) override { reputation += amount; }
    void LeaveTeam() override { teamId = -1; }
    void SetDefault() override {}
    void UpdateBaseInfo(const peopleInfo& candidate) override {
        name = candidate.name;
        nameId = candidate.nameId;
        quality = candidate.quality;
        level = DataHelper::HeroLevelByExp(static_cast<float>(candidate.exp));
    }
    void MoveIn(int newLevel) override { level = std::max(newLevel, 1); }
    void StartAnywhere() override {}
    void ResetVisitMap() override { visitMap = {{5, 0}, {15, 0}, {23, 0}}; }
    void SetTmpWaitingTime(float) override {}

    std::string name;
    int score = 0, tax = 0, state = -1;
    int exp = 0, reputation = 0;
};

class TownTest : public testing::Test {
protected:
    static constexpr int Now = 1700000000;

    TownTest() {
        Store::Open("");
        Clock::Set(Now);
        Random::Seed(7);
        heroes.SetMaker([](int id, int classId, int spId) { return std::make_unique<PlainHero>(id, classId, spId); });
        OpenSlot(0);
    }
    ~TownTest() override {
        heroes.Clear(false);
        town.Clear(false);
        Clock::Release();
    }

    bool Reopen() { return OpenSlot(UserData::ArchiveIndex()); }

    PlainHero& AddHero(int id, int classId = 1) {
        heroes.RegisterEntity(std::make_unique<PlainHero>(id, classId, -1), false);
        return static_cast<PlainHero&>(*heroes.GetEntityFromID(id));
    }

    DataManager& town = *DataManager::Instance();
    EntityManager& heroes = *EntityManager::Instance();
};

// Writes down what the player is told while it lives.
struct Told : TownView {
    void ShowTip(const std::string& text) override { tips.push_back(text); }
    std::vector<std::string> tips;
};

// Writes down the events of one name while it lives.
class Heard {
public:
    explicit Heard(const char* name)
        : mHandle(Events::Instance().Listen(name, [this](const Event& event) { numbers.push_back(event.Number()); })) {}
    ~Heard() { Events::Instance().Remove(mHandle); }
    std::vector<int> numbers;

private:
    Events::Handle mHandle;
};
