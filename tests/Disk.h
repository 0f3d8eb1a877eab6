// A store on the disk for tests that end badly: the disk fills up, or the process dies.
#pragma once
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <random>
#include <thread>

#include "ScratchFolder.h"
#include "Store.h"

class Disk {
public:
    using Settle = std::function<void(const std::string& keptAs, bool knowsLostKeys)>;
    explicit Disk(Settle settle = {}) : mSettle(std::move(settle)) { Restart(); }
    ~Disk() {
        Fill(false);
        Store::Open("");
    }
    void Restart() const { Store::Open(mFile, mSettle); }

    // The game ends, part of its file is damaged, and it starts again after a start that is killed.
    void DamageAndRestart(std::size_t at, std::string_view noise) {
        Store::Open("");
        std::fstream(mFile, std::ios::binary | std::ios::in | std::ios::out)
            .seekp(at)
            .write(noise.data(), noise.size());
        KillWhile([] {});
    }
    void LoseAndRestart(const std::string& key) {
        Store::Open("");
        Database(mFile).Run("UPDATE store SET digest = 0 WHERE key = ?", key);
        KillWhile([] {});
    }
    std::size_t Size() const { return std::filesystem::file_size(mFile); }

    void Fill(bool full, rlim_t largestFile = 0) const {
        signal(SIGXFSZ, SIG_IGN);
        rlimit limit;
        getrlimit(RLIMIT_FSIZE, &limit);
        limit.rlim_cur = full ? largestFile : limit.rlim_max;
        setrlimit(RLIMIT_FSIZE, &limit);
    }

    // Another process works with the store, again and again, and is killed at any moment after the first time.
    void KillWhile(const std::function<void()>& work) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        Store::Open("");
        const pid_t child = fork();
        if (child == 0) {
            Restart();
            do work();
            while (write(ends[1], "", 1) == 1);
            _exit(1);
        }
        close(ends[1]);
        char finished;
        EXPECT_EQ(read(ends[0], &finished, 1), 1);
        std::this_thread::sleep_for(std::chrono::microseconds(mRandom() % 5000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        close(ends[0]);
        Restart();
    }

private:
    const Settle mSettle;
    const ScratchFolder mFolder;
    const std::string mFile = mFolder.path / "towns.db";
    std::mt19937 mRandom{5};
};
