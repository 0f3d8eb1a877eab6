#include "ServerRecords.h"

#include "DamagedTable.h"

namespace {

struct Table {
    std::string name, columns, definition, sought = {};  // a column by which its rows are looked for, beside their key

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
     "id TEXT PRIMARY KEY, user, product, archive, time, paid, claimed", "user"},
    {"redeemed", "user, code, award", "user, code, award, PRIMARY KEY (user, code)"},
    {"towns", "user, name", "user INTEGER PRIMARY KEY, name"},
    {"friends", "user, friend", "user, friend, PRIMARY KEY (user, friend)", "friend"},
    {"visits", "id, host, home, hero", "id TEXT PRIMARY KEY, host, home, hero", "host"},
    {"archives", "user, number, created, data, day", "user, number, created, data, day, PRIMARY KEY (user, number)"},
    {"moved", "user, now", "user INTEGER PRIMARY KEY, now"},
};

void Renew(Database& file, const Table& table) {
    file.Run("ALTER TABLE " + table.name + " RENAME TO older");
    file.Run(table.Create());
    file.Run("INSERT INTO " + table.name + " SELECT " + table.columns + " FROM older ORDER BY rowid");
    file.Run("DROP TABLE older");
}

}  // namespace

DatabaseFile ServerRecords::In(const std::string& path) {
    ServerRecords records;
    return DatabaseFile(path, records);
}

void ServerRecords::Read(Database& file) {
    if (const std::string problem = file.Run("PRAGMA integrity_check(1)")[0][0].Text(); problem != "ok")
        throw DatabaseDamaged(problem);
    const auto stored = file.Run("SELECT name, sql FROM sqlite_schema WHERE type = 'table' ORDER BY rowid");
    std::map<std::string, std::string> found;
    for (const auto& row : stored) found[row[0].Text()] = row[1].Text();

    // The oldest files have no digests, and others lack some tables. From the first such table on, all are made anew,
    // as each has to lie where a new file has it: there it is looked for after damage.
    bool isOlder = false;
    std::size_t place = 0;
    Database::Batch whole(file);
    for (const Table& table : kTables) {
        const auto known = found.extract(table.name);
        const bool hasDigests = known && known.mapped().find("row_digest") != std::string::npos;
        if (hasDigests &&
            (known.mapped() != table.Create() ||
             !file.Run("SELECT 1 FROM " + table.name + " WHERE row_digest IS NOT " + table.Digest() + " LIMIT 1")
                  .empty()))
            throw DatabaseDamaged(table.name + " has changed");
        isOlder = isOlder || !hasDigests || stored[place++][0].Text() != table.name;
        if (isOlder) known ? Renew(file, table) : void(file.Run(table.Create()));
    }
    if (!found.empty()) throw DatabaseDamaged(found.begin()->first + " is unknown");
    for (const Table& table : kTables)
        if (!table.sought.empty())
            file.Run("CREATE INDEX IF NOT EXISTS " + table.name + "_by_" + table.sought + " ON " + table.name + " (" +
                     table.sought + ")");
    if (whole.End() && isOlder) file.Run("VACUUM");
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
