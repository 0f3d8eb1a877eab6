#include "Store.h"

#include "Log.h"

namespace Store {
namespace {

std::unique_ptr<Database> opened;

std::unique_ptr<Database> OpenDatabase(const std::string& path) {
    auto database = std::make_unique<Database>(path);
    database->Run("CREATE TABLE IF NOT EXISTS store (key TEXT PRIMARY KEY, value)");
    return database;
}

Database& File() {
    if (!opened) opened = OpenDatabase("");
    return *opened;
}

template <class... Values>
std::vector<Database::Row> Run(std::string_view sql, const Values&... values) {
    try {
        return File().Run(sql, values...);
    } catch (const DatabaseError& error) {
        LogError(std::string("The store failed: ") + error.what());
        return {};
    }
}

Database::Value Get(std::string_view key) {
    const auto rows = Run("SELECT value FROM store WHERE key = ?", key);
    return rows.empty() ? Database::Value() : rows[0][0];
}

void Set(std::string_view key, const Database::Value& value) {
    Run("INSERT INTO store VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value", key, value);
}

}  // namespace

void Open(const std::string& path) {
    opened.reset();
    opened = OpenDatabase(path);
}

int GetInt(std::string_view key, int otherwise) {
    const Database::Value value = Get(key);
    return value.IsInt() ? static_cast<int>(value.Int()) : otherwise;
}

std::string GetText(std::string_view key, std::string_view otherwise) {
    const Database::Value value = Get(key);
    return value.IsText() ? value.Text() : std::string(otherwise);
}

void SetInt(std::string_view key, int value) {
    Set(key, value);
}

void SetText(std::string_view key, std::string_view value) {
    Set(key, value);
}

void Remove(std::string_view key) {
    Run("DELETE FROM store WHERE key = ?", key);
}

Batch::Batch() : Database::Batch(File()) {}

}  // namespace Store
