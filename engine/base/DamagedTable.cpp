#include "DamagedTable.h"

void ReadPageByPage(Database& damaged, const std::string& table, const std::string& sql,
                    const std::function<void(Database::Row)>& use) {
    damaged.Run("PRAGMA synchronous = OFF");
    const std::int64_t pages = damaged.Run("PRAGMA page_count")[0][0].Int();
    for (std::int64_t page = 2; page <= pages; ++page)
        UpToDamage([&] {
            damaged.Run("PRAGMA writable_schema = ON");
            damaged.Run("UPDATE sqlite_schema SET rootpage = ? WHERE name = ?", page, table);
            damaged.Run("PRAGMA writable_schema = RESET");
            damaged.Read(sql, use);
        });
}
