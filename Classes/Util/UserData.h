// What belongs to a save slot, kept in the store under the value's name and the slot's prefix. Values that belong to no
// slot (language, volumes) go to the Store directly.
//
// JSON objects can be stored scrambled; since a scrambled text never begins with "{", plain ones still read. What is
// written answers as the Store does: false when the disk refuses it. So does what is read: a lost value is an error.
#pragma once
#include <cstdint>
#include <string>

class UserData {
public:
    static int s_archiveIndex;  // the open slot: 0, 1 or 2

    static std::string MakeingNewKey(const char* name);
    static bool SetIntValue(const char* name, std::int64_t value);
    static int GetIntValue(const char* name, int defaultValue);
    static std::int64_t GetLongValue(const char* name, std::int64_t defaultValue);  // a time, for one
    static bool SetStringValue(const char* name, const std::string& value, bool scrambled);
    static std::string GetStringValue(const char* name, const std::string& defaultValue, bool scrambled);
    static bool deleteValueForKey(const char* name);

    // Marks the end of a save. Every value is in the store by then; a Store::Batch around them makes them one write.
    static void Save() {}

    static int ArchiveIndex() { return s_archiveIndex; }
    static bool LoadArchive(int slot, const std::string& name);  // opens the slot; the name isn't used
    static bool SaveArchive(int, const std::string&) { return true; }
};

// The open slot's values without scrambling.
class ENCRY {
public:
    static bool SetIntValue(const char* name, std::int64_t value) { return UserData::SetIntValue(name, value); }
    static std::int64_t GetIntValue(const char* name, std::int64_t defaultValue) {
        return UserData::GetIntValue(name, defaultValue);
    }
    static bool SetStringValue(const char* name, const std::string& value) {
        return UserData::SetStringValue(name, value, false);
    }
    static std::string GetStringValue(const char* name, const std::string& defaultValue) {
        return UserData::GetStringValue(name, defaultValue, false);
    }
    static bool deleteValueForKey(const char* name) { return UserData::deleteValueForKey(name); }
};

// A value of any slot, whichever is open.
namespace Helper {
std::string MakeSlotKey(const char* name, int slot);
int GetIntData(const char* name, int slot, int defaultValue);
std::int64_t GetLongData(const char* name, int slot, std::int64_t defaultValue);
bool SetIntData(const char* name, int slot, std::int64_t value);
std::string GetStringData(const char* name, int slot);  // scrambled or not
}  // namespace Helper
