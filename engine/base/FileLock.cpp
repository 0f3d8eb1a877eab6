/*
 * Holds an exclusive flock on an open file for the life of the object, and waits about a second,
 * 100 pauses of 10 ms, for another holder to let go.
 */
#include "FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <filesystem>
#include <thread>

#include "Database.h"

FileLock::FileLock(const std::string& path) : mFile(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600)) {
    if (mFile < 0)
        throw std::filesystem::filesystem_error("no lock", path, std::error_code(errno, std::generic_category()));
    constexpr int tries = 100;  // as long as a game that is ending may need
    for (int i = 0; flock(mFile, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; ++i) {  // not every disk knows locks
        if (i == tries) {
            // No destructor runs when a constructor throws, so the file is closed by hand.
            close(mFile);
            throw DatabaseInUse(path + " is locked");
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
}

FileLock::~FileLock() {
    close(mFile);
}
