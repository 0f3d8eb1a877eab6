// Two players at this machine, each with a town in a slot of his own, and the heroes who go from one to the other.
#include "DataManager.h"
#include "EntityManager.h"
#include "NewGame.h"
#include "SaveSlots.h"
#include "ServerFixture.h"
#include "UserData.h"
#include "Visits.h"

struct FriendsTest : ServerFixture {
    FriendsTest() {
        for (const int slot : {0, 1}) {
            FoundTown(slot, slot == 0 ? "First" : "Second");
            Play(slot);
            mUsers[slot] = client.userID;
        }
    }
    ~FriendsTest() override { SelectSlot(0); }

    void Play(int slot) {
        if (slot != UserData::ArchiveIndex()) EnterSlot(slot);
        Register(slot == 0 ? "first" : "second");
    }
    Json List() {
        client.GetFriendList(DataManager::Instance()->townName);
        return Json::Parse(Await("friendList"))["data"];
    }
    int Answer(const char* event) { return Json::Parse(Await(event))["reCode"].Int(); }
    void BeFriends() {
        for (const int slot : {0, 1}) {
            Play(slot);
            client.AddFriend(mUsers[1 - slot]);
            Await("friendAdd");
        }
    }
    Hero& AddHero() {
        auto hero = heroes.MakeHero(2);
        hero->nameId = 5;
        hero->coin = 77;
        const int id = hero->id;
        heroes.RegisterEntity(std::move(hero), false);
        return *heroes.GetEntityFromID(id);
    }

    std::array<int, 2> mUsers{};
    EntityManager& heroes = *EntityManager::Instance();
};

TEST_F(FriendsTest, AFriendshipTakesTwo) {
    Play(0);
    List();
    client.SearchFriend(mUsers[0]);
    EXPECT_NE(Answer("friendSearch"), 200) << "oneself";
    client.AddFriend(mUsers[1]);
    EXPECT_EQ(Answer("friendAdd"), 200);
    EXPECT_EQ(List()["friends"][0]["agreed"].Int(), 0);
    client.SendVisit("1", mUsers[1], "hero");
    EXPECT_NE(Answer("visitSend"), 200);

    Play(1);
    EXPECT_EQ(List()["requests"][0]["name"].Text(), "First");
    client.AddFriend(mUsers[0]);
    Await("friendAdd");
    EXPECT_EQ(List()["requests"].Size(), 0);
    EXPECT_EQ(List()["friends"][0]["agreed"].Int(), 1);
    client.DeleteFriend(mUsers[0]);
    Await("friendDelete");
    Play(0);
    EXPECT_EQ(List()["friends"].Size(), 0);
}

TEST_F(FriendsTest, AHeroLivesInOneTownWhateverGetsLostOnTheWay) {
    BeFriends();
    for (const bool lost : {false, true}) {
        Play(0);
        const int before = heroes.GetCount();
        if (lost) server.Disturb("/api/visitSend", {.cut = true});
        ASSERT_TRUE(Visits::SetOut(AddHero(), mUsers[1]));
        EXPECT_EQ(heroes.GetCount(), before);
        if (lost) {
            EXPECT_EQ(Await("visitSend"), "");
            Play(1);
            Play(0);
            EXPECT_TRUE(Visits::IsUnderWay());
            Visits::SendAgain();
        }
        EXPECT_EQ(Answer("visitSend"), 200);
        Visits::Arrive();

        Play(1);
        const int there = heroes.GetCount();
        const Json visits = List()["visits"];
        ASSERT_EQ(visits.Size(), 1);
        const std::string visit = visits[0]["visitID"].Text(), record = visits[0]["hero"].Text();
        EXPECT_NE(Visits::Welcome("x", record.substr(2)), 0) << "not whole";
        EXPECT_EQ(Visits::Welcome(visit, record), 0);
        EXPECT_NE(Visits::Welcome(visit, record), 0) << "twice";
        EXPECT_EQ(heroes.GetCount(), there + 1);
        EXPECT_EQ(heroes.Heroes().back()->coin, 77);
        client.EndVisit(visit, true);
        EXPECT_EQ(Answer("visitWelcome"), 200);
        EXPECT_EQ(List()["visits"].Size(), 0);
    }
}

TEST_F(FriendsTest, WhoIsTurnedAwayComesHome) {
    BeFriends();
    Play(0);
    const int before = heroes.GetCount();
    Visits::SetOut(AddHero(), mUsers[1]);
    Await("visitSend");
    Visits::Arrive();
    Play(1);
    client.EndVisit(List()["visits"][0]["visitID"].Text(), false);
    Await("visitEnd");
    EXPECT_EQ(List()["visits"].Size(), 0);
    Play(0);
    const Json home = List()["visits"][0];
    EXPECT_EQ(Visits::Welcome(home["visitID"].Text(), home["hero"].Text()), 0);
    EXPECT_EQ(heroes.GetCount(), before + 1);

    Visits::SetOut(*heroes.Heroes().back(), 12345);
    EXPECT_NE(Answer("visitSend"), 200) << "nobody there";
    EXPECT_EQ(heroes.GetCount(), before);
    Visits::Return();
    EXPECT_EQ(heroes.GetCount(), before + 1);
}
