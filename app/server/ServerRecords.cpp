#include "ServerRecords.h"

#include "DamagedTable.h"
#include "Log.h"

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
    {"numbers", "number, device", "number PRIMARY KEY, device", "device"},
    {"sent", "code, number", "code, number, PRIMARY KEY (code, number)"},
};

// What an older file doesn't have yet, or a damaged one has lost, but other tables still know. So each player stands in
// two of them, and a number that anybody has heard of is never given to somebody else.
const char* const kDerived[] = {
    "INSERT OR IGNORE INTO users SELECT number, device FROM numbers WHERE device IS NOT NULL ORDER BY rowid",
    "INSERT OR IGNORE INTO numbers SELECT id, device FROM users WHERE device NOT IN (SELECT device FROM numbers WHERE "
    "device IS NOT NULL)",
    "INSERT OR IGNORE INTO sent SELECT code, number FROM transfers JOIN users ON id = user JOIN numbers USING (device) "
    "WHERE code NOT IN (SELECT code FROM sent)",
    "INSERT OR IGNORE INTO users SELECT user, NULL FROM (SELECT user FROM secrets UNION SELECT user FROM transfers "
    "UNION SELECT user FROM fetched UNION SELECT user FROM states UNION SELECT user FROM orders UNION SELECT user FROM "
    "redeemed UNION SELECT user FROM archives) WHERE user > 0",
    "INSERT OR IGNORE INTO numbers SELECT user, NULL FROM (SELECT user FROM towns UNION SELECT user FROM friends UNION "
    "SELECT friend FROM friends UNION SELECT home FROM visits UNION SELECT host FROM visits UNION SELECT number FROM "
    "sent) WHERE user > 0",
};

// Each table has to lie where a new file has it, as it is looked for there after damage. The file keeps this number
// once they do.
std::int64_t Order(Database& file) {
    std::string tables;
    for (const Table& table : kTables) tables += table.Create();
    return file.Run("SELECT digest(?) & 0x7fffffff", tables)[0][0].Int();
}

void PutInOrder(Database& file) {
    file.Run("PRAGMA user_version = " + std::to_string(Order(file)));
}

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
    Database::Batch whole(file);
    file.Run("DROP TABLE IF EXISTS moved");  // of an older file
    const auto stored = file.Run("SELECT name, sql FROM sqlite_schema WHERE type = 'table' ORDER BY rowid");
    std::map<std::string, std::string> found;
    for (const auto& row : stored) found[row[0].Text()] = row[1].Text();

    // The oldest files have no digests, and others lack some tables. From the first such table on, all are made anew.
    bool isOlder = false;
    std::size_t place = 0;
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
    if (isOlder || !mSalvaged.empty())
        for (const char* derived : kDerived) file.Run(derived);
    if (!whole.End() || file.Run("PRAGMA user_version")[0][0].Int() == Order(file)) return;
    // VACUUM writes all of it into the log, which would keep that size, and take the room that others need.
    const auto emptyLog = [&file] { file.Run("PRAGMA wal_checkpoint(TRUNCATE)"); };
    emptyLog();
    try {
        file.Run("VACUUM");
        PutInOrder(file);
    } catch (const DiskError&) {
        LogNote("The game server's file is put in order once the disk has as much free space as the file is large.");
    }
    emptyLog();
}

void ServerRecords::Salvage(Database& damaged) {
    for (const Table& table : kTables) {
        const std::string read = "SELECT rowid, " + table.columns + " FROM " + table.name +
                                 " NOT INDEXED WHERE row_digest = " + table.Digest();
        ReadDamagedTable(damaged, table.name, read, [&](Database::Row row) {
            const std::int64_t number = row[0].Int();
            row.erase(row.begin());
            mSalvaged[table.name].try_emplace(number, std::move(row));
        });
    }
}

bool ServerRecords::IsEmpty(Database& file) const {
    return file.Run("SELECT 1 FROM users").empty();
}

void ServerRecords::Write(Database& anew) const {
    for (const Table& table : kTables) anew.Run(table.Create());  // all of them first: so each begins at the same page
    PutInOrder(anew);
    for (const Table& table : kTables) {
        const auto rows = mSalvaged.find(table.name);
        if (rows == mSalvaged.end()) continue;
        std::string places;
        for (std::size_t i = 0; i < rows->second.begin()->second.size(); ++i) places += i ? ", ?" : "?";
        for (const auto& [number, row] : rows->second)
            anew.Run("INSERT OR IGNORE INTO " + table.name + " VALUES (" + places + ")", row);
    }
}
