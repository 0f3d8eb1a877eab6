// What players keep who come from a game before the keys: a secret for each address where a server stood, which shows
// it who they were there, and the code whose towns had moved here when that server was silent. At some addresses a
// player had become somebody else, whose name ends with "+".
#include "HttpHelper.h"
#include "Store.h"

static const char* const kSelves[] = {"", "+"};

std::string HttpHelper::FormerSecretKey(const std::string& self) const {
    return "secret " + uuid + self + (isServerHere ? "" : " " + gameServer);
}

std::string HttpHelper::FormerSecrets() const {
    std::string form;
    for (const std::string self : kSelves)
        if (const std::string secret = Store::GetText(FormerSecretKey(self)); !secret.empty())
            form += "&secret" + self + '=' + secret;
    return form;
}

void HttpHelper::ForgetFormerGame() {
    const Store::Batch all;
    for (const std::string self : kSelves) Store::Remove(FormerSecretKey(self));
    const std::string taken = "taken " + gameServer;
    if (const std::string code = Store::GetText(taken); !code.empty()) Store::SetText(TakenKey(), code);
    Store::Remove(taken);
}
