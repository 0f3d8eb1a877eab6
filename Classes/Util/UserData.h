// What belongs to a save slot, kept in the store under the value's name and the slot's prefix. Values that belong to no
// slot (language, volumes) go to the Store directly.
//
// JSON objects can be stored scrambled; since a scrambled text never begins with "{", plain ones still read. What is
// written answers as the Store does: false when the disk refuses it. So does what is read: a lost value is an error.
#pragma once
#include <cstdint>
#include <string>

// What a slot holds beside the sections of its town. The words are those of stored towns.
namespace SlotKey {

inline constexpr const char* Founded = "Init";  // set once there is a town
inline constexpr const char* StorySeen = "Story";
inline constexpr const char* Base = "base";  // the town's first section: its name, its purse and much more
inline constexpr const char* Achievements = "archievementIds";
inline constexpr const char* Heroes = "ids";
inline constexpr const char* Fights = "battle";

inline constexpr const char* LivedUntil = "lastServerTime";
inline constexpr const char* PlayedSince = "delOfflineTime";  // by older games
inline constexpr const char* Unlived = "offlineTime";         // seconds of absences

inline constexpr const char* TimedCard = "VIP1";           // until when it lasts
inline constexpr const char* LastingCard = "VIP2";         // since when
inline constexpr const char* VaultExpansions = "SJ33001";  // how many

inline constexpr const char* GalasHeld = "tv3";         // this month
inline constexpr const char* GalaVisitors = "tv6";      // so many percent more come next
inline constexpr const char* HeroPlaces = "extra";      // beside those of the town hall
inline constexpr const char* GrantedPlaces = "extra1";  // some of them
inline constexpr const char* MoreGrantedPlaces = "extra2";
inline constexpr const char* AchievementsCounted = "cj";  // anew, for this version of them

inline constexpr const char* LastRecipe = "lastFid";      // its number in the collection book
inline constexpr const char* LastLand = "lastOfflineId";  // that was explored
inline constexpr const char* HelpSeen = "showFlag";       // a bit for each building
inline constexpr const char* VersionShared = "sv";
inline constexpr const char* LastUpload = "ldu";  // on the server's clock, as the next one
inline constexpr const char* NextDownload = "ldt";

// How often a product of the diamond shop was bought.
inline std::string Bought(int product) {
    return "SJ" + std::to_string(product);
}
// Set once that chapter of the tutorial was told.
inline std::string Chapter(int chapter) {
    return "YD" + std::to_string(chapter);
}

}  // namespace SlotKey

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
