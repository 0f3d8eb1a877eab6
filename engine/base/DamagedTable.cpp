/*
 * Reads a table in widening circles: from both ends, then row by row, then with each page of the
 * file as its root. Every row found goes straight to `use`, repeats included. The last step
 * rewrites the file's own schema and leaves it so.
 */
#include "DamagedTable.h"

#include <set>

using Row = Database::Row;

void ReadDamagedTable(Database& damaged, const std::string& table, const std::string& sql,
                      const std::function<void(Row)>& use) {
    const auto readFromBothEnds = [&](const std::string& rows, const std::function<void(Row)>& take) {
        return UpToDamage([&] { damaged.Read(rows + " ORDER BY rowid ASC", take); }) ||
               UpToDamage([&] { damaged.Read(rows + " ORDER BY rowid DESC", take); });
    };
    const auto readAll = [&] {
        std::set<std::int64_t> seen;
        std::vector<std::int64_t> between;
        const auto take = [&](Row row) {
            seen.insert(row[0].Int());
            use(std::move(row));
        };
        if (readFromBothEnds(sql, take)) return;
        // Finds rows between two damaged places. Rowids alone may be readable where a row's
        // contents aren't.
        readFromBothEnds("SELECT rowid FROM " + table + " NOT INDEXED", [&](const Row& row) {
            if (seen.insert(row[0].Int()).second) between.push_back(row[0].Int());
        });
        for (const std::int64_t number : between)
            UpToDamage([&] {
                // One query for each row, so that a failing one costs only itself.
                for (Row& row : damaged.Run(sql + " AND rowid = ?", number)) use(std::move(row));
            });
    };
    readAll();
    // Stays false when the check itself breaks off.
    bool isInOrder = false;
    UpToDamage([&] { isInOrder = damaged.Run("PRAGMA integrity_check(" + table + ")")[0][0].Text() == "ok"; });
    if (isInOrder) return;
    damaged.Run("PRAGMA synchronous = OFF");
    const std::int64_t pages = damaged.Run("PRAGMA page_count")[0][0].Int();
    // Page 1 holds the schema, so it can't be the table's root.
    for (std::int64_t page = 2; page <= pages; ++page)
        UpToDamage([&] {
            damaged.Run("PRAGMA writable_schema = ON");
            damaged.Run("UPDATE sqlite_schema SET rootpage = ? WHERE name = ?", page, table);
            // Makes SQLite load the schema again; otherwise the new root wouldn't be used.
            damaged.Run("PRAGMA writable_schema = RESET");
            readAll();
        });
}
