// All values are in memory. What has changed goes to the file in one transaction when the outermost batch ends.
#include "Store.h"

#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "Log.h"
#include "Maths.h"
#include "StoreFile.h"

namespace Store {
namespace {

using Value = Database::Value;

struct Change {
    std::string key;
    StoredValue before;
};

std::unique_ptr<StoreFile> file;  // none: everything stays in memory
// A removed key stays here as a nothing until the next write has deleted its row.
StoredValues values;
// Each of these keys has an entry in `values`, which WriteChanges and StoreFile::Write rely on.
// They stay after a refused write and go along with the next.
std::set<std::string> unwritten;
std::vector<Change> changes;  // since the outermost batch began
std::vector<std::function<void()>> waiting;
int batches = 0;

const Value& Get(std::string_view key) {
    static const Value none;
    const auto found = values.find(key);
    if (found == values.end()) return none;
    if (found->second.lost) throw LostValue(std::string(key) + " can't be read any more");
    return found->second.value;
}

// The batch begins before the change is noted, so its Undo covers it. Alone it writes at once;
// inside another batch it leaves that to the outer one.
bool Set(std::string_view key, StoredValue value) {
    Batch batch;
    const auto place = values.try_emplace(std::string(key)).first;
    changes.push_back({place->first, std::exchange(place->second, std::move(value))});
    unwritten.insert(place->first);
    return batch.End();
}

bool WriteChanges() {
    if (file && !file->Write(values, unwritten)) return false;
    // Only those who wait need the change to outlive a power cut, so without them the sync is
    // spared.
    if (file && !waiting.empty() && !file->File().Sync()) return false;
    for (const std::string& key : std::exchange(unwritten, {}))
        if (const auto place = values.find(key); place->second.IsNothing()) values.erase(place);
    return true;
}

// What one of them can't do keeps nothing from the others.
void TellOthers() {
    // The list is taken out first: a call may store something or use OnceSafe, which would change
    // the list under the loop.
    for (const auto& then : std::exchange(waiting, {})) try {
            then();
        } catch (const std::exception& error) {
            LogError(std::string("Somebody could not be told of a change: ") + error.what());
        }
}

}  // namespace

void Open(const std::string& path, const StoreFile::Settle& settle) {
    file.reset();
    values.clear();
    unwritten.clear();
    waiting.clear();
    if (path.empty()) return;
    try {
        // `file` is still empty while `settle` runs, so what it stores stays in `values` and is
        // written with the rest of the new file.
        file = std::make_unique<StoreFile>(path, values, settle);
    } catch (...) {
        values.clear();
        throw;
    }
}

int GetInt(std::string_view key, int otherwise) {
    return Cut(static_cast<double>(GetLong(key, otherwise)));
}

std::int64_t GetLong(std::string_view key, std::int64_t otherwise) {
    const Value& value = Get(key);
    return value.IsInt() ? value.Int() : otherwise;
}

std::string GetText(std::string_view key, std::string_view otherwise) {
    const Value& value = Get(key);
    return value.IsText() ? value.Text() : std::string(otherwise);
}

bool SetInt(std::string_view key, std::int64_t value) {
    return Set(key, {value});
}

bool SetText(std::string_view key, std::string_view value) {
    return Set(key, {value});
}

bool Remove(std::string_view key) {
    return Set(key, {});
}

bool Lose(std::string_view key) {
    return Set(key, {{}, true});
}

std::vector<std::string> Keys(std::string_view start) {
    std::vector<std::string> keys;
    // The map is sorted, so keys with the same start stand side by side and the first other one
    // ends the search.
    for (auto at = values.lower_bound(start); at != values.end() && at->first.starts_with(start); ++at)
        if (!at->second.IsNothing()) keys.push_back(at->first);
    return keys;
}

std::vector<std::string> LostKeys() {
    std::vector<std::string> keys;
    for (const auto& [key, stored] : values)
        if (stored.lost) keys.push_back(key);
    return keys;
}

bool SetAside() {
    return !file || file->File().SetAside();
}

// The count of exceptions lets a batch that begins while one is already under way still end whole:
// 1 before and 1 after is fine, 0 before and 1 after is undone.
Batch::Batch(Refused refused)
    : mRefused(refused),
      mFirst(changes.size()),
      mFirstWaiting(waiting.size()),
      mExceptions(std::uncaught_exceptions()) {
    ++batches;
}

// Goes backwards, so that a key set from 1 to 2 to 3 gets 2 and then 1 again.
void Batch::Undo() const {
    for (; changes.size() > mFirst; changes.pop_back()) values[changes.back().key] = std::move(changes.back().before);
    waiting.resize(mFirstWaiting);
}

bool Batch::End() {
    if (!std::exchange(mOpen, false)) return false;
    const bool whole = std::uncaught_exceptions() <= mExceptions;
    if (!whole) Undo();
    // An inner batch leaves its changes in the list, as an outer one may still have to undo them.
    if (--batches > 0) return whole;
    const bool isNew = !changes.empty() || waiting.size() > mFirstWaiting;
    const bool kept = !isNew || WriteChanges();
    if (!kept && mRefused == Forget) Undo();
    changes.clear();
    // Comes last, when no batch is open and no change is noted, so that a call can begin a batch
    // of its own.
    if (isNew && kept) TellOthers();
    return whole && kept;
}

void OnceSafe(std::function<void()> then) {
    // Outside any batch this one is the outermost and syncs at once. With Remember, a refused call
    // stays in the list for a later write.
    const Batch batch(Batch::Remember);
    waiting.push_back(std::move(then));
}

}  // namespace Store
