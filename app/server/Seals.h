// Who is heard: whoever knows the server's own key, its invitation. That one only opens the door: whoever asks for the
// time with it also hears the key of this start, which nobody finds in any file. All else is sealed for that one and
// says when it was asked. Each question counts once, for the operation that it was asked of, and no longer than its
// player may wait for the answer: one that was held back for long can't undo what he has done since.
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
    explicit Seals(KeyPair own, std::chrono::milliseconds patience = std::chrono::seconds(30));

    const std::string& Invitation() const { return mOwn.Public(); }
    std::optional<std::string> TellTime(const std::string& bytes) const;

    struct Opened {
        SealedQuestion question;
        std::string form;
    };
    std::optional<Opened> Open(const std::string& operation, const std::string& bytes);

private:
    const KeyPair mOwn, mOfThisStart;
    const std::chrono::milliseconds mPatience;
    std::mutex mMutex;
    std::set<std::pair<std::int64_t, std::string>> mHeard;  // times and numbers of the latest questions
};
