// The game's server: it answers over real HTTP, as long as it lives. The game starts one for itself when it is told of
// no other, which only programs of this machine can reach.
#pragma once
#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>

#include "Lines.h"
#include "Operations.h"
#include "Seals.h"

class GameServer {
public:
    // `path` is where it keeps what it knows; empty: in memory. Port 0 is any free one.
    explicit GameServer(const std::string& path = {}, const std::string& address = "127.0.0.1", int port = 0);
    static std::unique_ptr<GameServer> Start(const std::string& path);  // null when it can't run: the log says why
    const DatabaseFile::Accident& Damage() const { return mOperations.Damage(); }

    // For the game's settings, "http://127.0.0.1:PORT/app#KEY". Whoever doesn't know the KEY gets nothing here.
    std::string Address() const { return AddressOf("127.0.0.1"); }
    std::string AddressOf(const std::string& machine) const;
    void Pay(const std::string& orderId) { mOperations.Pay(orderId); }

    // For tests: how the next answer of an operation goes wrong.
    struct Trouble {
        std::chrono::milliseconds delay{};
        bool cut = false;    // the line breaks in the middle
        bool wrong = false;  // it says `text` instead
        std::string text = {};
    };
    void Disturb(const std::string& operation, Trouble trouble);
    std::function<void(const std::string& operation, const std::string& form)> onRequest;

private:
    Lines::Answer Answer(const Lines::Request& request);

    Operations mOperations;
    Seals mSeals{mOperations.OwnKeys()};
    std::mutex mMutex;
    std::map<std::string, Trouble> mTroubles;
    Lines mLines;  // last: it ends before what it uses
};
