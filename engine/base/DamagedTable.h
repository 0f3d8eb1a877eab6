// What is left of a damaged table. The page that leads to its rows may be the damaged one, or lead elsewhere: so each
// page of the file is read as if it were that one, too.
#pragma once
#include <functional>
#include <string>

#include "Database.h"

// A row that can't be read hides none of the others. The same one may come several times; those that stand in their
// place come first. `sql` begins with the rowid and ends with a condition.
void ReadDamagedTable(Database& damaged, const std::string& table, const std::string& sql,
                      const std::function<void(Database::Row)>& use);
