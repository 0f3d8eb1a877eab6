/*
 * Checks which key the player ends up with when the key file and the store agree, differ or lack
 * one. Settle has to choose, bring both places in line and set a losing key aside in the same
 * folder. PlayerKey::file and the store are shared by the whole program, so the fixture points
 * them at a scratch folder and resets them afterwards.
 */
#include "PlayerKey.h"

#include <gtest/gtest.h>

#include <fstream>

#include "Files.h"
#include "ScratchFolder.h"
#include "Store.h"

struct PlayerKeyTest : testing::Test {
    PlayerKeyTest() {
        Store::Open("");
        PlayerKey::file = folder.path / "player.key";
    }
    ~PlayerKeyTest() override {
        PlayerKey::file.clear();
        Store::Open("");
    }
    // Everything in the folder beside the key itself.
    std::string Others() const {
        std::string texts;
        for (const auto& each : std::filesystem::directory_iterator(folder.path))
            if (each.path() != PlayerKey::file) texts += *ReadFile(each.path());
        return texts;
    }
    const ScratchFolder folder;
};

TEST_F(PlayerKeyTest, TheFileCountsAndNoKeyIsLost) {
    const std::string mine = KeyPair().Secret(), other = KeyPair().Secret();
    const struct {
        std::string inFile, inStore, counts, keptAside;
    } cases[] = {
        {mine, mine, mine, ""},
        {mine, "", mine, ""},
        {"", mine, mine, ""},
        {mine, other, mine, other},              // the player has put it back on a new computer
        {mine + "\n", other, mine, other},       // with an editor
        {" " + mine + "\r\n", mine, mine, ""},   //
        {mine + "x", other, other, mine + "x"},  // nobody can use it, but he may mend it
    };
    for (const auto& [inFile, inStore, counts, keptAside] : cases) {
        // A key set aside in the previous case would otherwise turn up in Others().
        for (const auto& each : std::filesystem::directory_iterator(folder.path)) std::filesystem::remove(each);
        if (!inFile.empty()) std::ofstream(PlayerKey::file) << inFile;
        Store::SetText("playerKey", inStore);
        // The order matters. The first call must leave the key in the file, since the store is
        // then reopened; the second must put it back into the store, since the file is then
        // removed.
        EXPECT_EQ(PlayerKey::Settle().Secret(), counts) << inFile;
        Store::Open("");
        EXPECT_EQ(PlayerKey::Settle().Secret(), counts) << "a damaged store doesn't cost it";
        EXPECT_EQ(Others(), keptAside) << inFile;
        std::filesystem::remove(PlayerKey::file);
        EXPECT_EQ(PlayerKey::Settle().Secret(), counts) << "nor does a lost file";
        EXPECT_EQ(std::filesystem::status(PlayerKey::file).permissions(), std::filesystem::perms(0600));
    }
}

TEST_F(PlayerKeyTest, AFileOnADiskThatIsAwayStaysAndCountsAgainOnceItIsThere) {
    const ScratchFolder disk;
    const std::string mine = KeyPair().Secret(), onDisk = disk.path / "mine.key";
    // The link leads nowhere until the key is written below. Both calls before that must leave it
    // in place, or the key on the disk would never be found.
    std::filesystem::create_symlink(onDisk, PlayerKey::file);
    const std::string meanwhile = PlayerKey::Settle().Secret();
    EXPECT_EQ(PlayerKey::Settle().Secret(), meanwhile);
    std::ofstream(onDisk) << mine;
    EXPECT_EQ(PlayerKey::Settle().Secret(), mine);
    EXPECT_EQ(Others(), meanwhile);
}
