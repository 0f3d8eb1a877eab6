// What players have sealed for this server: each question counts once, and for the operation that it was asked of. A
// question carries the present ticket, so that none is repeated after the server has begun anew; whoever has an older
// one, or doesn't know this server yet, is told its key and the ticket.
#pragma once
#include <cstdint>
#include <mutex>
#include <optional>
#include <set>
#include <string>

#include "Sealed.h"

class Seals {
public:
    explicit Seals(KeyPair own);

    struct Opened {
        SealedQuestion question;
        std::string form;
    };
    std::optional<Opened> Open(const std::string& operation, const std::string& bytes);
    std::string Introduction();

private:
    const KeyPair mOwn;
    std::mutex mMutex;
    std::int64_t mTicket;
    std::set<std::string> mNumbers;  // of the questions that came with it
};
