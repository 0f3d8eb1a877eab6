#include "DatabaseFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "Clock.h"
#include "DatabaseLog.h"
#include "Files.h"
#include "Format.h"
#include "Log.h"
#include "PatientDisk.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kParts[] = {"", "-wal", "-journal"};  // the file, and the logs of its last writes
constexpr const char* kSuccessor = "-successor";
constexpr std::uintmax_t kPageSize = 4096;

// A file for a while. Nothing of it stays, whatever happens.
struct Scrap {
    explicit Scrap(std::string name) : path(std::move(name)) { Remove(); }
    ~Scrap() { Remove(); }
    void Remove() const {
        std::error_code error;
        for (const char* part : kParts) fs::remove(path + part, error);
    }
    const std::string path;
};

[[noreturn]] void Fail(const std::string& path) {
    throw fs::filesystem_error("the disk refuses it", path, std::error_code(errno, std::generic_category()));
}

bool Sync(const fs::path& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    const bool done = fsync(file) == 0;
    close(file);
    return done;
}

void Write(const std::string& path, const DatabaseFile::Content& content) {
    {
        Database file(path);
        file.Run("PRAGMA journal_mode = OFF");  // all of it lies in the one file
        file.Run("BEGIN");
        content.Write(file);
        file.Run("COMMIT");
    }
    if (!Sync(path)) Fail(path);
}

using File = std::unique_ptr<std::FILE, int (*)(std::FILE*)>;

File OpenToRead(const std::string& path) {
    return {std::fopen(path.c_str(), "rb"), std::fclose};
}

// What the disk refuses now and then comes at one of several tries.
bool ReadAt(std::FILE* file, std::string& bytes, std::uintmax_t at) {
    std::size_t read = 0;
    for (int tries = kReadTries; tries > 0 && read < bytes.size();) {
        const ssize_t more = pread(fileno(file), &bytes[read], bytes.size() - read, static_cast<off_t>(at + read));
        if (more > 0)
            read += static_cast<std::size_t>(more);
        else
            --tries;
    }
    return read == bytes.size();
}

// A page that the disk can't read stays empty, so that it costs no more than it held. When it can read none, it is out
// of reach.
void Copy(const std::string& path, const std::string& to) {
    int read = 0, unreadable = 0;
    for (const char* part : kParts) {
        if (!fs::exists(path + part)) continue;
        const File from = OpenToRead(path + part);
        if (!from) Fail(path + part);
        CloseToOthers(to + part);
        std::ofstream copy(to + part, std::ios::binary);
        if (!copy) Fail(to + part);
        const std::uintmax_t size = fs::file_size(path + part);
        for (std::uintmax_t at = 0; at < size; at += kPageSize) {
            std::string page(std::min(size - at, kPageSize), '\0');
            ++(ReadAt(from.get(), page, at) ? read : unreadable);
            if (!copy.write(page.data(), static_cast<std::streamsize>(page.size())).flush()) Fail(to + part);
        }
    }
    if (unreadable == 0) return;
    errno = EIO;
    if (read == 0) Fail(path);
    LogError(Format("Pages that the disk can't read: %d", unreadable));
}

// Damage that SQLite makes no fuss about: an empty file is a new one, and one of a format to come is only for reading.
void CheckHeader(const std::string& path) {
    constexpr int formatAt = 18, newestFormat = 2;
    const File file = OpenToRead(path);
    std::string format(1, '\0');
    if (!file || !ReadAt(file.get(), format, formatAt) || static_cast<unsigned char>(format[0]) > newestFormat)
        throw DatabaseDamaged("its header has changed");
}

// It only says where everything else begins, which is the same in each file of one kind.
void RenewFirstPage(const std::string& path, const DatabaseFile::Content& content) {
    constexpr int sizeAt = 28;
    const Scrap example(path + "-example");
    Write(example.path, content);
    std::string page(kPageSize, '\0');
    if (!std::ifstream(example.path, std::ios::binary).read(page.data(), kPageSize)) Fail(example.path);
    CloseToOthers(path);  // it may be missing
    const auto pages = static_cast<std::uint32_t>(fs::file_size(path) / kPageSize);
    for (int i = 0; i < 4; ++i) page[sizeAt + i] = static_cast<char>(pages >> (24 - 8 * i));
    std::fstream file(path, std::ios::binary | std::ios::in | std::ios::out);
    if (!file.write(page.data(), kPageSize).flush()) Fail(path);
}

}  // namespace

DatabaseFile::DatabaseFile(const std::string& path, Content& content) : mPath(path) {
    if (path.empty()) {
        mDatabase = std::make_unique<Database>(path);
        content.Write(*mDatabase);
        return;
    }
    try {
        fs::create_directories(fs::absolute(path).parent_path());
        if (fs::is_symlink(path)) mPath = fs::canonical(path);  // whose disk may be away
        mLock = std::make_unique<FileLock>(mPath + "-lock");
        PutInPlace();
        if (std::ranges::none_of(kParts, [&](const char* part) { return fs::exists(mPath + part); })) {
            const Scrap unfinished(mPath + "-unfinished");
            Write(unfinished.path, content);
            fs::rename(unfinished.path, mPath);
        }
        try {
            Open(content);
        } catch (const DatabaseDamaged& damage) {
            LogError(mPath + " is damaged: " + damage.what());
            mDatabase.reset();
            Rescue(content);
            Open(content);
        }
        mDamage.allLost = !mDamage.keptAs.empty() && content.IsEmpty(*mDatabase);
    } catch (const fs::filesystem_error& error) {
        if (error.code() == std::errc::no_space_on_device || error.code().value() == EDQUOT)
            throw DiskFull(error.what());
        if (error.code() == std::errc::permission_denied || error.code() == std::errc::operation_not_permitted ||
            error.code() == std::errc::read_only_file_system)
            throw WriteProtected(error.what());
        throw DiskError(std::string("it can't be read at the moment: ") + error.what());
    }
}

void DatabaseFile::Open(Content& content) {
    for (const char* part : kParts)
        if (const std::string file = mPath + part; fs::exists(file) && access(file.c_str(), W_OK) != 0) Fail(file);
    CheckHeader(mPath);
    if (IsLogDamaged(mPath + kParts[1])) throw DatabaseDamaged("the log of its last writes has changed");
    mDatabase = std::make_unique<Database>(mPath);
    content.Read(*mDatabase);
}

void DatabaseFile::Rescue(Content& content) {
    {
        const Scrap copy(mPath + "-unfinished-copy");
        Copy(mPath, copy.path);
        RenewFirstPage(copy.path, content);
        UpToDamage([&] {
            Database damaged(copy.path);
            content.Salvage(damaged);
        });
    }
    const std::string aside = NameAside();
    content.Settle(aside);
    const Scrap unfinished(mPath + "-unfinished");
    Write(unfinished.path, content);
    fs::rename(unfinished.path, aside + kSuccessor);
    PutInPlace();
}

// A new file that waits to take over has the name that the damaged one gets. So this can be cut short at any point.
void DatabaseFile::PutInPlace() {
    const fs::path folder = fs::absolute(mPath).parent_path();
    const std::string start = fs::path(mPath).stem().string() + "-damaged";
    for (const auto& file : fs::directory_iterator(folder)) {
        const std::string name = file.path().filename().string();
        if (!name.starts_with(start) || !name.ends_with(kSuccessor) || fs::is_empty(file)) continue;
        mDamage.keptAs = folder / name.substr(0, name.size() - std::string_view(kSuccessor).size());
        for (const char* part : kParts)
            if (fs::exists(mPath + part)) fs::rename(mPath + part, mDamage.keptAs + part);
        fs::rename(file.path(), mPath);
        ::Sync(folder);
        return LogError("It was set aside as " + mDamage.keptAs);
    }
}

std::string DatabaseFile::NameAside() const {
    const fs::path file(mPath);
    const std::string name =
        (file.parent_path() / file.stem()).string() + "-damaged" + Clock::Text(Clock::Seconds(), "-%Y%m%d-%H%M%S");
    std::string free = name + ".db";
    for (int i = 2; fs::exists(free); ++i) free = Format("%s-%d.db", name, i);
    return free;
}

// SQLite has synced what is no longer in the log. The file itself isn't opened here: closing it would end its locks.
bool DatabaseFile::Sync() const {
    const std::string log = mPath + kParts[1];
    if (std::error_code none; !fs::exists(log, none) || ::Sync(log)) return true;
    LogError(log + " can't be synced");
    return false;
}

bool DatabaseFile::SetAside() const {
    const std::string name = NameAside();
    try {
        mDatabase->Run("VACUUM INTO ?", name);
        return true;
    } catch (const DatabaseError& error) {
        LogError(std::string("The store can't be set aside: ") + error.what());
        std::error_code none;
        fs::remove(name, none);
        return false;
    }
}
