// What only its owner knows: the secrets of devices and the passwords of players. The server keeps their digests.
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

}  // namespace Secrets
