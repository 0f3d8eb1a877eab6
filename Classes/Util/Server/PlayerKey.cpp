#include "PlayerKey.h"

#include <filesystem>
#include <fstream>

#include "Files.h"
#include "Log.h"
#include "Store.h"

namespace fs = std::filesystem;

static void KeepInFile(const std::string& secret) {
    const std::string unfinished = PlayerKey::file + "-unfinished";
    std::error_code error;
    std::ofstream(unfinished) << secret;
    if (ReadFile(unfinished) == secret) fs::rename(unfinished, PlayerKey::file, error);
    if (ReadFile(PlayerKey::file) != secret) LogError("The player's key can't be kept in " + PlayerKey::file);
}

KeyPair PlayerKey::Read() {
    constexpr const char* place = "playerKey";
    const std::string stored = Store::GetText(place), kept = ReadFile(file).value_or("");
    auto keys = KeyPair::From(stored);
    if (!keys) keys = KeyPair::From(kept);
    if (!keys) keys.emplace();
    if (stored != keys->Secret()) Store::SetText(place, keys->Secret());
    if (!file.empty() && kept != keys->Secret()) KeepInFile(keys->Secret());
    return *keys;
}
