// The page that leads to all rows of a table may be the damaged one. Then each page of the file is read as if it were
// that one.
#pragma once
#include <functional>
#include <string>

#include "Database.h"

void ReadPageByPage(Database& damaged, const std::string& table, const std::string& sql,
                    const std::function<void(Database::Row)>& use);
