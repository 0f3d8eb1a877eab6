#include "DamagedTable.h"

void ReadDamagedTable(Database& damaged, const std::string& table, const std::string& sql,
                      const std::function<void(Database::Row)>& use) {
    const auto readFromBothEnds = [&] {
        for (const char* order : {" ORDER BY rowid ASC", " ORDER BY rowid DESC"})
            if (UpToDamage([&] { damaged.Read(sql + order, use); })) return;
    };
    readFromBothEnds();
    bool isInOrder = false;
    UpToDamage([&] { isInOrder = damaged.Run("PRAGMA integrity_check(" + table + ")")[0][0].Text() == "ok"; });
    if (isInOrder) return;
    damaged.Run("PRAGMA synchronous = OFF");
    const std::int64_t pages = damaged.Run("PRAGMA page_count")[0][0].Int();
    for (std::int64_t page = 2; page <= pages; ++page)
        UpToDamage([&] {
            damaged.Run("PRAGMA writable_schema = ON");
            damaged.Run("UPDATE sqlite_schema SET rootpage = ? WHERE name = ?", page, table);
            damaged.Run("PRAGMA writable_schema = RESET");
            readFromBothEnds();
        });
}
