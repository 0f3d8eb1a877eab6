/*
 * Plays the game's client against a running server and checks what the player ends up with when
 * answers are late, cut, wrong, repeated or forged. ServerTest goes the whole way: the client
 * sends, server.Disturb spoils an answer, Await delivers it, and the recorded view and town show
 * the effect. Stranger and Impostor stand on either side of that line, one talking to the server
 * without the client and the other answering the client without the server. The Operations tests
 * at the end leave out HTTP and seals and hand each question straight to the server's logic,
 * naming the caller's address and key themselves.
 */
#include <httplib.h>

#include <atomic>
#include <cstring>
#include <set>

#include "Disk.h"
#include "Messages.h"
#include "Options.h"
#include "ScratchFolder.h"
#include "Seals.h"
#include "ServerFixture.h"
#include "Timers.h"
#include "ZLibHelper.h"
#include "warningConfig.h"

using namespace std::chrono_literals;

// An order placed here is unpaid until the test passes its number to server.Pay.
struct ServerTest : ServerFixture {
    std::string PlaceOrder() {
        client.doPost("/api/placeorder",
                      Http::Form({{"userID", client.userID}, {"rewardIndex", 91001}, {"archiveId", 0}}), "payStep1",
                      true, false);
        return Json::Parse(Await("payStep1"))["data"]["orderId"].Text();
    }
};

TEST_F(ServerTest, EveryRequestIsAnsweredOnceWhateverHappensToIt) {
    // Limits for the whole program, set back at the end of the test. 50 ms is within the time and
    // 500 ms is not; the endless answer has 100,002 bytes and the limit is 90,000.
    Http::SetTimeout(0.3);
    Http::SetLongestReply(90000);
    struct Case {
        const char* what;
        GameServer::Trouble trouble;
        std::string text;
    };
    // The last column is what the game gets to hear. Only the first character is judged at this
    // level: "{oops" passes although it is no JSON, while " {}" turns into the empty text that
    // stands for no answer.
    const std::vector<Case> cases = {
        {"late", {.delay = 50ms, .wrong = true, .text = R"({"reCode":1})"}, R"({"reCode":1})"},
        {"too late", {.delay = 500ms}, ""},
        {"cut", {.cut = true}, ""},
        {"missing", {.wrong = true, .text = ""}, ""},
        {"another page", {.wrong = true, .text = "<html>"}, ""},
        {"a blank in front", {.wrong = true, .text = " {}"}, ""},
        {"no JSON", {.wrong = true, .text = "{oops"}, "{oops"},
        {"endless", {.wrong = true, .text = "{" + std::string(100000, ' ') + "}"}, ""},
    };
    for (const Case& each : cases) {
        server.Disturb("/api/getVersion", each.trouble);
        client.doPost("/api/getVersion", "", "answer", true, true);
        // The cover is up as soon as the request is sent, and has to be gone once the answer or
        // its failure was delivered.
        EXPECT_EQ(view.covers, 1);
        EXPECT_EQ(Await("answer"), each.text) << each.what;
        EXPECT_EQ(view.covers, 0) << each.what;
    }
    HttpHelper::gameServer = "http://127.0.0.1:1";
    client.doPost("/api/getVersion", "", "answer", true, true);
    EXPECT_EQ(Await("answer"), "") << "nobody there";
    EXPECT_EQ(view.covers, 0);
    Http::SetTimeout(30);
    Http::SetLongestReply(4 << 20);
}

TEST_F(ServerTest, RequestsWithOneTagRunSideBySide) {
    Register();
    // Counted by a listener of its own, because one delivery may bring several answers; five calls
    // of Await could then wait for some that had already passed.
    int answers = 0;
    const auto listener = Events::Instance().Listen({"same"}, [&](const Event&) { ++answers; });
    for (int i = 0; i < 5; ++i) {
        server.Disturb("/api/state", {.delay = 100ms});
        client.doPost("/api/state", "", "same", true, true);
    }
    EXPECT_EQ(view.covers, 5);
    EXPECT_EQ(answers, 0) << "never inside the sending call";
    while (answers < 5) Await("same");
    // Leaves time for a sixth answer and delivers once more, so a request that was answered twice
    // would show.
    std::this_thread::sleep_for(20ms);
    Http::Deliver();
    EXPECT_EQ(answers, 5);
    EXPECT_EQ(view.covers, 0);
    Events::Instance().Remove(listener);
}

TEST_F(ServerTest, NobodyWaitsForThePasswordsOfOthers) {
    Register();
    constexpr int all = 8;
    int set = 0;
    const auto listener = Events::Instance().Listen(Answers::TransferCode, [&](const Event&) { ++set; });
    for (int i = 0; i < all; ++i) client.archiveCode(client.userID, "135790", "all towns");
    // Lets the eight requests with passwords reach the server first, so the question about orders
    // really comes behind them.
    std::this_thread::sleep_for(20ms);
    client.queryUserPay();
    Await(Answers::Orders);
    // The orders have to arrive while at least one of the eight is still being worked on.
    EXPECT_LT(set, all);
    while (set < all) Await(Answers::TransferCode);
    Events::Instance().Remove(listener);
}

TEST_F(ServerTest, TakesNothingThatIsTooLongForAnotherPlayer) {
    Register();
    const std::string number = std::to_string(client.userID);
    for (const char* form : {"/api/friends?name=", "/api/archiveCode?ArchiveData=x&password="}) {
        // Splits the text at the question mark: "/api/friends?name=" gives the operation
        // "/api/friends", and the next line takes "name=" by stepping over the operation and one
        // character more.
        const std::string operation(form, std::string_view(form).find('?'));
        const std::string fields = "userID=" + number + '&' + (form + operation.size() + 1);
        // Twenty letters are accepted and two thousand refused, for a name as well as for a
        // password.
        for (const auto& [length, code] : {std::pair{20, 200}, {2000, 500}}) {
            client.doPost(operation, fields + std::string(length, 'x'), "answer", true, false);
            EXPECT_EQ(Json::Parse(Await("answer"))["reCode"].Int(), code) << form << length;
        }
    }
}

// Somebody who goes by no rules, and what he is answered.
struct Stranger {
    explicit Stranger(const GameServer& server) { Visit(server); }
    // An address is the machine, "/app", and after the # the server's public key. Only these parts
    // change, so the same player can carry one sealed question to another server.
    void Visit(const GameServer& server) {
        const std::string address = server.Address();
        const std::size_t path = address.rfind("/app"), key = address.find('#');
        mMachine = address.substr(0, path);
        invitation = address.substr(key + 1);
    }
    // Sends the bytes just as they are, sealed or not, and returns the raw answer.
    std::string Say(const std::string& operation, const std::string& said) const {
        return httplib::Client(mMachine).Post("/app" + operation, said, "text/plain")->body;
    }
    // As a game does that was invited.
    SealedQuestion Ask(const std::string& operation, const std::string& form) const {
        // Greets with a throwaway key, sealed to the invitation, and learns the server's present
        // key and clock. The real question is sealed to that key by the player's own and begins
        // with clock and operation, as in "1234/api/friends?name=x".
        const SealedQuestion greeting(KeyPair(), invitation, "");
        const Json told = Json::Parse(greeting.Open(Say("/api/gettime", greeting.Bytes())).value())["data"];
        return {player, told["key"].Text(), std::to_string(told["clock"].Long()) + operation + '?' + form};
    }
    const KeyPair player;
    std::string invitation;

private:
    std::string mMachine;
};

TEST_F(ServerTest, WhoeverWasNotInvitedIsTheSameStrangerWhateverHeSays) {
    const Stranger stranger(server);
    std::set<std::string> answers;
    // Four operations with three messages each: nothing, a plain form, and a proper seal made for
    // some other server. All twelve answers must be the same, so a set of one is expected.
    for (const char* operation : {"/api/gettime", "/api/regist", "/api/archiveTransfer", "/api/none"})
        for (const std::string& said : {std::string(), std::string("uuid=x&channelId=AND9"),
                                        SealedQuestion(KeyPair(), KeyPair().Public(), "").Bytes()})
            answers.insert(stranger.Say(operation, said));
    EXPECT_EQ(answers, std::set<std::string>{R"({"reCode":513})"});
    Register();
    // Number 1 is still free, so none of the plain registrations above made a player.
    EXPECT_EQ(client.userID, 1);
}

TEST_F(ServerTest, NobodyInBetweenCanReadChangeOrRepeatWhatIsSaid) {
    const ScratchFolder folder;
    const std::string file = folder.path / "shared.db", secret = "a password and all towns";
    auto shared = std::make_unique<GameServer>(file);
    Stranger stranger(*shared);
    const SealedQuestion question = stranger.Ask("/api/friends", "name=" + secret);
    EXPECT_EQ(question.Bytes().find(secret), std::string::npos);
    // Only an answer sealed to this very question can be opened, so a refusal in plain text counts
    // as not heard.
    const auto isHeard = [&](const std::string& operation, const std::string& bytes) {
        return question.Open(stranger.Say(operation, bytes)).has_value();
    };
    constexpr std::size_t keys = 32, highest = 31;  // the key's last bit changes no other arithmetic with it
    // The first and last byte of the 32-byte key, the first byte behind it and the last of all. In
    // each the highest bit is flipped, and every such change must be noticed.
    for (const std::size_t place : {std::size_t{0}, highest, keys, question.Bytes().size() - 1}) {
        std::string changed = question.Bytes();
        changed[place] ^= '\x80';
        EXPECT_FALSE(isHeard("/api/friends", changed)) << place;
    }
    EXPECT_FALSE(isHeard("/api/archiveCode", question.Bytes())) << "another question";
    stranger.Visit(server);
    // Only the address has changed here; the bytes are those that the first server would accept.
    EXPECT_FALSE(isHeard("/api/friends", question.Bytes())) << "another server";
    stranger.Visit(*shared);
    // The first unchanged delivery to the right place still works, so the failed attempts before
    // it have not used the question up.
    const std::string answer = stranger.Say("/api/friends", question.Bytes());
    EXPECT_EQ(Json::Parse(question.Open(answer).value())["reCode"].Int(), 200);
    // Even the same player with the same words cannot open it with a second question, so an old
    // answer cannot be passed off as a new one.
    EXPECT_FALSE(stranger.Ask("/api/friends", "name=" + secret).Open(answer)) << "which was given to another question";
    EXPECT_FALSE(isHeard("/api/friends", question.Bytes())) << "once more";
    // Prepared before the restart and delivered after it. The file and so the invitation are the
    // same, but what the former server told in its greeting no longer counts.
    const SealedQuestion next = stranger.Ask("/api/friends", "name=");
    shared.reset();
    shared = std::make_unique<GameServer>(file);
    stranger.Visit(*shared);
    EXPECT_FALSE(next.Open(stranger.Say("/api/friends", next.Bytes()))) << "after a new start";
}

// The server's own key may be known from an old copy of its file: it opens the door, and nothing else.
TEST(Seals, HearNothingThatWasHeldBackOrIsSealedWithTheInvitationAlone) {
    const KeyPair own, player;
    // A question is good for one millisecond here, and waiting five makes it too old.
    Seals seals(own, 1ms);
    const auto ask = [&](bool waits, bool knowsStart) {
        const SealedQuestion greeting(player, own.Public(), "");
        const Json told = Json::Parse(greeting.Open(*seals.TellTime(greeting.Bytes())).value())["data"];
        // Without the key from the greeting the question is sealed with the invitation alone,
        // which must not be enough even when it comes at once.
        const SealedQuestion question(player, knowsStart ? told["key"].Text() : own.Public(),
                                      std::to_string(told["clock"].Long()) + "/api/archiveCode?");
        if (waits) std::this_thread::sleep_for(5ms);
        return seals.Open("/api/archiveCode", question.Bytes()).has_value();
    };
    EXPECT_FALSE(ask(true, true));
    EXPECT_FALSE(ask(false, false));
}

// Somebody else answers in the server's place.
struct Impostor {
    explicit Impostor(std::function<std::string(const httplib::Request& request)> answer) {
        // The pattern takes every path, so whatever the client asks is answered by the given
        // function.
        mServer.Post(".*", [answer](const httplib::Request& request, httplib::Response& response) {
            response.set_content(answer(request), "application/json");
        });
        // Binding already settles the port, so the address can be told before the thread begins to
        // listen.
        address = "http://127.0.0.1:" + std::to_string(mServer.bind_to_any_port("127.0.0.1")) + "/app";
        mServing = std::jthread([this] { mServer.listen_after_bind(); });
    }
    ~Impostor() {
        while (!mServer.is_running()) std::this_thread::yield();  // it would begin once it was stopped
        // Makes listen_after_bind return. The thread is declared after the server and so joined
        // before it goes; without the stop that join would not end.
        mServer.stop();
    }
    std::string address;

private:
    httplib::Server mServer;
    std::jthread mServing;
};

TEST_F(ServerTest, BelievesNothingThatIsNotSealed) {
    std::string heard;
    const Impostor thief([&](const httplib::Request& request) {
        heard += request.body;
        return R"({"reCode":200,"data":{"userID":7,"key":"x","clock":1,"timestamp":9}})";
    });
    // The impostor's machine with the true server's key behind it. To the client the address looks
    // whole, so it does send, but the impostor cannot seal an answer.
    HttpHelper::gameServer = HttpHelper::timeServer =
        thief.address + server.Address().substr(server.Address().find('#'));
    Register();
    // The plain answer offered number 7, and the client must not have taken it.
    EXPECT_EQ(client.userID, -1);
    client.archiveCode(7, "135790", "all towns");
    EXPECT_EQ(Await(Answers::TransferCode), "");
    client.doPostEx("/api/gettime", "", "time", true);
    EXPECT_EQ(Await("time"), "");
    // The password did go out with the request above, but only under the seal.
    EXPECT_EQ(heard.find("135790"), heard.npos);
}

TEST_F(ServerTest, SaysWhatIsWrongWithAnAddressAndNothingToOneThatIsNotWhole) {
    constexpr int notWhole = 3950, otherKey = 3951, lookAtAddress = 4121;
    const std::string key = server.Address().substr(server.Address().find('#'));
    const std::string place = server.Address().substr(0, server.Address().find('#'));
    std::atomic<int> heard = 0;
    const Impostor thief([&](const httplib::Request&) { return ++heard, R"({"reCode":200,"data":{"userID":7}})"; });
    HttpHelper::isServerHere = false;
    // In turn: no key, an empty key, a key one character short, a whole key that is not this
    // server's, the right key where nobody listens, and no address at all.
    for (const auto& [address, why] : {std::pair{thief.address, notWhole},
                                       {thief.address + '#', notWhole},
                                       {thief.address + key.substr(0, key.size() - 1), notWhole},
                                       {place + '#' + KeyPair().Public(), otherKey},
                                       {"http://127.0.0.1:1/app" + key, lookAtAddress},
                                       {std::string(), Helper::kNoAnswer}}) {
        HttpHelper::gameServer = HttpHelper::timeServer = address;
        Register();
        EXPECT_EQ(client.userID, -1) << address;
        client.doPostEx("/api/gettime", "", "time", true);
        EXPECT_EQ(Await("time"), "") << address;
        EXPECT_EQ(client.WhyNobody(), why) << address;
    }
    // Three of the addresses lead to the impostor, all without a whole key. The client must give
    // up on them before it sends anything.
    EXPECT_EQ(heard, 0);
}

TEST_F(ServerTest, GoesOnWithAServerThatHasBegunAnew) {
    const ScratchFolder folder;
    const std::string file = folder.path / "shared.db";
    auto shared = std::make_unique<GameServer>(file);
    // stoi reads the digits behind the machine's name and stops at "/app".
    const int port = std::stoi(shared->Address().substr(std::strlen("http://127.0.0.1:")));
    HttpHelper::gameServer = shared->Address();
    Register();
    // The old server has to be gone first, since the new one takes the same port and the same
    // file. Client and address stay as they were.
    shared.reset();
    shared = std::make_unique<GameServer>(file, "127.0.0.1", port);
    client.GetFriendList("town");
    // What the client learned from the former server is worth nothing to the new one, so it has to
    // greet again by itself to get an answer.
    EXPECT_NE(Await(Answers::Friends), "");
}

TEST_F(ServerTest, KnowsAPlayerAgainWhoseDiskWasFullAtFirst) {
    const Disk disk;
    disk.Fill(true);
    // Registers while nothing can be written, so the key made for this cannot be stored.
    client.registerUser("device");
    disk.Fill(false);
    disk.Restart();
    Register();
    EXPECT_EQ(client.userID, 1) << "the key that was lost is known to nobody";
}

TEST_F(ServerTest, AsksAgainWhenTheServerWasAway) {
    HttpHelper::gameServer = "http://127.0.0.1:1";
    Register();
    EXPECT_EQ(client.userID, -1);
    HttpHelper::gameServer = server.Address();
    // Moves the timers far enough for the next attempt without waiting in real time.
    Timers::Instance().Tick(60);
    Await(Answers::Registration);
    EXPECT_NE(client.userID, -1);
    // Once the player is known, the repeated attempt must have been taken off the timers.
    EXPECT_FALSE(Timers::Instance().IsScheduled(&client, "register"));
}

TEST_F(ServerTest, KnowsADeviceAgainAndTellsItsPaidOrders) {
    std::string form;
    server.onRequest = [&](const std::string& operation, const std::string& text) {
        if (operation == "/api/regist") form = text;
    };
    Register("my device&1=火");
    // The blank, & and = of the device's name are escaped, as they would otherwise split the form,
    // and 火 goes out as its three UTF-8 bytes E7 81 AB.
    EXPECT_EQ(form, "uuid=my%20device%261%3D%E7%81%AB&channelId=AND9");
    const int user = client.userID;
    EXPECT_EQ(Store::GetInt("muid", 0), user);
    EXPECT_EQ(view.userShown, 1);
    // Nobody asked for this list: it follows each registration by itself, so it has to be awaited
    // before the orders are looked at.
    Await(Answers::Orders);
    // -1 says that no paid order is waiting; otherwise the reward's number comes back. With false
    // it only looks, and with true, as in the next test, it also hands the reward over.
    EXPECT_EQ(client.ExecuteQueryMap(false), -1);

    const std::string order = PlaceOrder();
    client.queryUserPay();
    Await(Answers::Orders);
    EXPECT_EQ(client.ExecuteQueryMap(false), -1) << "not paid yet";

    server.Pay(order);
    Register("other device");
    EXPECT_NE(client.userID, user);
    Await(Answers::Orders);
    EXPECT_EQ(client.ExecuteQueryMap(false), -1) << "someone else's order";
    // The same name brings back the same key, and with it the number and the order that the other
    // device was not shown.
    Register("my device&1=火");
    EXPECT_EQ(client.userID, user);
    Await(Answers::Orders);
    EXPECT_EQ(client.ExecuteQueryMap(false), 91001);
}

TEST_F(ServerTest, APaidOrderArrivesOnceWhateverHappensToItsAnswers) {
    const auto list = [this] {
        client.queryUserPay();
        Await(Answers::Orders);
    };
    Register();
    Await(Answers::Orders);
    const std::pair<const char*, GameServer::Trouble> cases[] = {
        {"as it should", {}},
        {"late", {.delay = 50ms}},
        {"cut", {.cut = true}},
        {"refused", {.wrong = true, .text = R"({"reCode":500})"}}};
    // Whatever happens to the answer about the reward, the order may be bought once in the town:
    // not twice for two presses, and not again after a restart.
    for (const auto& [what, trouble] : cases) {
        town.bought.clear();
        server.Pay(PlaceOrder());
        list();
        server.Disturb("/api/reward", trouble);
        // The second press comes while the first is on its way, and is told the same number.
        for (int press = 0; press < 2; ++press) EXPECT_EQ(client.ExecuteQueryMap(true), 91001) << what;
        Await(Answers::OrderRewarded);
        client.queryMap.clear();  // the game ends and starts again
        list();
        // If the first reward was not confirmed, the order is listed again and has to be settled
        // here without reaching the town a second time.
        if (client.ExecuteQueryMap(true) != -1) Await(Answers::OrderRewarded);
        EXPECT_EQ(town.bought, std::vector<std::string>{"91001"}) << what;
        EXPECT_EQ(client.ExecuteQueryMap(false), -1) << what;
    }

    server.Pay(PlaceOrder());
    list();
    // This list is asked for before the delivery but arrives after it, so it still names the order
    // as open. The client must not believe it.
    server.Disturb("/api/orders", {.delay = 100ms});
    client.queryUserPay();
    std::this_thread::sleep_for(20ms);
    client.ExecuteQueryMap(true);
    Await(Answers::OrderRewarded);
    Await(Answers::Orders);
    EXPECT_EQ(client.ExecuteQueryMap(false), -1) << "a list from before it was delivered";
}

TEST_F(ServerTest, RedeemsACodeOnce) {
    // Nobody is registered yet, so the code is turned down on the spot with -1 instead of the 1
    // for a request on its way.
    EXPECT_EQ(client.RedeemCode(client.userID, "1710110100"), -1);
    Register();
    // The rows build on each other in one server: the first code opens a box, and the same code
    // typed again is told 2046. 0 stands for success; the others are numbers of the tip that must
    // be shown.
    const std::pair<const char*, int> cases[] = {
        {"1803260100", 0}, {"1803260100", 2046}, {"1803260101", 2047}, {"9999999900", 2043}, {"180326010", 2043},
    };
    for (const auto& [code, message] : cases) {
        view.tips.clear();
        town.boxes.clear();
        EXPECT_EQ(client.RedeemCode(client.userID, code), 1);
        Await(Answers::GiftCode);
        if (message == 0)
            EXPECT_EQ(town.boxes.size(), 1u);
        else
            EXPECT_EQ(view.tips, (std::vector{std::string(warningConfigMgr::Instance()[message].text)})) << code;
    }

    view.tips.clear();
    server.Disturb("/api/award", {.wrong = true, .text = R"({"reCode":500})"});
    client.RedeemCode(client.userID, "1710110100");
    Await(Answers::GiftCode);
    EXPECT_EQ(view.tips.size(), 1u) << "no refusal is passed over in silence";

    town.boxes.clear();
    // First the town itself refuses, and that must not use up the code.
    town.refusal = 3281;
    client.RedeemCode(client.userID, "1710110100");
    Await(Answers::GiftCode);
    town.refusal = 0;
    server.Disturb("/api/award", {.cut = true});
    // In turn the answer is lost, no town is open, the box arrives, and the code is typed once too
    // often. One box must be the outcome of all four.
    for (const bool open : {true, false, true, true}) {
        town.open = open;
        client.RedeemCode(client.userID, "1710110100");
        Await(Answers::GiftCode);
    }
    EXPECT_EQ(town.boxes.size(), 1u)
        << "typed again after the town had no room, its answer got lost, and no town was open";
}

TEST_F(ServerTest, TwoCodesOnTheWayAtOnceBringEachItsGiftOnce) {
    Register();
    int answers = 0;
    const auto listener = Events::Instance().Listen(Answers::GiftCode, [&](const Event&) { ++answers; });
    // The count of answers runs on, so the first round ends at 2 and the second at 4. The second
    // sends the same codes again and must add no box.
    for (const int all : {2, 4}) {
        for (const char* code : {"1803260100", "1710110100"}) client.RedeemCode(client.userID, code);
        while (answers < all) Await(Answers::GiftCode);
        EXPECT_EQ(town.boxes.size(), 2u);
    }
    Events::Instance().Remove(listener);
    EXPECT_NE(town.boxes[0], town.boxes[1]);
}

TEST_F(ServerTest, CountsLoginsAndFishCoinsWithTheServer) {
    Register();
    Store::SetInt("lgid", 5);
    client.GetLoginState();
    Await(Answers::LoginCounted);
    // The 5 was left on the device; the server's count for this player replaces it.
    EXPECT_EQ(Store::GetInt("lgid", 0), 1) << "a new player starts anew";

    // Spending 12 with only 10 there changes nothing.
    client.UpdateFishCoin(10, 12, false, "bought");
    EXPECT_EQ(town.fish, 0);
    client.UpdateFishCoin(10, 4, true, "91001");
    // Comes while the first is still under way and must have no effect, or the balance would not
    // be 14.
    client.UpdateFishCoin(10, 5, true, "ignored while the first runs");
    EXPECT_EQ(Await("91001"), "");
    // The balance of 10 + 4 was stored as a whole; adding 4 to the town's 0 would have given 4.
    EXPECT_EQ(town.fish, 14);
    EXPECT_EQ(town.bought, std::vector<std::string>{"91001"});
    EXPECT_FALSE(Events::Instance().HasListeners(Answers::FishCoins));
    client.UpdateFishCoin(14, 6, false, "33001");
    Await("33001");
    EXPECT_EQ(town.fish, 8);

    server.Disturb("/api/stateUpdate", {.wrong = true, .text = ""});
    int failed = 0;
    const auto listener = Events::Instance().Listen({"zh1"}, [&](const Event& event) { failed = event.Number(); });
    client.UpdateFishCoin(10, 4, true, "zh1");
    Await("zh1");
    // An empty answer still raises the event, with -1, so whoever waits for it is not left
    // waiting.
    EXPECT_EQ(failed, -1);
    Events::Instance().Remove(listener);
}

TEST(Operations, KeepNoMoreThanTheyShould) {
    Operations server("");
    std::string player;
    // Every question is asked with the key that player holds at that moment. An empty answer
    // becomes a null Json, which keep below takes as a refusal.
    const auto ask = [&](const std::string& operation, const std::string& form, const char* address) {
        const std::string answer = server.Answer(operation, form, {address, player});
        return answer.empty() ? Json() : Json::Parse(answer);
    };
    const auto join = [&](int number, const char* address) {
        // Takes on the new key before asking and goes back to the former one if the server
        // refuses, so later calls speak for somebody who is registered.
        const std::string former = std::exchange(player, std::to_string(number));
        if (ask("/api/regist", "", address)["reCode"].Int() == 200) return true;
        player = former;
        return false;
    };
    const auto keep = [&](int slot, std::size_t size, const char* caller) {
        const std::string form =
            Http::Form({{"arciveIndex", slot}, {"ArchiveCreateTime", 1}, {"ArchiveData", std::string(size, 'x')}});
        return !ask("/api/archiveUploadTest", form, caller).IsNull();
    };
    // The limits the server starts with, read before the test replaces them. The help must name
    // the same numbers, in MB and GB, so changing one means changing the other.
    const auto [players, size, all] = server.limits;
    for (const std::string& promise :
         {Format("%d new players and %d MB from one address", players, size >> 20), Format("up to %d GB", all >> 30)})
        EXPECT_NE(std::string_view(Options::kHelp).find(promise), std::string_view::npos) << promise;
    server.limits = {.playersADay = 3, .sizeADay = 2'000'000, .size = 3'000'000};
    for (int i = 0; i < 5; ++i) EXPECT_EQ(join(i, "club"), i < 3);
    EXPECT_TRUE(join(1, "club")) << "is no new one";
    // Two of 900,000 make 1.8 million, and a third would pass the 2 million that one address may
    // keep in a day.
    for (const int slot : {1, 2, 3}) EXPECT_EQ(keep(slot, 900'000, "club"), slot < 3);
    EXPECT_TRUE(join(5, "elsewhere"));
    EXPECT_TRUE(keep(1, 900'000, "elsewhere"));
    // Now 2.7 of 3 million are used. This address has brought just one new player, so it is the
    // full store that keeps the next one out.
    EXPECT_FALSE(join(6, "elsewhere")) << "the rest is for those who are here";
    EXPECT_TRUE(keep(2, 100'000, "elsewhere"));
    // The address would be at 1.9 million, still within its 2, but all together would be at 3.7
    // million.
    EXPECT_FALSE(keep(3, 900'000, "elsewhere"));
}

TEST(Operations, GiveEverybodyHisTownsHoweverFullTheyAre) {
    Operations server("");
    const auto ask = [&](const char* player, const std::string& operation, const std::string& form) {
        return Json::Parse(server.Answer(operation, form, {"club", player}));
    };
    const Json code = ask("old", "/api/archiveCode", "password=135790&ArchiveData=towns")["data"]["userCode"];
    // Set after the code was made, so the towns are already kept when there is no more room for
    // anybody.
    server.limits = {.playersADay = 0, .sizeADay = 0, .size = 0};
    const auto fetch = [&](const char* password) {
        return ask("new", "/api/archiveTransfer", "userCode=" + code.Text() + "&password=" + password);
    };
    EXPECT_EQ(fetch("135791")["reCode"].Int(), 510);
    // Somebody without towns here is still turned away. Once the right password has brought him
    // his towns, the same question is answered with 200.
    EXPECT_EQ(ask("new", "/api/regist", "")["reCode"].Int(), 506);
    EXPECT_EQ(fetch("135790")["data"]["ArchiveData"].Text(), "towns");
    EXPECT_EQ(ask("new", "/api/regist", "")["reCode"].Int(), 200);
}

// Players who ask one server, each by his key.
struct Club {
    Json Ask(const char* player, const std::string& operation, const std::string& form, const char* address = "club") {
        return Json::Parse(server.Answer(operation, form, {address, player}));
    }
    // Registers the player if he is new and otherwise tells the number he has, so tests may call
    // it at any time.
    int NumberOf(const char* player) { return Ask(player, "/api/regist", "")["data"]["userID"].Int(); }
    void BeFriends(const char* one, const char* other) {
        const int numbers[] = {NumberOf(one), NumberOf(other)};
        // Both have to add each other, each naming the other's number.
        Ask(one, "/api/friendAdd", "friendID=" + std::to_string(numbers[1]));
        Ask(other, "/api/friendAdd", "friendID=" + std::to_string(numbers[0]));
    }
    int Send(const char* player, int host, const std::string& visit, const std::string& hero) {
        return Ask(player, "/api/visitSend",
                   Http::Form({{"friendID", host}, {"visitID", visit}, {"hero", hero}}))["reCode"]
            .Int();
    }
    // The heroes that wait for this player come with the answer about his friends.
    Json Guests(const char* player) { return Ask(player, "/api/friends", "name=")["data"]["visits"]; }
    Operations server{""};
};

TEST(Operations, LetNobodyTryOutTransferCodes) {
    constexpr int wrong = 502, rests = 506, right = 200;
    Club club;
    const std::string code = club.Ask("Ann", "/api/archiveCode", "password=1&ArchiveData=x")["data"]["userCode"].Text();
    const auto fetch = [&](const std::string& userCode, const char* address) {
        return club.Ask("Bea", "/api/archiveTransfer", "password=1&userCode=" + userCode, address)["reCode"].Int();
    };
    // Five wrong guesses are answered as wrong; from the sixth on the address has to rest.
    for (int guess = 0; guess < 8; ++guess) EXPECT_EQ(fetch("x", "here"), guess < 5 ? wrong : rests);
    EXPECT_EQ(fetch(code, "here"), rests) << "else the answer would tell it from the others";
    // The count belongs to the address and not to the player, as Bea herself succeeds from
    // elsewhere.
    EXPECT_EQ(fetch(code, "there"), right);
}

// Its player has sent it again meanwhile, and his towns have gone on to their new device.
TEST(Operations, ALateCopyOfTheTownsKeepsNobodyFromHisFriends) {
    constexpr int refused = 505;
    // The same password makes Ann's second request a copy of her first, and Bea may still finish
    // taking the towns. Another password makes it a new one, and Bea's code no longer works.
    const std::pair<const char*, int> cases[] = {{"password=1", 200}, {"password=2", refused}};
    for (const auto& [password, answer] : cases) {
        Club club;
        const int number = club.NumberOf("Ann");
        const std::string form = "password=1&ArchiveData=x";
        const std::string code = club.Ask("Ann", "/api/archiveCode", form)["data"]["userCode"].Text();
        club.Ask("Bea", "/api/archiveTransfer", "password=1&userCode=" + code);
        club.Ask("Ann", "/api/archiveCode", std::string(password) + "&ArchiveData=x");
        for (int time = 0; time < 2; ++time) {  // the first answer may get lost
            const Json taken = club.Ask("Bea", "/api/archiveTransfer", "password=&taken=1&userCode=" + code);
            EXPECT_EQ(taken["reCode"].Int(), answer) << password;
        }
        // Either Bea has been given Ann's number or, where she was refused, she has not.
        EXPECT_EQ(club.NumberOf("Bea") == number, answer == 200) << password;
    }
}

TEST(Operations, ANewTransferCodeEndsThoseOfFormerDevices) {
    Club club;
    const int number = club.NumberOf("phone");
    const auto makeCode = [&](const char* device) {
        return club.Ask(device, "/api/archiveCode", "password=1&ArchiveData=x")["data"]["userCode"].Text();
    };
    const auto transfer = [&](const char* device, const std::string& code, const char* how = "password=1") {
        // The inner brackets make a std::string first; how and the literal are both plain pointers
        // and cannot be added.
        return club.Ask(device, "/api/archiveTransfer", how + ("&userCode=" + code))["reCode"].Int();
    };
    // Confirms that the towns have arrived, which is what hands the player's number over; no
    // password is needed for it.
    constexpr const char* taken = "password=&taken=1";
    const std::string former = makeCode("phone");
    // Both may fetch with the code while it is good, but only the tablet goes on to confirm.
    for (const char* device : {"tablet", "thief"}) EXPECT_EQ(transfer(device, former), 200);
    EXPECT_EQ(transfer("tablet", former, taken), 200);
    makeCode("tablet");
    // The tablet's new code ends the old one for the thief, for confirming as well as for
    // fetching.
    EXPECT_NE(transfer("thief", former, taken), 200);
    EXPECT_NE(transfer("thief", former), 200);
    EXPECT_EQ(club.NumberOf("tablet"), number);

    // The phone's number has gone to the tablet, so the phone now makes a code for towns of its
    // own. The tablet's code is made after it and must not end it, since they are different
    // players.
    const std::string ofOtherTowns = makeCode("phone"), present = makeCode("tablet");
    EXPECT_EQ(transfer("friend", ofOtherTowns), 200);
    EXPECT_EQ(transfer("computer", present), 200);
    EXPECT_EQ(transfer("computer", present, taken), 200);
    EXPECT_EQ(club.NumberOf("computer"), number);
}

TEST(Operations, LetFiftyHeroesWaitForAPlayerWhateverNumbersHeHas) {
    constexpr int badForm = 500, crowded = 506, most = 50;
    Club club;
    club.BeFriends("Ann", "Bea");
    const int former = club.NumberOf("Bea");
    const std::string code = club.Ask("Bea", "/api/archiveCode", "password=1&ArchiveData=x")["data"]["userCode"].Text();
    club.BeFriends("Ann", "Cleo");
    const int own = club.NumberOf("Cleo");
    // Fetches and then confirms, so Bea's number now leads to Cleo as well. Her own from before
    // still does.
    for (const char* form : {"password=1&userCode=", "password=&taken=1&userCode="})
        club.Ask("Cleo", "/api/archiveTransfer", form + code);
    const std::string hero = ZLibHelper::ZLibStr("{}");
    // Not compressed at all, a proper hero with a thousand bytes behind it, and compressed text
    // that is no JSON. None of them may take one of the fifty places.
    for (const std::string& none : {std::string("hero"), hero + std::string(1000, '\1'), ZLibHelper::ZLibStr("none")})
        EXPECT_EQ(club.Send("Ann", own, "none", none), badForm);
    for (int i = 0; i < most + 10; ++i)
        EXPECT_EQ(club.Send("Ann", i % 2 ? own : former, std::to_string(i), hero), i < most ? 200 : crowded) << i;
    EXPECT_EQ(club.Guests("Cleo").Size(), most);
}

// A server that was restored from a copy sends him back once more. His town has let him in, and knows his visit again.
TEST(Operations, SendAHeroBackAsTheSameVisitWheneverTheyDo) {
    // Filled from two new servers in which the same things happen, as with one that was set back
    // to a copy.
    std::set<std::string> visits;
    for (int time = 0; time < 2; ++time) {
        Club club;
        club.BeFriends("Ann", "Bea");
        club.Send("Ann", club.NumberOf("Bea"), "1-5", ZLibHelper::ZLibStr("{}"));
        // The hero waits at Bea's, is sent home to Ann and from there back to Bea. Each stage has
        // a visit number of its own.
        for (const char* player : {"Bea", "Ann", "Bea"}) {
            const std::string visit = club.Guests(player)[0]["visitID"].Text();
            visits.insert(visit);
            club.Ask(player, "/api/visitEnd", "welcome=0&visitID=" + visit);
        }
    }
    // Three stages, twice over: numbers made by chance would give six.
    EXPECT_EQ(visits.size(), 3);
}
