// Friends, and heroes on a visit. A friendship is asked for by one player and accepted by the other, who then has asked
// for it, too. A visiting hero waits with his host until he is welcomed; a host who turns him away sends him back, as a
// visit of its own: whoever has him before the gate can do either.
#include <algorithm>

#include "Operations.h"
#include "Secrets.h"

// Heroes who would like to move in; whoever comes later is turned away. Of the players who would like to be friends,
// the list shows as many. The others have asked, too: they are friends as soon as they are asked themselves.
static constexpr int kMostAtTheGate = 50;
static const std::string kRequests =
    " FROM friends WHERE friend = ?1 AND user NOT IN (SELECT friend FROM friends WHERE user = ?1) ";

int Operations::Friend(const Form& form) {
    const int other = form.Number("friendID");
    if (other == User(form) || mDatabase.Run("SELECT 1 FROM users WHERE id = ?", other).empty()) throw Refusal::NoUser;
    return other;
}

JsonObject Operations::Person(std::int64_t user) {
    const auto names = mDatabase.Run("SELECT substr(name, 1, 100) FROM towns WHERE user = ?", user);
    return JsonObject().Add("userID", user).Add("name", names.empty() ? "" : names[0][0].Text());
}

JsonObject Operations::Friends(const Form& form) {
    const int user = User(form);
    if (const std::string& town = form.Text("name"); !town.empty())
        mDatabase.Run("REPLACE INTO towns VALUES (?, ?)", user, town);
    JsonArray friends, requests, visits;
    for (const auto& row : mDatabase.Run("SELECT friend, EXISTS (SELECT 1 FROM friends b WHERE b.user = a.friend AND "
                                         "b.friend = a.user) FROM friends a WHERE user = ? ORDER BY friend",
                                         user))
        friends.Add(Person(row[0].Int()).Add("agreed", row[1].Int()));
    for (const auto& row : mDatabase.Run("SELECT user" + kRequests + "ORDER BY rowid LIMIT ?2", user, kMostAtTheGate))
        requests.Add(Person(row[0].Int()));
    for (const auto& row : mDatabase.Run("SELECT id, home, hero FROM visits WHERE host = ?", user))
        visits.Add(Person(row[1].Int()).Add("visitID", row[0].Text()).Add("hero", row[2].Text()));
    return JsonObject().Add("friends", friends).Add("requests", requests).Add("visits", visits);
}

bool Operations::AreFriends(int user, int other) {
    return mDatabase
               .Run("SELECT 1 FROM friends WHERE (user = ? AND friend = ?) OR (friend = ? AND user = ?)", user, other,
                    user, other)
               .size() == 2;
}

bool Operations::HasMoved(int user) {
    return !mDatabase.Run("SELECT 1 FROM moved WHERE user = ?", user).empty();
}

JsonObject Operations::SearchFriend(const Form& form) {
    return Person(Friend(form));
}

JsonObject Operations::AddFriend(const Form& form) {
    const int other = Friend(form), user = User(form);
    mDatabase.Run("INSERT OR IGNORE INTO friends VALUES (?, ?)", user, other);
    if (AreFriends(user, other)) return JsonObject().Add("agreed", 1);
    const auto shown = mDatabase.Run("SELECT user" + kRequests + "ORDER BY rowid LIMIT ?2", other, kMostAtTheGate);
    const bool hidden = std::ranges::none_of(shown, [user](const auto& row) { return row[0].Int() == user; });
    return JsonObject().Add("agreed", 0).Add("hidden", hidden ? 1 : 0);
}

// For both of them; this also turns a request down.
JsonObject Operations::DeleteFriend(const Form& form) {
    const int other = Friend(form), user = User(form);
    mDatabase.Run("DELETE FROM friends WHERE (user = ? AND friend = ?) OR (friend = ? AND user = ?)", user, other, user,
                  other);
    return {};
}

// The game chooses the visit's id, so that one that is sent again counts once, even after it has ended, and even when
// the town has moved to another device and player meanwhile. One that was refused stays so, whatever has changed since:
// its hero is back in his town.
JsonObject Operations::SendVisit(const Form& form) {
    constexpr std::size_t longestRecord = 16 << 10;
    const int home = User(form), host = form.Number("friendID");
    const std::string &id = form.Text("visitID"), &hero = form.Text("hero", longestRecord);
    const auto known = [&] { return mDatabase.Run("SELECT host FROM visits WHERE id = ?", id); };
    if (known().empty()) {
        const auto waiting = mDatabase.Run("SELECT count(*) FROM visits WHERE host = ?", host);
        int place = host;  // or why he can't go there, below 0
        if (!AreFriends(home, host))
            place = -static_cast<int>(HasMoved(host) ? Refusal::Moved : Refusal::NoUser);
        else if (waiting[0][0].Int() >= kMostAtTheGate)
            place = -static_cast<int>(Refusal::LimitReached);
        mDatabase.Run("INSERT INTO visits VALUES (?, ?, ?, ?)", id, place, home, place > 0 ? hero : "");
    }
    if (const std::int64_t place = known()[0][0].Int(); place < 0) throw KeptRefusal{static_cast<Refusal>(-place)};
    return {};
}

JsonObject Operations::EndVisit(const Form& form) {
    const int host = User(form);
    const std::string& id = form.Text("visitID");
    const bool welcome = form.Number("welcome");
    const auto visits = mDatabase.Run("SELECT home, hero FROM visits WHERE id = ? AND host = ?", id, host);
    if (visits.empty()) throw Refusal::AlreadyDone;
    mDatabase.Run("UPDATE visits SET host = 0, hero = '' WHERE id = ?", id);
    if (!welcome)
        mDatabase.Run("INSERT INTO visits VALUES (?, ?, ?, ?)", Secrets::Make(), visits[0][0], host, visits[0][1]);
    return {};
}
