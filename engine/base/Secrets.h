// What nobody can guess, and what a player has thought up: a server keeps only a digest of that.
#pragma once
#include <string>

namespace Secrets {

std::string Make();  // too long to be guessed

// Slow, so that a stolen digest doesn't give the password away. It is the same as `like` for the same password; an
// empty `like` makes a new one.
std::string Digest(const std::string& password, const std::string& like);

}  // namespace Secrets
