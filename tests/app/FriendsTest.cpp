// Two players at this machine, each with a town in a slot of his own, and the heroes who go from one to the other.
#include "Button.h"
#include "DataManager.h"
#include "Disk.h"
#include "EntityManager.h"
#include "Keyboard.h"
#include "Messages.h"
#include "NewGame.h"
#include "SaveSlots.h"
#include "ScratchFolder.h"
#include "Screens.h"
#include "ServerFixture.h"
#include "Timers.h"
#include "TownOnServer.h"
#include "TownView.h"
#include "UIFriend.h"
#include "UITransferArchive.h"
#include "UserData.h"
#include "Visits.h"
#include "ui/ScreenTest.h"

static int PortOf(const GameServer& server) {
    // std::stoi stops at the first character that isn't a digit, so whatever follows the port,
    // such as a path or the key behind '#', does no harm.
    return std::stoi(server.Address().substr(server.Address().rfind(':') + 1));
}

// Both players share one client and one open town, so they act in turn: Play() changes to the
// other's slot and registers under his device name, and what follows is done by him. Requests are
// sent without waiting; Await() then fetches the answer to the named event, and a test has to take
// the answers it depends on before it changes player.
struct FriendsTest : ServerFixture {
    FriendsTest() {
        HttpHelper::isServerHere = false;  // else there are no friends
        for (const int slot : {0, 1}) {
            FoundTown(slot, slot == 0 ? "First" : "Second");
            Play(slot);
            // Friends are asked for and visited by these numbers, not by the names of their towns.
            mUsers[slot] = client.userID;
        }
    }
    ~FriendsTest() override { SelectSlot(0); }

    void Play(int slot) {
        // The slot that is open already isn't entered again, so its town in memory stays as it is.
        if (slot != UserData::ArchiveIndex()) EnterSlot(slot);
        Register(slot == 0 ? "first" : "second");
    }
    // Before the gate of the open town.
    Json Guests() { return List()["visits"]; }
    // The request carries the town's name to the server, which is how others come to see it. It is
    // also the occasion for the client to send what it still owes, a hero on his way or a decision
    // about a guest; several tests call this for that alone.
    Json List() {
        client.GetFriendList(DataManager::Instance()->townName);
        return Json::Parse(Await(Answers::Friends))["data"];
    }
    int Answer(const std::string& event) { return Json::Parse(Await(event))["reCode"].Int(); }
    // Each asks for the other, since one request alone makes no friendship. Slot 1 is open
    // afterwards, so a test that goes on as the first player has to call Play(0).
    void BeFriends() {
        for (const int slot : {0, 1}) {
            Play(slot);
            client.AddFriend(mUsers[1 - slot]);
            Await(Answers::FriendAdded);
        }
    }
    // The code belongs to whoever is registered at the moment. Import() has to give the same
    // password.
    std::string Export() {
        client.archiveCode(client.userID, "135790", "all towns");
        return Json::Parse(Await(Answers::TransferCode))["data"]["userCode"].Text();
    }
    // Moving takes two steps: the towns are fetched first, and then the server is told that they
    // have arrived. The tests further down break off between the two.
    void Import(const char* device, const std::string& code) {
        Register(device);
        client.archiveTransfer(client.userID, code, "135790");
        EXPECT_EQ(Answer(Answers::Transfer), 200);
        client.archiveTaken(code);
        EXPECT_EQ(Answer(Answers::TransferTaken), 200);
    }
    template <class Dialog>
    static Dialog& Open(const char* layout) {
        RegisterScreens();
        Director::Instance().Run(std::make_unique<Scene>());
        Director::Instance().RunningScene()->Add(Dialog::createNode(layout));
        // The reference holds as long as the scene does, so it mustn't be used after the Director
        // has quit.
        return *Dialog::Self();
    }
    // Into each line that can be seen.
    static void Type(Node& dialog, const std::string& text) {
        for (Button* line : ScreenTest::All<Button>(&dialog)) {
            // A line for typing is recognised by being visible, having no title and not leading
            // back. The same text goes into each of them.
            if (!line->VisibleInTree() || !line->Title().empty() || line->LeadsBack()) continue;
            line->Press();
            Keyboard::Instance().Type(text);
            Keyboard::Instance().Enter();
        }
    }
    Hero& AddHero() {
        auto hero = heroes.MakeHero(2);
        hero->nameId = 5;
        hero->coin = 77;
        // The number is read before the move, because the pointer is empty after it. The 77 coins
        // serve as a mark by which a test knows the hero again when he comes back.
        const int id = hero->id;
        heroes.RegisterEntity(std::move(hero), false);
        return *heroes.GetEntityFromID(id);
    }

    const Disk disk;
    TownOnServer openTown;
    DataManager& town = *DataManager::Instance();
    // Filled by the constructor for the fixture's own server. A test that uses another server has
    // to fill it again, since the numbers are given out by each server for itself.
    std::array<int, 2> mUsers{};
    EntityManager& heroes = *EntityManager::Instance();
};

TEST_F(FriendsTest, AFriendshipTakesTwo) {
    Play(0);
    // Makes the name "First" known, which the other player is shown below beside the request.
    List();
    client.SearchFriend(mUsers[0]);
    EXPECT_NE(Answer(Answers::FriendFound), 200) << "oneself";
    client.AddFriend(mUsers[1]);
    EXPECT_EQ(Answer(Answers::FriendAdded), 200);
    EXPECT_EQ(List()["friends"][0]["agreed"].Int(), 0);
    // One side has asked and the other hasn't answered, so agreed is still 0 and no hero may be
    // sent.
    client.SendVisit("1", mUsers[1], "hero");
    EXPECT_NE(Answer(Answers::VisitSent), 200);

    Play(1);
    EXPECT_EQ(List()["requests"][0]["name"].Text(), "First");
    client.AddFriend(mUsers[0]);
    Await(Answers::FriendAdded);
    EXPECT_EQ(List()["requests"].Size(), 0);
    EXPECT_EQ(List()["friends"][0]["agreed"].Int(), 1);
    // One of the two is enough to end it: the friend is gone from the other's list as well.
    client.DeleteFriend(mUsers[0]);
    Await(Answers::FriendDeleted);
    Play(0);
    EXPECT_EQ(List()["friends"].Size(), 0);
}

TEST_F(FriendsTest, AHeroLivesInOneTownWhateverGetsLostOnTheWay) {
    BeFriends();
    // Four turns: with and without lost answers, and with a guest who is let in or turned away. In
    // each, the hero must end up in exactly one of the two towns.
    for (const bool lost : {false, true}) {
        for (const bool welcome : {true, false}) {
            Play(0);
            const int before = heroes.GetCount();
            // A cut request has reached the server, but its answer doesn't come back. The client
            // can't know that the hero has arrived, and has to send him again.
            if (lost) server.Disturb("/api/visitSend", {.cut = true});
            ASSERT_TRUE(Visits::SetOut(AddHero(), mUsers[1], "Second"));
            EXPECT_EQ(heroes.GetCount(), before);
            Await(Answers::VisitSent);
            if (lost) {
                // Leaving the town and coming back stands for a new start of the game. The list
                // then brings the same visit out once more, and the server must take it as the one
                // it has.
                Play(1);
                Play(0);
                List();
                Await(Answers::VisitSent);
            }
            EXPECT_TRUE(town.emigrants.empty());
            EXPECT_NE(view.tips.back().find("Second"), std::string::npos) << "where to";

            Play(1);
            const int there = heroes.GetCount();
            Json guest = Guests()[0];
            const std::string visit = guest["visitID"].Text(), record = guest["hero"].Text();
            // The record without its first two characters can't be read. It must be refused
            // without using up the visit, which is decided with the whole record in the next step.
            EXPECT_NE(Visits::Welcome("x", record.substr(2)), 0) << "not whole";
            // The cast gives both branches the type void, as the conditional operator needs.
            welcome ? void(Visits::Welcome(visit, record)) : Visits::SendBack(visit);
            // The first decision counts. After a welcome this must not send the hero home as well,
            // and after a refusal it must not send him twice.
            Visits::SendBack(visit);
            EXPECT_NE(Visits::Welcome(visit, record), 0) << "decided already";
            // A bool adds 1 or 0: the town has one hero more if he was welcome, and as many as
            // before if not.
            EXPECT_EQ(heroes.GetCount(), there + welcome);
            if (lost) server.Disturb("/api/visitEnd", {.cut = true});
            // This answer still names the guest, because the decision goes out with the same call.
            // Once VisitEnded has come, the next list is empty, even if the first answer about it
            // was cut off.
            EXPECT_EQ(Guests().Size(), 1) << "the server is told now";
            Await(Answers::VisitEnded);
            EXPECT_EQ(Guests().Size(), 0);

            Play(0);
            const Json back = Guests();
            // After a refusal he waits as a guest before the gate of his own town, and comes in by
            // the same Welcome() as a stranger would. After a welcome nobody is there.
            ASSERT_EQ(back.Size(), !welcome);
            if (welcome) continue;
            EXPECT_EQ(back[0]["userID"].Int(), mUsers[1]) << "who may have him back";
            EXPECT_EQ(Visits::Welcome(back[0]["visitID"].Text(), back[0]["hero"].Text()), 0);
            EXPECT_EQ(heroes.Heroes().back()->coin, 77);
            // Passes on that he is home, so that the next turn starts with an empty gate.
            Guests();
            Await(Answers::VisitEnded);
        }
    }
}

// The game ends while its disk is full: what it had done since then has never been.
TEST_F(FriendsTest, AFullDiskLeavesAHeroInOneTown) {
    BeFriends();
    // Two lists give the client the chance to tell the server something that isn't on the disk
    // yet, which it mustn't do. Then the restart throws away what was not written, and the slot is
    // read anew.
    const auto end = [&](int slot) {
        List();
        List();  // by now the server would know
        disk.Fill(false);
        disk.Restart();
        EnterSlot(slot);
    };
    Play(0);
    Hero& hero = AddHero();
    town.Save(true);
    const int here = heroes.GetCount();
    // The hero sets out while nothing can be written. After the restart he is still in his town,
    // so the server must not have heard of him, or there would be two.
    disk.Fill(true);
    Visits::SetOut(hero, mUsers[1], "Second");
    end(0);
    EXPECT_EQ(heroes.GetCount(), here);
    Play(1);
    EXPECT_EQ(Guests().Size(), 0);

    Play(0);
    disk.Fill(true);
    Visits::SetOut(*heroes.Heroes().back(), mUsers[1], "Second");
    // Room on the disk and a save make the departure final, and now he may be sent.
    disk.Fill(false);
    town.Save(true);
    Await(Answers::VisitSent);
    Play(1);
    const int there = heroes.GetCount();
    // First the welcome is lost with the full disk: the count stays at there + 0, and the guest
    // must still be at the gate for the second turn. Then it is kept, and the count is there + 1.
    for (const bool full : {true, false}) {
        const Json guest = Guests()[0];
        disk.Fill(full);
        EXPECT_EQ(Visits::Welcome(guest["visitID"].Text(), guest["hero"].Text()), 0);
        end(1);
        EXPECT_EQ(heroes.GetCount(), there + !full);
    }
    // The word about the decision may still be on its way after the restart, so the gate is asked
    // up to a hundred times.
    for (int i = 0; i < 100 && Guests().Size() > 0; ++i) std::this_thread::yield();
    EXPECT_EQ(Guests().Size(), 0);
}

TEST_F(FriendsTest, ASpecialHeroWhomBothHaveCanAlwaysGoBack) {
    constexpr int special = 1;
    BeFriends();
    // Slot 0 comes last, so that the first player's town is open when the hero sets out, and he is
    // the last in its list.
    for (const int slot : {1, 0}) {
        Play(slot);
        heroes.RegisterEntity(heroes.MakeHero(2, special), false);
        town.Save(true);
    }
    Visits::SetOut(*heroes.Heroes().back(), mUsers[1], "Second");
    Await(Answers::VisitSent);
    // Now the town that he left has him again, and can't take him back either.
    heroes.RegisterEntity(heroes.MakeHero(2, special), false);  // he is found anew
    town.Save(true);
    // Refused in the second town, then at home, then in the second again: he goes to and fro
    // between the gates, and at each stop there must be exactly one guest, neither lost nor
    // doubled.
    for (const int slot : {1, 0, 1}) {
        Play(slot);
        const Json guests = Guests();
        ASSERT_EQ(guests.Size(), 1);
        const std::string visit = guests[0]["visitID"].Text();
        EXPECT_NE(Visits::Welcome(visit, guests[0]["hero"].Text()), 0);
        Visits::SendBack(visit);
        List();
        Await(Answers::VisitEnded);
    }
}

TEST_F(FriendsTest, WhoCannotArriveIsBackInTown) {
    struct : TownView {
        int shown = 0;
        // Keeps the count as it was when the view was told, which shows that the change was
        // announced after the hero had been put back.
        void HeroesChanged() override { shown = EntityManager::Instance()->GetCount(); }
    } screen;
    Play(0);
    constexpr int ore = 101, ticket = 990;
    Hero& hero = AddHero();
    hero.tradeBag[ore] = 5;
    // Two tickets at 1000 come to 2000. With his own 77 coins he must return with more than 2077.
    hero.bag[ticket] = 2;
    town.bankItemInfoMap[ticket] = {ticket, 1000, 2, 10};
    town.Team(0)[0] = hero.id;
    const int ores = town.bag[ore];
    Visits::SetOut(hero, mUsers[1], "Second");
    EXPECT_EQ(town.bag[ore], ores + 5) << "he had brought it home for the town";
    EXPECT_EQ(town.Team(0)[0], -1) << "it isn't kept for the next newcomer";
    const int left = heroes.GetCount();
    // A copy, since the entry is gone from emigrants once the server has refused him.
    const auto sent = town.emigrants.back();
    EXPECT_NE(Answer(Answers::VisitSent), 200) << "no friend";
    EXPECT_EQ(heroes.GetCount(), left + 1);
    EXPECT_EQ(screen.shown, left + 1);
    EXPECT_GT(heroes.Heroes().back()->coin, 77 + 2000) << "the bank has paid for his tickets";
    EXPECT_TRUE(town.emigrants.empty());

    BeFriends();
    Play(0);
    // By now they are friends and the visit would be allowed. But the hero is back in town, so the
    // refused visit has to stay refused, or he would live twice.
    client.SendVisit(sent.visit, sent.friendId, sent.hero);
    EXPECT_NE(Answer(Answers::VisitSent), 200) << "the same request, on a slower way";
    Play(1);
    EXPECT_EQ(Guests().Size(), 0);
}

TEST_F(FriendsTest, WhoIsTurnedAwayComesToTheTownThatHasMoved) {
    BeFriends();
    Play(0);
    Visits::SetOut(AddHero(), mUsers[1], "Second");
    Await(Answers::VisitSent);
    const std::string code = Export();
    Register("a thief");
    // Reporting the towns as taken needs the transfer before it, which is where the password is
    // asked for. The code alone isn't enough.
    client.archiveTaken(code);
    EXPECT_NE(Answer(Answers::TransferTaken), 200) << "without the password";
    Register("another device");
    client.archiveTransfer(client.userID, code, "135790");
    EXPECT_EQ(Answer(Answers::Transfer), 200);
    // archiveTaken() goes to the same address as archiveTransfer(). Unlike a cut answer, a wrong
    // one means that the server hasn't heard, so the client must report again: once after
    // Tick(60), which fails here too, and then when it registers anew.
    server.Disturb("/api/archiveTransfer", {.wrong = true});
    client.archiveTaken(code);
    Await(Answers::TransferTaken);
    server.Disturb("/api/archiveTransfer", {.wrong = true});
    Timers::Instance().Tick(60);
    Await(Answers::TransferTaken);
    Register("another device");  // the game starts anew
    EXPECT_EQ(Answer(Answers::TransferTaken), 200);

    Play(1);
    Visits::SendBack(Guests()[0]["visitID"].Text());
    List();
    Await(Answers::VisitEnded);
    // The town has moved, so the hero who was turned away is not at the gate on the old device but
    // at the one on the new.
    Play(0);
    EXPECT_EQ(Guests().Size(), 0);
    Register("another device");
    EXPECT_EQ(Guests().Size(), 1);
}

TEST_F(FriendsTest, FriendsAndGuestsStayWithWhoeverMovesToAnotherDevice) {
    BeFriends();
    Play(1);
    List();
    const std::string code = Export();
    // Grows with each turn, to 1 and then to 2: the guest who came to the first device moves on to
    // the second, where another one joins him.
    int guests = 0;
    for (const char* device : {"another device", "the one after it was lost"}) {
        EnterSlot(1);
        Import(device, code);
        EXPECT_EQ(client.userID, mUsers[1]) << "his friends know him by this number";
        Play(0);
        const Json friends = List()["friends"];
        ASSERT_EQ(friends.Size(), 1);
        EXPECT_EQ(friends[0]["userID"].Int(), mUsers[1]);
        EXPECT_EQ(friends[0]["name"].Text(), "Second");
        EXPECT_EQ(friends[0]["agreed"].Int(), 1);
        Visits::SetOut(AddHero(), mUsers[1], "Second");
        EXPECT_EQ(Answer(Answers::VisitSent), 200);
        EnterSlot(1);
        Register(device);
        EXPECT_EQ(Guests().Size(), ++guests);
    }
    Play(1);
    // The old device still uses the number that has moved away. It must not see those friends, and
    // gets a number of its own from the server.
    client.userID = mUsers[1];  // the game has been open there all the time
    EXPECT_EQ(List()["friends"].Size(), 0);
    EXPECT_NE(client.userID, mUsers[1]) << "he plays on with towns of his own";
}

TEST_F(FriendsTest, WhoeverFetchesTownsGivesOnOnlyTheFriendsWhoCameWithThem) {
    const auto befriend = [&](const char* one, const char* other) {
        Register(one);
        for (const char* device : {other, one}) {
            // Still the number of whoever was registered before. So other asks for one first, and
            // then one asks for other, which makes the friendship mutual.
            const int asked = client.userID;
            Register(device);
            client.AddFriend(asked);
            Await(Answers::FriendAdded);
        }
    };
    const auto friendsOf = [&](const char* device) {
        Register(device);
        int friends = 0;
        // agreed is 0 or 1, so the sum counts those friendships that both have wanted.
        for (const Json& each : List()["friends"]) friends += each["agreed"].Int();
        return friends;
    };
    // Two friends for "second" and two for "tablet", with "first" among both. When the tablet
    // fetches the towns, 2 + 2 - 1 gives 3.
    for (const char* friends : {"first", "somebody else"}) befriend("second", friends);
    for (const char* friends : {"first", "an old friend"}) befriend("tablet", friends);
    Register("second");
    const std::string code = Export();
    Import("tablet", code);
    EXPECT_EQ(friendsOf("tablet"), 3) << "one of them is a friend of both";
    // The same code is used once more, so the towns go on to the phone with the two friends who
    // came with them. The tablet keeps the two it had itself, "first" then knows tablet and phone,
    // and "an old friend" knows the tablet alone.
    Import("phone", code);
    EXPECT_EQ(friendsOf("phone"), 2);
    EXPECT_EQ(friendsOf("tablet"), 2);
    EXPECT_EQ(friendsOf("first"), 2);
    EXPECT_EQ(friendsOf("an old friend"), 1);
}

// The first device is gone before the server has heard that the towns lived there.
TEST_F(FriendsTest, FriendsAndGuestsGoAlongWithTownsThatMoveOnAtOnce) {
    BeFriends();
    const std::string code = Export();
    Register("tablet");
    client.archiveTransfer(client.userID, code, "135790");
    EXPECT_EQ(Answer(Answers::Transfer), 200);
    server.Disturb("/api/archiveTransfer", {.wrong = true});
    client.archiveTaken(code);
    Await(Answers::TransferTaken);
    const std::string next = Export();
    // Without this note the tablet can't make up for the failed report later. The server has to
    // find out from the next move alone whose friends go along.
    Store::Remove("taken " + HttpHelper::ServerMark());
    Import("phone", next);
    EXPECT_EQ(List()["friends"].Size(), 1);
}

TEST_F(FriendsTest, WhoeverFetchesHisTownsIsTakenByAFullServer) {
    BeFriends();
    const std::string code = Export();
    const auto turnAway = [this] {
        server.Disturb("/api/regist", {.wrong = true, .text = R"({"reCode":506})"});
        Register("another device");
    };
    // With -1 the player has no number yet, and the refusal below leaves it so. The towns must be
    // fetched all the same, since he has a place on the server already.
    client.userID = -1;
    turnAway();
    EXPECT_NE(client.WhyNobody(), Helper::kNoAnswer);
    client.archiveTransfer(client.userID, code, "135790");
    EXPECT_EQ(Answer(Answers::Transfer), 200);
    client.archiveTaken(code);
    EXPECT_EQ(Answer(Answers::TransferTaken), 200) << "although he was never told who he is";
    EXPECT_EQ(List()["friends"].Size(), 1);
}

// The server hasn't heard yet that he was let in: else he would wait at the gate of the new device, too.
TEST_F(FriendsTest, AGuestWhoWasLetInMovesOnlyWithTheTown) {
    BeFriends();
    Play(0);
    Visits::SetOut(AddHero(), mUsers[1], "Second");
    Await(Answers::VisitSent);
    Play(1);
    const Json guest = Guests()[0];
    EXPECT_EQ(Visits::Welcome(guest["visitID"].Text(), guest["hero"].Text()), 0);

    auto& dialog = Open<UITransferArchive>("UITransferArchive.ccbi");
    dialog.Show(UITransferArchive::Export);
    Type(dialog, "135790");
    Await(Answers::KnownTransferCode);
    bool copied = false;
    server.onRequest = [&](const std::string& operation, const std::string&) {
        // Once true, it stays true, whatever other requests follow.
        copied |= operation == "/api/archiveCode";
    };
    // The decision about the guest can't be delivered, so the first press must not ask for a code.
    // The second one gets the decision through, and the copy is made after it.
    server.Disturb("/api/visitEnd", {.wrong = true});
    dialog.OnSend(nullptr, Released);
    Await(Answers::VisitEnded);
    EXPECT_FALSE(copied);
    dialog.OnSend(nullptr, Released);
    const std::string code = Json::Parse(Await(Answers::TransferCode))["data"]["userCode"].Text();
    Director::Instance().Quit();
    Import("another device", code);
    EXPECT_EQ(Guests().Size(), 0);
}

TEST_F(FriendsTest, AFriendIsFoundByWhatHisScreenShows) {
    // The first player has to ask for his list once, so that the server knows the name under which
    // he is found.
    Play(0);
    List();
    Play(1);
    auto& dialog = Open<UIFriend>("UIFriend.ccbi");
    const auto shows = [&](const std::string& text) {
        return std::ranges::any_of(ScreenTest::All<Label>(&dialog),
                                   [&](const Label* each) { return each->Text() == text; });
    };
    // The number is typed with the "ID:" before it, just as the screen writes it, and the search
    // has to cope with that.
    const std::string id = "ID:" + std::to_string(mUsers[0]);
    Type(dialog, id);
    EXPECT_EQ(Answer(Answers::FriendFound), 200);
    EXPECT_TRUE(shows("First (" + id + ")"));
    Type(dialog, "ID:999999999");
    EXPECT_NE(Answer(Answers::FriendFound), 200);
    EXPECT_TRUE(shows("ID:999999999")) << "not the last one who was found";
    Director::Instance().Quit();
}

TEST_F(FriendsTest, AFullListOfRequestsKeepsNobodyFromBecomingAFriend) {
    constexpr int most = 50;
    std::vector<int> players;
    const auto ask = [&](int number) {
        Register("player" + std::to_string(number));
        players.push_back(client.userID);
        client.AddFriend(mUsers[0]);
        return Json::Parse(Await(Answers::FriendAdded))["data"]["hidden"].Int();
    };
    // From 0 to 50 there are 51 requests. The first fifty are listed, and the last one is reported
    // as hidden.
    for (int i = 0; i <= most; ++i) EXPECT_EQ(ask(i), i == most);
    Play(0);
    const Json list = List()["requests"];
    ASSERT_EQ(list.Size(), most);
    EXPECT_EQ(list[0]["userID"].Int(), players[0]);
    // He isn't in the list, but his request counts: when he is asked in turn, the friendship is
    // agreed at once.
    client.AddFriend(players[most]);
    EXPECT_EQ(Json::Parse(Await(Answers::FriendAdded))["data"]["agreed"].Int(), 1) << "each has asked for the other";
}

// The server has two addresses at once, moves to another one, and somebody else's stands where it was.
TEST_F(FriendsTest, APlayerIsTheSameAtEveryAddressOfTheServer) {
    const ScratchFolder folder;
    // A file, so that this server can be shut down and started again with the same players.
    const std::string file = folder.path / "shared.db";
    auto shared = std::make_unique<GameServer>(file);
    const int port = PortOf(*shared);
    const auto play = [&](int slot, const std::string& address) {
        HttpHelper::gameServer = address;
        if (slot != UserData::ArchiveIndex()) EnterSlot(slot);
        BecomeKnown(slot == 0 ? "first" : "second");
        return client.userID;
    };
    for (const int slot : {1, 0}) mUsers[slot] = play(slot, shared->Address());
    BeFriends();
    Play(0);
    Visits::SetOut(AddHero(), mUsers[1], "Second");
    Await(Answers::VisitSent);
    const auto isKnownAt = [&](const std::string& address) {
        for (const int slot : {0, 1}) {
            EXPECT_EQ(play(slot, address), mUsers[slot]) << address;
            EXPECT_EQ(List()["friends"][0]["agreed"].Int(), 1) << address;
        }
        EXPECT_EQ(Guests().Size(), 1) << address;
    };
    // The part from '#' on is the same at both addresses, while host and path differ. That is how
    // the client can tell that it is the same server.
    const std::string key = shared->Address().substr(shared->Address().find('#'));
    isKnownAt("http://localhost:" + std::to_string(port) + "/app" + key);

    // The port has to be free before the other server can listen on it.
    shared.reset();
    GameServer another("", "127.0.0.1", port);
    // The second player goes first, so the other one is the second newcomer on this server and
    // gets the number 2.
    play(1, another.Address());
    EXPECT_EQ(play(0, another.Address()), 2) << "new there";
    shared = std::make_unique<GameServer>(file);
    isKnownAt(shared->Address());
    EXPECT_EQ(play(0, another.Address()), 2) << "known there, too";
}

TEST_F(FriendsTest, AHeroWaitsForTheServerThatMayHaveHimUntilAnotherStandsInItsPlace) {
    auto gone = std::make_unique<GameServer>();
    HttpHelper::gameServer = gone->Address();
    const int port = PortOf(*gone);
    for (const int slot : {0, 1}) {
        Play(slot);
        mUsers[slot] = client.userID;
    }
    BeFriends();
    Play(0);
    // This server has taken the hero, but the client never hears of it.
    gone->Disturb("/api/visitSend", {.cut = true});
    Visits::SetOut(AddHero(), mUsers[1], "Second");
    Await(Answers::VisitSent);
    const int left = heroes.GetCount();

    bool asked = false;
    const auto ask = [&](const std::string& operation, const std::string&) { asked |= operation == "/api/visitSend"; };
    // Three lists are occasion enough to send him. Another server must not be given the hero,
    // since the first one may have him already.
    const auto meet = [&](GameServer& other) {
        other.onRequest = ask;
        HttpHelper::gameServer = other.Address();
        Play(0);
        for (int i = 0; i < 3; ++i) List();
        EXPECT_FALSE(asked);
    };
    meet(server);
    EXPECT_EQ(heroes.GetCount(), left);
    EXPECT_EQ(town.emigrants.size(), 1);
    gone.reset();
    // It stands at the same port, but it isn't the server that was there. The client takes this to
    // mean that the old one won't answer any more, and the hero comes home with his 77 coins.
    GameServer anew("", "127.0.0.1", port);
    meet(anew);
    EXPECT_EQ(heroes.GetCount(), left + 1);
    EXPECT_EQ(heroes.Heroes().back()->coin, 77);
    EXPECT_TRUE(town.emigrants.empty());
    EXPECT_NE(view.tips.back().find("Second"), std::string::npos);
}

TEST_F(FriendsTest, WhoIsOnHisWayMovesToAnotherDeviceWithHisTown) {
    BeFriends();
    Play(0);
    // One unread message goes along, to show that it survives the packing too.
    town.assistantMsgs.push_back({.id = 21, .postTime = -5});
    server.Disturb("/api/visitSend", {.cut = true});
    Visits::SetOut(AddHero(), mUsers[1], "Second");
    Await(Answers::VisitSent);
    const int left = heroes.GetCount();
    const std::string decided = "5-17";
    Visits::SendBack(decided);
    const std::string towns = PackTowns();
    // Removed after packing, so that it can be there again below only if it came out of the
    // package.
    Store::Remove(Visits::kDecision + decided);
    EXPECT_EQ(towns.find(Store::GetText("playerKey")), std::string::npos) << "stays on this device";

    Register("another device");
    ASSERT_TRUE(UnpackTowns(towns));
    EnterSlot(0);
    EXPECT_EQ(town.assistantMsgs.size(), 1) << "unread";
    EXPECT_TRUE(Visits::IsDecided(decided)) << "should that hero come once more";
    ASSERT_EQ(town.emigrants.size(), 1);
    // The new device sends the hero once more, as the first one never got an answer. The server
    // knows the visit and agrees, so the entry goes and he doesn't return to the town.
    List();
    EXPECT_EQ(Answer(Answers::VisitSent), 200) << "the server has him";
    EXPECT_TRUE(town.emigrants.empty());
    EXPECT_EQ(heroes.GetCount(), left);
}
