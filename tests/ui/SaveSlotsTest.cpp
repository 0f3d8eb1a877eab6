/*
 * Plays a player's way through the list of save slots: founding, naming, loading, deleting,
 * repairing and uploading towns. Each test begins on the open list, because the fixture's
 * constructor runs the login scene and calls OnStart. Tests change stored data or the key and then
 * call GoHome again, since a new scene shows what the storage holds now. The town, the chosen
 * slot, ZLibHelper::key and bServerTimeKnown outlive a scene, so a change to them can reach
 * further than the screen that is being tested.
 */
#include "SaveSlots.h"

#include "Chapters.h"
#include "DataManager.h"
#include "Dawnhall.h"
#include "EntityManager.h"
#include "Json.h"
#include "Keyboard.h"
#include "Login.h"
#include "LoginPreview.h"
#include "Messages.h"
#include "NewGame.h"
#include "News.h"
#include "Platform.h"
#include "ScreenTest.h"
#include "UIArchive.h"
#include "UIArchiveDeleteDlg.h"
#include "UIArchiveItem.h"
#include "UIArchiveSaveDlg2.h"
#include "UIGuide.h"
#include "UINewArchive.h"
#include "UIProfit4.h"
#include "UITown.h"
#include "UserData.h"
#include "ZLibHelper.h"
#include "townnameConfig.h"

struct SaveSlotsTest : ScreenTest {
    SaveSlotsTest() { GoHome(); }
    ~SaveSlotsTest() override { SelectSlot(0); }
    // Builds the login scene from scratch, so a second call within a test reads the slots again.
    // OnStart is called through Login::Self(), so the scene must be running by then.
    void GoHome() {
        Director::Instance().Run(Login::createScene("Login.ccbi"));
        Frame();
        if (LoginPreview::Self()) LoginPreview::Self()->Remove();  // comes once a start
        Login::Self()->OnStart(nullptr, Released);
    }
    // Rows come in tree order, which has to match the slot numbers. Nothing checks the index or
    // the node, so the list must be open.
    UIArchiveItem& Row(int slot) { return *All<UIArchiveItem>(UIArchive::Self())[slot]; }
};

TEST_F(SaveSlotsTest, FromTheTitleThroughANewSlotIntoTheTownHomeAndBack) {
    EXPECT_FALSE(Shows("Load"));
    // Press knows nothing of slots: it takes the first visible, enabled button with the title. So
    // the second row is touched beforehand.
    Row(1).OnArchive(nullptr, TouchDown);
    Press("New");
    Press("Start");
    Frame();
    ASSERT_TRUE(Dawnhall::Self());
    EXPECT_TRUE(UIGuide::Self()) << "a newcomer is led";

    FinishChapters();
    town.coin = 1234;
    const std::string name = town.townName;
    UITown::Self()->OnHome(nullptr, Released);
    Frame();
    ASSERT_TRUE(Login::Self());
    EXPECT_FALSE(Dawnhall::Self());
    GoHome();
    EXPECT_TRUE(Shows(name));
    // Changes memory only, so the 1234 expected below has to come from the stored town.
    town.coin = 0;  // of the town that nobody plays any more
    Press("Load");
    Frame();
    EXPECT_TRUE(Dawnhall::Self());
    EXPECT_EQ(town.coin, 1234);
    // Ends at the first frame without UIProfit4; the limit of 150 keeps the test from hanging on a
    // screen that never leaves.
    for (int frame = 0; frame < 150 && UIProfit4::Self(); ++frame) Frame();
    EXPECT_TRUE(Shows("Welcome back!"));
    Tap({600, 300});
    EXPECT_FALSE(Shows("Welcome back!"));
}

TEST_F(SaveSlotsTest, ATownIsNamedByHandOrByChance) {
    // Finds the entry by its size, so the dialog must keep a button of exactly 400 x 76: without
    // one, the end iterator would be dereferenced.
    const auto type = [&](std::string_view name) {
        const auto buttons = All<Button>(UINewArchive::Self());
        UINewArchive::Self()->OnInput(
            *std::ranges::find(buttons, Size{400, 76}, [](const Button* button) { return button->ContentSize(); }),
            Released);
        Keyboard::Instance().Type(name);
        Keyboard::Instance().Enter();
    };
    Press("New");
    // One draw proves little about chance, hence 50. The size is tested first, so shorter names
    // skip the search of the screen.
    for (int draw = 0; draw < 50; ++draw) {
        UINewArchive::Self()->OnRandomName(nullptr, Released);
        for (const townnameConfig& row : townnameConfigMgr::Instance())
            EXPECT_FALSE(row.name.Text().size() > 9 && Shows(std::string(row.name))) << "it can't be typed";
    }
    type("  ");
    Press("Start");
    EXPECT_TRUE(Shows(Helper::TextFromCode(2236)));
    // Thirteen characters go in and nine stay: "Two" makes 3, the space 4 and "River" 9.
    type("Two Riverside");
    EXPECT_TRUE(Shows("Two River"));
    Press("Start");
    Frame();
    EXPECT_EQ(town.townName, "Two River");
    // The 50 draws happened in this same dialog, so no id of a drawn name may be left over.
    EXPECT_EQ(town.townNameId, -1);
}

TEST_F(SaveSlotsTest, DeletingNeedsATick) {
    FoundTown(0, "Doomed");
    GoHome();
    Press("Delete");
    EXPECT_EQ(std::ranges::count(All<Label>(UIArchiveDeleteDlg::Self()), "Doomed", &Label::Text), 1);
    Press("Confirm");
    EXPECT_TRUE(Shows(Helper::TextFromCode(2054)));
    EXPECT_NE(StateOf(0), SlotState::Empty);
    // The tick is found by its lack of a title; any other untitled button in the dialog would be
    // pressed as well.
    for (Button* button : All<Button>(UIArchiveDeleteDlg::Self()))
        if (button->Title().empty()) button->Press();
    Press("Confirm");
    EXPECT_EQ(StateOf(0), SlotState::Empty);
    EXPECT_TRUE(Shows("New"));
    EXPECT_FALSE(Shows("Doomed"));
}

TEST_F(SaveSlotsTest, ARepairAsksFirstAndTellsWhatWasDamaged) {
    struct : Platform {
        void ShowMessage(const std::string& text, const std::string&) override { shown = text; }
        std::string shown;
    } device;
    FoundTown(0, "Broken");
    InitHero(1, 0, 1, false);
    town.Save(true);
    const auto text = [](int message) { return Helper::TextFromCode(message); };
    // The rounds share one town, so each starts from what the repair before it left. With nullptr
    // nothing is damaged and no message to the device is expected; the others store a lone brace,
    // which is not complete JSON.
    for (const auto& [damaged, told] : {std::pair<const char*, std::string>{nullptr, ""},
                                        {"letters", text(3071) + "\n" + text(3080)},
                                        {"ids", text(3891)}}) {
        if (damaged) UserData::SetStringValue(damaged, "{", true);
        GoHome();
        Node sender;
        Row(0).OnRepair(&sender, Released);
        EXPECT_TRUE(Shows(text(2011) + "\n" + text(3840)));
        EXPECT_EQ(EnterSlot(0), !damaged) << "nothing is done yet";
        Press("Confirm");
        EXPECT_EQ(Shows(text(3185)), !damaged);
        EXPECT_EQ(device.shown, told);
        EXPECT_TRUE(UIArchive::Self());
        EXPECT_TRUE(EnterSlot(0));
        EXPECT_EQ(EntityManager::Instance()->GetCount(), 1);
    }
}

TEST_F(SaveSlotsTest, ATownThatNeedsAnotherKeySaysSoAndIsNotRepaired) {
    FoundTown(0, "Disguised");
    const auto right = ZLibHelper::key;
    ZLibHelper::key = {1, 2, 3};
    GoHome();
    EXPECT_TRUE(Shows(Helper::TextFromCode(3975)));
    Node sender;
    Row(0).OnRepair(&sender, Released);
    EXPECT_TRUE(Shows(Helper::TextFromCode(3976)));
    EXPECT_FALSE(Shows(Helper::TextFromCode(2011)));
    // Put back before GoHome, which reads the slots with it. The key is static and would stay
    // changed for later tests too.
    ZLibHelper::key = right;
    GoHome();
    EXPECT_TRUE(Shows("Disguised"));
}

TEST_F(SaveSlotsTest, AChangedBalanceBlocksBothSlots) {
    struct : Platform {
        void ShowMessage(const std::string& text, const std::string&) override { shown.push_back(text); }
        std::vector<std::string> shown;
    } device;
    FoundTown(1, "Honest");
    FoundTown(0, "Rich");
    std::string base = UserData::GetStringValue("base", "", true);
    // Both numbers have five digits, so the record keeps its length. If "90000" were not found,
    // replace would throw std::out_of_range.
    base.replace(base.find("90000"), 5, "99999");
    UserData::SetStringValue("base", base, true);
    GoHome();
    Row(1).OnArchive(nullptr, TouchDown);
    Press("Load");
    Frame();
    EXPECT_FALSE(Dawnhall::Self());
    Frame(3);
    Frame(3);
    EXPECT_EQ(device.shown, std::vector(2, Helper::TextFromCode(3006)));
}

TEST_F(SaveSlotsTest, AnUploadIsOfferedOnceADayAndComparedFirst) {
    const bool known = std::exchange(clock.bServerTimeKnown, true);
    FoundTown(0, "Here");
    DataManager::Instance()->coin = 12345;
    DataManager::Instance()->Save(true);
    GoHome();
    Events::Instance().Send(Answers::Copies, Event(R"({"reCode":200,"data":{}})"));
    const Button sender;
    Helper::SetIntData("ldu", 0, clock.Now());
    Row(0).OnUpload(const_cast<Button*>(&sender), Released);
    EXPECT_FALSE(UIArchiveSaveDlg2::Self());
    Helper::SetIntData("ldu", 0, -1);
    // Asked after "ldu" went back to -1, so the time of the last upload can't be what stops this
    // row.
    Row(1).OnUpload(const_cast<Button*>(&sender), Released);
    EXPECT_FALSE(UIArchiveSaveDlg2::Self()) << "there is nothing to upload";
    Row(0).OnUpload(const_cast<Button*>(&sender), Released);
    ASSERT_TRUE(UIArchiveSaveDlg2::Self());
    EXPECT_TRUE(Shows("12,345"));
    Press("Cancel");
    clock.bServerTimeKnown = known;
}

TEST_F(SaveSlotsTest, TheBackKeyClosesWhatLiesOnTop) {
    Press("New");
    EXPECT_TRUE(Root()->GoBack());
    EXPECT_FALSE(UINewArchive::Self());
    EXPECT_TRUE(UIArchive::Self());
    // GoBack tells whether it closed something: the dialog first, then the list, and the third
    // call finds nothing left.
    EXPECT_TRUE(Root()->GoBack());
    EXPECT_FALSE(UIArchive::Self());
    EXPECT_FALSE(Root()->GoBack());
}
