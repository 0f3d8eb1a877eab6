// Passwords, which people think up: a server keeps only a digest of them.
#pragma once
#include <string>

namespace Secrets {

// Slow, so that a stolen digest doesn't give the password away. It is the same as `like` for the same password; an
// empty `like` makes a new one.
std::string Digest(const std::string& password, const std::string& like);

}  // namespace Secrets
