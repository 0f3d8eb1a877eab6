#include "Disk.h"
#include "Options.h"
#include "ScratchFolder.h"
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
    for (const Case& each : cases) {
        server.Disturb("/api/getVersion", each.trouble);
        client.doPost("/api/getVersion", "", "answer", true, true);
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

TEST_F(ServerTest, AStrangerWhoKnowsANumberIsNotThatPlayer) {
    Register();
    const std::string number = "userID=" + std::to_string(client.userID);
    for (const char* form : {"/api/orders?", "/api/state?&stateId=5", "/api/award?&giftID=1803260100",
                             "/api/friends?&name=", "/api/archiveCode?&password=135790&ArchiveData=x",
                             "/api/archiveDownloadTest?&userCode="}) {
        const std::string operation(form, std::string_view(form).find('?'));
        const std::string fields = number + (form + operation.size() + 1);
        EXPECT_EQ(AskAsStranger(operation, fields)["reCode"].Int(), 501) << form;
        EXPECT_EQ(AskAsStranger(operation, fields + "&secret=123")["reCode"].Int(), 501) << form;
        client.doPost(operation, fields, "own", true, false);
        EXPECT_EQ(Json::Parse(Await("own"))["reCode"].Int(), 200) << form;
    }
    EXPECT_EQ(AskAsStranger("/api/regist", "uuid=device&channelId=AND9")["reCode"].Int(), 501);
}

TEST_F(ServerTest, KeepsThePlayersOfAnOlderServerAndOfALostAnswer) {
    const ScratchFolder folder;
    const std::string file = folder.path / "older_server.db";
    {
        Database older(file);
        older.Run("CREATE TABLE users (id INTEGER PRIMARY KEY, device TEXT UNIQUE)");
        older.Run("INSERT INTO users VALUES (7, 'device')");
    }
    const GameServer restarted(file);
    HttpHelper::gameServer = restarted.Address();
    EXPECT_EQ(AskAsStranger("/api/orders", "userID=7")["reCode"].Int(), 501);
    AskAsStranger("/api/regist", "uuid=device&channelId=AND9");  // nobody keeps the secret
    Register();
    EXPECT_EQ(client.userID, 7);
    client.queryUserPay();
    EXPECT_EQ(Json::Parse(Await(Answers::Orders))["reCode"].Int(), 200);

    Store::Open("");  // an older copy of the game's own store was put back
    client.userID = -1;
    Register();
    while (client.userID == -1) Await(Answers::Registration);
    EXPECT_NE(client.userID, 7);
    client.queryUserPay();
    EXPECT_EQ(Json::Parse(Await(Answers::Orders))["reCode"].Int(), 200);
}

TEST_F(ServerTest, OnlyAServerThatHasLeftItsOldAddressLearnsWhoWeWereThere) {
    HttpHelper::isServerHere = false;
    const std::string nobody = "http://127.0.0.1:1/app", here = server.Address();
    struct Case {
        std::string what, oldAddress;
        GameServer::Trouble trouble;
        bool isKnown;
    };
    const Case cases[] = {
        {"moved", nobody, {}, true},
        {"moved, its answer gets lost", nobody, {.cut = true}, true},
        {"an older one", nobody, {.wrong = true}, false},
        {"proves what it likes", nobody, {.wrong = true, .text = R"({"reCode":200,"data":{"proof":"*0"}})"}, false},
        {"passes on what the real one says", here + "/.", {}, false},
    };
    std::string seen;
    server.onRequest = [&seen](const std::string&, const std::string& form) { seen += form + '\n'; };
    for (const auto& [what, oldAddress, trouble, isKnown] : cases) {
        BecomeKnown(what);
        Await(Answers::Orders);  // the secret was used
        const int user = client.userID;
        const std::string key = "secret " + what + ' ', secret = Store::GetText(key + here);
        Store::Remove(key + here);
        Store::SetText(key + oldAddress, secret);
        Store::Remove("taken " + here);
        Store::SetText("taken " + oldAddress, "a code whose towns have come here");
        seen.clear();
        server.Disturb("/api/proof", trouble);
        BecomeKnown(what);
        EXPECT_EQ(Store::GetText("taken " + here).empty(), !isKnown) << what << ": still has to be told";
        Await(Answers::Orders);
        EXPECT_EQ(client.userID == user, isKnown) << what;
        EXPECT_EQ(seen.find(secret) != seen.npos, isKnown) << what;
    }
}

TEST_F(ServerTest, StandsInThePlaceOfAnotherOnlyWhereThatOneWas) {
    constexpr int other = 5;
    HttpHelper::isServerHere = false;
    Register();
    EXPECT_TRUE(client.HasReplaced(other)) << "met by an older game, which has met none elsewhere";
    EXPECT_FALSE(client.HasReplaced(client.serverID));
    Store::SetText("secret device http://elsewhere/app", "123");
    EXPECT_FALSE(client.HasReplaced(other));
    Store::SetText("server 5", HttpHelper::gameServer);
    EXPECT_TRUE(client.HasReplaced(other));
}

TEST_F(ServerTest, KnowsAPlayerAgainWhoseDiskWasFullAtFirst) {
    const Disk disk;
    disk.Fill(true);
    Register();
    client.queryUserPay();
    disk.Fill(false);
    disk.Restart();
    client.userID = -1;
    Register();
    EXPECT_EQ(client.userID, 1);
    Store::SetInt("later", 1);
    EXPECT_EQ(client.uuid, "device") << "no stranger";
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
    EXPECT_EQ(form, "uuid=my%20device%261%3D%E7%81%AB&channelId=AND9");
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
    const auto ask = [&](const std::string& operation, const std::string& form, const char* caller) {
        const std::string answer = server.Answer(operation, form, caller);
        return answer.empty() ? Json() : Json::Parse(answer);
    };
    std::string player;
    const auto join = [&](int number, const char* caller) {
        const Json answer = ask("/api/regist", "uuid=" + std::to_string(number), caller);
        if (answer["reCode"].Int() != 200) return false;
        player = Http::Form({{"userID", answer["data"]["userID"].Int()}, {"secret", answer["data"]["secret"].Text()}});
        return true;
    };
    const auto keep = [&](int slot, std::size_t size, const char* caller) {
        const std::string form =
            Http::Form({{"arciveIndex", slot}, {"ArchiveCreateTime", 1}, {"ArchiveData", std::string(size, 'x')}});
        return !ask("/api/archiveUploadTest", player + '&' + form, caller).IsNull();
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
    const auto ask = [&](const std::string& operation, const std::string& form) {
        return Json::Parse(server.Answer(operation, form, "club"));
    };
    const Json owner = ask("/api/regist", "uuid=old")["data"];
    const Json code = ask("/api/archiveCode", Http::Form({{"userID", owner["userID"].Int()},
                                                          {"secret", owner["secret"].Text()},
                                                          {"password", "135790"},
                                                          {"ArchiveData", "towns"}}));
    server.limits = {.playersADay = 0, .sizeADay = 0, .size = 0};
    const auto fetch = [&](const char* password) {
        return ask(
            "/api/archiveTransfer",
            Http::Form({{"uuid", "new"}, {"userCode", code["data"]["userCode"].Text()}, {"password", password}}));
    };
    EXPECT_EQ(fetch("135791")["reCode"].Int(), 510);
    EXPECT_EQ(ask("/api/regist", "uuid=new")["reCode"].Int(), 506);
    EXPECT_EQ(fetch("135790")["data"]["ArchiveData"].Text(), "towns");
    EXPECT_EQ(ask("/api/regist", "uuid=new")["reCode"].Int(), 200);
}
