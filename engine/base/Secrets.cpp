#include "Secrets.h"

#include <crypt.h>

#include <memory>
#include <random>

#include "Format.h"

namespace {

constexpr int kFewestRounds = 1000;

// A digest begins with its method and its salt.
std::string DigestLike(const std::string& secret, const std::string& like) {
    const auto room = std::make_unique<crypt_data>();
    const char* digest = crypt_r(secret.c_str(), like.c_str(), room.get());
    return digest ? digest : "";
}

std::string Salt(const char* method, unsigned long rounds) {
    char salt[CRYPT_GENSALT_OUTPUT_SIZE] = {};
    crypt_gensalt_rn(method, rounds, nullptr, 0, salt, sizeof salt);
    return salt;
}

}  // namespace

std::string Secrets::Make() {
    std::random_device random;
    std::string secret;
    for (int i = 0; i < 4; ++i) secret += Format("%.10d", random());
    return secret;
}

std::string Secrets::Digest(const std::string& secret) {
    return DigestLike(secret, Salt("$5$", kFewestRounds));
}

std::string Secrets::SlowDigest(const std::string& password, const std::string& like) {
    return DigestLike(password, like.empty() ? Salt(nullptr, 0) : like);
}

bool Secrets::Fits(const std::string& secret, const std::string& digest) {
    const std::string own = DigestLike(secret, digest);
    if (own.empty() || own.size() != digest.size()) return false;
    int different = 0;
    for (std::size_t i = 0; i < own.size(); ++i) different |= own[i] ^ digest[i];
    return different == 0;
}

// Both digests have the same method and salt.
std::string Secrets::Proof(const std::string& question, const std::string& digest) {
    return DigestLike(question + digest, digest);
}

// Whoever says that he is the server chooses the salt, but no method that would read only the question, or take long.
bool Secrets::IsProof(const std::string& proof, const std::string& question, const std::string& secret) {
    static const std::string method = Format("$5$rounds=%d$", kFewestRounds);
    return proof.starts_with(method) && Fits(question + DigestLike(secret, proof), proof);
}
