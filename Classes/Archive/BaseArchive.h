// What every town has: its name, its purse, its times. The list of save slots shows some of it, and checks the digest.
#pragma once
#include <cstdint>
#include <string_view>

class Json;
struct TownState;

void ReadBase(TownState& town, const Json& root);

inline bool g_bXXH32Check = true;  // off: archives are written and listed without their digest
std::uint32_t BaseDigest(std::string_view base);
