/*
 * Drives the store through ordinary use, full disks, killed processes and damaged files, and
 * checks which values come back, which are named as lost and which files are left. The tests share
 * one static Store, so each opens it in a scratch folder, and the fixture closes it by opening the
 * empty path. Most damage tests go the same way: write values, close, change the bytes or make
 * reads fail, open again, and compare with what was written. The callback given to Open tells the
 * name under which a damaged file was kept.
 */
#include "Store.h"

#include <gtest/gtest.h>
#include <sched.h>
#include <signal.h>
#include <sys/mount.h>
#include <sys/stat.h>
#include <sys/uio.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <future>
#include <random>
#include <thread>
#include <vector>

#include "Disk.h"
#include "Files.h"
#include "StoreFile.h"

// A file of which the disk can't read some bytes, here and wherever the test's libraries ask for them.
struct {
    // The file is known by its inode, and 0 means that no read is refused; assigning {} goes back
    // to that. The range includes from and leaves out to.
    ino_t file = 0;
    off_t from = 0, to = 0;
    bool everyOther = false;  // the next try succeeds
    // Remembers how the last read that touched the range ended, so that everyOther can alternate.
    bool refused = false;
} unreadable;

// The file must exist already, since its inode is looked up here. Another file that later takes
// the same name is not affected.
static void LoseBytes(const std::string& path, off_t from, off_t to, bool everyOther = false) {
    struct stat about;
    stat(path.c_str(), &about);
    unreadable = {about.st_ino, from, to, everyOther};
}

// The program's own definition goes before the one in the C library, so libraries that call
// pread64 come through here too. The assignment stands last in the condition, so refused changes
// only for reads of this file that touch the range. With everyOther the first such read fails, the
// second succeeds, and so on.
extern "C" ssize_t pread64(int file, void* bytes, size_t size, off64_t at) {
    struct stat about;
    if (unreadable.file && at < unreadable.to && at + static_cast<off_t>(size) > unreadable.from &&
        fstat(file, &about) == 0 && about.st_ino == unreadable.file &&
        (unreadable.refused = !unreadable.everyOther || !unreadable.refused)) {
        errno = EIO;
        return -1;
    }
    // Reads through another function, since a call of pread64 would come straight back here.
    const iovec part{bytes, size};
    return preadv64(file, &part, 1, at);
}
#if _FILE_OFFSET_BITS != 64  // with it, both are one
extern "C" ssize_t pread(int file, void* bytes, size_t size, off_t at) {
    return pread64(file, bytes, size, at);
}
#endif

struct StoreTest : testing::Test {
    // A destructor's body runs before the members are destroyed, so the store is closed while
    // scratch still exists.
    ~StoreTest() override { Store::Open(""); }
    void Open() {
        // Emptied first, so that an empty name after Open means that this start has reported no
        // damage.
        keptAs.clear();
        Store::Open(path, [this](const std::string& name, bool) { keptAs = name; });
    }
    const ScratchFolder scratch;
    // A reference into scratch, from which path is built in turn, so these three must stay
    // declared in this order.
    const std::filesystem::path& folder = scratch.path;
    const std::string path = folder / "store.db";
    std::string keptAs;  // the file that was damaged
};

TEST_F(StoreTest, KeepsNumbersAndTextsToTheByte) {
    // The length counts the zero, 0xff, two quotes, three bytes of UTF-8 for 火 and the newline.
    // Without it the string would end at the zero.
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
    // The open store holds its file, so a second Database is turned away until Open("") lets go of
    // it.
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
            // The exception ends this inner batch, which takes back the 2 and nothing else; the
            // outer batch goes on and keeps "kept".
            const Store::Batch save;
            Store::SetInt("coins", 2);
            throw std::runtime_error("no more paper");
        } catch (const std::runtime_error&) {
        }
    }
    EXPECT_EQ(Store::GetInt("coins", 0), 1);
    EXPECT_EQ(Store::GetInt("kept", 0), 1);
}

TEST_F(StoreTest, OthersAreToldOfAChangeOnceTheDiskHasIt) {
    const Disk disk;
    std::string told;
    // The dot is written before the batch ends, so a name behind its dot shows that OnceSafe did
    // not call at once.
    const auto change = [&](Store::Batch::Refused refused, const char* name) {
        const Store::Batch batch(refused);
        Store::SetInt(name, 1);
        Store::OnceSafe([&told, name] { told += name; });
        told += '.';
    };
    {
        const Store::Batch frame;
        change(Store::Batch::Forget, "a");
    }
    EXPECT_EQ(told, ".a");
    disk.Fill(true);
    // Both batches meet a full disk. Forget drops b together with its call, while Remember holds
    // on to c until the next write that succeeds, which is that of "later".
    change(Store::Batch::Forget, "b");
    change(Store::Batch::Remember, "c");
    EXPECT_EQ(told, ".a..");
    disk.Fill(false);
    Store::SetInt("later", 1);
    EXPECT_EQ(told, ".a..c");
    {
        const Store::Batch batch;
        // A call that throws must not keep the next one from being made.
        Store::OnceSafe([] { throw std::runtime_error("nobody is there"); });
        Store::OnceSafe([&] { told += '!'; });
    }
    EXPECT_EQ(told, ".a..c!");
    disk.Restart();
    EXPECT_EQ(Store::GetInt("b", 0), 0);
    EXPECT_EQ(Store::GetInt("c", 0), 1);
}

TEST_F(StoreTest, AFullDiskLeavesWhatWasThere) {
    Database file(path);
    file.Run("CREATE TABLE town (part INTEGER PRIMARY KEY, text)");
    const auto save = [&](const std::string& text) {
        // Errors of single rows are swallowed below, so End has to tell of them: after a refused
        // row it must return false and leave all fifty old texts, not a mixture.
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
    // Ten pages are room enough for fifty short texts, but not for fifty of 5000 bytes.
    file.Run("PRAGMA max_page_count = 10");
    EXPECT_FALSE(save(std::string(5000, 'x')));
    for (const auto& row : file.Run("SELECT text FROM town")) EXPECT_EQ(row[0].Text(), "old");
    // The refused batch must leave the connection usable for a smaller one.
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
            Open();
            // Goes on from the number in the file, so numbers rise through all forty rounds and a
            // later save can be told from an earlier one.
            for (int save = Store::GetInt("save", 0) + 1;; ++save) {
                {
                    const Store::Batch batch;
                    Store::SetInt("save", save);
                    for (int i = 0; i < kSections; ++i)
                        Store::SetText("section" + std::to_string(i), std::to_string(save) + std::string(2000, '.'));
                }
                // The batch has ended with the block above, so a number in the pipe stands for a
                // finished save.
                if (write(ends[1], &save, sizeof save) < 0) _exit(1);
            }
        }
        // While the parent held this end open too, the reading loop below would not see the pipe
        // end when the child dies.
        close(ends[1]);
        // Waits for the first report, so that there is a finished save before the kill.
        ASSERT_EQ(read(ends[0], &finished, sizeof finished), static_cast<ssize_t>(sizeof finished));
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 10000));
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        // Takes the reports that were written before the kill; the last of them is the newest save
        // that must not be lost.
        for (int save; read(ends[0], &save, sizeof save) == sizeof save;) finished = save;
        close(ends[0]);

        Open();
        EXPECT_EQ(keptAs, "");
        const int save = Store::GetInt("save", 0);
        // The file may be ahead of the pipe, if the child was killed between ending its batch and
        // reporting it.
        EXPECT_GE(save, finished);
        for (int i = 0; save && i < kSections; ++i)
            ASSERT_EQ(std::stoi(Store::GetText("section" + std::to_string(i))), save) << "section " << i;
        // The store belongs to one process at a time, so the parent has to close it before the
        // next child opens it.
        Store::Open("");
    }
    // Each round finishes at least one save with a new number, so forty rounds reach at least 40.
    EXPECT_GE(finished, 40);
}

// A page of the file is overwritten with zeros or noise, or one bit of it turns. Whatever stood there, no value turns
// into another or is taken for missing, and the damaged file is kept.
TEST_F(StoreTest, ADamagedPageLosesNoMoreThanItHeldAndSaysSo) {
    constexpr int kPage = 4096, kSections = 24;
    const auto key = [](int i) { return "section" + std::to_string(i); };
    // The longest text has 23 * 23 * 15 + 100 = 8035 letters behind its number, so it needs more
    // than one page, while the short ones can share one.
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
        // Pages 0, 3, 6 and so on get one turned bit, pages 1, 4, 7 become zeros, and pages 2, 5,
        // 8 become noise.
        if (page % 3 == 0)
            at[random() % kPage] ^= 16;
        else
            std::generate_n(at, kPage, [&] { return static_cast<char>(page % 3 == 1 ? 0 : random()); });
        // Clears away the files kept in earlier rounds, so that the search at the end can find
        // only what this round has left.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        // The stream is a temporary, so it is closed and its bytes are written out before the
        // store opens the file.
        std::ofstream(path, std::ios::binary) << bytes;

        Store::Open(path);
        const std::vector<std::string> lost = Store::LostKeys();
        // There are two ways out for a value: it reads exactly as written, or its key is listed
        // and reading it throws.
        for (int i = 0; i < kSections; ++i)
            if (std::ranges::find(lost, key(i)) == lost.end())
                ASSERT_EQ(Store::GetText(key(i)), text(i)) << "page " << page;
            else
                EXPECT_THROW(Store::GetText(key(i)), LostValue);
        // Damage may hit a place that costs no value; what follows is about files that have lost
        // some.
        if (lost.empty()) continue;
        ++damagedFiles;
        lostValues += lost.size();
        Store::Open(path);
        EXPECT_EQ(Store::LostKeys(), lost) << "it stays known";
        // Writing a lost key anew makes it readable again.
        Store::SetText(lost[0], "anew");
        EXPECT_EQ(Store::GetText(lost[0]), "anew");
        const auto files = std::filesystem::directory_iterator(folder);
        EXPECT_TRUE(
            std::any_of(begin(files), end(files), [&](const auto& file) { return ReadFile(file.path()) == bytes; }));
    }
    EXPECT_GT(damagedFiles, pages / 2);
    // A damaged file may cost fewer than four values on average.
    EXPECT_LT(lostValues, 4 * damagedFiles);
}

TEST_F(StoreTest, APageThatTheDiskCannotReadCostsNoMoreThanItHeld) {
    constexpr int kPage = 4096, kSections = 24;
    // Counts the sections that are not named as lost and read back whole.
    const auto sections = [] {
        int count = 0;
        const std::vector<std::string> lost = Store::LostKeys();
        for (int i = 0; i < kSections; ++i)
            if (const std::string key = "section" + std::to_string(i); std::ranges::find(lost, key) == lost.end())
                count += Store::GetText(key) == std::string(1000, 'x');
        return count;
    };
    Open();
    for (int i = 0; i < kSections; ++i) Store::SetText("section" + std::to_string(i), std::string(1000, 'x'));
    Store::Open("");
    const std::string sound = *ReadFile(path);
    for (off_t page = 0; page < static_cast<off_t>(sound.size()); page += kPage) {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        std::ofstream(path, std::ios::binary) << sound;
        // One byte is enough, since a read that covers it is refused as a whole.
        LoseBytes(path, page, page + 1);
        Open();
        EXPECT_NE(keptAs, "") << page;
        // A page of 4096 bytes has room for four texts of 1000 and not for five, so four is the
        // most that may go.
        EXPECT_GE(sections(), kSections - 4) << page;
        // The bad place is still set here, so a store that went on in the old file would meet it
        // again.
        Open();
        EXPECT_EQ(keptAs, "") << "the next start knows nothing of it";
        unreadable = {};
    }
}

// A disk that has gone away keeps its towns.
TEST_F(StoreTest, AFileOfWhichTheDiskReadsNothingStaysInItsPlace) {
    Store::Open(path);
    Store::SetInt("coins", 7);
    Store::Open("");
    LoseBytes(path, 0, std::numeric_limits<off_t>::max());
    // If nothing at all can be read, Open throws rather than beginning a new store. The same file
    // opens as before once reads succeed.
    EXPECT_THROW(Store::Open(path), DiskError);
    unreadable = {};
    Store::Open(path);
    EXPECT_EQ(Store::GetInt("coins", 0), 7);
}

// What a killed game has written last stands in a log, where everything behind a damaged place would go unnoticed.
TEST_F(StoreTest, DamageInTheLogOfAKilledGameIsTold) {
    Open();
    for (int save = 1; save <= 4; ++save) Store::SetInt("save", save);
    // Both files are copied while the store is open, because closing moves the log's content into
    // the database and removes the log.
    const std::string file = *ReadFile(path), log = *ReadFile(path + "-wal");
    Store::Open("");
    // The log starts with a header of 32 bytes. One copy has it zeroed, one has a single bit
    // turned in it, and one has a bit turned halfway through the log.
    const std::string noHeader = std::string(32, '\0') + log.substr(32);
    std::string header = log, middle = log;
    header[18] ^= 16;
    middle[log.size() / 2] ^= 16;
    for (const std::string& damaged : {noHeader, header, middle}) {
        std::ofstream(path, std::ios::binary) << file;
        std::ofstream(path + "-wal", std::ios::binary) << damaged;
        Open();
        // The fourth save stands last in the log, so damage before it costs at least that one. An
        // older number may come back, but the damaged log has to be kept beside the file.
        EXPECT_LT(Store::GetInt("save", 0), 4);
        EXPECT_EQ(ReadFile(keptAs + "-wal"), damaged);
        Store::Open("");
    }
}

// The second page leads to all values, the third to all keys.
TEST_F(StoreTest, ValuesAreFoundWithoutThePagesThatLeadToThem) {
    Store::Open(path);
    for (int i = 0; i < 24; ++i) Store::SetText("section" + std::to_string(i), std::string(1000, 'x'));
    Store::Open("");
    // Opened for reading and writing, so the rest of the file stays. The zeros cover bytes 8000 to
    // 8499: the last 192 of the second page and the first 308 of the third.
    std::fstream(path, std::ios::binary | std::ios::in | std::ios::out).seekp(8000) << std::string(500, '\0');
    Store::Open(path);
    for (int i = 0; i < 24; ++i) EXPECT_EQ(Store::GetText("section" + std::to_string(i)), std::string(1000, 'x')) << i;
}

// Each of these begins on a page that it shares with others, and goes on in pages of its own.
TEST_F(StoreTest, ValuesBetweenTwoThatCannotBeReadAreFound) {
    constexpr std::size_t page = 4096;
    const auto text = [](char name) { return std::string(8700, name); };
    const auto key = [](char name) { return std::string(1, name); };
    Store::Open(path);
    for (char name = 'a'; name <= 'z'; ++name) Store::SetText(key(name), text(name));
    Store::Open("");
    std::string bytes = *ReadFile(path);
    const std::vector<std::string> damaged{"b", "e", "x"};
    // A page that continues a value starts with a link of 4 bytes, which leaves 4092 letters in a
    // row, more than a shared page holds of it. Dividing and multiplying by the page size goes
    // back from the letters to the start of that page.
    for (const std::string& name : damaged)
        bytes.replace(bytes.find(std::string(page - 4, name[0])) / page * page, page, page, '\0');
    std::ofstream(path, std::ios::binary) << bytes;
    Store::Open(path);
    // The keys are compared in order too, and the values between the damaged ones have to be found
    // whole.
    EXPECT_EQ(Store::LostKeys(), damaged);
    for (char name = 'a'; name <= 'z'; ++name)
        if (std::ranges::find(damaged, key(name)) == damaged.end()) {
            EXPECT_EQ(Store::GetText(key(name)), text(name));
        }
}

TEST_F(StoreTest, AFileOfWhichNothingCanBeReadIsKeptBesideANewOne) {
    // Resembles the name of the rescue's own working file, and must still be there untouched at
    // the end.
    const std::string mine = path + "-copy";
    std::ofstream(mine) << "made by hand";
    for (const std::string& damage : {std::string(20000, '\0'), std::string("no database")}) {
        std::ofstream(path, std::ios::binary) << damage;
        Open();
        EXPECT_TRUE(Store::Keys("").empty());
        EXPECT_EQ(ReadFile(keptAs), damage);
        Store::SetInt("coins", 7);
        // The second start finds a sound new store, so it reports nothing and still has the coins.
        Open();
        EXPECT_EQ(keptAs, "");
        EXPECT_EQ(Store::GetInt("coins", 0), 7);
        Store::Open("");
        // The working file of the rescue must not stay behind.
        EXPECT_FALSE(std::filesystem::exists(path + "-unfinished-copy"));
    }
    EXPECT_EQ(ReadFile(mine), "made by hand");
}

// Damage that could be taken for a new file, for one of a newer game, or for one that nobody may write to.
TEST_F(StoreTest, DamageIsToldWhateverItLooksLike) {
    Open();
    Store::SetInt("coins", 7);
    Store::Open("");
    const std::string sound = *ReadFile(path);
    // Even a file cut down to nothing counts as damaged here, not as a first start.
    for (const std::size_t size : {0, 1}) {
        std::ofstream(path, std::ios::binary) << sound.substr(0, size);
        Open();
        EXPECT_NE(keptAs, "") << size;
        Store::Open("");
    }
    // These places lie in the header of an SQLite file: 18 tells how it may be written, 47 belongs
    // to the schema format, 60 and 63 to user_version. Turning the two top bits makes each number
    // too high, yet the coins must come back and the store must take new ones.
    for (const int at : {18, 47, 60, 63}) {
        std::string bytes = sound;
        bytes[at] ^= 192;
        std::ofstream(path, std::ios::binary) << bytes;
        Open();
        EXPECT_EQ(ReadFile(keptAs), bytes) << at;
        EXPECT_EQ(Store::GetInt("coins", 0), 7) << at;
        EXPECT_TRUE(Store::SetInt("coins", 8)) << at;
        Store::Open("");
    }
}

// Starts from a closed store of twenty texts, each longer than two pages, and a copy of its bytes
// in which one letter is changed. Tests may alter that copy further; Damage writes it to the disk,
// and Lost opens it and counts what is gone.
struct DamagedStoreTest : StoreTest {
    DamagedStoreTest() {
        Open();
        for (int i = 0; i < kSections; ++i) Store::SetText("section" + std::to_string(i), std::string(10000, 'x'));
        Store::Open("");
        bytes = *ReadFile(path);
        // The last run of x belongs to a single text. One other letter there leaves the structure
        // of the file intact, so the damage shows only in the value.
        damagedAt = static_cast<off_t>(bytes.rfind("xxxx"));
        bytes[damagedAt] = 'y';
    }
    void Damage() const { std::ofstream(path, std::ios::binary) << bytes; }
    // Takes one off for each section that is not listed and still reads as written, so a text that
    // changed unnoticed counts as lost too. The store stays open, and callers close it before they
    // write the file again.
    int Lost() {
        Open();
        int lost = kSections;
        const std::vector<std::string> damaged = Store::LostKeys();
        for (int i = 0; i < kSections; ++i)
            if (const std::string key = "section" + std::to_string(i); std::ranges::find(damaged, key) == damaged.end())
                lost -= Store::GetText(key) == std::string(10000, 'x');
        return lost;
    }
    // In a process of its own, which may do what would disturb the others. Answers what that has returned.
    template <class Work>
    static pid_t Start(Work work) noexcept {
        // Since Start is noexcept, an exception from work ends the child instead of letting it run
        // on into the parent's tests. _exit leaves out the parent's destructors and exit handlers.
        const pid_t child = fork();
        if (child == 0) _exit(work());
        return child;
    }
    static int End(pid_t child) {
        int status = 0;
        waitpid(child, &status, 0);
        // A child that was ended by a signal has no exit code and answers -1.
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }
    static constexpr int kSections = 20;
    std::string bytes;
    off_t damagedAt;
};

TEST_F(DamagedStoreTest, APageInTheMiddleOfAValueTakesNoOtherOneWithIt) {
    constexpr std::size_t page = 4096, linkToTheNext = 4;
    // Takes back the changed letter, so that the zeroed page is the only damage.
    bytes[damagedAt] = 'x';
    const std::string sound = bytes;
    for (int i = 1; i <= 5; ++i) {
        // Begins at i sixths of the file, rounded down to a page: with 60 pages and i = 1 that is
        // page 10, byte 40960. The loop then goes on to a page that holds nothing but x behind its
        // link, so it belongs to the middle of one text.
        std::size_t at = sound.size() / page * i / 6 * page;
        while (sound.find_first_not_of('x', at + linkToTheNext) < at + page) at += page;
        bytes.replace(at, page, page, '\0');
        Store::Open("");
        Damage();
        EXPECT_EQ(Lost(), 1) << at;
        bytes = sound;
    }
}

TEST_F(DamagedStoreTest, ADiskThatFailsNowAndThenCostsNothing) {
    // The first round has one changed letter, the second a sound file. Reads fail every other time
    // in both, which must add no loss and, for the sound file, no report of damage.
    for (const int lost : {1, 0}) {
        Store::Open("");
        Damage();
        LoseBytes(path, 0, std::numeric_limits<off_t>::max(), true);
        EXPECT_EQ(Lost(), lost);
        unreadable = {};
        EXPECT_EQ(keptAs.empty(), lost == 0);
        bytes[damagedAt] = 'x';
    }
}

TEST_F(DamagedStoreTest, WithoutRoomForARescueTheOldFileStays) {
    // An exit code that cannot be taken for a count, which is 20 at most.
    constexpr int noDisk = 99;
    const int lost = End(Start([this] {
        // Asked before unshare, because in the new user namespace the ids have no mapping yet.
        const int user = getuid(), group = getgid();
        if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0) return noDisk;
        // Linux lets a process without privileges write gid_map only after setgroups is denied.
        std::ofstream("/proc/self/setgroups") << "deny";
        std::ofstream("/proc/self/uid_map") << "0 " << user << " 1";
        std::ofstream("/proc/self/gid_map") << "0 " << group << " 1";
        int most = 0;
        // The texts alone take 200,000 bytes, so the smallest disk, 240k, can hold them once but
        // not twice. Growing by 20k lets the room run out at different points of the rescue.
        for (int size = 240; size < 1000; size += 20) {
            if (mount("small", folder.c_str(), "tmpfs", 0, ("size=" + std::to_string(size) + "k").c_str()) != 0)
                return noDisk;
            Damage();
            LoseBytes(path, damagedAt, damagedAt + 1);  // no reason to call the disk bad
            try {
                Store::Open(path);
            } catch (const DiskFull&) {
            }
            unreadable = {};
            Store::Open("");
            // With more room the next start can finish what the first could not, and most keeps
            // the worst result over all sizes.
            mount("small", folder.c_str(), "tmpfs", MS_REMOUNT, "size=2000k");
            most = std::max(most, Lost());
            Store::Open("");
            umount(folder.c_str());
        }
        return most;
    }));
    if (lost == noDisk) GTEST_SKIP() << "this system lends no small disk";
    EXPECT_EQ(lost, 1);
}

// Each start settles what the file has lost, and none of that gets lost with the start.
TEST_F(DamagedStoreTest, TwoStartsAtOnceRescueItOnceAfterOneThatWasKilled) {
    std::mt19937 random(5);
    for (int i = 0; i < 10; ++i) {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        Damage();
        const auto play = [this](const char* name) {
            return Start([=, this] {
                CloseFilesToOthers(folder);
                // The callback marks one more key as lost. That mark has to last as well, even if
                // the start that made it is killed.
                Store::Open(path, [](const std::string&, bool) { Store::Lose("without a trace"); });
                return Store::SetInt(name, 1) ? 0 : 1;
            });
        };
        const pid_t killed = play("killed");
        // The kill comes within 10 milliseconds of the fork, so it can fall before, into or after
        // the rescue.
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 10000));
        ::kill(killed, SIGKILL);
        End(killed);
        // Both starts have to come through, even if they meet over the same file.
        const pid_t first = play("first"), second = play("second");
        EXPECT_EQ(End(first) + End(second), 0);
        EXPECT_EQ(Lost(), 1);
        EXPECT_THROW(Store::GetText("without a trace"), LostValue);
        EXPECT_EQ(Store::GetInt("first", 0) + Store::GetInt("second", 0), 2);
        const auto files = std::filesystem::directory_iterator(folder);
        // One kept file for three starts shows that no start rescued the store a second time.
        EXPECT_EQ(
            std::count_if(begin(files), end(files),
                          [](const auto& file) { return file.path().string().find("-damaged") != std::string::npos; }),
            1);
    }
}

TEST_F(StoreTest, ANewerGamesFileIsRefusedAndStaysAsItIs) {
    {
        // The inner block closes this connection before the store opens the file.
        Database newer(path);
        newer.Run("PRAGMA user_version = 99");
        newer.Run("PRAGMA application_id = 99");
    }
    const auto before = ReadFile(path);
    EXPECT_THROW(Store::Open(path), NewerStore);
    EXPECT_EQ(ReadFile(path), before);
}

TEST_F(StoreTest, TheOldestFilesAreTakenOverAndRescuedAsNewOnes) {
    constexpr int kSections = 200;
    const auto key = [](int i) { return "section" + std::to_string(i); };
    const std::string text(1000, 'x');
    {
        Database old(path);
        old.Run("CREATE TABLE store (key TEXT PRIMARY KEY, value)");
        old.Run("INSERT INTO store VALUES ('coins', 7)");
        for (int i = 0; i < kSections; ++i) old.Run("INSERT INTO store VALUES (?, ?)", key(i), text);
    }
    // The first round takes over the old file with its 7 and writes 8; the second opens the result
    // and must find that 8.
    for (const int coins : {7, 8}) {
        Store::Open(path);
        EXPECT_EQ(Store::GetInt("coins", 0), coins);
        for (int i = 0; i < kSections; ++i) ASSERT_EQ(Store::GetText(key(i)), text);
        Store::SetInt("coins", 8);
    }
    Store::Open("");
    std::string bytes = *ReadFile(path);
    // After the takeover a single changed letter has to be noticed, as in a store that was new
    // from the start.
    bytes[bytes.rfind("xxxx")] = 'y';
    std::ofstream(path, std::ios::binary) << bytes;
    bool knowsLost = false;
    Store::Open(path, [&](const std::string&, bool knowsLostKeys) { knowsLost = knowsLostKeys; });
    EXPECT_TRUE(knowsLost);
    EXPECT_EQ(Store::LostKeys().size(), 1);
}

// The file may be a link, or lie behind one, to a disk that is put in later. All that belongs to it is on that disk.
TEST_F(StoreTest, ALinkToADiskThatIsAwayWaitsForIt) {
    const std::filesystem::path disk = folder / "disk", away = folder / "away", home = folder / "home";
    // In the first case the link is the file itself, in the second it is the folder that holds the
    // file.
    const struct {
        std::filesystem::path link, to, file;
    } cases[] = {{home / "towns.db", disk / "mine.db", home / "towns.db"},
                 {home / "games", disk, home / "games/towns.db"}};
    for (const auto& [link, to, file] : cases) {
        for (const auto& each : {disk, home}) {
            std::filesystem::remove_all(each);
            std::filesystem::create_directory(each);
        }
        const std::string onDisk = to == disk ? disk / "towns.db" : to;
        Store::Open(onDisk);
        Store::SetInt("coins", 7);
        Store::Open("");
        std::filesystem::create_symlink(to, link);
        // With its target renamed, the link leads nowhere. Open must throw then, and must not
        // create a folder or an empty store in that place.
        std::filesystem::rename(disk, away);
        EXPECT_THROW(Store::Open(file), DiskError) << file;
        EXPECT_FALSE(std::filesystem::exists(disk));
        std::filesystem::rename(away, disk);
        Store::Open(file);
        EXPECT_EQ(Store::GetInt("coins", 0), 7) << file;
        Store::Open("");

        std::ofstream(onDisk) << "damaged";
        Store::Open(file, [this](const std::string& name, bool) { keptAs = name; });
        // The damaged file is kept beside the real one, not beside the link, so home still holds
        // the link and nothing else.
        EXPECT_TRUE(std::filesystem::equivalent(std::filesystem::path(keptAs).parent_path(), disk));
        Store::Open("");
        EXPECT_TRUE(std::filesystem::is_symlink(link));
        EXPECT_EQ(std::distance(std::filesystem::directory_iterator(home), {}), 1);
    }
}

TEST_F(StoreTest, NobodyElseCanReadWhatBelongsToIt) {
    // With this mask new files could be read by everyone, so closed ones are the store's own
    // doing.
    umask(022);
    // Lists the files that give group or others any permission at all.
    const auto readable = [this] {
        std::string names;
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if ((file.status().permissions() & std::filesystem::perms(077)) != std::filesystem::perms::none)
                names += file.path().filename().string() + ' ';
        return names;
    };
    Store::Open(path);
    Store::SetInt("coins", 7);
    EXPECT_TRUE(Store::SetAside());
    EXPECT_EQ(readable(), "");
    Store::Open("");
    std::ofstream(folder / "copy.db") << "of an older game";
    EXPECT_EQ(readable(), "copy.db ");
    CloseFilesToOthers(folder);
    EXPECT_EQ(readable(), "");
    std::fstream(path, std::ios::binary | std::ios::in | std::ios::out).seekp(8000) << std::string(500, '\0');
    // Looks from inside the callback, so the files have to be closed already when the damage is
    // told.
    Store::Open(path, [&](const std::string&, bool) { EXPECT_EQ(readable(), ""); });
    EXPECT_EQ(readable(), "");
}

TEST_F(StoreTest, AFileThatVanishesWhileItIsClosedToOthersStaysAway) {
    for (int i = 0; i < 3000; ++i) std::ofstream(folder / std::to_string(i));
    // The names are collected before the removal starts, as the thread goes through this list and
    // not the folder.
    const std::vector<std::filesystem::path> files(std::filesystem::directory_iterator(folder), {});
    const auto removed = std::async(std::launch::async, [&files] {
        for (const auto& file : files) std::filesystem::remove(file);
    });
    while (removed.wait_for(std::chrono::seconds(0)) != std::future_status::ready) CloseFilesToOthers(folder);
    // Closing a file that has just vanished must neither throw nor create it again, which would
    // leave something in the folder.
    EXPECT_TRUE(std::filesystem::is_empty(folder));
}

TEST_F(StoreTest, AnEmptyFileNeverTakesItsPlace) {
    Store::Open(path);
    Store::SetInt("coins", 7);
    Store::Open("");
    // An empty file under the name of a successor lies beside a sound store; Open has to stay with
    // the store and report no damage.
    std::ofstream(folder / "store-damaged-20260101-000000.db-successor");
    Open();
    EXPECT_EQ(Store::GetInt("coins", 0), 7);
    EXPECT_EQ(keptAs, "");
}
