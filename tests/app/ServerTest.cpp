#include <httplib.h>

#include <cstring>

#include "Disk.h"
#include "Messages.h"
#include "Options.h"
#include "ScratchFolder.h"
#include "Seals.h"
#include "Secrets.h"
#include "ServerFixture.h"
#include "Timers.h"
#include "warningConfig.h"

using namespace std::chrono_literals;

struct ServerTest : ServerFixture {
    std::string PlaceOrder() {
        client.doPost("/api/placeorder",
                      Http::Form({{"userID", client.userID}, {"rewardIndex", 91001}, {"archiveId", 0}}), "payStep1",
                      true, false);
        return Json::Parse(Await("payStep1"))["data"]["orderId"].Text();
    }
};

TEST_F(ServerTest, EveryRequestIsAnsweredOnceWhateverHappensToIt) {
    Http::SetTimeout(0.3);
    Http::SetLongestReply(90000);
    struct Case {
        const char* what;
        GameServer::Trouble trouble;
        std::string text;
    };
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
    for (const bool isSealed : {false, true}) {
        if (isSealed) Register();
        for (const Case& each : cases) {
            server.Disturb("/api/getVersion", each.trouble);
            client.doPost("/api/getVersion", "", "answer", true, true);
            EXPECT_EQ(view.covers, 1);
            EXPECT_EQ(Await("answer"), each.text) << each.what;
            EXPECT_EQ(view.covers, 0) << each.what;
        }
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
    int answers = 0;
    const auto listener = Events::Instance().Listen({"same"}, [&](const Event&) { ++answers; });
    for (int i = 0; i < 5; ++i) {
        server.Disturb("/api/state", {.delay = 100ms});
        client.doPost("/api/state", "", "same", true, true);
    }
    EXPECT_EQ(view.covers, 5);
    EXPECT_EQ(answers, 0) << "never inside the sending call";
    while (answers < 5) Await("same");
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
    std::this_thread::sleep_for(20ms);
    client.queryUserPay();
    Await(Answers::Orders);
    EXPECT_LT(set, all);
    while (set < all) Await(Answers::TransferCode);
    Events::Instance().Remove(listener);
}

TEST_F(ServerTest, TakesNothingThatIsTooLongForAnotherPlayer) {
    Register();
    const std::string number = std::to_string(client.userID);
    for (const char* form : {"/api/friends?name=", "/api/archiveCode?ArchiveData=x&password="}) {
        const std::string operation(form, std::string_view(form).find('?'));
        const std::string fields = "userID=" + number + '&' + (form + operation.size() + 1);
        for (const auto& [length, code] : {std::pair{20, 200}, {2000, 500}}) {
            client.doPost(operation, fields + std::string(length, 'x'), "answer", true, false);
            EXPECT_EQ(Json::Parse(Await("answer"))["reCode"].Int(), code) << form << length;
        }
    }
}

TEST_F(ServerTest, NobodyInBetweenCanReadChangeOrRepeatWhatIsSaid) {
    constexpr int notSealed = 513;
    const ScratchFolder folder;
    const std::string file = folder.path / "shared.db";
    auto shared = std::make_unique<GameServer>(file);
    GameServer another;
    HttpHelper::gameServer = shared->Address();
    const KeyPair own;
    const auto ask = [&](const std::string& operation, const std::string& bytes) {
        Http::Post(HttpHelper::gameServer + operation, bytes,
                   [](const Http::Reply& reply) { Events::Instance().Send({"raw"}, Event(reply.body)); });
        return Await("raw");
    };
    const Json met = Json::Parse(ask("/api/regist", "uuid=x&channelId=AND9"));
    EXPECT_EQ(met["reCode"].Int(), notSealed);
    const std::string secret = "a password and all towns";
    const SealedQuestion question(own, met["data"]["key"].Text(),
                                  std::to_string(met["data"]["ticket"].Long()) + "/api/friends?name=" + secret);
    EXPECT_EQ(question.Bytes().find(secret), std::string::npos);
    const auto repeat = [&](const char* what, const std::string& operation, const std::string& bytes) {
        const std::string answer = ask(operation, bytes);
        EXPECT_FALSE(question.Open(answer)) << what;
        EXPECT_EQ(Json::Parse(answer)["reCode"].Int(), notSealed) << what;
    };
    std::string changed = question.Bytes();
    changed.back() ^= 1;
    repeat("changed", "/api/friends", changed);
    repeat("another question", "/api/archiveCode", question.Bytes());
    HttpHelper::gameServer = another.Address();
    repeat("another server", "/api/friends", question.Bytes());
    HttpHelper::gameServer = shared->Address();
    const std::string answer = ask("/api/friends", question.Bytes());
    EXPECT_EQ(Json::Parse(question.Open(answer).value())["reCode"].Int(), 200);
    EXPECT_EQ(answer.find("reCode"), std::string::npos);
    repeat("once more", "/api/friends", question.Bytes());
    shared.reset();
    shared = std::make_unique<GameServer>(file);
    HttpHelper::gameServer = shared->Address();
    repeat("after a new start", "/api/friends", question.Bytes());
}

TEST(Seals, HearNothingThatWasHeldBack) {
    const KeyPair own;
    Seals seals(own, 1ms);
    const std::int64_t ticket = Json::Parse(seals.Introduction())["data"]["ticket"].Long();
    const SealedQuestion question(KeyPair(), own.Public(), std::to_string(ticket) + "/api/archiveCode?");
    std::this_thread::sleep_for(5ms);
    EXPECT_FALSE(seals.Open("/api/archiveCode", question.Bytes()));
}

// Whoever stands on the way to the server, and answers what he likes.
struct ManInTheMiddle {
    explicit ManInTheMiddle(std::function<std::string(const std::string& said)> answer) {
        mServer.Post(".*", [answer](const httplib::Request& request, httplib::Response& response) {
            response.set_content(answer(request.body), "application/json");
        });
        HttpHelper::gameServer = "http://127.0.0.1:" + std::to_string(mServer.bind_to_any_port("127.0.0.1")) + "/app";
        mServing = std::jthread([this] { mServer.listen_after_bind(); });
    }
    ~ManInTheMiddle() { mServer.stop(); }
    // What the server says to `said`, as this operation.
    std::string Ask(const std::string& operation, const std::string& said) const {
        const std::size_t port = mAddress.rfind("/app");
        return httplib::Client(mAddress.substr(0, port)).Post("/app" + operation, said, "text/plain")->body;
    }

private:
    const std::string mAddress = HttpHelper::gameServer;
    httplib::Server mServer;
    std::jthread mServing;
};

// The ticket that he names would begin a question of his own.
TEST_F(ServerTest, NobodyInBetweenPutsWordsIntoThePlayersMouth) {
    bool isHeard = false;
    server.onRequest = [&](const std::string& operation, const std::string&) {
        isHeard |= operation == "/api/archiveCode";
    };
    const ManInTheMiddle thief([&thief](const std::string& said) {
        thief.Ask("/api/archiveCode", said);
        std::string answer = thief.Ask("/api/regist", said);
        const std::size_t end = answer.find_last_of("0123456789");
        return answer.insert(end + 1, "/api/archiveCode?password=135790&ArchiveData=x&y=");
    });
    client.registerUser("device");
    Await(Answers::Registration);
    EXPECT_FALSE(isHeard);
}

TEST_F(ServerTest, SpeaksNoPlainWordsAnyMoreOnceAServerHasNamedItsKey) {
    std::string lie, heard;
    const ManInTheMiddle thief([&](const std::string& said) {
        heard += said;
        return lie.empty() ? thief.Ask("/api/regist", said) : lie;
    });
    Register();
    EXPECT_NE(client.userID, -1);
    const auto send = [&] {
        client.archiveCode(client.userID, "135790", "all towns");
        Await(Answers::TransferCode);
    };
    const std::string plain = R"({"reCode":200,"data":{"userID":7}})";
    for (const std::string& each : {plain, std::string(R"({"reCode":513,"data":{"key":"","ticket":1}})"),
                                    std::string(R"({"reCode":513,"data":{"key":"another","ticket":1}})")}) {
        lie = each;
        send();
    }
    Await(Answers::Registration);  // with that other server
    lie = plain;
    Timers::Instance().Tick(60);
    Await(Answers::Registration);
    send();
    EXPECT_EQ(heard.find("135790"), heard.npos);
}

TEST_F(ServerTest, GoesOnWithAServerThatHasBegunAnewAndWithOneThatHasTakenItsPlace) {
    const ScratchFolder folder;
    auto shared = std::make_unique<GameServer>(folder.path / "shared.db");
    const int port = std::stoi(shared->Address().substr(std::strlen("http://127.0.0.1:")));
    HttpHelper::gameServer = shared->Address();
    Register("somebody else");
    Register();
    EXPECT_EQ(client.userID, 2);
    const auto friends = [&] {
        client.GetFriendList("town");
        return Await(Answers::Friends);
    };
    for (const auto& [file, isSame] : {std::pair{"shared.db", true}, {"other.db", false}}) {
        shared.reset();
        shared = std::make_unique<GameServer>(folder.path / file, "127.0.0.1", port);
        EXPECT_EQ(!friends().empty(), isSame) << "what was meant for one server isn't for another";
    }
    while (client.userID != 1) Await(Answers::Registration);
    EXPECT_NE(friends(), "");
}

// Where the server's key stands in its address, nobody else is spoken to.
TEST_F(ServerTest, SpeaksOnlyWithTheServerWhoseKeyWasNamed) {
    GameServer another;
    HttpHelper::namedKey = server.Key();
    for (const bool isThatOne : {true, false}) {
        HttpHelper::gameServer = isThatOne ? server.Address() : another.Address();
        client.userID = -1;
        Register();
        EXPECT_EQ(client.userID != -1, isThatOne);
    }
    HttpHelper::namedKey.clear();
}

TEST_F(ServerTest, PlayersOfTheFormerVersionStayWhoTheyAre) {
    const ScratchFolder folder;
    const std::string file = folder.path / "shared.db";
    GameServer::Start(file);
    {
        Database former(file);
        for (const char* change :
             {"DROP TABLE numbers", "DROP TABLE sent",
              "INSERT INTO users VALUES (4, 'device'), (5, 'device+'), (6, 'x')",
              "INSERT INTO friends VALUES (4, 6), (6, 4)", "INSERT INTO states VALUES (5, 10, 77)"})
            former.Run(change);
        for (const int user : {4, 5})
            former.Run("INSERT INTO secrets VALUES (?, ?, 1)", user,
                       Secrets::Digest("secret" + std::to_string(user), {}));
    }
    const GameServer shared(file);
    HttpHelper::gameServer = shared.Address();
    HttpHelper::isServerHere = false;
    Register();  // at an address where he had no secret
    const auto show = [&](const std::string& device) {
        Store::SetText("secret device " + HttpHelper::gameServer, "secret4");
        Store::SetText("secret device+ " + HttpHelper::gameServer, "secret5");  // who he was at another address
        TakeDevice(device);
        client.registerUser("device");
        Await(Answers::Registration);
        client.GetFriendList("town");
        return Json::Parse(Await(Answers::Friends))["data"]["friends"].Size();
    };
    EXPECT_EQ(show("device"), 1);
    EXPECT_EQ(client.userID, 5);
    client.GetLoginState();
    EXPECT_EQ(Json::Parse(Await(Answers::LoginCount))["data"]["s10"].Int(), 77) << "what the server kept for him";
    EXPECT_EQ(show("thief"), 0) << "a key has taken the secret's place";
    EXPECT_EQ(client.userID, 8);
}

TEST_F(ServerTest, SpeaksPlainWordsOnlyWithAServerThatHasNoKey) {
    constexpr int updateFirst = 3831;
    httplib::Server plain;
    std::string said, registration;
    plain.Post(".*", [&](const httplib::Request& request, httplib::Response& response) {
        if (request.path == "/app/api/regist") return response.set_content(registration, "application/json");
        said += request.path + '?' + request.body;
    });
    HttpHelper::gameServer = "http://127.0.0.1:" + std::to_string(plain.bind_to_any_port("127.0.0.1")) + "/app";
    std::jthread serving([&] { plain.listen_after_bind(); });
    const std::tuple<const char*, int, int> cases[] = {
        {"<html>502</html>", -1, Helper::kNoAnswer},
        {R"({"error":"bad gateway"})", -1, Helper::kNoAnswer},
        {R"({"reCode":501})", -1, updateFirst},  // the former version: once without the player's secret
        {R"({"reCode":200,"data":{"userID":7,"server":5,"secret":"1"}})", -1, updateFirst},  // and for a newcomer
        {R"({"reCode":200,"data":{"userID":7}})", 7, Helper::kNoAnswer},
    };
    for (const auto& [answer, user, why] : cases) {
        registration = answer;
        Register();
        EXPECT_EQ(client.userID, user) << answer;
        EXPECT_EQ(client.WhyNobody(), why) << answer;
        client.archiveCode(client.userID, "135790", "all towns");
        Await(Answers::TransferCode);
        EXPECT_EQ(said.find("/app/api/archiveCode?userID=7&password=135790") != said.npos, user == 7) << answer;
    }
    plain.stop();
}

TEST_F(ServerTest, StandsInThePlaceOfAnotherOnlyWhereThatOneWas) {
    constexpr int other = 5;
    Register();
    EXPECT_FALSE(client.HasReplaced(client.serverID));
    for (const std::string& place : {std::string("http://elsewhere/app"), HttpHelper::gameServer}) {
        Store::SetText("server 5", place);
        EXPECT_EQ(client.HasReplaced(other), place == HttpHelper::gameServer);
    }
}

TEST_F(ServerTest, ADamagedStoreOrALostFileDoesNotCostThePlayersKey) {
    const ScratchFolder folder;
    PlayerKey::file = folder.path / "player.key";
    const std::string own = PlayerKey::Read().Public();
    Store::Open("");
    EXPECT_EQ(PlayerKey::Read().Public(), own);
    std::filesystem::remove(PlayerKey::file);
    EXPECT_EQ(PlayerKey::Read().Public(), own);
    Store::Open("");
    EXPECT_EQ(PlayerKey::Read().Public(), own);
    PlayerKey::file.clear();
}

TEST_F(ServerTest, KnowsAPlayerAgainWhoseDiskWasFullAtFirst) {
    const Disk disk;
    disk.Fill(true);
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
    Timers::Instance().Tick(60);
    Await(Answers::Registration);
    EXPECT_NE(client.userID, -1);
    EXPECT_FALSE(Timers::Instance().IsScheduled(&client, "register"));
}

TEST_F(ServerTest, KnowsADeviceAgainAndTellsItsPaidOrders) {
    std::string form;
    server.onRequest = [&](const std::string& operation, const std::string& text) {
        if (operation == "/api/regist") form = text;
    };
    Register("my device&1=火");
    EXPECT_EQ(form, "uuid=my%20device%261%3D%E7%81%AB");
    const int user = client.userID;
    EXPECT_EQ(Store::GetInt("muid", 0), user);
    EXPECT_EQ(view.userShown, 1);
    Await(Answers::Orders);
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
    for (const auto& [what, trouble] : cases) {
        town.bought.clear();
        server.Pay(PlaceOrder());
        list();
        server.Disturb("/api/reward", trouble);
        for (int press = 0; press < 2; ++press) EXPECT_EQ(client.ExecuteQueryMap(true), 91001) << what;
        Await(Answers::OrderRewarded);
        client.queryMap.clear();  // the game ends and starts again
        list();
        if (client.ExecuteQueryMap(true) != -1) Await(Answers::OrderRewarded);
        EXPECT_EQ(town.bought, std::vector<std::string>{"91001"}) << what;
        EXPECT_EQ(client.ExecuteQueryMap(false), -1) << what;
    }

    server.Pay(PlaceOrder());
    list();
    server.Disturb("/api/orders", {.delay = 100ms});
    client.queryUserPay();
    std::this_thread::sleep_for(20ms);
    client.ExecuteQueryMap(true);
    Await(Answers::OrderRewarded);
    Await(Answers::Orders);
    EXPECT_EQ(client.ExecuteQueryMap(false), -1) << "a list from before it was delivered";
}

TEST_F(ServerTest, RedeemsACodeOnce) {
    EXPECT_EQ(client.RedeemCode(client.userID, "1710110100"), -1);
    Register();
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
    town.refusal = 3281;
    client.RedeemCode(client.userID, "1710110100");
    Await(Answers::GiftCode);
    town.refusal = 0;
    server.Disturb("/api/award", {.cut = true});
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
    EXPECT_EQ(Store::GetInt("lgid", 0), 1) << "a new player starts anew";

    client.UpdateFishCoin(10, 12, false, "bought");
    EXPECT_EQ(town.fish, 0);
    client.UpdateFishCoin(10, 4, true, "91001");
    client.UpdateFishCoin(10, 5, true, "ignored while the first runs");
    EXPECT_EQ(Await("91001"), "");
    EXPECT_EQ(town.fish, 14);
    EXPECT_EQ(town.bought, std::vector<std::string>{"91001"});
    EXPECT_FALSE(Events::Instance().HasListeners(Answers::FishCoins));

    server.Disturb("/api/stateUpdate", {.wrong = true, .text = ""});
    int failed = 0;
    const auto listener = Events::Instance().Listen({"zh1"}, [&](const Event& event) { failed = event.Number(); });
    client.UpdateFishCoin(10, 4, true, "zh1");
    Await("zh1");
    EXPECT_EQ(failed, -1);
    Events::Instance().Remove(listener);
}

TEST(Operations, KeepNoMoreThanTheyShould) {
    Operations server("");
    std::string player;
    const auto ask = [&](const std::string& operation, const std::string& form, const char* address) {
        const std::string answer = server.Answer(operation, form, {address, player});
        return answer.empty() ? Json() : Json::Parse(answer);
    };
    const auto join = [&](int number, const char* address) {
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
    const auto [players, size, all] = server.limits;
    for (const std::string& promise :
         {Format("%d new players and %d MB from one address", players, size >> 20), Format("up to %d GB", all >> 30)})
        EXPECT_NE(std::string_view(Options::kHelp).find(promise), std::string_view::npos) << promise;
    server.limits = {.playersADay = 3, .sizeADay = 2'000'000, .size = 3'000'000};
    for (int i = 0; i < 5; ++i) EXPECT_EQ(join(i, "club"), i < 3);
    EXPECT_TRUE(join(1, "club")) << "is no new one";
    for (const int slot : {1, 2, 3}) EXPECT_EQ(keep(slot, 900'000, "club"), slot < 3);
    EXPECT_TRUE(join(5, "elsewhere"));
    EXPECT_TRUE(keep(1, 900'000, "elsewhere"));
    EXPECT_FALSE(join(6, "elsewhere")) << "the rest is for those who are here";
    EXPECT_TRUE(keep(2, 100'000, "elsewhere"));
    EXPECT_FALSE(keep(3, 900'000, "elsewhere"));
}

TEST(Operations, GiveEverybodyHisTownsHoweverFullTheyAre) {
    Operations server("");
    const auto ask = [&](const char* player, const std::string& operation, const std::string& form) {
        return Json::Parse(server.Answer(operation, form, {"club", player}));
    };
    const Json code = ask("old", "/api/archiveCode", "password=135790&ArchiveData=towns")["data"]["userCode"];
    server.limits = {.playersADay = 0, .sizeADay = 0, .size = 0};
    const auto fetch = [&](const char* password) {
        return ask("new", "/api/archiveTransfer", "userCode=" + code.Text() + "&password=" + password);
    };
    EXPECT_EQ(fetch("135791")["reCode"].Int(), 510);
    EXPECT_EQ(ask("new", "/api/regist", "")["reCode"].Int(), 506);
    EXPECT_EQ(fetch("135790")["data"]["ArchiveData"].Text(), "towns");
    EXPECT_EQ(ask("new", "/api/regist", "")["reCode"].Int(), 200);
}
