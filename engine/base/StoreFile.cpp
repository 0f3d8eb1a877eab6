/*
 * Reads the whole table into a map when a store is opened, and afterwards writes only the rows
 * whose keys have changed. Values is what DatabaseFile is given to work with: one side reads and
 * checks a file, the other gathers what is left of a damaged one, lets the game settle the gaps
 * and fills a new file. All of it works on the caller's map. StoreFile remembers whether the file
 * has the oldest form, and its first write turns such a file into the present one.
 */
#include "StoreFile.h"

#include "DamagedTable.h"
#include "Log.h"

namespace {

// Read compares these texts with the one SQLite keeps in the file, so even another space between
// the brackets would make existing files count as damaged. Adding the column to the oldest table
// gives exactly the newer text.
constexpr const char* kTable = "CREATE TABLE store (key TEXT PRIMARY KEY, value, digest)";
constexpr const char* kOldestTable = "CREATE TABLE store (key TEXT PRIMARY KEY, value)";
// A lost value is a null without a digest. The oldest files have no digests at all.
constexpr const char* kWrite =
    "INSERT INTO store VALUES (?1, ?2, CASE WHEN ?2 IS NOT NULL THEN digest(?1, ?2) END) ON CONFLICT (key) DO UPDATE "
    "SET value = excluded.value, digest = excluded.digest";
const std::string kRead = "SELECT rowid, key, value, digest = digest(key, value) FROM store ";
const std::string kReadOldest = "SELECT rowid, key, value, NULL FROM store ";

// The fourth column is 1 when the digest fits and 0 when it doesn't. It is null when there is no
// digest to compare: then a number or a text is taken as it stands, and a null is the mark of a
// lost value.
StoredValue ValueIn(const Database::Row& row) {
    const auto& [key, value, isAsWritten] = std::tie(row[1], row[2], row[3]);
    const bool isSound = isAsWritten.IsInt() ? isAsWritten.Int() == 1 : value.IsInt() || value.IsText();
    return isSound ? StoredValue{value} : StoredValue{{}, true};
}

void Put(Database& file, const std::string& key, const StoredValue& stored) {
    if (stored.IsNothing())
        file.Run("DELETE FROM store WHERE key = ?", key);
    else
        file.Run(kWrite, key, stored.value);
}

// The version stands there twice: so a damaged one isn't taken for that of a newer game.
void Prepare(Database& file) {
    // Only for an empty file or one of the oldest form, because a column that is already there
    // can't be added again.
    const bool isOldest = !file.Run("SELECT 1 FROM sqlite_schema").empty();
    file.Run(isOldest ? "ALTER TABLE store ADD COLUMN digest" : kTable);
    for (const std::string place : {"user_version", "application_id"})
        file.Run("PRAGMA " + place + " = " + std::to_string(StoreFile::kVersion));
}

struct Values : DatabaseFile::Content {
    Values(StoredValues& all, const StoreFile::Settle& rescued) : values(all), settle(rescued) {}

    void Read(Database& file) override {
        values.clear();
        const auto number = [&file](const char* sql) { return file.Run(sql)[0][0].Int(); };
        const std::int64_t version = number("PRAGMA user_version");
        // Asked before the table is looked at, which may be another one in a newer file. With 2 in
        // both places the file is refused as newer; with 2 and 1 it goes on and counts as damaged
        // below.
        if (version > StoreFile::kVersion && version == number("PRAGMA application_id"))
            throw NewerStore("a newer version of the game has written it");
        isOlder = version == 0;
        if (const std::string problem = file.Run("PRAGMA integrity_check(1)")[0][0].Text(); problem != "ok")
            throw DatabaseDamaged(problem);
        if (isOlder && file.Run("SELECT 1 FROM sqlite_schema").empty()) return;  // nothing was ever written to it
        const auto table =
            file.Run("SELECT sql FROM sqlite_schema WHERE type = 'table' AND name = 'store' AND tbl_name = 'store'");
        if (version < 0 || version > StoreFile::kVersion || table.empty() ||
            table[0][0].Text() != (isOlder ? kOldestTable : kTable))
            throw DatabaseDamaged("this is no store");
        file.Read(isOlder ? kReadOldest : kRead, [&](const Database::Row& row) {
            StoredValue value = ValueIn(row);
            // A digest that doesn't fit is new damage and ends the reading. A value already marked
            // as lost has no digest, passes, and stays lost.
            if (value.lost && row[3].IsInt()) throw DatabaseDamaged(row[1].Text() + " has changed");
            values[row[1].Text()] = std::move(value);
        });
    }

    // Each key stands in the file twice: beside its value, and with the number of that row in an index.
    void Salvage(Database& file) override {
        std::map<std::int64_t, std::string> keys;
        const auto readKeys = [&](const char* order) {
            return UpToDamage([&] {
                file.Read(std::string("SELECT rowid, key FROM store ORDER BY key ") + order,
                          [&](const Database::Row& row) { keys[row[0].Int()] = row[1].Text(); });
            });
        };
        // The second reading, from the other end, is only made when the first breaks off, and adds
        // the keys behind the damage.
        knowsKeys = (readKeys("ASC") || readKeys("DESC")) && !keys.empty();
        std::set<std::int64_t> found;
        // Goes through the table itself and not the index. Rows marked as lost are left out here,
        // and return as lost through their keys.
        ReadDamagedTable(file, "store", kRead + "NOT INDEXED WHERE value IS NOT NULL", [&](const Database::Row& row) {
            StoredValue value = ValueIn(row);
            if (value.lost) return;
            values.try_emplace(row[1].Text(), std::move(value));  // the first sound one counts
            found.insert(row[0].Int());
        });
        // What remains in `keys` has no readable value. With rows 1, 2 and 3 in the index and 1
        // and 3 found, the key of 2 is lost. A found row that the index didn't name shows that
        // other keys may be missing too.
        for (const std::int64_t number : found) knowsKeys &= keys.erase(number) > 0;
        for (const auto& [number, key] : keys) values.try_emplace(key, StoredValue{{}, true});
    }

    void Settle(const std::string& keptAs) override {
        if (settle) settle(keptAs, knowsKeys);
    }

    bool IsEmpty(Database&) const override { return values.empty(); }

    void Write(Database& anew) const override {
        Prepare(anew);
        for (const auto& [key, value] : values) Put(anew, key, value);
    }

    StoredValues& values;
    const StoreFile::Settle& settle;
    bool isOlder = false, knowsKeys = false;
};

}  // namespace

StoreFile::StoreFile(const std::string& path, StoredValues& all, const Settle& settle) {
    Values values(all, settle);
    mFile = std::make_unique<DatabaseFile>(path, values);
    mIsOlder = values.isOlder;
}

bool StoreFile::Write(const StoredValues& values, const std::set<std::string>& changed) {
    Database& file = **mFile;
    try {
        Database::Batch write(file);
        // The change of form and the first changes share one batch, and the flag falls only after
        // its end, so a refused one is tried again with the next write.
        if (mIsOlder) {
            Prepare(file);
            for (const auto& [key, value] : values) Put(file, key, value);
        }
        // Each key must be in `values`, a removed one as a nothing: otherwise `at` throws an error
        // that isn't caught here.
        for (const std::string& key : changed) Put(file, key, values.at(key));
        if (!write.End()) return false;
        mIsOlder = false;
        return true;
    } catch (const DatabaseError& error) {
        LogError(std::string("The store failed: ") + error.what());
        return false;
    }
}
