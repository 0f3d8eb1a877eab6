#include "StoreFile.h"

#include <xxhash.h>

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "Clock.h"
#include "Format.h"
#include "Log.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kTable = "CREATE TABLE store (key TEXT PRIMARY KEY, value, digest)";
constexpr const char* kOldestTable = "CREATE TABLE store (key TEXT PRIMARY KEY, value)";
constexpr const char* kWrite =
    "INSERT INTO store VALUES (?, ?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value, digest = "
    "excluded.digest";

std::int64_t DigestOf(const std::string& key, const Database::Value& value) {
    const std::string text = value.IsInt() ? std::to_string(value.Int()) : value.Text();
    return static_cast<std::int64_t>(
        XXH3_64bits_withSeed(text.data(), text.size(), XXH3_64bits(key.data(), key.size())));
}

// From a row of key, value and digest. The oldest files have no digests, and a lost value is a null.
StoredValue ValueIn(const Database::Row& row) {
    const auto& [key, value, digest] = std::tie(row[0], row[1], row[2]);
    const bool isSound = digest.IsInt() ? digest.Int() == DigestOf(key.Text(), value) : value.IsInt() || value.IsText();
    return isSound ? StoredValue{value} : StoredValue{{}, true};
}

void Put(Database& file, const std::string& key, const StoredValue& stored) {
    if (stored.lost)
        file.Run(kWrite, key, Database::Value(), Database::Value());
    else if (stored.value.IsInt() || stored.value.IsText())
        file.Run(kWrite, key, stored.value, DigestOf(key, stored.value));
    else
        file.Run("DELETE FROM store WHERE key = ?", key);
}

void Prepare(Database& file) {
    const bool isNew = file.Run("SELECT sql FROM sqlite_schema").empty();
    file.Run(isNew ? kTable : "ALTER TABLE store ADD COLUMN digest");
    file.Run("PRAGMA user_version = " + std::to_string(StoreFile::kVersion));
}

std::string NameAside(const std::string& path) {
    const fs::path file(path);
    const std::string name =
        (file.parent_path() / file.stem()).string() + "-damaged" + Clock::Text(Clock::Seconds(), "-%Y%m%d-%H%M%S");
    std::string free = name + ".db";
    for (int i = 2; fs::exists(free); ++i) free = Format("%s-%d.db", name, i);
    return free;
}

// With the log of its last writes.
void Copy(const std::string& path, const std::string& to) {
    fs::copy_file(path, to, fs::copy_options::overwrite_existing);
    if (fs::exists(path + "-wal"))
        fs::copy_file(path + "-wal", to + "-wal", fs::copy_options::overwrite_existing);
    else
        fs::remove(to + "-wal");
}

void Remove(const std::string& path) {
    for (const char* part : {"", "-wal", "-shm"}) fs::remove(path + part);
}

// It only says where everything else begins, which is the same in each store.
void RenewFirstPage(const std::string& path) {
    constexpr int pageSize = 4096, sizeAt = 28;
    const std::string empty = path + "-empty";
    Remove(empty);
    {
        Database file(empty);
        Prepare(file);
    }
    std::string page(pageSize, '\0');
    std::ifstream(empty, std::ios::binary).read(page.data(), pageSize);
    Remove(empty);
    const auto pages = static_cast<std::uint32_t>(fs::file_size(path) / pageSize);
    for (int i = 0; i < 4; ++i) page[sizeAt + i] = static_cast<char>(pages >> (24 - 8 * i));
    std::fstream(path, std::ios::binary | std::ios::in | std::ios::out).write(page.data(), pageSize);
}

template <class Use>
void Try(Use read) {
    try {
        read();
    } catch (const DatabaseError&) {  // here is the damage
    }
}

void Take(StoredValues& found, const Database::Row& row) {
    if (StoredValue value = ValueIn(row); !value.lost) found[row[0].Text()] = std::move(value);
}

// Each key stands in the file twice: in an index, and beside its value. Both are read from either end up to the damage,
// so that one makes up for what the other lacks.
StoredValues ReadDamaged(Database& file) {
    StoredValues found;
    std::set<std::int64_t> rows;
    for (const std::string order : {"ASC", "DESC"}) {
        Try([&] {
            file.Read("SELECT rowid, key FROM store ORDER BY key " + order, [&](const Database::Row& row) {
                rows.insert(row[0].Int());
                found.try_emplace(row[1].Text(), StoredValue{{}, true});
            });
        });
        Try([&] {
            file.Read("SELECT rowid FROM store NOT INDEXED ORDER BY rowid " + order,
                      [&](const Database::Row& row) { rows.insert(row[0].Int()); });
        });
    }
    for (const std::int64_t number : rows)
        Try([&] {
            for (const auto& row : file.Run("SELECT key, value, digest FROM store NOT INDEXED WHERE rowid = ?", number))
                Take(found, row);
        });
    return found;
}

// The page that leads to all values may be the damaged one. Then each page of values is read as if it were that one.
void ReadPageByPage(Database& file, StoredValues& found) {
    file.Run("PRAGMA synchronous = OFF");
    const std::int64_t pages = file.Run("PRAGMA page_count")[0][0].Int();
    for (std::int64_t page = 2; page <= pages; ++page)
        Try([&] {
            file.Run("PRAGMA writable_schema = ON");
            file.Run("UPDATE sqlite_schema SET rootpage = ? WHERE name = 'store'", page);
            file.Run("PRAGMA writable_schema = RESET");
            file.Read("SELECT key, value, digest FROM store NOT INDEXED", [&](const Database::Row& row) {
                const auto place = found.find(row[0].Text());
                if (place == found.end() || place->second.lost) Take(found, row);
            });
        });
}

bool IsLost(const StoredValues::value_type& entry) {
    return entry.second.lost;
}

StoredValues ReadCopyOf(const std::string& path) {
    const std::string copy = path + "-copy";
    const std::unique_ptr<const std::string, decltype([](const std::string* name) { Remove(*name); })> guard(&copy);
    Copy(path, copy);
    RenewFirstPage(copy);
    Database file(copy);
    StoredValues found = ReadDamaged(file);
    if (found.empty() || std::ranges::any_of(found, IsLost)) ReadPageByPage(file, found);
    return found;
}

// The new file is complete under this name, whatever has happened since.
std::string NameOfRescued(const std::string& path) {
    return path + "-rescued";
}

void PutInPlace(const std::string& path) {
    if (!fs::exists(NameOfRescued(path))) return;
    fs::remove(path + "-wal");
    fs::rename(NameOfRescued(path), path);
}

}  // namespace

std::string OpenOrBeginAnew(const std::string& path, const std::function<void(const std::string& path)>& open) {
    try {
        open(path);
        return {};
    } catch (const DatabaseDamaged& damage) {
        LogError(path + " is damaged: " + damage.what());
    }
    try {
        const std::string aside = NameAside(path);
        fs::rename(path, aside);
        if (fs::exists(path + "-wal")) fs::rename(path + "-wal", aside + "-wal");
        LogError("It was set aside as " + aside);
        open(path);
        return aside;
    } catch (const fs::filesystem_error& error) {
        throw DatabaseError(error.what());
    }
}

StoreFile::StoreFile(const std::string& path, StoredValues& values) : mPath(path) {
    PutInPlace(path);
    try {
        Read(values);
    } catch (const DatabaseDamaged& damage) {
        LogError(path + " is damaged: " + damage.what());
        mDatabase.reset();
        Rescue();
        values.clear();
        Read(values);
    }
}

void StoreFile::Read(StoredValues& values) {
    mDatabase = std::make_unique<Database>(mPath);
    const std::int64_t version = mDatabase->Run("PRAGMA user_version")[0][0].Int();
    if (version > kVersion) throw NewerStore("a newer version of the game has written it");
    mIsOlder = version < kVersion;
    if (const std::string problem = mDatabase->Run("PRAGMA integrity_check(1)")[0][0].Text(); problem != "ok")
        throw DatabaseDamaged(problem);
    const auto table = mDatabase->Run("SELECT sql FROM sqlite_schema WHERE name = 'store'");
    if (table.empty()) return;
    if (table[0][0].Text() != (mIsOlder ? kOldestTable : kTable)) throw DatabaseDamaged("this is no store");
    mDatabase->Read(mIsOlder ? "SELECT key, value, NULL FROM store" : "SELECT key, value, digest FROM store",
                    [&](const Database::Row& row) {
                        StoredValue value = ValueIn(row);
                        if (value.lost && row[2].IsInt()) throw DatabaseDamaged(row[0].Text() + " has changed");
                        values[row[0].Text()] = std::move(value);
                    });
}

void StoreFile::Rescue() {
    try {
        const StoredValues found = ReadCopyOf(mPath);
        if (found.empty()) throw DatabaseDamaged("nothing of it can be read");

        const std::string aside = NameAside(mPath), unfinished = mPath + "-unfinished";
        Copy(mPath, aside);
        Remove(unfinished);
        {
            Database file(unfinished);
            Database::Batch all(file);
            Prepare(file);
            for (const auto& [key, value] : found) Put(file, key, value);
            if (!all.End()) throw DatabaseError("there is no room to rescue it");
        }
        fs::rename(unfinished, NameOfRescued(mPath));
        PutInPlace(mPath);
        sRescued = aside;
        LogError("It was set aside as " + aside);
    } catch (const fs::filesystem_error& error) {
        throw DatabaseError(error.what());
    }
}

bool StoreFile::Write(const StoredValues& values, const std::set<std::string>& changed) {
    try {
        Database::Batch write(*mDatabase);
        if (mIsOlder) {
            Prepare(*mDatabase);
            for (const auto& [key, value] : values) Put(*mDatabase, key, value);
        }
        for (const std::string& key : changed) Put(*mDatabase, key, values.at(key));
        if (!write.End()) return false;
        mIsOlder = false;
        return true;
    } catch (const DatabaseError& error) {
        LogError(std::string("The store failed: ") + error.what());
        return false;
    }
}

bool StoreFile::SetAside() {
    try {
        mDatabase->Run("VACUUM INTO ?", NameAside(mPath));
        return true;
    } catch (const DatabaseError& error) {
        LogError(std::string("The store can't be set aside: ") + error.what());
        return false;
    }
}
