// Who somebody is: a player is known by his key. His friends know him by a number. The numbers that came with the towns
// of another device are his, too, until somebody else fetches these towns.
#include "Format.h"
#include "Operations.h"
#include "Secrets.h"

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
    if (key.empty()) throw Refusal::NotSealed;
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
    Recognize(form);
    User(form);
    // Its own number, by which the game knows it again wherever it stands.
    mDatabase.Run("INSERT OR IGNORE INTO states VALUES (0, 0, random())");
    const auto server = mDatabase.Run("SELECT value FROM states WHERE user = 0 AND state = 0");
    return JsonObject().Add("userID", Number(form.From().key)).Add("server", server[0][0].Int());
}

// A player of a former game had a secret here, or two of them. He shows it once more, and his key takes its place.
void Operations::Recognize(const Form& form) {
    const std::string& key = form.From().key;
    for (const std::string self : {"", "+"}) {
        if (!form.Has("secret" + self)) continue;
        const std::string device = form.Text("uuid") + self;
        const auto known =
            mDatabase.Run("SELECT id, digest FROM users JOIN secrets ON user = id WHERE device = ?", device);
        if (known.empty()) continue;
        const std::string digest = known[0][1].Text();
        if (Secrets::Digest(form.Text("secret" + self), digest) != digest) continue;
        mDatabase.Run("DELETE FROM secrets WHERE user = ?", known[0][0]);
        mDatabase.Run("REPLACE INTO numbers SELECT number, ? FROM numbers WHERE device = ? ORDER BY rowid", key,
                      device);
        if (const int present = FindUser(key))  // he has been here without it, or with the other one
            for (const char* table : {"archives", "transfers", "fetched", "states", "orders", "redeemed"})
                mDatabase.Run(Format("UPDATE OR IGNORE %s SET user = ? WHERE user = ?", table), present, known[0][0]);
        else
            mDatabase.Run("UPDATE users SET device = ? WHERE device = ?", key, device);
    }
}
