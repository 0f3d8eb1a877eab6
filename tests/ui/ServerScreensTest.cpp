/*
 * Plays a server's answers to the screens that depend on one: friends, visiting heroes and the
 * transfer of archives. The tests send an Event under a name from Answers, let a frame pass where
 * the screen needs it, and read the labels. An Event without content stands for a server that gave
 * no answer, which is different from an answer with empty data. HttpHelper's isServerHere and
 * userID, and the last answer about registration, are shared by all screens, so tests set them
 * before opening one.
 */
#include "ServerScreens.h"

#include "Format.h"
#include "HttpHelper.h"
#include "Keyboard.h"
#include "Market.h"
#include "News.h"
#include "SaveSlots.h"
#include "ScreenTest.h"
#include "SlotKeys.h"
#include "TownOnServer.h"
#include "UIConfirmDlg.h"
#include "UIFriend.h"
#include "UITextTip.h"
#include "UITown.h"
#include "UITransferArchive.h"
#include "UIWaiting.h"
#include "UserData.h"
#include "Visits.h"
#include "ZLibHelper.h"
#include "buildingConfig.h"

TEST_F(ScreenTest, AServerThatNeverAnswersLocksNobodyIn) {
    ServerScreens screens;
    for (const bool byKey : {false, true}) {
        Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
        // The returned function reports that the answer has come. It is called at the end of the
        // round, when both screens are gone, so a late answer must find nothing to trip over.
        const auto answered = screens.ShowWaiting();
        Frame();
        const auto buttons = All<Button>(UIFriend::Self());
        int pressed = 0;
        Vec2 cross;
        for (Button* button : buttons) {
            // The middle is first given in the button's own coordinates and then turned into those
            // of the scene, which Tap uses. A button of 100 x 40 gives {50, 20} before the
            // conversion.
            const Vec2 middle =
                button->NodeToWorld({button->ContentSize().width / 2, button->ContentSize().height / 2});
            // Only remembered here: a tap on it closes the screen whose buttons this loop still
            // visits.
            if (button->LeadsBack()) cross = middle;
            button->On(TouchDown, [&](Node*, int) { ++pressed; });
            if (!button->LeadsBack()) Tap(middle);
        }
        // Has to come before the cross is tapped, because the cross got the counting handler too.
        EXPECT_EQ(pressed, 0) << "all else waits";
        // The cast drops GoBack's result, as both branches of the conditional must have the same
        // type.
        byKey ? void(Root()->GoBack()) : Tap(cross);
        EXPECT_FALSE(UIFriend::Self());
        Frame();
        EXPECT_FALSE(UIWaiting::Self());
        answered();
    }
}

TEST_F(ScreenTest, NobodyIsDecidedOnFromAnOldList) {
    Events::Instance().Send(Answers::Registration, Event("{}"));
    Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
    const auto hear = [this](const Event& list) {
        Events::Instance().Send(Answers::Friends, list);
        Frame();
    };
    hear(Event(R"({"reCode":200,"data":{"requests":[{"userID":5,"name":"Two River","agreed":1}]}})"));
    EXPECT_TRUE(Shows("Two River"));
    // From here the old list is in doubt, so the missing answer that follows must clear it. A
    // missing answer that no such change precedes leaves the rows standing, as the next test
    // shows.
    Events::Instance().Send(Answers::FriendAdded);  // it asks anew what there is
    hear(Event());
    EXPECT_FALSE(Shows("Two River"));
    EXPECT_TRUE(Shows("The server doesn't answer. Please try again later!"));
}

TEST_F(ScreenTest, AnOpenListOfFriendsKeepsUpAndMovesNoRowBelowAFinger) {
    Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
    const auto hear = [this](const std::string& others) {
        // The parameter goes right before "friends", so it must be empty or end with a comma to
        // keep the JSON valid.
        Events::Instance().Send(Answers::Friends, Event(R"({"reCode":200,"data":{)" + others +
                                                        R"("friends":[{"userID":5,"name":"Two River","agreed":1}]}})"));
        Frame();
    };
    hear("");
    const Button* forget = All<Button>(All<UIFriendItem>(Root()).at(0)).at(0);
    // Worked out once, before the list grows: the finger goes down and up at the same spot, and a
    // request that pushed the rows along would put another button below it.
    const Vec2 at = forget->NodeToWorld({20, 20});
    Pause();
    Touches::Instance().Began(0, at);
    hear(R"("requests":[{"userID":6,"name":"Old Mill"}],)");
    EXPECT_TRUE(Shows("Old Mill"));
    Events::Instance().Send(Answers::Friends);
    EXPECT_TRUE(Shows("Old Mill")) << "a minute without an answer is no news";
    Touches::Instance().Ended(0, at);
    ASSERT_TRUE(UIConfirmDlg::Self());
    // The question must name the friend whose button was touched, not whoever came into the list
    // in the meantime.
    EXPECT_NE(All<Label>(UIConfirmDlg::Self())[0]->Text().find("Two River"), std::string::npos);
}

TEST_F(ScreenTest, TheBoardOfFriendsSaysWhyItIsEmpty) {
    HttpHelper::isServerHere = false;
    HttpHelper::Instance()->userID = -1;
    Events::Instance().Send(Answers::Registration, Event("{}"));
    Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
    EXPECT_TRUE(Shows("The server doesn't answer. Please try again later!"));
    Events::Instance().Send(Answers::Registration, Event(R"({"reCode":506})"));
    Frame(1);
    EXPECT_TRUE(Shows("The server takes no new players at the moment. Please try again later!"));
    // Takes the 506 back, which would otherwise remain the last word on registration for later
    // tests.
    Events::Instance().Send(Answers::Registration, Event("{}"));
}

TEST_F(ScreenTest, WithoutASharedServerNobodyHasANumberOrCanBeFound) {
    for (const bool isServerHere : {true, false}) {
        HttpHelper::isServerHere = isServerHere;
        HttpHelper::Instance()->userID = 1;
        Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
        EXPECT_EQ(Shows("ID:1"), !isServerHere);
        // The same code 501 is sent in both rounds, so the text can differ only because of
        // isServerHere.
        Events::Instance().Send(Answers::FriendFound, Event(R"({"reCode":501})"));
        ASSERT_TRUE(UITextTip::Self());
        EXPECT_EQ(All<Label>(UITextTip::Self())[0]->Text(),
                  isServerHere ? "There is no server that other players could reach, so no friends can be found."
                               : "Nobody else has this ID!");
        UIFriend::Self()->Remove();
    }
    HttpHelper::Instance()->userID = -1;
}

// Makes a hero's record in the form in which a visit carries it: saves the hero, reads the stored
// text under his key and passes it through ZLibStr. The hero himself stays in the town.
static std::string RecordOf(Hero& hero) {
    hero.name = "Iris";
    hero.Save();
    return ZLibHelper::ZLibStr(UserData::GetStringValue(HeroKey(hero.id).c_str(), "", true));
}

TEST_F(ScreenTest, WhoWaitsForAServerIsListedUntilItHasHim) {
    town.emigrants = {{"5-1", 5, "Two River", "server", "place", RecordOf(AddHero(2))}};
    Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
    // Sends one answer and tells whether both the hero's name and the line about his waiting can
    // be seen afterwards.
    const auto isListed = [this](EventName event, const Event& answer) {
        Events::Instance().Send(event, answer);
        Frame();
        return Shows("Iris") && Shows("Waits at the gate for the server of Two River.");
    };
    const Event nobody(R"({"reCode":200,"data":{}})");
    EXPECT_TRUE(isListed(Answers::Friends, Event()));
    EXPECT_TRUE(isListed(Answers::Friends, nobody));
    // Neither silence nor an empty list of friends removed him; he goes only when the town itself
    // no longer keeps him among its emigrants.
    town.emigrants.clear();
    EXPECT_FALSE(isListed(Answers::VisitSent, nobody));
}

// A free function, so it reaches the scene through the Director. The record is put between the
// quotes as it is and must contain nothing that JSON would need escaped.
static void OpenListWithGuest(const std::string& record) {
    Director::Instance().RunningScene()->Add(UIFriend::createNode("UIFriend.ccbi"));
    Events::Instance().Send(
        Answers::Friends,
        Event(Format(R"({"reCode":200,"data":{"visits":[{"visitID":"5-1","userID":5,"name":"X","hero":"%s"}]}})",
                     record)));
    Director::Instance().Frame(0);
}

TEST_F(ScreenTest, AGuestIsLetInWithoutTheServerAndNothingElseIsSaidAboutIt) {
    town.build[Building::TownHall] = {7};
    Root()->Add(UITown::createNode("UITown.ccbi"));
    OpenListWithGuest(RecordOf(AddHero(2)));
    Press("Accept");
    // No answer was sent since "Accept", so the guest came in from the record alone. This silent
    // round must not replace the good news with a complaint about the server.
    Events::Instance().Send(Answers::Friends);
    Frame();
    EXPECT_TRUE(Shows("Added successfully!"));
    EXPECT_FALSE(Shows("Iris"));
    EXPECT_FALSE(Shows("The server doesn't answer. Please try again later!"));
    // One is the hero that AddHero put into the town to make the record, the other is the guest
    // made from it.
    EXPECT_EQ(heroes.GetCount(), 2);
}

TEST_F(ScreenTest, AGuestIsSentAwayOnlyAfterAQuestion) {
    OpenListWithGuest(RecordOf(AddHero(2)));
    Press("Reject");
    // The question is open but nothing is decided yet; "5-1" is the visitID that OpenListWithGuest
    // sends.
    EXPECT_TRUE(UIConfirmDlg::Self() && !Visits::IsDecided("5-1"));
    Press("Confirm");
    EXPECT_TRUE(Visits::IsDecided("5-1"));
}

TEST_F(ScreenTest, WhoSendsAHeroAwayReadsBeforehandWhatTheTownPaysForHisKeys) {
    town.build = {{Building::TownHall, {7}}, {Building::Bank, {1}}};
    town.coin = 20000;
    AddHero(2).bag[kTicket] = 13;
    // Comes after the bag is filled, so that the town's figures take in the 13 keys.
    town.UpdateBankTicket();
    Root()->Add(UIFriend::createNode("UIFriend.ccbi"));
    Root()->Add(UIFriendHero::createNode("UIFriendHero.ccbi"));
    Press("Dispatch");
    // Taken from the game's own rule, so the test follows a change of tariff: the sentence and the
    // coins left must both agree with it.
    const int price = Helper::TicketPayment(13);
    const std::string sentence = Format("The town buys all golden keys back (13) for %'d coins.", price);
    for (const std::string& part : {sentence, std::string("Lv.1 Warrior")})  // another one may have his name
        EXPECT_TRUE(std::ranges::any_of(All<Label>(UIConfirmDlg::Self()), [&](const Label* label) {
            return label->Text().find(part) != std::string::npos;
        })) << part;
    Press("Confirm");
    EXPECT_EQ(heroes.GetCount(), 0);
    EXPECT_EQ(town.coin, 20000 - price);
}

TEST_F(ScreenTest, NoTransferCodeIsGivenOutThatOnlyThisDeviceWouldKnow) {
    for (const bool isServerHere : {true, false}) {
        HttpHelper::isServerHere = isServerHere;
        Root()->Add(UITransferArchive::createNode("UITransferArchive.ccbi"));
        Press("Transfer Archive");
        // The button can be pressed in both rounds, but the password is asked for only when the
        // server is not on this device.
        EXPECT_EQ(Shows("Enter a 6-digit password"), !isServerHere);
        UITransferArchive::Self()->Remove();
    }
}

// Into each line that can be seen.
static void TypeCodeAndPassword(Node* screen) {
    for (Button* line : ScreenTest::All<Button>(screen)) {
        // An entry is recognised by its empty title, so the buttons with a text and the one that
        // leads back are left alone.
        if (!line->VisibleInTree() || !line->Title().empty() || line->LeadsBack()) continue;
        line->Press();
        // The entry with tag 2 takes the ten digits of a transfer code, the others the six digits
        // of a password.
        Keyboard::Instance().Type(line->Tag() == 2 ? "1234567890" : "123456");
        Keyboard::Instance().Enter();
    }
}

TEST_F(ScreenTest, ALateAnswerAboutTheFormerTransferCodeDoesNotHideTheNewOne) {
    const TownOnServer openTown;
    FoundTown(0, "Two River");
    HttpHelper::isServerHere = false;
    HttpHelper::Instance()->userID = 1;
    Root()->Add(UITransferArchive::createNode("UITransferArchive.ccbi"));
    Press("Transfer Archive");
    TypeCodeAndPassword(Root());
    Press("Confirm");
    // The order matters: the new code arrives second, and the last answer, which knows of no code,
    // plays the reply to a question asked before it existed. It must not wipe out "1234567890".
    for (const auto& [answer, data] : {std::pair{Answers::Friends, R"("visits":[])"},
                                       {Answers::TransferCode, R"("userCode":"1234567890")"},
                                       {Answers::KnownTransferCode, R"("userCode":"")"}})
        Events::Instance().Send(answer, Event(Format(R"({"reCode":200,"data":{%s}})", data)));
    EXPECT_TRUE(Shows("1234567890"));
    HttpHelper::Instance()->userID = -1;
}

TEST_F(ScreenTest, AnImportThatFailsSaysWhy) {
    Events::Instance().Send(Answers::Registration, Event("{}"));
    HttpHelper::isServerHere = false;
    HttpHelper::Instance()->userID = 1;
    Root()->Add(UITransferArchive::createNode("UITransferArchive.ccbi"));
    Press("Import Archive");
    TypeCodeAndPassword(Root());
    // Code and password are typed once for all rounds, so each failure must leave the screen ready
    // for another "Confirm". 502 and 510 share a text, 506 means something else here than at
    // registration, and the last round shows that a 200 alone is not enough when the archive can't
    // be read.
    for (const auto& [answer, reason] : {
             std::pair{"", "The server doesn't answer. Please try again later!"},
             {R"({"reCode":502})", "The transfer code or the password is wrong!"},
             {R"({"reCode":510})", "The transfer code or the password is wrong!"},
             {R"({"reCode":506})", "Too many wrong entries! Please try again later."},
             {R"({"reCode":200,"data":{"ArchiveData":"x"}})", "These archives can't be imported. Yours are unchanged."},
         }) {
        Press("Confirm");
        Events::Instance().Send(Answers::Transfer, *answer ? Event(answer) : Event());
        EXPECT_TRUE(Shows(reason)) << reason;
    }
    // The instance is shared, so the number must not stay for the tests that follow.
    HttpHelper::Instance()->userID = -1;
}
