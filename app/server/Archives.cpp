// Copies of saved games, three for each player, once a day each; and all towns of a player under a code and a password,
// for another device.
#include <algorithm>
#include <ctime>
#include <random>

#include "Format.h"
#include "Operations.h"

static constexpr int kSecondsADay = 86400;

JsonObject Operations::UploadArchive(const Form& form) {
    const int user = User(form), number = form.Number("arciveIndex");
    if (number < 1 || number > 3) throw Refusal::BadForm;
    // The day where the player lives. Older games don't say how far his clock is ahead of UTC.
    const int ahead = form.Has("utcOffset") ? std::clamp(form.Number("utcOffset"), -12 * 3600, 14 * 3600) : 0;
    const std::int64_t today = (std::time(nullptr) + ahead) / kSecondsADay;
    constexpr int farthest = 2;  // between the days of two places; beyond that, the clock here ran ahead
    if (!mDatabase
             .Run("SELECT 1 FROM archives WHERE user = ? AND number = ? AND day BETWEEN ? AND ?", user, number, today,
                  today + farthest)
             .empty())
        throw Refusal::AlreadyDone;
    mDatabase.Run("REPLACE INTO archives VALUES (?, ?, ?, ?, ?)", user, number, form.Time("ArchiveCreateTime"),
                  form.Text("ArchiveData", Form::Longest), today);
    return {};
}

JsonObject Operations::DownloadArchive(const Form& form) {
    const int user = User(form);
    JsonObject data;
    for (const auto& row : mDatabase.Run("SELECT number, created, data FROM archives WHERE user = ?", user)) {
        const std::string number = std::to_string(row[0].Int());
        data.Add("ArchiveCreateTime" + number, row[1].Int())
            .Add("ArchiveData" + number, row[2].Text())
            .Add("ArchiveFlag" + number, 0);
    }
    return data;
}

// Without a password it only tells the code, which is empty until one was set.
JsonObject Operations::ArchiveCode(const Form& form) {
    const int user = User(form);
    if (const std::string& password = form.Text("password"); !password.empty()) {
        if (form.Text("ArchiveData", Form::Longest).empty()) throw Refusal::BadForm;
        std::random_device random;
        mDatabase.Run("INSERT OR IGNORE INTO transfers (user, code) VALUES (?, ?)", user, Format("%.10d", random()));
        mDatabase.Run("UPDATE transfers SET password = ?, towns = ? WHERE user = ?", password,
                      form.Text("ArchiveData", Form::Longest), user);
        for (const char* table : {"wrong_passwords", "fetched"})
            mDatabase.Run(Format("DELETE FROM %s WHERE code = (SELECT code FROM transfers WHERE user = ?)", table),
                          user);
        mDatabase.Run("DELETE FROM moved WHERE user = ?", user);  // these are the towns of whoever plays here now
    }
    const auto codes = mDatabase.Run("SELECT code FROM transfers WHERE user = ?", user);
    return JsonObject().Add("userCode", codes.empty() ? "" : codes[0][0].Text());
}

std::string Operations::NewPassword(const Form& form) {
    User(form);
    return {};
}

// Once the towns live on the new device it says so. It has shown the password when it fetched them, and may say so as
// long as that one holds.
JsonObject Operations::TransferArchive(const Form& form) {
    const std::string& code = form.Text("userCode");
    if (form.Has("taken")) {
        const int user = User(form);
        if (mDatabase.Run("SELECT 1 FROM fetched WHERE user = ? AND code = ?", user, code).empty())
            throw Refusal::AlreadyDone;
        mDatabase.Run("DELETE FROM fetched WHERE user = ? AND code = ?", user, code);
        MoveFriends(code, user);
        return {};
    }
    const auto sent =
        mDatabase.Run("SELECT towns FROM transfers WHERE code = ? AND password = ?", code, form.Text("password"));
    if (sent.empty()) throw Refusal::WrongPassword;
    const int user = form.Has("userID") ? User(form) : Newcomer(form);
    mDatabase.Run("DELETE FROM wrong_passwords WHERE code = ?", code);
    mDatabase.Run("INSERT OR IGNORE INTO fetched VALUES (?, ?)", user, code);
    return JsonObject().Add("ArchiveData", sent[0][0].Text());
}

// A device that has no number yet gets one with its towns, also where no new players are taken. It then registers as
// any other.
int Operations::Newcomer(const Form& form) {
    const std::string& device = form.Text("uuid");
    constexpr int most = 100;  // from one address in a day: more than any household has
    if (device.empty()) throw Refusal::BadForm;
    if (mDatabase.Run("SELECT 1 FROM users WHERE device = ?", device).empty()) {
        if (++AddedBy(form.Caller()).devices > most) throw Refusal::LimitReached;
        mDatabase.Run("INSERT INTO users (device) VALUES (?)", device);
    }
    return static_cast<int>(mDatabase.Run("SELECT id FROM users WHERE device = ?", device)[0][0].Int());
}

// Friends, requests and heroes on a visit go where the towns of this code live now, even when it was used before: the
// device that had them may be lost, or play on with towns of its own. A hero who is still sent there comes home.
void Operations::MoveFriends(const std::string& code, int user) {
    const auto former = mDatabase.Run(
        "SELECT coalesce(now, transfers.user) FROM transfers LEFT JOIN moved USING (user) WHERE code = ?", code);
    if (former.empty()) throw Refusal::AlreadyDone;  // the code was lost with a damaged file
    for (const char* move : {
             "UPDATE visits SET home = ?1 WHERE home = ?2 AND host > 0",
             "UPDATE visits SET host = ?1 WHERE host = ?2",
             "UPDATE OR REPLACE friends SET user = ?1 WHERE user = ?2 AND friend != ?1",
             "UPDATE OR REPLACE friends SET friend = ?1 WHERE friend = ?2 AND user != ?1",
             "REPLACE INTO towns SELECT ?1, name FROM towns WHERE user = ?2",
             "UPDATE moved SET now = ?1 WHERE now = ?2",
             "REPLACE INTO moved VALUES (?2, ?1)",
         })
        mDatabase.Run(move, user, former[0][0]);
    mDatabase.Run("DELETE FROM moved WHERE user = ?", user);
}

// It counts as a wrong one until it has turned out to be right: many at once are no more guesses than one by one.
std::string Operations::GuessedPassword(const Form& form) {
    if (form.Has("userID")) User(form);
    const std::string& code = form.Text("userCode");
    const auto sent = mDatabase.Run("SELECT password FROM transfers WHERE code = ?", code);
    if (sent.empty()) throw Refusal::NoCode;
    if (Rests(code)) throw Refusal::LimitReached;
    mDatabase.Run(
        "INSERT INTO wrong_passwords VALUES (?, 1, ?) ON CONFLICT (code) DO UPDATE SET count = count + 1, "
        "last = excluded.last",
        code, std::time(nullptr));
    return sent[0][0].Text();
}

// After the fifth wrong password a code opens to nobody for a minute, and after each further one for twice as long.
bool Operations::Rests(const std::string& code) {
    constexpr std::int64_t allowed = 5, minute = 60, mostDoublings = 10;
    const auto wrong = mDatabase.Run("SELECT count, last FROM wrong_passwords WHERE code = ?", code);
    if (wrong.empty() || wrong[0][0].Int() < allowed) return false;
    const std::int64_t rest = minute << std::min(wrong[0][0].Int() - allowed, mostDoublings);
    const std::int64_t past = std::time(nullptr) - wrong[0][1].Int();
    return past >= 0 && past < rest;  // a clock that was put back keeps nobody out
}
