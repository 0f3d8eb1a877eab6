#include "ServerRecords.h"

#include "DamagedTable.h"

namespace {

struct Table {
    std::string name, columns, definition;

    std::string Digest() const { return "digest('" + name + "', " + columns + ")"; }
    std::string Create() const {
        return "CREATE TABLE " + name + " (row_digest AS (" + Digest() + ") STORED, " + definition + ")";
    }
};

// A table that a file doesn't have yet is added to it. One that changes needs a new name.
const Table kTables[] = {
    {"users", "id, device", "id INTEGER PRIMARY KEY, device TEXT UNIQUE"},
    {"secrets", "user, digest, used", "user INTEGER PRIMARY KEY, digest, used"},
    {"transfers", "user, code, password, towns", "user INTEGER PRIMARY KEY, code TEXT UNIQUE, password, towns"},
    {"fetched", "user, code", "user, code, PRIMARY KEY (user, code)"},
    {"wrong_passwords", "code, count, last", "code TEXT PRIMARY KEY, count, last"},
    {"states", "user, state, value", "user, state, value, PRIMARY KEY (user, state)"},
    {"orders", "id, user, product, archive, time, paid, claimed",
     "id TEXT PRIMARY KEY, user, product, archive, time, paid, claimed"},
    {"redeemed", "user, code, award", "user, code, award, PRIMARY KEY (user, code)"},
    {"towns", "user, name", "user INTEGER PRIMARY KEY, name"},
    {"friends", "user, friend", "user, friend, PRIMARY KEY (user, friend)"},
    {"visits", "id, host, home, hero", "id TEXT PRIMARY KEY, host, home, hero"},
    {"archives", "user, number, created, data, day", "user, number, created, data, day, PRIMARY KEY (user, number)"},
};

// The oldest files have no digests.
void AddDigests(Database& file, const Table& table) {
    file.Run("ALTER TABLE " + table.name + " RENAME TO oldest");
    file.Run(table.Create());
    file.Run("INSERT INTO " + table.name + " SELECT " + table.columns + " FROM oldest");
    file.Run("DROP TABLE oldest");
}

}  // namespace

DatabaseFile ServerRecords::In(const std::string& path) {
    ServerRecords records;
    return DatabaseFile(path, records);
}

void ServerRecords::Read(Database& file) {
    if (const std::string problem = file.Run("PRAGMA integrity_check(1)")[0][0].Text(); problem != "ok")
        throw DatabaseDamaged(problem);
    std::map<std::string, std::string> found;
    for (const auto& row : file.Run("SELECT name, sql FROM sqlite_schema WHERE type = 'table'"))
        found[row[0].Text()] = row[1].Text();

    bool isOldest = false;
    Database::Batch whole(file);
    for (const Table& table : kTables) {
        const auto stored = found.extract(table.name);
        if (!stored) {
            file.Run(table.Create());
        } else if (stored.mapped().find("row_digest") == std::string::npos) {
            AddDigests(file, table);
            isOldest = true;
        } else if (stored.mapped() != table.Create() ||
                   !file.Run("SELECT 1 FROM " + table.name + " WHERE row_digest IS NOT " + table.Digest() + " LIMIT 1")
                        .empty()) {
            throw DatabaseDamaged(table.name + " has changed");
        }
    }
    if (!found.empty()) throw DatabaseDamaged(found.begin()->first + " is unknown");
    if (whole.End() && isOldest) file.Run("VACUUM");  // now its pages lie as in a new one
}

// Each table is read from either end up to the damage, and where there is some, page by page.
void ServerRecords::Salvage(Database& damaged) {
    for (const Table& table : kTables) {
        const std::string read = "SELECT rowid, " + table.columns + " FROM " + table.name +
                                 " NOT INDEXED WHERE row_digest = " + table.Digest();
        const auto take = [&](Database::Row row) {
            const std::int64_t number = row[0].Int();
            row.erase(row.begin());
            mSalvaged[table.name].try_emplace(number, std::move(row));
        };
        bool isWhole = false;
        for (const char* order : {"ASC", "DESC"})
            UpToDamage([&] {
                damaged.Read(read + " ORDER BY rowid " + order, take);
                isWhole = true;
            });
        if (!isWhole) ReadPageByPage(damaged, table.name, read, take);
    }
}

bool ServerRecords::IsEmpty(Database& file) const {
    return file.Run("SELECT 1 FROM users").empty();
}

void ServerRecords::Write(Database& anew) const {
    for (const Table& table : kTables) anew.Run(table.Create());  // all of them first: so each begins at the same page
    for (const Table& table : kTables) {
        const auto rows = mSalvaged.find(table.name);
        if (rows == mSalvaged.end()) continue;
        std::string places;
        for (std::size_t i = 0; i < rows->second.begin()->second.size(); ++i) places += i ? ", ?" : "?";
        for (const auto& [number, row] : rows->second)
            anew.Run("INSERT OR IGNORE INTO " + table.name + " VALUES (" + places + ")", row);
    }
}
