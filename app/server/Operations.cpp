#include "Operations.h"

#include <chrono>
#include <ctime>

#include "Secrets.h"

const std::map<std::string, Operations::Operation> Operations::kOperations = {
    {"/api/regist", {&Operations::Register, nullptr, true}},
    {"/api/proof", {&Operations::Prove}},
    {"/api/getVersion", {&Operations::Version}},
    {"/api/gettime", {&Operations::Time}},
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

Operations::Operations(const std::string& path) : mFile(ServerRecords::In(path)) {
    mDatabase.Run("PRAGMA synchronous = FULL");  // the game relies on what it was answered, also after a power cut
}

template <class Result>
Result Operations::Do(Result (Operations::*work)(const Form&), const Form& form, bool always) {
    const std::scoped_lock lock(mMutex);
    const std::int64_t size = Size();
    Database::Batch batch(mDatabase);
    const auto keep = [&] {
        if (!always) TakeRoom(form.Caller(), Size() - size);
        if (!batch.End()) throw DatabaseError("This could not be kept");
    };
    try {
        Result result = (this->*work)(form);
        keep();
        return result;
    } catch (const KeptRefusal& refusal) {
        keep();
        throw refusal.code;
    }
}

std::string Operations::Answer(const std::string& operation, const std::string& text, const std::string& caller) {
    const auto known = kOperations.find(operation);
    if (known == kOperations.end()) return {};
    const auto [answer, digest, always] = known->second;
    try {
        Form form(text, caller);
        if (digest && !form.Text("password").empty()) {
            // This takes long on purpose. It goes one by one, and nobody else waits for it.
            const std::unique_lock alone(mDigesting, std::chrono::seconds(10));
            if (!alone) throw Refusal::Busy;
            const std::string like = Do(digest, form, always);
            form.Set("password", Secrets::SlowDigest(form.Text("password"), like));
        }
        return JsonObject().Add("reCode", 200).Add("data", Do(answer, form, always)).Text();
    } catch (const Refusal refusal) {
        return JsonObject().Add("reCode", static_cast<int>(refusal)).Text();
    } catch (const DatabaseError&) {
        return {};
    }
}

void Operations::Pay(const std::string& orderId) {
    const std::scoped_lock lock(mMutex);
    mDatabase.Run("UPDATE orders SET paid = 1 WHERE id = ?", orderId);
}

int Operations::User(const Form& form) {
    const int user = form.Number("userID");
    if (!IsSecretOf(user, form)) throw Refusal::NoUser;
    return user;
}

bool Operations::IsSecretOf(int user, const Form& form) {
    const auto known = mDatabase.Run("SELECT digest, used FROM secrets WHERE user = ?", user);
    if (known.empty() || !form.Has("secret") || !Secrets::Fits(form.Text("secret"), known[0][0].Text())) return false;
    if (!known[0][1].Int()) mDatabase.Run("UPDATE secrets SET used = 1 WHERE user = ?", user);
    return true;
}

// A device gets a secret with its number. It may ask for another one until it has used one, as the answer may have got
// lost; from then on only the secret tells that it is the same device.
JsonObject Operations::Register(const Form& form) {
    const std::string& device = form.Text("uuid");
    if (device.empty()) throw Refusal::BadForm;
    if (mDatabase.Run("SELECT 1 FROM users WHERE device = ?", device).empty()) {
        if (!HasRoomForPlayer(form.Caller())) throw Refusal::LimitReached;
        mDatabase.Run("INSERT INTO users (device) VALUES (?)", device);
    }
    const int user = static_cast<int>(mDatabase.Run("SELECT id FROM users WHERE device = ?", device)[0][0].Int());
    // Its own number, by which the game knows it again wherever it stands.
    mDatabase.Run("INSERT OR IGNORE INTO states VALUES (0, 0, random())");
    const auto server = mDatabase.Run("SELECT value FROM states WHERE user = 0 AND state = 0");
    JsonObject answer = JsonObject().Add("userID", user).Add("server", server[0][0].Int());
    if (IsSecretOf(user, form)) return answer;
    if (!mDatabase.Run("SELECT 1 FROM secrets WHERE user = ? AND used", user).empty()) throw Refusal::NoUser;
    const std::string secret = Secrets::Make();
    mDatabase.Run("REPLACE INTO secrets VALUES (?, ?, 0)", user, Secrets::Digest(secret));
    return answer.Add("secret", secret);
}

// A device that has met this server elsewhere asks whether it is the same one. HttpHelper.h tells how.
JsonObject Operations::Prove(const Form& form) {
    const auto known =
        mDatabase.Run("SELECT digest FROM secrets JOIN users ON id = user WHERE device = ?", form.Text("uuid"));
    if (known.empty()) throw Refusal::NoUser;
    return JsonObject().Add("proof", Secrets::Proof(form.Text("question"), known[0][0].Text()));
}

// Every version of the game may go on.
JsonObject Operations::Version(const Form&) {
    return JsonObject().Add("appVersion", "0");
}

JsonObject Operations::Time(const Form&) {
    return JsonObject().Add("timestamp", std::time(nullptr));
}

JsonObject Operations::State(const Form& form) {
    const int state = form.Number("stateId");
    const auto rows = mDatabase.Run("SELECT value FROM states WHERE user = ? AND state = ?", User(form), state);
    return JsonObject().Add("s" + std::to_string(state), rows.empty() ? 0 : rows[0][0].Int());
}

JsonObject Operations::UpdateState(const Form& form) {
    const int value = form.Number("stateData");
    mDatabase.Run("REPLACE INTO states VALUES (?, ?, ?)", User(form), form.Number("stateId"), value);
    return JsonObject().Add("stateData", value);
}
