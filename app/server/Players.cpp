// Who somebody is: a player is known by his key. His friends know him by a number. The numbers that came with the towns
// of another device are his, too, until somebody else fetches these towns.
#include "Operations.h"

// It stands in two tables, so that no damaged page costs it.
KeyPair Operations::OwnKeys() {
    const std::scoped_lock lock(mMutex);
    const auto kept = mDatabase.Run(
        "SELECT value FROM states WHERE user = 0 AND state = 1 UNION ALL SELECT digest FROM secrets WHERE user = 0");
    const KeyPair keys = (kept.empty() ? std::nullopt : KeyPair::From(kept[0][0].Text())).value_or(KeyPair());
    if (kept.size() < 2) {
        mDatabase.Run("REPLACE INTO states VALUES (0, 1, ?)", keys.Secret());
        mDatabase.Run("REPLACE INTO secrets VALUES (0, ?, 1)", keys.Secret());
    }
    return keys;
}

int Operations::FindUser(const std::string& key) {
    const auto known = mDatabase.Run("SELECT id FROM users WHERE device = ?", key);
    return known.empty() ? 0 : static_cast<int>(known[0][0].Int());
}

int Operations::User(const Form& form) {
    const auto& [address, key] = form.From();
    if (const int known = FindUser(key)) return known;
    if (!HasRoomForPlayer(address)) throw Refusal::LimitReached;
    return Enter(key);
}

int Operations::Enter(const std::string& key) {
    mDatabase.Run("INSERT INTO users VALUES (?, ?)", NewNumber(key), key);
    return FindUser(key);
}

int Operations::NewNumber(const std::string& key) {
    mDatabase.Run(
        "INSERT INTO numbers SELECT 1 + max((SELECT ifnull(max(id), 0) FROM users), (SELECT ifnull(max(number), 0) "
        "FROM numbers)), ?",
        key);
    return Number(key);
}

// The last one that he got is the one that he tells. Another device may have taken all of them, with his towns.
int Operations::Number(const std::string& key) {
    const auto newest = mDatabase.Run("SELECT number FROM numbers WHERE device = ? ORDER BY rowid DESC LIMIT 1", key);
    return newest.empty() ? NewNumber(key) : static_cast<int>(newest[0][0].Int());
}

JsonObject Operations::Register(const Form& form) {
    User(form);
    return JsonObject().Add("userID", Number(form.From().key));
}
