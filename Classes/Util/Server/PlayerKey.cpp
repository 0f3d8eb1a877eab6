/*
 * Settles which key pair stands for the player, taking the file's before the store's and making a
 * new one only when neither holds a readable key. Settle then brings both places in line through
 * Keep, and whatever has to give way in either is first put under a free name from NameAside.
 */
#include "PlayerKey.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "Files.h"
#include "Log.h"
#include "Store.h"

namespace fs = std::filesystem;

// The secret goes to a second file and is read back before the rename, so a failed write leaves
// the old content of path whole. Success means that path itself reads as the secret.
static bool Keep(const std::string& secret, const std::string& path) {
    const std::string unfinished = PlayerKey::file + "-unfinished";
    std::error_code error;
    CloseToOthers(unfinished);
    std::ofstream(unfinished) << secret;
    if (ReadFile(unfinished) == secret) fs::rename(unfinished, path, error);
    fs::remove(unfinished, error);
    if (ReadFile(path) == secret) return true;
    LogError("The player's key can't be kept in " + path);
    return false;
}

static std::string NameAside() {
    const std::string name = fs::path(PlayerKey::file).replace_extension().string() + "-former";
    std::string free = name + ".key";
    // With player.key this tries player-former.key, then player-former-2.key, player-former-3.key
    // and so on.
    for (int i = 2; fs::exists(free); ++i) free = name + '-' + std::to_string(i) + ".key";
    LogNote(PlayerKey::file + " says who the player is. What was there instead is kept as " + free);
    return free;
}

KeyPair PlayerKey::Settle() {
    constexpr const char* place = "playerKey";
    std::string text;
    std::istringstream(ReadFile(file).value_or("")) >> text;  // without the line break that an editor adds
    const auto inFile = KeyPair::From(text), inStore = KeyPair::From(Store::GetText(place));
    const KeyPair keys = inFile ? *inFile : inStore ? *inStore : KeyPair();
    std::error_code error;
    // A link whose target is missing is left alone, since a rename onto it would replace the link
    // and cut the way back to the key there.
    const bool isAway = fs::is_symlink(file, error) && !fs::exists(file, error);  // with its disk
    if (!inFile && !file.empty() && !isAway) {
        // For a missing file is_empty sets the error, so only one with content that isn't a key is
        // moved aside.
        if (!fs::is_empty(file, error) && !error) fs::rename(file, NameAside(), error);
        Keep(keys.Secret(), file);
    }
    // Another key in the store is overwritten only once its copy has been read back. If Keep
    // fails, the store holds on to it.
    if (!inStore || (inStore->Secret() != keys.Secret() && Keep(inStore->Secret(), NameAside())))
        Store::SetText(place, keys.Secret());
    return keys;
}
