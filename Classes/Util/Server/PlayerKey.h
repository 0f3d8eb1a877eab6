// Who the player is, on every server: a pair of keys that the game makes once. The secret one never leaves this device.
// It stands in the store and in a file beside it, so that a damaged one doesn't cost the player his friends. Where they
// differ the file counts: so a player who puts his own back is himself again. The other key is kept beside it.
#pragma once
#include <string>

#include "Sealed.h"

namespace PlayerKey {

inline std::string file;  // empty: the store alone

KeyPair Settle();  // which one counts, and keeps it in both places

}  // namespace PlayerKey
