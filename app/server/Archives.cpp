// Copies of saved games, three for each player, once a day each; and all towns of a player under a code and a password,
// for another device.
#include <crypt.h>

#include <ctime>
#include <random>

#include "Format.h"
#include "Operations.h"

namespace {

constexpr int kSecondsADay = 86400;

// The digest holds its own salt and method.
std::string Digest(const std::string& password, const std::string& like) {
    const char* digest = crypt(password.c_str(), like.c_str());
    return digest ? digest : "";
}

std::string Digest(const std::string& password) {
    return Digest(password, crypt_gensalt(nullptr, 0, nullptr, 0));
}

}  // namespace

JsonObject Operations::UploadArchive(const Form& form) {
    const int user = User(form), number = form.Number("arciveIndex");
    if (number < 1 || number > 3) throw Refusal::BadForm;
    const std::int64_t today = std::time(nullptr) / kSecondsADay;
    if (!mDatabase.Run("SELECT 1 FROM archives WHERE user = ? AND number = ? AND day = ?", user, number, today).empty())
        throw Refusal::AlreadyDone;
    mDatabase.Run("REPLACE INTO archives VALUES (?, ?, ?, ?, ?)", user, number, form.Number("ArchiveCreateTime"),
                  form.Text("ArchiveData"), today);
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
        if (form.Text("ArchiveData").empty()) throw Refusal::BadForm;
        std::random_device random;
        mDatabase.Run("INSERT OR IGNORE INTO transfers (user, code) VALUES (?, ?)", user, Format("%.10d", random()));
        mDatabase.Run("UPDATE transfers SET password = ?, towns = ? WHERE user = ?", Digest(password),
                      form.Text("ArchiveData"), user);
    }
    const auto codes = mDatabase.Run("SELECT code FROM transfers WHERE user = ?", user);
    return JsonObject().Add("userCode", codes.empty() ? "" : codes[0][0].Text());
}

JsonObject Operations::TransferArchive(const Form& form) {
    User(form);
    const auto sent = mDatabase.Run("SELECT password, towns FROM transfers WHERE code = ?", form.Text("userCode"));
    if (sent.empty()) throw Refusal::NoCode;
    const std::string digest = sent[0][0].Text();
    if (Digest(form.Text("password"), digest) != digest) throw Refusal::NoCode;
    return JsonObject().Add("ArchiveData", sent[0][1].Text());
}
