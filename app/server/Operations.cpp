/*
 * Finds the operation that a path names, runs it on the form under a lock and as one batch, and
 * wraps what it returns in JSON. Answer is the way in and Do is the frame around each step; the
 * operations themselves only query the database or throw. A thrown Refusal becomes its code, while
 * a DatabaseError leaves the text empty.
 */
#include "Operations.h"

#include <ctime>

#include "Secrets.h"

const std::map<std::string, Operations::Operation> Operations::kOperations = {
    {"/api/regist", {&Operations::Register, nullptr, true}},
    {"/api/getVersion", {&Operations::Version}},
    {"/api/state", {&Operations::State}},
    {"/api/stateUpdate", {&Operations::UpdateState}},
    {"/api/placeorder", {&Operations::PlaceOrder}},
    {"/api/orders", {&Operations::Orders}},
    {"/api/googleCheck", {&Operations::CheckPurchase}},
    {"/api/reward", {&Operations::Reward}},
    {"/api/record", {&Operations::Record}},
    {"/api/award", {&Operations::Redeem}},
    {"/api/friends", {&Operations::Friends}},
    {"/api/friendSearch", {&Operations::SearchFriend}},
    {"/api/friendAdd", {&Operations::AddFriend}},
    {"/api/friendDelete", {&Operations::DeleteFriend}},
    {"/api/visitSend", {&Operations::SendVisit}},
    {"/api/visitEnd", {&Operations::EndVisit}},
    {"/api/archiveCode", {&Operations::ArchiveCode, &Operations::NewPassword}},
    {"/api/archiveTransfer", {&Operations::TransferArchive, &Operations::GuessedPassword, true}},
    {"/api/archiveUploadTest", {&Operations::UploadArchive}},
    {"/api/archiveDownloadTest", {&Operations::DownloadArchive}},
};

// The temporary view belongs to this connection alone, so each start makes it again and it never
// gets into the file.
Operations::Operations(const std::string& path) : mFile(ServerRecords::In(path)) {
    mDatabase.Run("PRAGMA synchronous = FULL");      // the game relies on what it was answered, also after a power cut
    mDatabase.Run("PRAGMA wal_autocheckpoint = 1");  // all stands in the file itself: its host may copy it at any time
    // Friendships that were asked for, with the players whom the numbers lead to.
    mDatabase.Run(
        "CREATE TEMP VIEW asked AS SELECT friends.rowid AS age, user, a.device AS asker, friend, b.device AS other "
        "FROM friends JOIN numbers a ON a.number = user JOIN numbers b ON b.number = friend");
}

// The lock comes before the batch, so the batch also ends before another thread gets in. Growth is
// measured in whole pages: three more of 4096 bytes charge the address 12288, and an operation
// that frees pages costs nothing. TakeRoom may throw, so it has to come before the batch ends.
template <class Result>
Result Operations::Do(Result (Operations::*work)(const Form&), const Form& form, bool always) {
    const std::scoped_lock lock(mMutex);
    const std::int64_t size = Size();
    Database::Batch batch(mDatabase);
    const auto keep = [&] {
        if (!always) TakeRoom(form.From().address, Size() - size);
        if (!batch.End()) throw DatabaseError("This could not be kept");
    };
    try {
        Result result = (this->*work)(form);
        keep();
        return result;
    } catch (const KeptRefusal& refusal) {
        // What was written before the refusal is kept, and the bare code goes on to Answer. If
        // keeping fails, the DatabaseError takes its place.
        keep();
        throw refusal.code;
    }
}

std::string Operations::Refuse(Refusal code) {
    return JsonObject().Add("reCode", static_cast<int>(code)).Text();
}

std::string Operations::Answer(const std::string& operation, const std::string& text, const Caller& caller) {
    const auto known = kOperations.find(operation);
    if (known == kOperations.end()) return {};
    const auto [answer, digest, always] = known->second;
    try {
        Form form(text, caller);
        // This step is a batch of its own, and other requests may come between it and the answer.
        // A refusal here ends the request before the answer runs.
        if (digest && !form.Text("password").empty()) {
            // This takes long on purpose, and nobody else waits for it.
            const std::string like = Do(digest, form, always);
            form.Set("password", Secrets::Digest(form.Text("password"), like));
        }
        return JsonObject().Add("reCode", kServerSuccess).Add("data", Do(answer, form, always)).Text();
    } catch (const Refusal refusal) {
        return Refuse(refusal);
    } catch (const DatabaseError&) {
        return {};
    }
}

// An unknown id changes no row. Once paid, the order is listed by Orders and accepted by Product
// until it is claimed.
void Operations::Pay(const std::string& orderId) {
    const std::scoped_lock lock(mMutex);
    mDatabase.Run("UPDATE orders SET paid = 1 WHERE id = ?", orderId);
}

// Every version of the game may go on.
JsonObject Operations::Version(const Form&) {
    return JsonObject().Add("appVersion", "0");
}

// Even this may write or be refused, since User enters whoever is new. A state that was never set
// reads as 0: stateId 7 then gives "s7": 0.
JsonObject Operations::State(const Form& form) {
    const int state = form.Number("stateId");
    const auto rows = mDatabase.Run("SELECT value FROM states WHERE user = ? AND state = ?", User(form), state);
    return JsonObject().Add("s" + std::to_string(state), rows.empty() ? 0 : rows[0][0].Int());
}

JsonObject Operations::UpdateState(const Form& form) {
    const int value = form.Number("stateData");
    // Players' numbers begin at 1, so no stateId reaches the row of user 0, where OwnKeys keeps
    // the server's key.
    mDatabase.Run("REPLACE INTO states VALUES (?, ?, ?)", User(form), form.Number("stateId"), value);
    return JsonObject().Add("stateData", value);
}
