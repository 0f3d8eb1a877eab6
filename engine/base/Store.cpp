// Values wait in memory until the outermost batch ends, and then go to the file in one transaction.
#include "Store.h"

#include <exception>
#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "Log.h"

namespace Store {
namespace {

using Value = Database::Value;

struct Change {
    std::string key;
    std::optional<Value> before;  // what waited under this key
};

std::unique_ptr<Database> opened;
std::map<std::string, Value, std::less<>> waiting;  // null: to be removed
std::vector<Change> changes;                        // to what waits, since the outermost batch began
int batches = 0;

std::unique_ptr<Database> OpenDatabase(const std::string& path) {
    auto database = std::make_unique<Database>(path);
    database->Run("CREATE TABLE IF NOT EXISTS store (key TEXT PRIMARY KEY, value)");
    return database;
}

Database& File() {
    if (!opened) opened = OpenDatabase("");
    return *opened;
}

void LogProblem(const DatabaseError& error) {
    LogError(std::string("The store failed: ") + error.what());
}

Value Get(std::string_view key) {
    if (const auto newer = waiting.find(key); newer != waiting.end()) return newer->second;
    try {
        const auto rows = File().Run("SELECT value FROM store WHERE key = ?", key);
        return rows.empty() ? Value() : rows[0][0];
    } catch (const DatabaseError& error) {
        LogProblem(error);
        return {};
    }
}

bool Set(std::string_view key, Value value) {
    Batch batch;
    const auto [place, added] = waiting.try_emplace(std::string(key));
    Value before = std::exchange(place->second, std::move(value));
    changes.push_back({place->first, added ? std::nullopt : std::optional(std::move(before))});
    return batch.End();
}

void Undo(std::size_t first) {
    for (; changes.size() > first; changes.pop_back()) {
        auto& [key, before] = changes.back();
        if (before)
            waiting[key] = *std::move(before);
        else
            waiting.erase(key);
    }
}

bool WriteWaiting() {
    try {
        Database::Batch write(File());
        for (const auto& [key, value] : waiting) {
            if (value.IsInt() || value.IsText())
                File().Run("INSERT INTO store VALUES (?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value",
                           key, value);
            else
                File().Run("DELETE FROM store WHERE key = ?", key);
        }
        return write.End();
    } catch (const DatabaseError& error) {
        LogProblem(error);
        return false;
    }
}

}  // namespace

void Open(const std::string& path) {
    waiting.clear();
    opened.reset();
    opened = OpenDatabase(path);
}

int GetInt(std::string_view key, int otherwise) {
    const Value value = Get(key);
    return value.IsInt() ? static_cast<int>(value.Int()) : otherwise;
}

std::string GetText(std::string_view key, std::string_view otherwise) {
    const Value value = Get(key);
    return value.IsText() ? value.Text() : std::string(otherwise);
}

bool SetInt(std::string_view key, int value) {
    return Set(key, value);
}

bool SetText(std::string_view key, std::string_view value) {
    return Set(key, value);
}

bool Remove(std::string_view key) {
    return Set(key, {});
}

Batch::Batch(Refused refused) : mRefused(refused), mFirst(changes.size()), mExceptions(std::uncaught_exceptions()) {
    ++batches;
}

bool Batch::End() {
    if (!std::exchange(mOpen, false)) return false;
    const bool whole = std::uncaught_exceptions() <= mExceptions;
    if (!whole) Undo(mFirst);
    if (--batches > 0) return whole;
    const bool kept = changes.empty() || WriteWaiting();
    if (kept && !changes.empty()) waiting.clear();
    if (!kept && mRefused == Forget) Undo(0);
    changes.clear();
    return whole && kept;
}

}  // namespace Store
