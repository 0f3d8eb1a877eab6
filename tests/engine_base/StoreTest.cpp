#include "Store.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <random>
#include <thread>

#include "Files.h"
#include "StoreFile.h"

struct StoreTest : testing::Test {
    StoreTest() { std::filesystem::create_directories(folder); }
    ~StoreTest() override {
        Store::Open("");
        std::filesystem::remove_all(folder);
    }
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("store_test_" + std::to_string(getpid()));
    const std::string path = folder / "store.db";
};

TEST_F(StoreTest, KeepsNumbersAndTextsToTheByte) {
    const std::string bytes("\0\xff\"'火\n", 8);
    Store::Open(path);
    Store::SetInt("", -2147483647 - 1);
    Store::SetText("text", bytes);
    Store::SetText("empty", "");
    Store::SetText("gone", "x");
    Store::Remove("gone");
    Store::Remove("never there");
    Store::Open(path);
    EXPECT_EQ(Store::GetInt("", 1), -2147483647 - 1);
    EXPECT_EQ(Store::GetText("text"), bytes);
    EXPECT_EQ(Store::GetText("empty", "other"), "");
    EXPECT_EQ(Store::GetText("gone", "other"), "other");
    EXPECT_EQ(Store::GetInt("text", 7), 7) << "a text is no number";
}

TEST_F(StoreTest, BelongsToOneGameAtATime) {
    Store::Open(path);
    EXPECT_THROW(Database second(path), DatabaseInUse);
    Store::Open("");
    Database second(path);
}

TEST_F(StoreTest, DropsABatchThatAnExceptionEnds) {
    Store::SetInt("coins", 1);
    {
        const Store::Batch frame;
        Store::SetInt("kept", 1);
        try {
            const Store::Batch save;
            Store::SetInt("coins", 2);
            throw std::runtime_error("no more paper");
        } catch (const std::runtime_error&) {
        }
    }
    EXPECT_EQ(Store::GetInt("coins", 0), 1);
    EXPECT_EQ(Store::GetInt("kept", 0), 1);
}

TEST_F(StoreTest, AFullDiskLeavesWhatWasThere) {
    Database file(path);
    file.Run("CREATE TABLE town (part INTEGER PRIMARY KEY, text)");
    const auto save = [&](const std::string& text) {
        Database::Batch batch(file);
        for (int part = 0; part < 50; ++part) {
            try {
                file.Run("INSERT OR REPLACE INTO town VALUES (?, ?)", part, text);
            } catch (const DatabaseError&) {
            }
        }
        return batch.End();
    };
    EXPECT_TRUE(save("old"));
    file.Run("PRAGMA max_page_count = 10");
    EXPECT_FALSE(save(std::string(5000, 'x')));
    for (const auto& row : file.Run("SELECT text FROM town")) EXPECT_EQ(row[0].Text(), "old");
    EXPECT_TRUE(save("new"));
}

// A child saves again and again, and reports each finished save; after the first it is killed at any moment of that.
TEST_F(StoreTest, AKilledProcessLeavesTheOldOrTheNewSaveAndLosesNoFinishedOne) {
    constexpr int kSections = 60;
    std::mt19937 random(5);
    int finished = 0;
    for (int kill = 0; kill < 40; ++kill) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t child = fork();
        if (child == 0) {
            Store::Open(path);
            for (int save = Store::GetInt("save", 0) + 1;; ++save) {
                {
                    const Store::Batch batch;
                    Store::SetInt("save", save);
                    for (int i = 0; i < kSections; ++i)
                        Store::SetText("section" + std::to_string(i), std::to_string(save) + std::string(2000, '.'));
                }
                if (write(ends[1], &save, sizeof save) < 0) _exit(1);
            }
        }
        close(ends[1]);
        ASSERT_EQ(read(ends[0], &finished, sizeof finished), static_cast<ssize_t>(sizeof finished));
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 10000));
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        for (int save; read(ends[0], &save, sizeof save) == sizeof save;) finished = save;
        close(ends[0]);

        Store::Open(path);
        const int save = Store::GetInt("save", 0);
        EXPECT_GE(save, finished);
        for (int i = 0; save && i < kSections; ++i)
            ASSERT_EQ(std::stoi(Store::GetText("section" + std::to_string(i))), save) << "section " << i;
        Store::Open("");
    }
    EXPECT_GE(finished, 40);
}

// A page of the file is overwritten with zeros or noise, or one bit of it turns. Whatever stood there, no value turns
// into another or is taken for missing, and the damaged file is kept.
TEST_F(StoreTest, ADamagedPageLosesNoMoreThanItHeldAndSaysSo) {
    constexpr int kPage = 4096, kSections = 24;
    const auto key = [](int i) { return "section" + std::to_string(i); };
    const auto text = [](int i) { return std::to_string(i) + std::string(100 + i * i * 15, 'x'); };
    Store::Open(path);
    for (int i = 0; i < kSections; ++i) Store::SetText(key(i), text(i));
    Store::Open("");
    const std::string sound = *ReadFile(path);
    const int pages = static_cast<int>(sound.size()) / kPage;
    std::mt19937 random(5);
    int damagedFiles = 0;
    std::size_t lostValues = 0;
    for (int page = 0; page < pages; ++page) {
        std::string bytes = sound;
        char* const at = &bytes[page * kPage];
        if (page % 3 == 0)
            at[random() % kPage] ^= 16;
        else
            std::generate_n(at, kPage, [&] { return static_cast<char>(page % 3 == 1 ? 0 : random()); });
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        std::ofstream(path, std::ios::binary) << bytes;

        Store::Open(path);
        const std::vector<std::string> lost = Store::LostKeys();
        for (int i = 0; i < kSections; ++i)
            if (std::ranges::find(lost, key(i)) == lost.end())
                ASSERT_EQ(Store::GetText(key(i)), text(i)) << "page " << page;
            else
                EXPECT_THROW(Store::GetText(key(i)), LostValue);
        if (lost.empty()) continue;
        ++damagedFiles;
        lostValues += lost.size();
        Store::Open(path);
        EXPECT_EQ(Store::LostKeys(), lost) << "it stays known";
        Store::SetText(lost[0], "anew");
        EXPECT_EQ(Store::GetText(lost[0]), "anew");
        const auto files = std::filesystem::directory_iterator(folder);
        EXPECT_TRUE(
            std::any_of(begin(files), end(files), [&](const auto& file) { return ReadFile(file.path()) == bytes; }));
    }
    EXPECT_GT(damagedFiles, pages / 2);
    EXPECT_LT(lostValues, 4 * damagedFiles);
}

TEST_F(StoreTest, AFileOfWhichNothingCanBeReadIsKeptBesideANewOne) {
    for (const std::string& damage : {std::string(20000, '\0'), std::string("no database")}) {
        std::ofstream(path, std::ios::binary) << damage;
        EXPECT_EQ(ReadFile(OpenOrBeginAnew(path, Store::Open)), damage);
        Store::SetInt("coins", 7);
        EXPECT_EQ(OpenOrBeginAnew(path, Store::Open), "");
        EXPECT_EQ(Store::GetInt("coins", 0), 7);
        Store::Open("");
        EXPECT_FALSE(std::filesystem::exists(path + "-copy"));
    }
}

TEST_F(StoreTest, ANewerGamesFileIsRefusedAndStaysAsItIs) {
    {
        Database newer(path);
        newer.Run("PRAGMA user_version = 99");
    }
    const auto before = ReadFile(path);
    EXPECT_THROW(Store::Open(path), NewerStore);
    EXPECT_EQ(ReadFile(path), before);
}

TEST_F(StoreTest, TheOldestFilesAreTakenOver) {
    {
        Database old(path);
        old.Run("CREATE TABLE store (key TEXT PRIMARY KEY, value)");
        old.Run("INSERT INTO store VALUES ('coins', 7), ('base', '{}')");
    }
    for (const int coins : {7, 8}) {
        Store::Open(path);
        EXPECT_EQ(Store::GetInt("coins", 0), coins);
        EXPECT_EQ(Store::GetText("base"), "{}");
        Store::SetInt("coins", 8);
    }
}
