// The file behind the store: values by key, each with a digest. All of it is read and checked when it is opened.
//
// A damaged file is set aside under a name that says so. A new one takes its place, with everything that can still be
// read; the other values are known as lost there, so that nobody takes them for missing.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "Database.h"

struct StoredValue {
    Database::Value value;  // null: there is none
    bool lost = false;      // there was one, which can't be read any more
    bool IsNothing() const { return !lost && !value.IsInt() && !value.IsText(); }
};
using StoredValues = std::map<std::string, StoredValue, std::less<>>;

// Opens any database. One of which nothing can be read is moved aside, and a new one opened in its place: then the
// answer is the name of the old one, else it is empty.
std::string OpenOrBeginAnew(const std::string& path, const std::function<void(const std::string& path)>& open);

class NewerStore : public DatabaseError {
public:
    using DatabaseError::DatabaseError;
};

class StoreFile {
public:
    // Raise the version when a town keeps something that the game before would lose: that one then refuses the file.
    static constexpr int kVersion = 1;

    StoreFile(const std::string& path, StoredValues& values);

    // Of all values, those under these keys have changed. All of them arrive, or none.
    bool Write(const StoredValues& values, const std::set<std::string>& changed);
    bool SetAside();  // a copy of it as it is
    // The last damaged file that was opened with what could be read of it; empty when all have been well. Where a value
    // and its key are gone, nothing else tells of it.
    static const std::string& Rescued() { return sRescued; }

private:
    void Read(StoredValues& values);
    void Rescue();

    static inline std::string sRescued;
    std::string mPath;
    std::unique_ptr<Database> mDatabase;
    bool mIsOlder = false;  // until it is written to
};
