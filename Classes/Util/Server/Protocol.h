// What the game and its server have agreed on. Either may be older than the other: these numbers stay.
#pragma once
#include <cstddef>

inline constexpr int kServerSuccess = 200;

// Why the server says no.
enum class Refusal {
    BadForm = 500,
    NoUser = 501,  // or not the one he says he is
    NoCode = 502,
    Expired = 503,
    NoOrder = 504,
    AlreadyDone = 505,
    LimitReached = 506,
    ForSomebodyElse = 507,
    WrongPassword = 510,
    NotInvited = 513,  // or too late
};

constexpr bool operator==(int answer, Refusal refusal) {
    return answer == static_cast<int>(refusal);
}

inline constexpr std::size_t kLongestRecord = 16 << 10;  // of a hero who visits a friend's town
