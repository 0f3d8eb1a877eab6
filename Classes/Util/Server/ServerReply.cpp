/*
 * Unpacks a server answer for a callback; a JsonError from the parsing or from the callback itself
 * ends in false, though what the callback changed before it stays.
 */
#include "ServerReply.h"

bool ReadReply(const Event& event, const std::function<void(int code, const Json& data)>& read) {
    if (event.Text().empty()) return false;
    try {
        const Json reply = Json::Parse(event.Text());
        read(reply["reCode"].Int(0), reply["data"]);
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

bool ReadSuccess(const Event& event, const std::function<void(const Json& data)>& read) {
    bool success = false;
    // ReadReply has to stand left of the &&, as its callback sets success.
    return ReadReply(event,
                     [&](int code, const Json& data) {
                         success = code == kServerSuccess;
                         if (success) read(data);
                     }) &&
           success;
}
