// What players have sealed for this server: each question counts once, for the operation that it was asked of, and only
// for a while: one that was held back comes too late to undo what its player has done since. So it carries a ticket
// that grows with the time since the server has begun. Whoever has an old one, or doesn't know this server yet, is told
// its key and the present one.
#pragma once
#include <chrono>
#include <cstdint>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <utility>

#include "Sealed.h"

class Seals {
public:
    explicit Seals(KeyPair own, std::chrono::milliseconds patience = std::chrono::minutes(1));

    struct Opened {
        SealedQuestion question;
        std::string form;
    };
    std::optional<Opened> Open(const std::string& operation, const std::string& bytes);
    std::string Introduction() const;

private:
    std::int64_t Ticket() const;

    const KeyPair mOwn;
    const std::int64_t mPatience, mFirst;
    std::mutex mMutex;
    std::set<std::pair<std::int64_t, std::string>> mHeard;  // tickets and numbers of the latest questions
};
