// Friends, and heroes on a visit. A friendship is asked for by one player and accepted by the other, who then has asked
// for it, too. A visiting hero waits with his host until he is welcomed; a host who turns him away sends him back, as a
// visit of its own: whoever has him before the gate can do either.
#include <algorithm>

#include "Operations.h"
#include "ZLibHelper.h"

// Heroes who would like to move in; whoever comes later is turned away. Of the players who would like to be friends,
// the list shows as many. The others have asked, too: they are friends as soon as they are asked themselves.
static constexpr int kMostAtTheGate = 50;
static constexpr int kMostFriends = 500;  // that the list shows

std::string Operations::KeyOf(int number) {
    const auto known = mDatabase.Run("SELECT device FROM numbers WHERE number = ?", number);
    return known.empty() ? "" : known[0][0].Text();
}

// Somebody else.
std::string Operations::Friend(const Form& form) {
    const std::string key = KeyOf(form.Number("friendID"));
    if (key.empty() || key == form.From().key) throw Refusal::NoUser;
    return key;
}

JsonObject Operations::Person(std::int64_t number) {
    const auto names = mDatabase.Run("SELECT substr(name, 1, 100) FROM towns WHERE user = ?", number);
    return JsonObject().Add("userID", number).Add("name", names.empty() ? "" : names[0][0].Text());
}

// Who would like to be a friend and wasn't asked himself, by their numbers.
std::vector<std::int64_t> Operations::Requests(const std::string& key) {
    std::vector<std::int64_t> requests;
    for (const auto& row : mDatabase.Run(
             "SELECT max(user) FROM asked WHERE other = ?1 AND asker != ?1 AND asker NOT IN (SELECT other FROM asked "
             "WHERE asker = ?1) GROUP BY asker ORDER BY min(age) LIMIT ?2",
             key, kMostAtTheGate))
        requests.push_back(row[0].Int());
    return requests;
}

JsonObject Operations::Friends(const Form& form) {
    User(form);
    const std::string& key = form.From().key;
    if (const std::string& town = form.Text("name"); !town.empty())  // nothing is written where it is the same
        mDatabase.Run(
            "REPLACE INTO towns SELECT number, ?2 FROM numbers LEFT JOIN towns ON user = number WHERE device = ?1 AND "
            "name IS NOT ?2",
            key, town);
    JsonArray friends, requests, visits;
    for (const auto& row :
         mDatabase.Run("SELECT max(friend), other IN (SELECT asker FROM asked WHERE other = ?1) FROM asked "
                       "WHERE asker = ?1 AND other != ?1 GROUP BY other ORDER BY 1 LIMIT ?2",
                       key, kMostFriends))
        friends.Add(Person(row[0].Int()).Add("agreed", row[1].Int()));
    for (const std::int64_t number : Requests(key)) requests.Add(Person(number));
    for (const auto& row :
         mDatabase.Run("SELECT id, home, hero FROM visits JOIN numbers ON number = host WHERE device = ? LIMIT ?", key,
                       kMostAtTheGate))
        visits.Add(Person(row[1].Int()).Add("visitID", row[0].Text()).Add("hero", row[2].Text()));
    return JsonObject()
        .Add("userID", Number(key))
        .Add("friends", friends)
        .Add("requests", requests)
        .Add("visits", visits);
}

// Whether both have asked for it.
bool Operations::AreFriends(const std::string& key, const std::string& other) {
    return mDatabase
               .Run("SELECT DISTINCT asker FROM asked WHERE (asker = ?1 AND other = ?2) OR (asker = ?2 AND other = ?1)",
                    key, other)
               .size() == 2;
}

JsonObject Operations::SearchFriend(const Form& form) {
    Friend(form);
    return Person(form.Number("friendID"));
}

// Whoever was asked agrees under the number that was asked: it may go on to another device with its towns.
JsonObject Operations::AddFriend(const Form& form) {
    User(form);
    const std::string &key = form.From().key, other = Friend(form);
    mDatabase.Run("INSERT OR IGNORE INTO friends SELECT friend, user FROM asked WHERE asker = ? AND other = ?", other,
                  key);
    if (AreFriends(key, other)) return JsonObject().Add("agreed", 1);
    const int number = Number(key);
    mDatabase.Run("INSERT OR IGNORE INTO friends VALUES (?, ?)", number, form.Number("friendID"));
    const bool isShown = std::ranges::count(Requests(other), number);
    return JsonObject().Add("agreed", 0).Add("hidden", isShown ? 0 : 1);
}

// For both of them; this also turns a request down.
JsonObject Operations::DeleteFriend(const Form& form) {
    mDatabase.Run(
        "DELETE FROM friends WHERE rowid IN (SELECT age FROM asked WHERE (asker = ?1 AND other = ?2) OR (asker = ?2 "
        "AND other = ?1))",
        form.From().key, Friend(form));
    return {};
}

// The game chooses the visit's id, so that one that is sent again counts once, even after it has ended, and even when
// the town has moved to another device and player meanwhile. One that was refused stays so, whatever has changed since:
// its hero is back in his town.
JsonObject Operations::SendVisit(const Form& form) {
    User(form);
    const std::string& key = form.From().key;
    const int host = form.Number("friendID");
    const std::string &id = form.Text("visitID"), &hero = form.Text("hero", kLongestRecord);
    if (std::string record = hero; !ZLibHelper::zlibUncompress(record) || !record.starts_with('{'))
        throw Refusal::BadForm;
    const auto known = [&] { return mDatabase.Run("SELECT host FROM visits WHERE id = ?", id); };
    if (known().empty()) {
        const std::string friendsKey = KeyOf(host);
        const auto waiting =
            mDatabase.Run("SELECT count(*) FROM visits JOIN numbers ON number = host WHERE device = ?", friendsKey);
        int place = host;  // or why he can't go there, below 0
        if (!AreFriends(key, friendsKey))
            place = -static_cast<int>(Refusal::NoUser);
        else if (waiting[0][0].Int() >= kMostAtTheGate)
            place = -static_cast<int>(Refusal::LimitReached);
        mDatabase.Run("INSERT INTO visits VALUES (?, ?, ?, ?)", id, place, Number(key), place > 0 ? hero : "");
    }
    if (const std::int64_t place = known()[0][0].Int(); place < 0) throw KeptRefusal{static_cast<Refusal>(-place)};
    return {};
}

JsonObject Operations::EndVisit(const Form& form) {
    const std::string& id = form.Text("visitID");
    const bool welcome = form.Number("welcome");
    const auto visits =
        mDatabase.Run("SELECT home, host, hero FROM visits JOIN numbers ON number = host WHERE id = ? AND device = ?",
                      id, form.From().key);
    if (visits.empty()) throw Refusal::AlreadyDone;
    mDatabase.Run("UPDATE visits SET host = 0, hero = '' WHERE id = ?", id);
    // His next visit follows from this one: a server that was restored from a copy sends him back as the same.
    if (!welcome)
        mDatabase.Run("INSERT INTO visits VALUES (?, ?, ?, ?)", Fingerprint(id), visits[0][0], visits[0][1],
                      visits[0][2]);
    return {};
}
