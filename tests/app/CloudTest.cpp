/*
 * Plays keeping, fetching and moving towns through the bridge and the client against a test
 * server. A call sends a request, Await returns the text of the named answer, and the checks then
 * look at the tips and covers shown, at the Store and at the town. States that would take days or
 * damage to reach are written straight into a database or into s_archiveMap.
 */
#include "Messages.h"
#include "ScratchFolder.h"
#include "ServerFixture.h"
#include "ZLibHelper.h"

struct CloudTest : ServerFixture {
    CloudKitManager_Bridge& bridge = *CloudKitManager_Bridge::Instance();
};

TEST_F(CloudTest, KeepsACopyOfASlotAndBringsItBack) {
    bridge.SaveArchive(1);
    EXPECT_EQ(view.covers, 0) << "nothing happens before the server knows us";
    Register();
    // Spoils one answer only: the same upload goes through further down without anything being
    // undone.
    server.Disturb("/api/archiveUploadTest", {.wrong = true});
    bridge.SaveArchive(1);
    Await("archiveUpload2");
    EXPECT_EQ(view.tips, std::vector{Helper::TextFromCode(Helper::kNoAnswer)}) << "it was not kept";
    view.tips.clear();
    const ArchiveTexts saved = town.archive;
    bridge.SaveArchive(1);
    EXPECT_EQ(view.covers, 1);
    // Checked before Await, so the day must not be written when the copy is merely sent.
    EXPECT_EQ(Store::GetInt("b_ldu", -1), -1);
    Await("archiveUpload2");
    EXPECT_EQ(view.covers, 0);
    EXPECT_GT(Store::GetInt("b_ldu", -1), 0) << "only a copy that has arrived uses up the day";
    EXPECT_FALSE(bridge.GetArchive(1).empty());
    EXPECT_EQ(bridge.GetArchive(0), "");

    // The town has to differ from its copy, or the load below would prove nothing.
    town.archive.game = "{}";
    bridge.SaveArchive(1);
    Await("archiveUpload2");
    EXPECT_EQ(view.tips.size(), 2u) << "once a day";
    bridge.LoadArchive(1);
    EXPECT_EQ(town.archive.game, saved.game);
    EXPECT_EQ(town.archive.heroes, saved.heroes);
    EXPECT_GT(Store::GetLong("b_ldt", -1), Store::GetLong("b_ldu", -1));
    EXPECT_EQ(view.tips.size(), 3u);
}

TEST_F(CloudTest, ADayBeginsWhereThePlayerLives) {
    Register();
    constexpr int again = 505;
    // POSIX counts zones westwards: West12 is UTC-12, East-14 is UTC+14. At 11:00 UTC on the 10th
    // it is 23:00 on the 9th in one and 01:00 on the 11th in the other, so the dates always
    // differ. The last upload goes back to an earlier day, which earns no new copy.
    for (const auto& [zone, answer] :
         {std::pair{"West12", 200}, {"West12", again}, {"East-14", 200}, {"West12", again}}) {
        setenv("TZ", zone, 1);
        tzset();
        client.archiveUpload(client.userID, 1, 5, "the town");
        EXPECT_EQ(Json::Parse(Await("archiveUpload1"))["reCode"].Int(), answer) << zone;
    }
    unsetenv("TZ");
    tzset();
}

TEST_F(CloudTest, CopiesAreTakenAgainOnceTheServersClockIsPutRight) {
    const ScratchFolder folder;
    const std::string file = folder.path / "server.db";
    const auto upload = [&] {
        const Caller player{.key = "player"};
        const std::string form = "arciveIndex=1&ArchiveCreateTime=1&ArchiveData=town";
        // Operations is made anew each time, so the refusal has to come from what the file keeps.
        return Json::Parse(Operations(file).Answer("/api/archiveUploadTest", form, player))["reCode"].Int();
    };
    EXPECT_EQ(upload(), 200);
    EXPECT_EQ(upload(), 505);
    // As if the copy had been taken with the clock 400 days ahead. A day slightly ahead still
    // refuses, as the test above shows, but this one must not lock the player out.
    Database(file).Run("UPDATE archives SET day = day + 400");
    EXPECT_EQ(upload(), 200);
}

TEST_F(CloudTest, ShowsNoSuccessForADamagedCopy) {
    Register();
    // In turn: no whole JSON, no third text, an object where a text belongs, and a text that isn't
    // JSON itself.
    for (const char* copy :
         {"{", R"({"1":"{}","2":"{}"})", R"({"1":"{}","2":{},"3":"{}"})", R"({"1":"damaged","2":"{}","3":"{}"})"}) {
        CloudKitManager_Bridge::s_archiveMap["id0"].data = copy;
        const ArchiveTexts before = town.archive;
        bridge.LoadArchive(0);
        EXPECT_EQ(town.archive.game, before.game) << copy;
        EXPECT_TRUE(view.tips.empty()) << copy;
    }
}

TEST_F(CloudTest, TellsThatADamagedSlotIsNotSent) {
    Register();
    town.damaged = true;
    bridge.SaveArchive(0);
    EXPECT_EQ(view.covers, 0);
    EXPECT_EQ(view.tips.size(), 1u);
}

TEST_F(CloudTest, AnotherDeviceGetsTheTownsWithCodeAndPassword) {
    Register("old device");
    for (const char* towns : {"last year's towns", "all towns"}) {
        client.archiveCode(client.userID, "135790", towns);
        Await(Answers::TransferCode);
    }
    client.archiveCode(client.userID, "");
    const std::string code = Json::Parse(Await(Answers::KnownTransferCode))["data"]["userCode"].Text();
    EXPECT_EQ(code.size(), 10u);

    Register("new device");
    client.archiveTransfer(client.userID, code, "135791");
    EXPECT_NE(Json::Parse(Await(Answers::Transfer))["reCode"].Int(), 200);
    client.archiveTransfer(client.userID, code, "135790");
    std::string towns = Json::Parse(Await(Answers::Transfer))["data"]["ArchiveData"].Text();
    ZLibHelper::zlibUncompress(towns);
    EXPECT_EQ(towns, "all towns");
}

TEST_F(CloudTest, ACodeRestsAfterFiveWrongPasswordsAndLongerAfterEachFurtherOne) {
    const ScratchFolder folder;
    const std::string file = folder.path / "transfers.db";
    std::string code;
    const auto fetch = [&](const char* password) {
        client.archiveTransfer(client.userID, code, password);
        return Json::Parse(Await(Answers::Transfer))["reCode"].Int();
    };
    constexpr int wrong = 510, resting = 506;
    // Each case is a pause and the answers after it. After five wrong passwords a pause of 50 is
    // too short and a further 61 is enough; after the sixth, 61 is too short and a further 121 is
    // enough.
    const std::vector<std::pair<int, std::vector<int>>> cases = {{0, {wrong, wrong, wrong, wrong, wrong, resting}},
                                                                 {50, {resting}},
                                                                 {61, {wrong, resting}},
                                                                 {61, {resting}},
                                                                 {121, {wrong, resting}}};
    for (const auto& [pause, answers] : cases) {
        Database(file).Run("CREATE TABLE IF NOT EXISTS wrong_passwords (code TEXT PRIMARY KEY, count, last)");
        // Moves the last wrong try into the past in place of waiting.
        Database(file).Run("UPDATE wrong_passwords SET last = last - ?", pause);
        // A new server on the same file, so the count has to outlast a restart.
        const GameServer restarted(file);
        HttpHelper::gameServer = restarted.Address();
        Register();
        if (code.empty()) {
            client.archiveCode(client.userID, "135790", "all towns");
            code = Json::Parse(Await(Answers::TransferCode))["data"]["userCode"].Text();
        }
        // While the code rests, even the right password is refused.
        for (const int answer : answers) EXPECT_EQ(fetch(answer == resting ? "135790" : "000000"), answer) << pause;
    }
    const GameServer restarted(file);
    HttpHelper::gameServer = restarted.Address();
    client.archiveCode(client.userID, "246801", "all towns");
    Await(Answers::TransferCode);
    // The last case left the code resting; the new password ends that, and the code stays the
    // same.
    EXPECT_EQ(fetch("246801"), 200) << "a new password";
}

TEST_F(CloudTest, TakesAllOfADownloadOrNothing) {
    Register();
    const std::string good = R"("ArchiveCreateTime1":2222222222,"ArchiveData1":"text","ArchiveFlag1":0)";
    // Each has one value of the wrong type, which must spoil the good copy beside it too.
    for (const char* bad :
         {R"("ArchiveCreateTime2":"5","ArchiveData2":"")", R"("ArchiveCreateTime2":5,"ArchiveData2":7)"}) {
        server.Disturb("/api/archiveDownloadTest",
                       {.wrong = true, .text = R"({"reCode":200,"data":{)" + good + "," + bad + "}}"});
        client.archiveDownload(client.userID, "");
        Await(Answers::Copies);
        // Slot 1 of the answer is slot 0 of the bridge.
        EXPECT_EQ(bridge.GetArchive(0), "") << bad;
    }
    server.Disturb("/api/archiveDownloadTest", {.wrong = true, .text = R"({"reCode":200,"data":{)" + good + "}}"});
    client.archiveDownload(client.userID, "");
    Await(Answers::Copies);
    EXPECT_EQ(bridge.GetArchive(0), "text");
}
