/*
 * Makes random secrets and digests them with crypt, which reads method and salt from the start of
 * the setting it is given. So a stored digest serves as the setting for checking a secret against
 * it.
 */
#include "Secrets.h"

#include <crypt.h>

#include <random>

#include "Format.h"

namespace {

// The digest holds its own salt and method.
std::string DigestLike(const std::string& secret, const char* like) {
    const char* digest = crypt(secret.c_str(), like);
    return digest ? digest : "";
}

}  // namespace

std::string Secrets::Make() {
    std::random_device random;
    std::string secret;
    // Padded with zeros to ten digits, as many as the largest 32-bit number has: 42 becomes
    // 0000000042.
    for (int i = 0; i < 4; ++i) secret += Format("%.10d", random());
    return secret;
}

std::string Secrets::Digest(const std::string& secret) {
    constexpr int fewestRounds = 1000;
    return DigestLike(secret, crypt_gensalt("$5$", fewestRounds, nullptr, 0));
}

std::string Secrets::SlowDigest(const std::string& password) {
    return DigestLike(password, crypt_gensalt(nullptr, 0, nullptr, 0));
}

bool Secrets::Fits(const std::string& secret, const std::string& digest) {
    const std::string own = DigestLike(secret, digest.c_str());
    // An empty result means that crypt failed, which must never count as a match, not even with an
    // empty digest.
    if (own.empty() || own.size() != digest.size()) return false;
    int different = 0;
    for (std::size_t i = 0; i < own.size(); ++i) different |= own[i] ^ digest[i];
    return different == 0;
}
