// What only its owner knows: the secrets of devices and the passwords of players. A server keeps their digests, by
// which it can prove to a device that it knows it; whoever listens learns nothing.
#pragma once
#include <string>

namespace Secrets {

std::string Make();  // too long to be guessed

// For what Make has made: quick, as every request shows it.
std::string Digest(const std::string& secret);
// For what a player has thought up: slow, so that a stolen digest doesn't give it away. It is the same as `like` for
// the same password; an empty `like` makes a new one.
std::string SlowDigest(const std::string& password, const std::string& like);

// For a quick one. Takes as long whether much or little of it is right.
bool Fits(const std::string& secret, const std::string& digest);

// The server's answer to a question that Make has just made; and whether only the keeper of a quick digest of this
// secret can have given it.
std::string Proof(const std::string& question, const std::string& digest);
bool IsProof(const std::string& proof, const std::string& question, const std::string& secret);

}  // namespace Secrets
