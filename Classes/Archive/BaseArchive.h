// The digest of an archive's base section, which the list of save slots checks.
#pragma once
#include <cstdint>
#include <string_view>

inline bool g_bXXH32Check = true;  // off: archives are written and listed without their digest
std::uint32_t BaseDigest(std::string_view base);
