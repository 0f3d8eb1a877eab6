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
        if (form.Has("takenCode")) TakeNumbers(form, form.Text("takenCode"));
        if (form.Text("ArchiveData", Form::Longest).empty()) throw Refusal::BadForm;
        EndFormerCodes(user, form.From().key);
        std::random_device random;
        mDatabase.Run("INSERT OR IGNORE INTO transfers (user, code) VALUES (?, ?)", user, Format("%.10d", random()));
        mDatabase.Run("DELETE FROM fetched WHERE code = (SELECT code FROM transfers WHERE user = ? AND password != ?)",
                      user, password);
        mDatabase.Run("UPDATE transfers SET password = ?, towns = ? WHERE user = ?", password,
                      form.Text("ArchiveData", Form::Longest), user);
        for (const char* table : {"wrong_passwords", "sent"})
            mDatabase.Run(Format("DELETE FROM %s WHERE code = (SELECT code FROM transfers WHERE user = ?)", table),
                          user);
        Number(form.From().key);  // at least one
        mDatabase.Run(
            "INSERT INTO sent SELECT code, number FROM transfers JOIN users ON id = user JOIN numbers USING (device) "
            "WHERE user = ? ORDER BY numbers.rowid",
            user);
    }
    const auto codes = mDatabase.Run("SELECT code FROM transfers WHERE user = ?", user);
    return JsonObject().Add("userCode", codes.empty() ? "" : codes[0][0].Text());
}

// Those of the devices that his towns have left, also for whoever has fetched the towns with one: each gives him away.
void Operations::EndFormerCodes(int user, const std::string& key) {
    for (const char* table : {"transfers", "fetched", "wrong_passwords"})
        mDatabase.Run(Format("DELETE FROM %s WHERE code IN (SELECT code FROM sent JOIN numbers USING (number) WHERE "
                             "device = ?) AND code NOT IN (SELECT code FROM transfers WHERE user = ?)",
                             table),
                      key, user);
}

// The same one again gives the same digest.
std::string Operations::NewPassword(const Form& form) {
    const auto former = mDatabase.Run("SELECT password FROM transfers WHERE user = ?", User(form));
    return former.empty() ? "" : former[0][0].Text();
}

// Once the towns live on the new device it says so, and gets the numbers that their friends know: also when these towns
// were fetched before, as that device may be lost, or play on with towns of its own. It has shown the password when it
// fetched them, and may say so as long as that one holds. Towns that move on before it was heard say it as they leave.
bool Operations::TakeNumbers(const Form& form, const std::string& code) {
    const int user = User(form);
    const std::string& key = form.From().key;
    if (mDatabase.Run("SELECT 1 FROM fetched WHERE user = ? AND code = ?", user, code).empty())  // or it says so again
        return !mDatabase.Run("SELECT 1 FROM sent JOIN numbers USING (number) WHERE code = ? AND device = ?", code, key)
                    .empty();
    mDatabase.Run("DELETE FROM fetched WHERE user = ? AND code = ?", user, code);
    mDatabase.Run("REPLACE INTO numbers SELECT number, ? FROM sent WHERE code = ? ORDER BY rowid", key, code);
    return true;
}

JsonObject Operations::TransferArchive(const Form& form) {
    const std::string& code = form.Text("userCode");
    const auto& [address, key] = form.From();
    if (form.Has("taken")) {
        if (!TakeNumbers(form, code)) throw Refusal::AlreadyDone;
        return JsonObject().Add("userID", Number(key));
    }
    const auto sent =
        mDatabase.Run("SELECT towns FROM transfers WHERE code = ? AND password = ?", code, form.Text("password"));
    if (sent.empty()) throw Refusal::WrongPassword;
    int user = FindUser(key);
    if (!user) {                   // who comes for his towns is taken also where no new players are
        constexpr int most = 100;  // from one address in a day: more than any household has
        if (++AddedBy(address).fetched > most) throw Refusal::LimitReached;
        user = Enter(key);
    }
    mDatabase.Run("DELETE FROM wrong_passwords WHERE code = ?", code);
    mDatabase.Run("INSERT OR IGNORE INTO fetched VALUES (?, ?)", user, code);
    return JsonObject().Add("ArchiveData", sent[0][0].Text());
}

// It counts as a wrong one until it has turned out to be right: many at once are no more guesses than one by one.
std::string Operations::GuessedPassword(const Form& form) {
    const std::string& code = form.Text("userCode");
    Guesses& codes = AddedBy(form.From().address).wrongCodes;
    if (codes.Rest()) throw Refusal::LimitReached;
    const auto sent = mDatabase.Run("SELECT password FROM transfers WHERE code = ?", code);
    if (sent.empty()) {
        codes = {codes.count + 1, std::time(nullptr)};
        throw Refusal::NoCode;
    }
    const auto wrong = mDatabase.Run("SELECT count, last FROM wrong_passwords WHERE code = ?", code);
    if (!wrong.empty() && Guesses{wrong[0][0].Int(), wrong[0][1].Int()}.Rest()) throw Refusal::LimitReached;
    mDatabase.Run(
        "INSERT INTO wrong_passwords VALUES (?, 1, ?) ON CONFLICT (code) DO UPDATE SET count = count + 1, "
        "last = excluded.last",
        code, std::time(nullptr));
    return sent[0][0].Text();
}

// After the fifth wrong one nobody can guess for a minute, and after each further one for twice as long.
bool Operations::Guesses::Rest() const {
    constexpr std::int64_t allowed = 5, minute = 60, mostDoublings = 10;
    const std::int64_t past = std::time(nullptr) - last;
    return count >= allowed && past >= 0 &&  // a clock that was put back keeps nobody out
           past < minute << std::min(count - allowed, mostDoublings);
}
