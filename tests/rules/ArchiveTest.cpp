/*
 * Puts a town through being saved, opened again, packed into an archive and received in another
 * slot. The tests write section texts with Keep, open the slot with Reopen, and compare the town's
 * members or the texts that Stored gives back. Old section texts come from a data file that
 * several tests share. An archive holds what was last saved, so members are changed first, then
 * saved, and only then compared. The last two tests damage texts at random and look whether they
 * are refused or can be played on.
 */
#include <fstream>
#include <random>

#include "BaseArchive.h"
#include "Disk.h"
#include "Json.h"
#include "Members.h"
#include "Names.h"
#include "Offers.h"
#include "TownOnServer.h"
#include "TownTest.h"
#include "UsedGoods.h"

// Sections as archives of all times hold them, and what the town makes of them.
struct OldSection {
    // Both texts are equal unless the file gives another one for after.
    std::string name, before, after;
};

// Lines look like "name: text"; those that begin with # or have no ": " are passed over. Order and
// repeated names are kept, so one section can have several old forms. A line with an arrow belongs
// to the section above it and can't come first, since back() needs a section to be there.
static std::vector<OldSection> OldSections() {
    std::ifstream file("tests/rules/old_towns.txt");
    std::vector<OldSection> sections;
    for (std::string line; std::getline(file, line);) {
        // The prefix is seven characters long, hence substr(7). It is tested before the colon,
        // because the text behind an arrow may contain ": " as well.
        if (line.starts_with("    -> "))
            sections.back().after = line.substr(7);
        else if (const auto colon = line.find(": "); colon != line.npos && line[0] != '#')
            sections.push_back({line.substr(0, colon), line.substr(colon + 2), line.substr(colon + 2)});
    }
    return sections;
}

struct ArchiveTest : TownTest {
    void Keep(const char* section, const std::string& text) { UserData::SetStringValue(section, text, true); }
    std::string Stored(const char* section) { return UserData::GetStringValue(section, "", true); }
};

TEST_F(ArchiveTest, ReadsTheSectionsOfAllTimes) {
    const auto sections = OldSections();
    // If the file isn't found the list is empty, and the loop below would pass without testing
    // anything.
    EXPECT_GT(sections.size(), 30);
    for (const auto& [name, before, after] : sections) {
        // Clear(true) also removes what is stored, so nothing of the section before can help or
        // spoil this one.
        heroes.Clear(true);
        town.Clear(true);
        // A hero's section counts only if his id is listed, so the list goes in first. When the
        // section under test is the list itself, the next line replaces it.
        Keep("ids", R"({"v2":[7]})");
        Keep(name.c_str(), before);
        ASSERT_TRUE(Reopen()) << name << ": " << before;
        town.Save(true);
        EXPECT_EQ(Stored(name.c_str()), after) << name << ": " << before;
    }
}

TEST_F(ArchiveTest, TheOldestCandidatesAreFoundByName) {
    const std::string name = Helper::FindNameStr(5, 1);
    // No number in the first record is 5, so nameId 5 can only come from the text under "n". Its
    // "1":2 becomes the class and the single number under "5" a list of one talent. The second
    // record has no text, and its name follows from "7":6 and "0":0.
    Keep("rRecord",
         R"({"0":{"n":")" + name + R"(","0":1,"1":2,"2":3,"3":4,"5":9001},"1":{"0":0,"1":1,"2":1,"3":1,"7":6}})");
    ASSERT_TRUE(Reopen());
    ASSERT_EQ(town.rRecord.size(), 2);
    const peopleInfo& first = town.rRecord[0];
    EXPECT_EQ(std::tie(first.nameId, first.classId, first.talents), std::tuple(5, 2, std::vector{9001}));
    EXPECT_EQ(town.rRecord[1].name, Helper::FindNameStr(6, 0));
}

TEST_F(ArchiveTest, ASavedTownComesBackAsItWas) {
    InitGame();
    town.townName = "22";  // what the digest looks for
    town.diamond = 1234;
    town.townClassLevel = 3;
    // Of these 120 entries 50 come back. The last one has a quote, a letter of several bytes, a
    // bar and a line break, which all have to pass through the stored text.
    town.buildingLogs[5].assign(120, "x");
    town.buildingLogs[5].back() = "\"火|\n";
    // In -1 all bits are set, so a flag that is dropped in reading would change the second
    // archive.
    town.talentSeenFlags = -1;
    // Jobs that ended a moment ago: each second is cut to hundredths, once.
    for (int i = 0; i < 300; ++i) town.craft[5].push_back({111101, static_cast<float>(i - 150) * 0.017f});
    town.Save(true);
    const std::string archive = town.MakeArchive();
    ASSERT_TRUE(Reopen());
    EXPECT_EQ(town.diamond, 1234);
    EXPECT_EQ(town.buildingLogs[5].size(), 50);
    // The first save may cut and round. The second must find nothing more to cut, or a town would
    // change a little each time it is opened.
    town.Save(true);
    EXPECT_EQ(town.MakeArchive(), archive);
    const std::string base = Stored("base");
    // The digest stands inside the text that it is worked out from: BaseDigest gets the section
    // with the number already in it and must still arrive at that number.
    EXPECT_EQ(Json::Parse(base)["0"]["23"].Long(), BaseDigest(base));
}

// Whoever adds a member to the town and forgets to save it learns it here. Each value gets others in its turn, and one
// of them has to make a difference when the town is opened again.
TEST_F(ArchiveTest, EveryValueOfATownIsSaved) {
    int values = 0;
    std::string changed;
    // Builds the same town again, gives the value at this place the number, and returns everything
    // that is stored afterwards as one string. No value has the place -1, so that call yields the
    // string to compare with and leaves the count of places in values.
    const auto openedWith = [&](int place, int number) {
        Store::Open("");
        // The seed is set in each run, so that two runs differ by the changed value and not by
        // chance.
        Random::Seed(1);
        for (const auto& [name, before, after] : OldSections()) Keep(name.c_str(), after);
        EXPECT_TRUE(Reopen());
        AddHero(7).location = Location::InnRoom;
        town.logTown = {{Now, "h10", 1}};

        // Values are recognised by their address, as VisitValues hands out references to the
        // members themselves. The set is filled in each run, because the town is built anew and
        // its entries may lie elsewhere.
        std::set<const void*> apart;
        const auto leaveOut = [&apart](auto&... some) {
            (VisitValues(some, [&apart](auto& value, const std::string&) { apart.insert(&value); }), ...);
        };
        // These follow from others, or live no longer than the game.
        leaveOut(town.worldLevel, town.paidToHeroes, town.soldKeys, town.paidForKeys, town.withoutRoom,
                 town.townClassValues, town.npcLevels, town.manufactureMap, town.manufactureItemMap, town.lastSaveTime,
                 town.rRecord[0].name, town.rsp[0].name, town.shop.begin()->second[0]->owner,
                 town.skill.begin()->second.skillId, town.prayInfoMap.begin()->second.prayId);
        // These have a first entry that never changes.
        leaveOut(town.duplicate, town.classTreeInfoMap, town.teamIds);

        values = 0;
        const auto change = [&]<class Value>(Value& value, const std::string& where) {
            // A value in apart leaves before values++ and takes up no place. With place 2, the
            // third of the remaining values is changed. The visits must come in the same order in
            // each run, or a place would mean another value.
            if (apart.contains(&value) || values++ != place) return;
            changed = where;
            if constexpr (std::is_same_v<Value, std::string>)
                value = std::to_string(number);
            else
                value = static_cast<Value>(number);
        };
        // A new state of the town has to be added to these calls, or its members escape the test.
        VisitValues<PurseState>(town, change);
        VisitValues<BuildingState>(town, change);
        VisitValues<GoodsState>(town, change);
        VisitValues<ProductionState>(town, change);
        VisitValues<PeopleState>(town, change);
        VisitValues<MissionState>(town, change);
        VisitValues<ChronicleState>(town, change);
        // The first save writes the change, opening reads it, and the second save writes what was
        // read. A value that is written but not read would pass with one save, and drops out with
        // two.
        town.Save(true);
        EXPECT_TRUE(Reopen());
        town.Save(true);
        std::string all;
        // Where a key holds no text, GetText falls back on its number, so numbers stored beside
        // the sections count too.
        for (const std::string& key : Store::Keys(""))
            all += Store::GetText(key, std::to_string(Store::GetLong(key, 0)));
        return all;
    };
    const std::string before = openedWith(-1, 0);
    // One number isn't enough: it may be what the value already is, or be turned into something
    // valid on loading. any_of stops at the first that makes a difference, and if none does,
    // changed still names the member.
    for (int place = 0; place < values; ++place)
        EXPECT_TRUE(std::ranges::any_of(std::array{0, 1, 2, 7, 1001, Now + 100},
                                        [&](int number) { return openedWith(place, number) != before; }))
            << "this member is lost at the next start: " << changed;
}

TEST_F(ArchiveTest, PotionsOnAShelfReturnToTheStock) {
    constexpr int potion = 8200161, sword = 111101;
    InitGame();
    town.bag[potion] = 2;
    for (const int key : {potion, sword, potion})
        town.shop[0].push_back(std::make_shared<shopItemInfo>(shopItemInfo{0, key, 1, 100}));
    town.Save(true);
    ASSERT_TRUE(Reopen());
    // Two were in the bag and two stood on the shelf, one each: 2 + 2 = 4. The sword between them
    // stays.
    EXPECT_EQ(town.bag[potion], 4);
    ASSERT_EQ(town.shop[0].size(), 1u);
    EXPECT_EQ(town.shop[0][0]->itemKey, sword);
}

TEST_F(ArchiveTest, AnUnreadableSlotIsNeitherEnteredNorSavedOver) {
    InitGame();
    // Each text is bad in its own way: a base with a single value, something that is no JSON, a
    // text among the ids, and a fraction among whole numbers.
    for (const auto& [section, text] : {std::pair{"base", R"({"0":{"0":1}})"},
                                        {"shop", "no text at all"},
                                        {"archievementIds", R"({"archievementIds":["x"]})"},
                                        {"dateInfo", R"({"data":[1.5,0,0,0,0,0,0,0,0,0]})"}}) {
        const std::string good = Stored(section);
        Keep(section, text);
        const std::string damaged = Stored(section);
        EXPECT_FALSE(Reopen()) << section;
        EXPECT_EQ(town.coin, 0) << section;
        // The town is empty after the refusal. If this save went through, it would replace
        // sections that only need one text put right.
        town.Save(true);
        EXPECT_EQ(Stored(section), damaged) << section;
        Keep(section, good);
        EXPECT_TRUE(Reopen()) << section;
        EXPECT_EQ(town.build.size(), 7) << section;
    }
}

TEST_F(ArchiveTest, AReceivedArchiveCountsWholeOrNotAtAll) {
    InitGame();
    const std::string archive = town.MakeArchive();
    // The archive comes from slot 0 and is received in slot 1, where another town with 77 coins
    // must outlast each refusal.
    OpenSlot(1);
    UserData::SetIntValue("SJ30001", 5);
    town.coin = 77;
    town.Save(true);
    const std::string own = town.MakeArchive();
    const auto change = [&](std::string what, const std::string& into) {
        std::string changed = archive;
        // The text to be replaced must occur in the archive. If it doesn't, find gives npos and
        // replace throws, so a change of the format is noticed here.
        changed.replace(changed.find(what), what.size(), into);
        return changed;
    };
    for (const std::string& bad : {std::string(), archive.substr(0, 500), change("\"base\":\"", "\"base\":\" "),
                                   change("\"VIP1\":-1", "\"VIP1\":\"x\""), change("\"VIP2\":-1,", ""),
                                   change("{\\\"v2\\\":[0,1,0,0", "{\\\"v2\\\":[0,1,0,0.5")}) {
        EXPECT_FALSE(town.LoadArchive(bad));
        // The coins show that the town in memory is the old one, and the archive shows the same
        // for what is stored.
        EXPECT_EQ(town.coin, 77);
        EXPECT_EQ(town.MakeArchive(), own);
    }
    EXPECT_TRUE(town.LoadArchive(archive));
    EXPECT_EQ(town.coin, 90000);
    EXPECT_EQ(UserData::GetIntValue("SJ30001", -1), -1) << "the card is not this town's";
    // The town that was packed must not notice that its archive was taken in another slot.
    OpenSlot(0);
    EXPECT_EQ(town.MakeArchive(), archive);
}

// An older game has packed it, without a section that came later.
TEST_F(ArchiveTest, AReceivedArchiveTakesNothingFromTheTownBeforeIt) {
    InitGame();
    std::string archive = town.MakeArchive();
    // Both names have the same length, so the archive stays well formed and only lacks the section
    // under its name.
    archive.replace(archive.find("\"guest\""), 7, "\"later\"");
    town.emigrants.push_back({"5-17", 7, "Friend", "", "", "789C"});
    AddHero(7);
    UserData::SetIntValue("tv3", 3);
    town.Save(true);
    EXPECT_TRUE(town.LoadArchive(archive));
    EXPECT_TRUE(town.emigrants.empty());
    EXPECT_EQ(UserData::GetIntValue("tv3", 0), 0) << "this town has held no festival yet";
    Keep("ids", R"({"v2":[]})");
    ASSERT_TRUE(Reopen());
    town.Save(true);
    EXPECT_EQ(Stored("hero7"), "") << "who isn't listed is gone";
}

TEST_F(ArchiveTest, HeroesAndBattlesTravelWithTheirTown) {
    InitGame();
    Keep("ids", R"({"v2":[7]})");
    AddHero(7).coin = 5;
    heroes.Save();
    const std::string hero = Stored("hero7");
    Keep("battle", R"({"v2":[]})");
    TownOnServer server;
    const ArchiveTexts archive = server.MakeArchive().value();
    OpenSlot(1);
    // One of the three texts is broken at a time, by a comma before its last brace, while the
    // other two are good. Nothing of the good ones may be stored either.
    for (std::string ArchiveTexts::*part : {&ArchiveTexts::game, &ArchiveTexts::battles, &ArchiveTexts::heroes}) {
        ArchiveTexts broken = archive;
        (broken.*part).insert((broken.*part).rfind('}'), ",");
        EXPECT_FALSE(server.LoadArchive(broken));
        EXPECT_EQ(Stored("hero7") + Stored("battle") + Stored("base"), "");
    }
    // Here the outer text is well formed, and only the battle inside it has a text for an entry.
    EXPECT_FALSE(server.LoadArchive({archive.game, R"({"battle":"{\"7\":[\"x\"]}"})", archive.heroes}));
    ArchiveTexts nobody = archive;
    nobody.heroes.replace(nobody.heroes.find("info"), 4, "????");
    EXPECT_FALSE(server.LoadArchive(nobody)) << "a hero is more than that";
    EXPECT_TRUE(server.LoadArchive(archive));
    EXPECT_EQ(town.coin, 90000);
    EXPECT_EQ(Stored("hero7"), hero);
    EXPECT_EQ(heroes.GetEntityFromID(7)->coin, 5);
    EXPECT_EQ(Stored("battle"), R"({"v2":[]})");
}

TEST_F(ArchiveTest, OfTwoWhoAreTheSameTheMoreExperiencedStaysSpecial) {
    // The one with level 55 is neither the first nor the last, so the order of the heroes can't
    // decide it.
    for (const auto& [id, level] : {std::pair{1, 20}, {2, 55}, {3, 1}}) AddHero(id, 1, level).spId = 2;
    town.Save(true);
    ASSERT_TRUE(Reopen());
    for (const int id : {1, 2, 3}) EXPECT_EQ(heroes.GetEntityFromID(id)->IsSpecial(), id == 2) << id;
}

TEST_F(ArchiveTest, ADamagedSlotIsNotSentAway) {
    InitGame();
    Keep("ids", R"({"v2":[7]})");
    // Each section is put back before the next is damaged, so the archive made at the start of a
    // round shows that the slot is whole again.
    for (const char* section : {"ids", "hero7", "battle", "base"}) {
        const std::string good = Stored(section);
        EXPECT_TRUE(TownOnServer().MakeArchive());
        Keep(section, R"({"v2":[7)");
        EXPECT_FALSE(TownOnServer().MakeArchive()) << section;
        Keep(section, good);
    }
}

TEST_F(ArchiveTest, AFullDiskKeepsTheLastSaveAndTellsThePlayer) {
    const Told player;
    const Disk disk;
    OpenSlot(0);
    InitGame();
    EXPECT_TRUE(player.tips.empty());
    const std::string archive = town.MakeArchive();

    disk.Fill(true);
    town.buildingLogs[1].assign(50, std::string(10000, 'x'));
    town.Save(true);
    EXPECT_FALSE(town.LoadArchive(archive));
    disk.Fill(false);

    // Both the save and the load have failed, but the player is told once.
    EXPECT_EQ(player.tips.size(), 1);
    // The town in memory keeps the long log while the store keeps the last good save. The next
    // save with room on the disk brings them together.
    EXPECT_EQ(town.buildingLogs[1].size(), 50);
    EXPECT_EQ(town.MakeArchive(), archive);
    town.Save(true);
    EXPECT_TRUE(Reopen());
    EXPECT_EQ(town.buildingLogs[1].size(), 50);
}

TEST_F(ArchiveTest, ADeletedSlotStartsAnew) {
    InitGame();
    town.shopSettingInfoMap[5] = {5, false, 10, true};
    town.Save(true);
    town.Clear(true);
    town.Save(true);
    EXPECT_EQ(Stored("base"), "") << "nothing is saved while no town is open";
    // A slot with nothing in it opens, unlike a damaged one, and gives a town without coins.
    EXPECT_TRUE(Reopen());
    EXPECT_EQ(town.coin, 0);
    EXPECT_FALSE(town.shopSettingInfoMap.contains(5));
    InitGame();
    EXPECT_EQ(town.coin, 90000);
    InitGame();
    EXPECT_EQ(town.coin, 90000);
}

// Somewhere in the text: another letter, a gap, another digit, or a whole number at its limits.
static void Break(std::string& text, std::mt19937& random) {
    // The text may not be empty, since a remainder by zero is undefined.
    const auto pick = [&](std::size_t n) { return random() % n; };
    const std::size_t at = pick(text.size());
    // The first digit from there on. If none follows, find_first_of gives npos, the greatest
    // value, and min takes the last character.
    const std::size_t digit = std::min(text.find_first_of("0123456789", at), text.size() - 1);
    switch (pick(4)) {
        case 0:
            text[at] = static_cast<char>(pick(256));
            break;
        case 1:
            text.erase(at, pick(20));
            break;
        case 2:
            text[digit] = static_cast<char>('0' + pick(10));
            break;
        case 3:
            constexpr const char* limits[] = {"-2147483648", "-1", "0", "1", "99", "2147483647", "2222222222"};
            // The digits from there to the end of the number give way to a limit. In 90000, hit at
            // its third digit, the result may be 90-1. The last limit is too great for an int of
            // 32 bits.
            text.replace(digit, text.find_first_not_of("0123456789", digit) - digit, limits[pick(std::size(limits))]);
    }
}

// However a received archive is broken, the town that was there stays, or the whole of the new one comes and can live.
// Give MUTATIONS for a long run, best in a build with -DSANITIZE=ON.
TEST_F(ArchiveTest, BrokenArchivesHarmNothing) {
    InitGame();
    InitHero(3, 1, 5, false);
    town.Save(true);
    for (const auto& [name, before, after] : OldSections()) Keep(name.c_str(), after);
    ASSERT_TRUE(Reopen());
    town.Save(true);
    const std::string archive = town.MakeArchive();
    const char* wanted = std::getenv("MUTATIONS");
    std::mt19937 random(1);
    int taken = 0;
    for (int i = 0, n = wanted ? std::atoi(wanted) : 500; i < n; ++i) {
        std::string broken = archive;
        for (std::size_t times = 1 + random() % 3; times > 0; --times) Break(broken, random);
        if (town.LoadArchive(broken)) {
            ++taken;
            InitGame();
            // The walk goes over a copy, as buying may change the shop itself.
            for (auto& [owner, goods] : std::map(town.shop))
                for (const ShopItem& good : goods) DataHelper::BuySalingItem(good);
            town.calendar.running = true;
            for (int day = 0; day < 8; ++day) town.DayEvent(day), town.MonthEvent(day), town.Update(900);
            SendVisitorsAway();
            town.Save(true);
            EXPECT_TRUE(Reopen());
            // Brings the first town back, so that each round starts from the same one.
            ASSERT_TRUE(town.LoadArchive(archive));
        }
        if (i % 50 == 0) {
            EXPECT_EQ(town.MakeArchive(), archive);
        }
    }
    // If each broken archive were refused, the part that plays on would never have run.
    EXPECT_GT(taken, 0);
}

TEST_F(ArchiveTest, ABrokenHeroIsRefusedOrCanLive) {
    InitGame();
    std::string record;
    for (const auto& [name, before, after] : OldSections())
        if (name == "hero7" && record.empty()) record = before;
    const char* wanted = std::getenv("MUTATIONS");
    std::mt19937 random(1);
    int taken = 0;
    for (int i = 0, n = wanted ? std::atoi(wanted) : 500; i < n; ++i) {
        std::string broken = record;
        for (std::size_t times = 1 + random() % 3; times > 0; --times) Break(broken, random);
        // Written in each round, because the last one may have saved another list.
        Keep("ids", R"({"v2":[7]})");
        Keep("hero7", broken);
        if (!Reopen()) continue;
        ++taken;
        for (int step = 0; step < 200; ++step) heroes.Update(3);
        heroes.Save();
        EXPECT_TRUE(Reopen()) << broken;
    }
    // Most of what this test checks happens after a record is taken, so enough must be. MUTATIONS
    // has to be well above 100 here.
    EXPECT_GT(taken, 100);
}
