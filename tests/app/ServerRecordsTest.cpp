/*
 * Damages, ages or copies the server's SQLite file and checks what a server started on it
 * afterwards still knows. Most tests start a server to lay out the file, close it, change the file
 * through Database or byte by byte, and start a server again. The order matters: a connection has
 * to be closed before the file is changed behind its back, which is why so many servers and
 * databases here are temporaries or stand in a block of their own.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "Disk.h"
#include "Files.h"
#include "Format.h"
#include "GameServer.h"
#include "ScratchFolder.h"

// The page that leads to all rows of a table, or holds them where there are few.
static void LosePage(const std::string& file, const char* table) {
    // Has to be the page size of the file. SQLite counts pages from 1, so a root on page 5 begins
    // at 4 * 4096 = 16384.
    constexpr int page = 4096;
    const auto first = Database(file).Run("SELECT rootpage FROM sqlite_schema WHERE name = ?", table)[0][0].Int();
    // Opened for reading and writing, so the rest of the file stays; writing alone would empty it.
    std::fstream(file, std::ios::binary | std::ios::in | std::ios::out).seekp((first - 1) * page)
        << std::string(page, '\0');
}

TEST(ServerRecords, BeginsAnewBesideADamagedFile) {
    const ScratchFolder folder;
    const std::string file = folder.path / "server.db";
    EXPECT_TRUE(GameServer::Start(file));
    EXPECT_EQ(GameServer::Start(file)->Damage().keptAs, "");
    // Two rounds, since the second damaged file must be kept with its own words too and not be
    // lost behind the first.
    for (const char* damage : {"no database", "another one"}) {
        std::ofstream(file) << damage;
        std::string kept;
        std::getline(std::ifstream(GameServer::Start(file)->Damage().keptAs), kept);
        EXPECT_EQ(kept, damage);
    }
    const auto away = folder.path / "away.db";
    // The link leads into a folder that does not exist, as if a disk were not mounted. Start must
    // give nothing rather than begin an empty file.
    std::filesystem::create_symlink("a disk/server.db", away);
    EXPECT_FALSE(GameServer::Start(away));
}

TEST(ServerRecords, StandInTheFileItselfWhileTheServerRuns) {
    const ScratchFolder folder;
    const std::string file = folder.path / "shared.db", copy = folder.path / "copy.db";
    Operations server(file);
    const std::string invitation = server.OwnKeys().Public();
    const auto numberOf = [](Operations& asked, const char* key) {
        return Json::Parse(asked.Answer("/api/regist", "", {.key = key}))["data"]["userID"].Int();
    };
    for (const auto& [key, number] : {std::pair{"Ann", 1}, {"Bea", 2}}) {
        EXPECT_EQ(numberOf(server, key), number);
        // Copies the main file alone, without a -wal beside it, while the server still has it
        // open. What was answered must already be in there: a copy that lacked Ann would give Bea
        // number 1 instead of 2.
        std::filesystem::copy_file(file, copy, std::filesystem::copy_options::overwrite_existing);
        Operations restored(copy);
        EXPECT_EQ(restored.OwnKeys().Public(), invitation);
        EXPECT_EQ(numberOf(restored, key), number);
    }
}

// The oldest files have no digests yet.
TEST(ServerRecords, LosesOnlyTheDamagedRecord) {
    const ScratchFolder folder;
    const std::string file = folder.path / "server.db";
    const auto towns = [&file] {
        std::string names;
        for (const auto& row : Database(file).Run("SELECT name FROM towns ORDER BY user")) names += row[0].Text() + ' ';
        return names;
    };
    {
        // Built by hand with just these two tables. The block closes the file before the server
        // opens it.
        Database oldest(file);
        oldest.Run("CREATE TABLE users (id INTEGER PRIMARY KEY, device TEXT UNIQUE)");
        oldest.Run("CREATE TABLE towns (user INTEGER PRIMARY KEY, name)");
        oldest.Run("INSERT INTO users (device) VALUES ('a'), ('b'), ('c')");
        oldest.Run("INSERT INTO towns VALUES (1, 'Oakham'), (2, 'Elmford'), (3, 'Ashby')");
    }
    EXPECT_EQ(GameServer::Start(file)->Damage().keptAs, "");
    EXPECT_EQ(towns(), "Oakham Elmford Ashby ");

    std::string bytes = *ReadFile(file);
    // Seven letters for seven, so every offset in the file still holds and only the content of one
    // record is wrong.
    bytes.replace(bytes.find("Elmford"), 7, "Elmfork");
    std::ofstream(file, std::ios::binary) << bytes;
    {
        const auto server = GameServer::Start(file);
        // The copy put aside is the whole damaged file, byte for byte, not only the record that
        // was dropped.
        EXPECT_EQ(ReadFile(server->Damage().keptAs), bytes);
        EXPECT_FALSE(server->Damage().allLost);
    }
    EXPECT_EQ(towns(), "Oakham Ashby ");
}

TEST(ServerRecords, AreFoundWithoutThePageThatLeadsToThem) {
    const ScratchFolder folder;
    const std::string file = folder.path / "server.db";
    GameServer::Start(file);
    // A row takes at least 13 bytes with SQLite's own, so 500 need some 6,500 and do not fit on
    // one page. The root then only points to the pages with rows, and losing it leaves the rows
    // themselves in the file.
    constexpr int towns = 500;
    {
        Database records(file);
        for (int user = 1; user <= towns; ++user) records.Run("INSERT INTO towns VALUES (?, 'Oakham')", user);
    }
    LosePage(file, "towns");
    GameServer::Start(file);
    EXPECT_EQ(Database(file).Run("SELECT name FROM towns").size(), towns);
}

// An older server had neither all tables nor all indexes.
TEST(ServerRecords, OfAnOlderFileAreFoundAsThoseOfANewOne) {
    const ScratchFolder folder;
    const std::string file = folder.path / "server.db";
    GameServer::Start(file);
    constexpr int rows = 500;
    {
        Database older(file);
        // Taking the tables and the index away and setting the version to 0 makes the file look
        // older. VACUUM then rewrites it without gaps, so the remaining tables may stand on other
        // pages than in a new file.
        for (const char* change : {"DROP TABLE fetched", "DROP TABLE sent", "DROP INDEX visits_by_host", "VACUUM",
                                   "PRAGMA user_version = 0"})
            older.Run(change);
    }
    GameServer::Start(file);
    {
        Database records(file);
        // The fourth column of a query plan is its description, which names an INDEX only if one
        // is used. It shows that the start above has made the dropped one again.
        EXPECT_NE(records.Run("EXPLAIN QUERY PLAN SELECT * FROM visits WHERE host = 5")[0][3].Text().find("INDEX"),
                  std::string::npos);
        records.Run("INSERT INTO towns VALUES (1, 'Elmford')");
        for (int i = 1; i <= rows; ++i) {
            for (const char* table : {"fetched", "friends", "sent"})
                records.Run(Format("INSERT INTO %s VALUES (?, ?)", table), i, i + 1);
            records.Run("INSERT INTO visits VALUES (?, 1, 2, 'hero')", std::to_string(i));
        }
    }
    std::string bytes = *ReadFile(file);
    // One damaged town is enough to make the next start recover the file. All 500 rows of the
    // other four tables must come through that.
    bytes.replace(bytes.find("Elmford"), 7, "Elmfork");
    std::ofstream(file, std::ios::binary) << bytes;
    GameServer::Start(file);
    for (const char* table : {"fetched", "friends", "visits", "sent"})
        EXPECT_EQ(Database(file).Run(Format("SELECT count(*) FROM %s", table))[0][0].Int(), rows) << table;
}

TEST(ServerRecords, ArePutInOrderOnceTheDiskHasRoomAndTakeNoneForLong) {
    const Disk disk;
    const ScratchFolder folder;
    const std::string file = folder.path / "server.db";
    GameServer::Start(file);
    {
        Database older(file);
        // One million bytes of towns in all, ten times what the log may hold below.
        for (int user = 1; user <= 100; ++user)
            older.Run("INSERT INTO towns VALUES (?, ?)", user, std::string(10000, 'x'));
        older.Run("PRAGMA user_version = 0");
    }
    // First without room, when the server must start all the same, then with room, when it must
    // finish the work and set the version.
    for (const bool full : {true, false}) {
        disk.Fill(full, std::filesystem::file_size(file));
        const auto server = GameServer::Start(file);
        ASSERT_TRUE(server);
        // Measured while the server is open, since SQLite removes the log when the last connection
        // closes.
        EXPECT_LT(std::filesystem::file_size(file + "-wal"), 100'000);
        disk.Fill(false);
    }
    EXPECT_NE(Database(file).Run("PRAGMA user_version")[0][0].Int(), 0);
}

TEST(ServerRecords, KnowTheirPlayersWithoutTheTableOfPlayers) {
    const ScratchFolder folder;
    const std::string file = folder.path / "server.db";
    const auto numberOf = [&](const char* key) {
        // Opens the file anew for every question, so each answer comes from what is on the disk
        // and not from memory.
        return Json::Parse(Operations(file).Answer("/api/regist", "", {.key = key}))["data"]["userID"].Int();
    };
    const std::string server = Operations(file).OwnKeys().Public();
    for (const char* lost : {"users", "numbers", "states"}) {
        // From the second round on this checks the loss of the round before; the line after the
        // loop checks the last one.
        for (const auto& [key, number] : {std::pair{"Ann", 1}, {"Bea", 2}}) EXPECT_EQ(numberOf(key), number) << lost;
        Database(file).Run("INSERT OR IGNORE INTO friends VALUES (1, 7)");  // whom nobody else knows any more
        LosePage(file, lost);
    }
    EXPECT_EQ(numberOf("Ann"), 1);
    // Seven is the highest number found anywhere, if only in a friendship, so the next new player
    // gets 8. Counting the known players would give 3, and handing out 7 would make her somebody's
    // friend.
    EXPECT_EQ(numberOf("Cleo"), 8);
    Database(file).Run("REPLACE INTO numbers VALUES (1, 'Cleo')");  // has fetched Ann's towns
    LosePage(file, "users");
    // The table of numbers says 1 and goes before the 8 that she got as a player of her own, which
    // is still kept in users.
    EXPECT_EQ(numberOf("Cleo"), 1);
    EXPECT_EQ(Database(file).Run("SELECT id FROM users WHERE device = 'Cleo'")[0][0].Int(), 8)
        << "what she had herself";
    EXPECT_EQ(Operations(file).OwnKeys().Public(), server);
}
