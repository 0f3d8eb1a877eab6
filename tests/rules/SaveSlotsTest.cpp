/*
 * Checks how towns are founded, entered, deleted, summarised, repaired and carried to another
 * machine. A town is stored as separate sections under its slot, so the tests break one section, a
 * page of the file or a packed text and then look at StateOf, EnterSlot and RepairSlot together. A
 * damaged slot must refuse to open and must not count as empty; RepairSlot names the affected keys
 * and what was lost, and only then may the slot be entered. Transfers either replace the towns as
 * a whole or leave them as they were.
 */
#include "SaveSlots.h"

#include "Damage.h"
#include "Disk.h"
#include "Dispatch.h"
#include "Json.h"
#include "Messages.h"
#include "Platform.h"
#include "SlotKeys.h"
#include "SlotSummary.h"
#include "TimeHelper.h"
#include "TownOnServer.h"
#include "TownTest.h"
#include "ZLibHelper.h"
#include "buildingConfig.h"
#include "townnameConfig.h"

// Keep writes a section directly, past the town that is open, so a test can plant damaged or old
// records; Stored reads one back and gives an empty text when there is none. Both work on the slot
// that is selected.
struct SaveSlotsTest : TownTest {
    void Keep(const char* section, const std::string& text) { UserData::SetStringValue(section, text, true); }
    std::string Stored(const char* section) { return UserData::GetStringValue(section, "", true); }
};

TEST_F(SaveSlotsTest, ANewTownNeedsAnEmptySlot) {
    const std::string known(townnameConfigMgr::Instance().begin()->name);
    UserData::SetIntValue("Story", 5);  // of slot 0
    EXPECT_TRUE(FoundTown(1, known));
    EXPECT_EQ(town.townNameId, townnameConfigMgr::Instance().begin()->id);
    // Each slot has its own value: founding a town in slot 1 must not touch the 5 that belongs to
    // slot 0.
    EXPECT_EQ(Helper::GetIntData("Story", 0, -1), 5);
    EXPECT_EQ(Helper::GetIntData("Story", 1, -1), 1);
    EXPECT_EQ(Store::GetInt("lastArchiveID", -1), 1);
    town.coin = 7;
    town.Save(true);

    EXPECT_FALSE(FoundTown(1, "another"));
    // The stray Story value does not make slot 0 occupied. A name outside the table is allowed and
    // gets the id -1.
    EXPECT_TRUE(FoundTown(0, "Two Rivers"));
    EXPECT_EQ(town.townNameId, -1);
    EXPECT_TRUE(EnterSlot(1));
    EXPECT_EQ(town.coin, 7);
}

TEST_F(SaveSlotsTest, ATownThatIsLetGoIsNotSavedIntoTheNextSlot) {
    FoundTown(0, "First");
    // Selecting another slot lets go of the open town, so the save that follows must write nothing
    // into slot 1.
    SelectSlot(1);
    town.Save(true);
    EXPECT_EQ(StateOf(1), SlotState::Empty);
    EXPECT_EQ(SummaryOf(1).level, 0);
    DelArchive(0);
    EXPECT_EQ(StateOf(0), SlotState::Empty);
    EXPECT_EQ(Stored("base"), "");
}

TEST_F(SaveSlotsTest, NothingOfATownReachesTheNextOne) {
    FoundTown(1, "First");
    AddHero(1);
    // Leaves the town one second short of a minute. If this count were carried over, the single
    // second in the next town would complete the minute and change the new hero's fatigue.
    town.Update(59);
    town.Save(true);
    // This hero is in no list, so deleting the slot has to go by the keys that are really there.
    Keep("hero999", "{}");
    DelArchive(1);
    EXPECT_EQ(Store::Keys(Helper::MakeSlotKey("", 1)), std::vector<std::string>());

    FoundTown(1, "Second");
    Hero& hero = AddHero(1);
    hero.fatigue = 50;
    town.Update(1);
    EXPECT_EQ(hero.fatigue, 50) << "he has lived here for a second, not for a minute";
}

TEST_F(SaveSlotsTest, ASummaryTellsTheSameOfASlotAndOfItsCopy) {
    FoundTown(1, "Two Rivers");
    town.AddWorldExp(DataHelper::WorldTotalExpByLev(5), false, false);
    town.coin = 1234;
    // Moves the clock so that the time of the last save differs from the time of founding.
    Clock::Advance(60);
    town.Save(true);
    Keep("ids", R"({"v2":[7,8]})");
    // The text gets 19 fields, three here and sixteen zeros from the loop. Hero 7 has a twentieth,
    // 101, which makes him special; hero 8 ends after the nineteenth and must be read as an
    // ordinary one.
    std::string info = R"(0,0,"Bob")";
    for (int i = 3; i < 19; ++i) info += ",0";
    Keep("hero7", R"({"7":{"info":[)" + info + R"(,101]}})");
    Keep("hero8", R"({"8":{"info":[)" + info + "]}}");  // from before there were special heroes
    UserData::SetIntValue("VIP2", Now);

    const ArchiveTexts texts = TownOnServer().MakeArchive().value();
    const auto copy =
        SummaryOf(JsonObject().Add("1", texts.game).Add("2", texts.battles).Add("3", texts.heroes).Text());
    ASSERT_TRUE(copy);
    // With slot 0 selected, the summary of slot 1 has to come from what is stored and not from the
    // open town.
    SelectSlot(0);
    for (const SlotSummary& slot : {SummaryOf(1), *copy}) {
        EXPECT_EQ(std::tie(slot.level, slot.coins, slot.diamonds), std::tuple(5, 1234, 900));
        EXPECT_EQ(std::tie(slot.heroes, slot.specialHeroes), std::tuple(2, 1));
        EXPECT_EQ(slot.townName, "Two Rivers");
        EXPECT_EQ(std::tie(slot.lastSaveTime, slot.createTime), std::tuple(Now + 60, Now));
        EXPECT_TRUE(slot.hasLastingCard);
        EXPECT_FALSE(slot.isForged);
    }
    EXPECT_FALSE(SummaryOf("no archive"));
}

TEST_F(SaveSlotsTest, ChangedBalancesAreNoticedAndOldOnesWithoutADigestAreNot) {
    FoundTown(0, "22");
    const std::string base = Stored("base");
    // Each call starts again from the untouched text, so the changes do not add up. The searched
    // text must occur in it, since replace throws when find has found nothing.
    const auto change = [&](const std::string& what, const std::string& into) {
        std::string changed = base;
        changed.replace(changed.find(what), what.size(), into);
        Keep("base", changed);
        return SummaryOf(0);
    };
    EXPECT_FALSE(SummaryOf(0).isForged);
    // The digest no longer fits the coins, but the summary still shows the changed number.
    const SlotSummary richer = change(R"("1":90000)", R"("1":99999)");
    EXPECT_TRUE(richer.isForged);
    EXPECT_EQ(richer.coins, 99999);
    EXPECT_FALSE(change(R"("30":0)", R"("30":1)").isForged) << "what stands behind the digest is free";
    // Renaming the key hides the digest, which makes the record look like one from before there
    // was a digest, and such a record is not held to be forged.
    EXPECT_FALSE(change(R"("23":)", R"("x":)").isForged);
}

TEST_F(SaveSlotsTest, AnUnreadableSlotShowsDefaultsAndCanBeDeleted) {
    FoundTown(0, "Sound");
    Keep("base", "nonsense");
    // The summary falls back to its default name instead of failing, so the slot can still be
    // shown and chosen for deletion.
    EXPECT_EQ(SummaryOf(0).townName, "TownName");
    EXPECT_FALSE(EnterSlot(0));
    DelArchive(0);
    EXPECT_TRUE(FoundTown(0, "Anew"));
}

TEST_F(SaveSlotsTest, WhatCanBeReadOfADamagedTownOpensAfterItsRepair) {
    const Disk disk;
    FoundTown(0, "Sound");
    InitHero(3, 0, 0, false);
    town.coin = 77;
    town.Save(true);
    // One hero's record holds nothing and the list of buildings breaks off in the middle. The
    // repair has to report both, give back the buildings each town starts with, and keep the coins
    // and the other two heroes.
    Keep("hero2", "{}");
    Keep("build", "{\"v2\":");
    EXPECT_FALSE(EnterSlot(0));
    EXPECT_EQ(RepairSlot(0)->missing,
              (std::vector<std::string>{Helper::TextFromCode(3073), Helper::TextFromCode(3081, 1)}));
    EXPECT_TRUE(EnterSlot(0));
    EXPECT_EQ(town.coin, 77);
    EXPECT_EQ(town.build.size(), 7) << "the first ones stand in every town";
    EXPECT_EQ(heroes.GetCount(), 2);
    EXPECT_TRUE(RepairSlot(0)->keys.empty());

    // Losing only the list of ids costs nobody: it is built again from the heroes' own records.
    Keep("ids", "{");
    EXPECT_EQ(RepairSlot(0)->keys, std::vector<std::string>{"ids"});
    EXPECT_EQ(heroes.GetCount(), 2) << "who has a record is found";
}

TEST_F(SaveSlotsTest, ARepairLeavesASoundTownAloneAndCallsNobodyHomeWhoFindsTheWay) {
    Disk disk;
    FoundTown(0, "Two Rivers");
    town.build[Building::TownHall].level = 5;  // sends more than one team
    constexpr int due = 1, underWay = 2;
    for (const int id : {due, underWay}) {
        AddHero(id, 1, 50);
        ASSERT_TRUE(Helper::PlaceHero(id, 0, id));
        ASSERT_EQ(Helper::Explore(id, -10 * id - 1), 0);
    }
    // After the minute that follows, the first team is due while the second is still under way, so
    // the repair is tried on both kinds.
    town.offlineMap[due].second = Now + 60;
    town.Save(true);
    Clock::Advance(60);
    const std::vector<std::string> keys = Store::Keys("");
    const auto texts = [&] {
        std::vector<std::string> found;
        for (const std::string& key : keys) found.push_back(Store::GetText(key));
        return found;
    };
    const std::vector<std::string> before = texts();
    // On a sound town the repair must not write at all: neither the set of keys nor a single text
    // may differ afterwards.
    EXPECT_TRUE(RepairSlot(0)->keys.empty());
    EXPECT_EQ(Store::Keys(""), keys);
    EXPECT_EQ(texts(), before);

    // Each row gives the lost section, the topics the player is told of, and how many heroes are
    // still away after the repair. The rows run on the same town, so those that leave both teams
    // on their way stand first; once the loss of offline has brought them home, the later rows
    // expect nobody away.
    const struct {
        const char* lost;
        std::vector<int> missing;
        std::size_t away;
    } cases[] = {{"letters", {3080}, 2},     {"ids", {}, 2}, {"battle", {3890}, 2}, {"offline", {3079}, 0},
                 {"offlineTime", {3080}, 0}, {"cj", {}, 0},  {"Story", {3082}, 0}};
    for (const auto& [lost, missing, away] : cases) {
        disk.LoseAndRestart(lost);
        EXPECT_FALSE(EnterSlot(0)) << lost;
        std::vector<std::string> told;
        for (const int topic : missing) told.push_back(Helper::TextFromCode(topic));
        const std::optional<Damage> damage = RepairSlot(0);
        // The key is named even when nothing has to be told, as with ids and cj.
        EXPECT_EQ(damage->keys, std::vector<std::string>{lost});
        EXPECT_EQ(damage->missing, told) << lost;
        ASSERT_TRUE(EnterSlot(0));
        // One of the two teams is due, so 2 heroes away give 1 leader and 0 give none.
        EXPECT_EQ(town.LeadersWhoAreDue().size(), away / 2) << lost;
        EXPECT_EQ(std::ranges::count_if(heroes.Heroes(), &Hero::IsSent), away) << lost;
    }
}

TEST_F(SaveSlotsTest, ATownThatNeedsAnotherKeyIsSoundAndStaysSo) {
    const TownOnServer server;
    Disk disk;
    FoundTown(0, "Two Rivers");
    InitHero(3, 0, 0, false);
    town.coin = 77;
    town.Save(true);
    // The slot is damaged as well, yet under the wrong key it must be reported as OtherKey: what
    // cannot be read for that reason must not be repaired, because a repair would throw away
    // readable data.
    disk.LoseAndRestart("letters");
    const auto right = ZLibHelper::key;
    for (const int byte : {0, 1, 2}) {
        // Flips one bit, so the key is wrong in a single byte. Only EXPECT is used inside this
        // loop, so a failed check does not skip the line that puts the right key back for the
        // later tests.
        ZLibHelper::key[byte] ^= 1;
        EXPECT_EQ(StateOf(0), SlotState::OtherKey) << byte;
        EXPECT_FALSE(EnterSlot(0));
        EXPECT_TRUE(RepairSlot(0)->keys.empty());
        EXPECT_EQ(PackTowns(), "");
        // The wrong key spoils only the slot that was written with another one; an empty slot can
        // still take a new town.
        EXPECT_TRUE(FoundTown(1, "Another"));
        DelArchive(1);
        ZLibHelper::key = right;
    }
    // With the right key again the real damage shows, and the repair costs neither coins nor
    // heroes.
    EXPECT_EQ(StateOf(0), SlotState::Damaged);
    EXPECT_EQ(RepairSlot(0)->keys, std::vector<std::string>{"letters"});
    EXPECT_TRUE(EnterSlot(0));
    EXPECT_EQ(town.coin, 77);
    EXPECT_EQ(heroes.GetCount(), 3);
}

// Wherever the disk damages the file: a town is whole, or its slot says that it is damaged, is not taken for an empty
// one, and opens after its repair.
TEST_F(SaveSlotsTest, ADamagedPageNeverPassesForAnEmptySlot) {
    constexpr std::size_t page = 4096;
    constexpr int heroCount = 12;
    // The fixed seed makes the rounds the same on each run, so a failing round can be repeated.
    std::mt19937 random(3);
    int damaged = 0, lostHeroes = 0;
    for (int round = 0; round < 25; ++round) {
        Disk disk{SettleRescue};
        for (const int slot : {0, 1}) {
            FoundTown(slot, "Two Rivers");
            InitHero(heroCount, 0, 0, false);
            town.coin = 11 + slot;
            town.Save(true);
        }
        SelectSlot(0);
        std::string noise(page, '\0');
        // Even rounds damage the page with random bytes, odd rounds with zeros.
        if (round % 2 == 0) std::ranges::generate(noise, [&] { return static_cast<char>(random()); });
        // The comma matters: the store is opened before the size of its file is read.
        const std::size_t pages = (Store::Open(""), disk.Size() / page);
        // The offset falls on the start of a page: with 10 pages and a random 23 it is 3 * 4096 =
        // 12288.
        disk.DamageAndRestart(random() % pages * page, noise);
        for (const int slot : {0, 1}) {
            EXPECT_NE(StateOf(slot), SlotState::Empty) << round;
            EXPECT_FALSE(FoundTown(slot, "Another"));
            if (!EnterSlot(slot)) {
                ++damaged;
                EXPECT_EQ(StateOf(slot), SlotState::Damaged);
                ASSERT_TRUE(RepairSlot(slot));
                ASSERT_TRUE(EnterSlot(slot));
                lostHeroes += heroCount - heroes.GetCount();
                // After a repair the coins are not compared, since they may be what was lost; a
                // slot that opened at once must be complete.
                continue;
            }
            EXPECT_EQ(town.coin, 11 + slot);
            EXPECT_EQ(heroes.GetCount(), heroCount);
        }
    }
    // Of the 50 slots looked at, more than 10 must have been damaged and some heroes lost, or the
    // rounds would prove little. Fewer than half may be lost: with 11 damaged slots, fewer than
    // 66.
    EXPECT_GT(damaged, 10);
    EXPECT_GT(lostHeroes, 0);
    EXPECT_LT(lostHeroes, damaged * heroCount / 2);
}

// Where a file begins stand the purse and the list of heroes: not even their names are left. These have ids like those
// that older games forgot when they deleted a town.
TEST_F(SaveSlotsTest, HeroesComeBackWithoutTheBeginningOfTheFile) {
    constexpr int heroCount = 60, firstId = 1000, lastId = firstId + heroCount;
    Disk disk{SettleRescue};
    FoundTown(0, "Two Rivers");
    // Puts the first hero at 1000, so that the sixty who follow reach lastId, 1060.
    AddHero(firstId);
    InitHero(heroCount, 0, 0, false);
    town.Save(true);
    // Overwrites the first 32768 bytes with zeros.
    disk.DamageAndRestart(0, std::string(32 << 10, '\0'));
    EXPECT_FALSE(FoundTown(0, "Another"));
    EXPECT_FALSE(EnterSlot(0));
    const std::vector<std::string> missing = RepairSlot(0)->missing;
    for (const int topic : {3072, 3073, 3841})
        EXPECT_TRUE(std::ranges::count(missing, Helper::TextFromCode(topic))) << topic;
    EXPECT_TRUE(EnterSlot(0));
    EXPECT_GT(heroes.GetCount(), heroCount / 2);
    EXPECT_TRUE(heroes.GetEntityFromID(lastId));
    // Now a single record is lost, and the restored list of heroes must notice it and count one
    // missing.
    disk.LoseAndRestart(HeroKey(lastId));
    EXPECT_FALSE(EnterSlot(0));
    EXPECT_EQ(RepairSlot(0)->missing, std::vector{Helper::TextFromCode(3081, 1)});

    DelArchive(0);
    EXPECT_TRUE(HeroesIn(0).empty());
    // A leftover record of a hero does not make a slot occupied.
    Keep("hero1000", "{}");  // older games forgot him here
    EXPECT_EQ(StateOf(0), SlotState::Empty);
}

TEST_F(SaveSlotsTest, LostPurpleDiamondsDamageNoTownAndAreToldOnce) {
    struct : Platform {
        void ShowMessage(const std::string& text, const std::string&) override { shown.push_back(text); }
        std::vector<std::string> shown;
    } device;
    Disk disk{SettleRescue};
    FoundTown(0, "Sound");
    town.SaveFishCoin(5);
    town.Save(true);
    // Nothing has been lost yet, so there is nothing to tell.
    EXPECT_FALSE(TellOfRescue());
    // A town without this section must still count as sound; only a section that was written and
    // then lost is damage.
    UserData::deleteValueForKey("letters");  // older games never wrote them
    disk.LoseAndRestart("fc");
    EXPECT_EQ(StateOf(0), SlotState::Sound);
    EXPECT_TRUE(EnterSlot(0));
    // The first call shows the message and answers true; the second finds it already told.
    EXPECT_TRUE(TellOfRescue());
    EXPECT_FALSE(TellOfRescue());
    EXPECT_EQ(device.shown, std::vector{Helper::TextFromCode(3083)});
}

TEST_F(SaveSlotsTest, TownsOfANewerGameAreNotTakenOver) {
    FoundTown(0, "First");
    std::string towns = PackTowns();
    EXPECT_FALSE(AreFromNewerGame(towns));
    // Puts 99 in place of the one character after the first colon, where the packed text carries
    // its version.
    towns.replace(towns.find(':') + 1, 1, "99");
    EXPECT_TRUE(AreFromNewerGame(towns));
    EXPECT_FALSE(UnpackTowns(towns));
}

TEST_F(SaveSlotsTest, TransfersArePermittedByTheDay) {
    Helper::TimeHelper& clock = *Helper::TimeHelper::Instance();
    // The clock is shared by the whole program, so its flag is kept here and put back at the end.
    // Without the server's time no transfer is allowed.
    const bool known = std::exchange(clock.bServerTimeKnown, false);
    EXPECT_FALSE(MayUpload(0));
    EXPECT_FALSE(MayDownload(0));
    clock.bServerTimeKnown = true;
    EXPECT_TRUE(MayUpload(0));
    EXPECT_TRUE(MayDownload(0));
    const std::int64_t now = clock.Now();
    // An upload made just now and a download allowed only one second from now are both still
    // barred, and only for slot 0.
    Helper::SetIntData("ldu", 0, now);
    Helper::SetIntData("ldt", 0, now + 1);
    EXPECT_FALSE(MayUpload(0));
    EXPECT_FALSE(MayDownload(0));
    EXPECT_TRUE(MayUpload(1));
    // Exactly one day, 86400 seconds, after the last upload the next one is allowed.
    Helper::SetIntData("ldu", 0, now - 86400);
    // A download is allowed once its time has come. A time a whole year ahead is not believed and
    // does not bar it either, while one second ahead did above.
    for (const std::int64_t next : {now, now + 365 * 86400}) {  // the second time by a clock that ran ahead
        Helper::SetIntData("ldt", 0, next);
        EXPECT_TRUE(MayUpload(0));
        EXPECT_TRUE(MayDownload(0));
    }
    clock.bServerTimeKnown = known;
}

TEST_F(SaveSlotsTest, AnotherMachineTakesAllTownsOrNone) {
    TownOnServer server;
    const auto found = [this](int slot, const char* name, int coins) {
        FoundTown(slot, name);
        town.coin = coins;
        town.Save(true);
    };
    // Gives -1 both for an empty slot and for one that does not open, so one number tells whether
    // the town is there and whole.
    const auto coins = [this](int slot) {
        return StateOf(slot) != SlotState::Empty && EnterSlot(slot) ? town.coin : -1;
    };
    found(0, "First", 11);
    found(1, "Second", 22);
    town.SaveFishCoin(33);
    // Packed before the damage below, so this text stays usable for the second half.
    const std::string both = PackTowns();
    Keep("ids", "damaged");
    EXPECT_EQ(PackTowns(), "") << "nothing is sent when one of them is damaged";

    Disk disk;  // of the other machine
    found(1, "Third", 44);
    std::string damaged = both;
    // Damages the last place where the word stands and keeps the length, so what comes before is
    // intact. A transfer that wrote as it read would already have filled slot 0.
    damaged.replace(damaged.rfind("Init"), 4, "Inns");
    for (const std::string& towns : {std::string(), std::string("{}"), damaged}) {
        EXPECT_FALSE(UnpackTowns(towns));
        EXPECT_EQ(coins(0), -1);
        EXPECT_EQ(coins(1), 44);
    }
    for (int kill = 0; kill < 5; ++kill) {
        // Although the program is killed during the transfer, both towns and the purple diamonds
        // must be there in full afterwards, and the town with 44 coins must have been replaced.
        disk.KillWhile([&] { UnpackTowns(both); });
        EXPECT_EQ(coins(0), 11);
        EXPECT_EQ(coins(1), 22);
        EXPECT_EQ(town.GetFishCoin(), 33);
    }
}
