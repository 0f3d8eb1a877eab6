/*
 * Stores and reads values under keys made of a name and a slot's prefix. The methods of UserData
 * use the open slot in s_archiveIndex, the functions of Helper take the slot as an argument, and
 * both get their keys from MakeSlotKey. Opening another slot moves no data: it only changes the
 * keys of later calls.
 */
#include "UserData.h"

#include "Store.h"
#include "ZLibHelper.h"

int UserData::s_archiveIndex = 0;

// "Init" stays "Init" in slot 0, and is "b_Init" in slot 1 and "c_Init" in slot 2. Any other slot
// gives an empty key.
std::string Helper::MakeSlotKey(const char* name, int slot) {
    switch (slot) {
        case 0:
            return name;
        case 1:
            return std::string("b_") + name;
        case 2:
            return std::string("c_") + name;
        default:
            return {};
    }
}

int Helper::GetIntData(const char* name, int slot, int defaultValue) {
    return Store::GetInt(MakeSlotKey(name, slot), defaultValue);
}

std::int64_t Helper::GetLongData(const char* name, int slot, std::int64_t defaultValue) {
    return Store::GetLong(MakeSlotKey(name, slot), defaultValue);
}

bool Helper::SetIntData(const char* name, int slot, std::int64_t value) {
    return Store::SetInt(MakeSlotKey(name, slot), value);
}

std::string Helper::GetStringData(const char* name, int slot) {
    std::string value = Store::GetText(MakeSlotKey(name, slot));
    if (!value.starts_with('{')) ZLibHelper::base64Decode(value);
    return value;
}

std::string UserData::MakeingNewKey(const char* name) {
    return Helper::MakeSlotKey(name, s_archiveIndex);
}

bool UserData::SetIntValue(const char* name, std::int64_t value) {
    return Store::SetInt(MakeingNewKey(name), value);
}

int UserData::GetIntValue(const char* name, int defaultValue) {
    return Store::GetInt(MakeingNewKey(name), defaultValue);
}

std::int64_t UserData::GetLongValue(const char* name, std::int64_t defaultValue) {
    return Store::GetLong(MakeingNewKey(name), defaultValue);
}

// Only a text that begins with "{" gets scrambled. "[1]" would be stored plain, yet decoded when
// it is read with `scrambled`, so that is for JSON objects only.
bool UserData::SetStringValue(const char* name, const std::string& value, bool scrambled) {
    std::string stored = value;
    if (scrambled && value.starts_with('{')) ZLibHelper::base64Encode(stored);
    return Store::SetText(MakeingNewKey(name), stored);
}

std::string UserData::GetStringValue(const char* name, const std::string& defaultValue, bool scrambled) {
    std::string value = Store::GetText(MakeingNewKey(name), defaultValue);
    // Base64 has no "{", so this letter marks a plain text; a default that begins with it comes
    // back unchanged.
    if (scrambled && !value.starts_with('{')) ZLibHelper::base64Decode(value);
    return value;
}

bool UserData::deleteValueForKey(const char* name) {
    return Store::Remove(MakeingNewKey(name));
}

bool UserData::LoadArchive(int slot, const std::string&) {
    s_archiveIndex = slot;
    // Written without a slot's prefix, as the choice belongs to no slot.
    Store::SetInt("lastArchiveID", slot);
    return true;
}
