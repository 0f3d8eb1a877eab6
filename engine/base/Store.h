// What the game keeps between two starts: whole numbers and texts by key. A written value can be read at once and
// outlives the process, however it ends. Until a file is opened everything stays in memory, as tests like it.
#pragma once
#include <string>
#include <string_view>

#include "Database.h"

namespace Store {

void Open(const std::string& path);  // empty: a new store in memory. Raises a DatabaseError when that is no store

int GetInt(std::string_view key, int otherwise);
std::string GetText(std::string_view key, std::string_view otherwise = {});
void SetInt(std::string_view key, int value);
void SetText(std::string_view key, std::string_view value);
void Remove(std::string_view key);

// Everything stored while it lives counts as one write: all of it or nothing. End tells which.
class Batch : public Database::Batch {
public:
    Batch();
};

}  // namespace Store
