// The file behind the store: values by key, each with a digest. All of it is read and checked when it is opened.
//
// Of a damaged file, the values that can't be read any more are known as lost in the new one, so that nobody takes them
// for missing.
#pragma once
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

#include "DatabaseFile.h"

struct StoredValue {
    Database::Value value;  // null: there is none
    bool lost = false;      // there was one, which can't be read any more
    bool IsNothing() const { return !lost && !value.IsInt() && !value.IsText(); }
};
using StoredValues = std::map<std::string, StoredValue, std::less<>>;

class NewerStore : public DatabaseError {
public:
    using DatabaseError::DatabaseError;
};

class StoreFile {
public:
    // Raise the version when a town keeps something that the game before would lose: that one then refuses the file.
    static constexpr int kVersion = 1;

    // Called in a rescue, when the values hold all that can still be read and the new file isn't written yet.
    using Settle = std::function<void(const std::string& keptAs, bool knowsLostKeys)>;

    StoreFile(const std::string& path, StoredValues& values, const Settle& settle);

    // Of all values, those under these keys have changed. All of them arrive, or none.
    bool Write(const StoredValues& values, const std::set<std::string>& changed);
    const DatabaseFile& File() const { return *mFile; }

private:
    std::unique_ptr<DatabaseFile> mFile;
    bool mIsOlder = false;  // until it is written to
};
