// What the game keeps between two starts: whole numbers and texts by key. A written value can be read at once and
// outlives the process, however it ends. Until a file is opened everything stays in memory, as tests like it.
//
// A value that was damaged on the disk is lost, not missing: who reads it gets an error, until it is set or removed.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "Database.h"

class LostValue : public DatabaseError {
public:
    using DatabaseError::DatabaseError;
};

namespace Store {

// An empty path: a new store in memory. Raises a DatabaseError when it can't be opened.
//
// A damaged file is kept under another name, and a new one begins with all that can still be read. What `settle` makes
// of that stands there from the beginning, however the process ends. When not even the keys of all lost values are
// known, only the game can tell what is missing: it may `Lose` that.
void Open(const std::string& path,
          const std::function<void(const std::string& keptAs, bool knowsLostKeys)>& settle = {});

int GetInt(std::string_view key, int otherwise);
std::int64_t GetLong(std::string_view key, std::int64_t otherwise);  // a time, for one
std::string GetText(std::string_view key, std::string_view otherwise = {});
// False when the disk refuses it, and the old value stays.
bool SetInt(std::string_view key, std::int64_t value);
bool SetText(std::string_view key, std::string_view value);
bool Remove(std::string_view key);
bool Lose(std::string_view key);  // it counts as damaged

std::vector<std::string> Keys(std::string_view start);  // of all values whose keys begin so, lost ones among them
std::vector<std::string> LostKeys();
bool SetAside();  // keeps a copy of the file beside it, as it is now; false when the disk refuses it

// Everything stored while it lives counts as one write: all of it, or nothing when an exception ends it or the disk is
// full. Batches nest: the outermost one goes to the disk, so only its End can tell that something was refused.
class Batch {
public:
    // What the disk refuses is forgotten, or else reads as stored and goes there with the next write. That is for
    // values that nobody would write again.
    enum Refused { Forget, Remember };
    explicit Batch(Refused refused = Forget);
    ~Batch() { End(); }
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;
    bool End();  // whether everything is kept; the destructor ends it too

private:
    void Undo() const;

    Refused mRefused;
    std::size_t mFirst, mFirstWaiting;  // among the changes, and among those who wait for them
    int mExceptions;
    bool mOpen = true;
};

// For what others are told of a change, such as a server: runs it once all that is stored by now would outlive a power
// cut. That is when the outermost batch ends, or later when the disk refuses it, or never when it is forgotten.
void OnceSafe(std::function<void()> then);

}  // namespace Store
