// Has a server that knows us moved here? HttpHelper.h tells how we find out.
#include <algorithm>
#include <memory>
#include <set>

#include "Http.h"
#include "HttpHelper.h"
#include "Secrets.h"
#include "ServerReply.h"
#include "Store.h"

static void AskForProof(const std::string& server, const std::string& device, const std::string& question,
                        std::function<void(bool answered, const std::string& proof)> then) {
    Http::Post(server + "/api/proof", Http::Form({{"uuid", device}, {"question", question}}),
               [then = std::move(then)](const Http::Reply& reply) {
                   std::string proof;
                   ReadSuccess(Event(reply.body), [&proof](const Json& data) { proof = data["proof"].Text(); });
                   then(reply.ok, proof);
               });
}

// Our own server moves to another port with every start.
std::string HttpHelper::SecretKey(const std::string& device) const {
    return "secret " + device + (isServerHere ? "" : " " + gameServer);
}

// The secret before it belongs to another server that stood here. That one may come back, or have moved.
void HttpHelper::KeepSecret(const std::string& key, const std::string& secret) {
    const Store::Batch both;
    if (const std::string former = Store::GetText(key); !former.empty() && former != secret)
        Store::SetText(key + ' ' + gameServer + ' ' + former, former);
    Store::SetText(key, secret);
}

void HttpHelper::Recognize() {
    // Whoever has become somebody new here has found his friends as that one.
    if (!Store::GetText(SecretKey(uuid + '+')).empty()) return registerUser(uuid + '+');
    const std::string key = SecretKey(uuid), question = Secrets::Make();
    AskForProof(gameServer, uuid, question, [this, key, question](bool answered, const std::string& proof) {
        if (key != SecretKey(uuid)) return;
        if (!answered) return RegisterLater();
        const std::string start = "secret " + uuid + ' ', refused = Store::GetText(key);
        std::string secret;
        std::set<std::string> places;
        for (const std::string& known : Store::Keys(start)) {
            const std::string given = Store::GetText(known);
            if (given == refused || !Secrets::IsProof(proof, question, given)) continue;
            secret = given;
            places.insert(known.substr(start.size(), known.find(' ', start.size()) - start.size()));
        }
        if (secret.empty()) return registerUser(uuid + '+');
        places.erase(gameServer);
        MoveSecret(secret, question, places);
    });
}

void HttpHelper::MoveSecret(const std::string& secret, const std::string& question,
                            const std::set<std::string>& places) {
    const auto decide = [this, key = SecretKey(uuid), secret, places](bool isElsewhere) {
        if (key != SecretKey(uuid)) return;
        if (isElsewhere) return registerUser(uuid + '+');
        KeepSecret(key, secret);
        for (const std::string& place : places)
            if (const std::string code = Store::GetText(TakenKey(place)); !code.empty())
                Store::SetText(TakenKey(gameServer), code);
        registerUser({});
    };
    if (places.empty()) return decide(false);
    // All at once: a place that is closed may take long to say so.
    const auto open = std::make_shared<std::size_t>(places.size());
    for (const std::string& place : places)
        AskForProof(place, uuid, question, [=](bool, const std::string& proof) {
            if (*open == 0) return;
            const bool isThere = Secrets::IsProof(proof, question, secret);
            *open = isThere ? 0 : *open - 1;
            if (*open == 0) decide(isThere);
        });
}

// Older games didn't keep where a server stood. Then it was here if this device has met none elsewhere.
bool HttpHelper::HasReplaced(std::int64_t server) const {
    if (!server || !serverID || server == serverID) return false;
    if (const std::string place = Store::GetText(PlaceKey(server)); !place.empty()) return place == gameServer;
    return !isServerHere && std::ranges::all_of(Store::Keys("secret " + uuid + ' '), [](const std::string& key) {
        return key.find(' ' + gameServer) != key.npos;
    });
}
