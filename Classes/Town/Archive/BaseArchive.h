// The parts of the base section that others look at: the digest, which the list of save slots checks, and the form in
// which balances are kept, four numbers that only agree when nobody has touched one of them.
#pragma once
#include <array>
#include <cstdint>
#include <string_view>

inline bool g_bXXH32Check = true;  // off: archives are written and listed without their digest
std::uint32_t BaseDigest(std::string_view base);

std::array<int, 4> CheckedBalance(int balance);
int BalanceOf(const std::array<int, 4>& checks, int otherwise);
