/*
 * Hashes a password with the system's crypt, under a new salt or that of `like`, and gives an
 * empty text when crypt returns null.
 */
#include "Secrets.h"

#include <crypt.h>

#include <memory>

// A digest begins with its method and its salt.
std::string Secrets::Digest(const std::string& password, const std::string& like) {
    char salt[CRYPT_GENSALT_OUTPUT_SIZE] = {};
    if (like.empty()) crypt_gensalt_rn(nullptr, 0, nullptr, 0, salt, sizeof salt);
    // Made on the heap because it is large, and zeroed, as crypt_r wants it.
    const auto room = std::make_unique<crypt_data>();
    const char* digest = crypt_r(password.c_str(), like.empty() ? salt : like.c_str(), room.get());
    return digest ? digest : "";
}
