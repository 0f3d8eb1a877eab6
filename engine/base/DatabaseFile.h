// A database that must not get lost. It belongs to this process from the first look at it until the end. A new file
// takes its place only when it is whole, closed and synced; when the process dies before, the next start goes on.
//
// A damaged file is set aside under a name that says so, and a new one begins with all that can still be read.
#pragma once
#include <memory>
#include <string>

#include "Database.h"
#include "FileLock.h"

class DatabaseFile {
public:
    // What stands in it. Whoever keeps something in such a file says how all of it is read and written.
    class Content {
    public:
        virtual ~Content() = default;
        virtual void Read(Database& file) = 0;        // raises a DatabaseDamaged when it isn't what was written
        virtual void Salvage(Database& damaged) = 0;  // adds what can still be read
        virtual void Settle(const std::string& /*keptAs*/) {}  // has the last word before that is written anew
        virtual bool IsEmpty(Database& file) const = 0;
        virtual void Write(Database& anew) const = 0;  // the tables, then what there is
    };
    DatabaseFile(const std::string& path, Content& content);  // empty path: in memory

    Database& operator*() const { return *mDatabase; }
    Database* operator->() const { return mDatabase.get(); }
    bool Sync() const;      // whether all that was written would outlive a power cut
    bool SetAside() const;  // keeps a copy of it as it is; false when the disk refuses it

    // The damaged file whose place this one has taken; the name is empty when all was well.
    struct Accident {
        std::string keptAs;
        bool allLost = false;
    };
    const Accident& Damage() const { return mDamage; }

private:
    void Open(Content& content);
    void Rescue(Content& content);
    void PutInPlace();
    std::string NameAside() const;

    std::string mPath;
    std::unique_ptr<FileLock> mLock;
    std::unique_ptr<Database> mDatabase;
    Accident mDamage;
};
