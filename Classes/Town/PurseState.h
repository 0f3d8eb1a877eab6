// What the town owns in money and fame. Change it through DataManager, which keeps the limits.
#pragma once
#include <array>

struct PurseState {
    bool IsEnoughCoin(int n) const { return coin >= n; }
    bool IsEnoughDiamond(int n) const { return diamond >= n; }

    int worldExp = 0;
    int worldLevel = 1;
    int coin = 0;
    int diamond = 0;
    int heroCard = 0;
    int rune = 0;
    int reputation = 0;
    int taxRate = 20;  // percent
    // Coins since the town was opened; not saved.
    int paidToHeroes = 0;  // for what they brought
    int soldKeys = 0;      // that the bank was paid for
    int paidForKeys = 0;   // that the bank took back
    int withoutRoom = 0;   // that heroes left here when the vault was full
};

// Balances are kept as four numbers that only agree when nobody has touched one of them.
std::array<int, 4> CheckedBalance(int balance);
int BalanceOf(const std::array<int, 4>& checks, int otherwise);
