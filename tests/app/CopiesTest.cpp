// What a player has copied to the server is his again after a loss, and nothing that he has is lost by it unasked.
#include "DataManager.h"
#include "Director.h"
#include "Messages.h"
#include "NewGame.h"
#include "SaveSlots.h"
#include "Screens.h"
#include "ServerFixture.h"
#include "ServerScreens.h"
#include "TimeHelper.h"
#include "TownOnServer.h"
#include "UIArchive.h"
#include "UIArchiveItem.h"
#include "UIArchiveSaveDlg2.h"
#include "UITextTip.h"
#include "UserData.h"
#include "ui/ScreenTest.h"

// Start() brings the game up to the list of slots, Upload() copies one of them to the server, and
// Town() turns a slot into one string, so that a test can compare a town before and after. Slots
// are counted from 0, as are the keys "id0" and "id1" in s_archiveMap.
struct CopiesTest : ServerFixture {
    CopiesTest() { HttpHelper::isServerHere = false; }
    ~CopiesTest() override {
        Director::Instance().Quit();
        // The chosen slot and the clock outlive a test: both are put back here, since the tests
        // change slots and one of them moves the clock on.
        SelectSlot(0);
        Clock::Release();
    }

    // The game starts, and the player opens the list of his slots.
    void Start() {
        // A test may call this again as a restart, so a running game is ended first. The server's
        // time is awaited before the list opens, and the answer about the copies before this
        // returns, so that a row can be pressed at once.
        Director::Instance().Quit();
        Register();
        client.doPostEx("/api/gettime", "", Answers::Time, true);
        Await(Answers::Time);
        RegisterScreens();
        Director::Instance().Run(std::make_unique<Scene>());
        Director::Instance().RunningScene()->Add(UIArchive::createNode("UIArchive.ccbi"));
        Await(Answers::Copies);
    }
    static UIArchiveItem& Row(int slot) { return *ScreenTest::All<UIArchiveItem>(UIArchive::Self())[slot]; }
    // Those of a row that can be pressed, without its ground.
    static std::vector<Button*> Signs(int slot) {
        std::vector<Button*> signs = ScreenTest::All<Button>(&Row(slot));
        // What is hidden, by itself or through a parent, doesn't count, and neither does what is
        // wider than 100. An empty result thus means that the row offers nothing to press.
        std::erase_if(signs,
                      [](const Button* sign) { return !sign->VisibleInTree() || sign->ContentSize().width > 100; });
        return signs;
    }
    static std::string Town(int slot) {
        // The slot stays selected after the return. One without an archive gives "", so an empty
        // slot can be compared in the same way as a full one.
        SelectSlot(slot);
        const auto texts = ServerTown::Current().MakeArchive();
        return texts ? texts->game + texts->battles + texts->heroes : "";
    }
    static std::string Told() { return UITextTip::Self() ? ScreenTest::All<Label>(UITextTip::Self())[0]->Text() : ""; }
    void Upload(int slot) {
        Row(slot).OnUpload(nullptr, Released);
        // The events are numbered from 1, the slots from 0.
        Await(slot == 0 ? "archiveUpload1" : "archiveUpload2");
    }

    TownOnServer openTown;
    ServerScreens screens;
    DataManager& town = *DataManager::Instance();
};

TEST_F(CopiesTest, ALostTownComesBackWithThePlayersKey) {
    FoundTown(1, "Two River");
    InitHero(5, 2, 7, false);
    town.coin = 1234;
    town.UpdateBagItemNum(101, 77);
    town.Save(true);
    const std::string before = Town(1);
    Start();
    Upload(1);

    Store::Lose("b_base");
    EXPECT_FALSE(EnterSlot(1));
    // The next download is put one second ahead of now, so that the wait would still be running
    // when the list opens, if it held for a damaged town.
    Helper::SetIntData(SlotKey::NextDownload, 1, Helper::TimeHelper::Instance()->Now() + 1);
    Start();
    Signs(1)[0]->Press();
    ASSERT_TRUE(UIArchiveSaveDlg2::Self()) << "a loss doesn't wait for the third day";
    EXPECT_EQ(std::ranges::count(ScreenTest::All<Label>(UIArchiveSaveDlg2::Self()), "Lv.0", &Label::Text), 0)
        << "nobody knows what a repair would bring back";
    UIArchiveSaveDlg2::Self()->OnYes(nullptr, Released);
    EXPECT_TRUE(EnterSlot(1)) << "nothing of the damaged town is left";
    EXPECT_EQ(Town(1), before);

    // Now the device has nothing left at all. The press alone fetches the town, without a
    // question, since there is nothing in the slot to be replaced.
    Store::Open("");
    Start();
    EXPECT_TRUE(Signs(0).empty()) << "there is no copy of this one";
    ASSERT_EQ(Signs(1).size(), 1u);
    Signs(1)[0]->Press();
    // A save after the download mustn't write what the game holds in memory over the town that was
    // just fetched.
    Clock::Advance(60);
    town.Save(true);  // as the game closes
    EXPECT_EQ(Town(1), before);
    EXPECT_TRUE(EnterSlot(1));
    EXPECT_EQ(town.coin, 1234);
}

TEST_F(CopiesTest, ATownIsReplacedOnlyOnceItsPriceWasSeen) {
    // A town that can't be entered counts as -1, so that it isn't mistaken for one without coins.
    const auto coins = [&](int slot) { return EnterSlot(slot) ? town.coin : -1; };
    const auto earn = [&](int coin) {
        EnterSlot(0);
        town.coin = coin;
        town.Save(true);
    };
    FoundTown(0, "Two River");
    earn(1111);
    Start();
    Upload(0);
    earn(2222);
    // The copy on the server holds 1111 coins by now, the slot 2222. With the first answer cut
    // off, the list can't tell what an upload would replace, so it doesn't even ask. After
    // Tick(10) the copies are requested once more.
    server.Disturb("/api/archiveDownloadTest", {.cut = true});
    Start();
    Row(0).OnUpload(Row(0).Parent(), Released);
    EXPECT_FALSE(UIArchiveSaveDlg2::Self()) << "nobody knows yet what that would replace";
    Timers::Instance().Tick(10);
    Await(Answers::Copies);
    // No comes before Yes, because Yes changes the slot: 2222 stays after the first turn and
    // becomes 1111 after the second. Both sums must be on the dialog before that, each exactly
    // once.
    for (const bool sure : {false, true}) {
        Signs(0)[0]->Press();
        ASSERT_TRUE(UIArchiveSaveDlg2::Self());
        for (const std::string& text : {std::string("1,111"), std::string("2,222"), Helper::TextFromCode(4142)})
            EXPECT_EQ(std::ranges::count(ScreenTest::All<Label>(UIArchiveSaveDlg2::Self()), text, &Label::Text), 1);
        EXPECT_EQ(coins(0), 2222);
        sure ? UIArchiveSaveDlg2::Self()->OnYes(nullptr, Released) : UIArchiveSaveDlg2::Self()->OnNo(nullptr, Released);
        EXPECT_EQ(coins(0), sure ? 1111 : 2222);
    }
    // The download just now has started the wait, so this press opens no dialog.
    earn(3333);
    Signs(0)[0]->Press();
    EXPECT_FALSE(UIArchiveSaveDlg2::Self()) << "not again before three days have passed";
}

TEST_F(CopiesTest, ALateAnswerBringsNoFormerCopyBackIntoTheList) {
    FoundTown(0, "Two River");
    Start();
    Upload(0);
    // The first request is held back for 300 ms and the second overtakes it. The 400 ms of sleep
    // below outlast that delay, so the old answer is there when Deliver() is called, and must not
    // overwrite the newer entry.
    server.Disturb("/api/archiveDownloadTest", {.delay = std::chrono::milliseconds(300)});
    CloudKitManager_Bridge::InitArchive();
    Helper::SetIntData(SlotKey::LastUpload, 0, 1);
    Row(0).OnUpload(Row(0).Parent(), Released);
    EXPECT_EQ(Told(), Helper::TextFromCode(HttpHelper::kNotYet));

    CloudKitManager_Bridge::InitArchive();  // he has opened the list again
    Await(Answers::Copies);
    CloudKitManager_Bridge::s_archiveMap["id0"].data = "sent since then";
    std::this_thread::sleep_for(std::chrono::milliseconds(400));
    Http::Deliver();
    EXPECT_EQ(CloudKitManager_Bridge::GetArchive(0), "sent since then");
}

TEST_F(CopiesTest, ACopyThatNobodyCanReadIsReplacedAfterOneQuestion) {
    FoundTown(0, "Two River");
    Start();
    // A lone brace is no whole JSON text. The upload then asks its one question, and after Yes a
    // sound copy has to stand in the map.
    CloudKitManager_Bridge::s_archiveMap["id0"].data = "{";
    Row(0).OnUpload(Row(0).Parent(), Released);
    ASSERT_TRUE(UIArchiveSaveDlg2::Self());
    const auto labels = ScreenTest::All<Label>(UIArchiveSaveDlg2::Self());
    EXPECT_EQ(std::ranges::count(labels, Helper::TextFromCode(4147), &Label::Text), 1);
    UIArchiveSaveDlg2::Self()->OnYes(nullptr, Released);
    Await("archiveUpload1");
    EXPECT_EQ(StateOf(CloudKitManager_Bridge::GetArchive(0)), SlotState::Sound);
}

TEST_F(CopiesTest, AnUnusableCopyLeavesTheSlotAsItIsAndSaysWhy) {
    FoundTown(0, "Two River");
    Start();
    Upload(0);
    const std::string good = CloudKitManager_Bridge::GetArchive(0);
    const auto change = [&](std::string_view what, std::string_view into) {
        std::string changed = good;
        // replace() throws if find() has found nothing, so no case can slip through with an
        // unchanged copy.
        return changed.replace(changed.find(what), what.size(), into);
    };
    const std::pair<std::string, int> cases[] = {{"", 2055},
                                                 {good.substr(0, good.size() / 2), 2162},
                                                 {change("Init", "Inns"), 2162},
                                                 {change(R"("version":1)", R"("version":99)"), 3084}};
    // Slot 0 has a town, slot 1 is empty. In these eight turns the question comes up once: for
    // slot 0 with the altered word, which is refused after Yes. The other copies are refused
    // without a question.
    for (const int slot : {0, 1})
        for (const auto& [copy, told] : cases) {
            CloudKitManager_Bridge::s_archiveMap[slot == 0 ? "id0" : "id1"].data = copy;
            const std::string before = Town(slot);
            Row(slot).OnDownload(Row(slot).Parent(), Released);
            EXPECT_EQ(UIArchiveSaveDlg2::Self() != nullptr, slot == 0 && copy.find("Inns") != copy.npos);
            if (UIArchiveSaveDlg2::Self()) UIArchiveSaveDlg2::Self()->OnYes(nullptr, Released);
            EXPECT_EQ(Told(), Helper::TextFromCode(told));
            EXPECT_EQ(Town(slot), before);
        }
}
