// The log beside a database, which holds the last writes of a process that was killed. SQLite takes them over up to the
// first damage and says nothing about the rest.
#pragma once
#include <string>

bool IsLogDamaged(const std::string& path);  // whether more was written there than SQLite will find
