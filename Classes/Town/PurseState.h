// What the town owns in money and fame. Change it through DataManager, which keeps the limits.
#pragma once

struct PurseState {
    int worldExp = 0;
    int worldLevel = 1;
    int coin = 0;
    int diamond = 0;
    int heroCard = 0;
    int rune = 0;
    int reputation = 0;
    int taxRate = 20;  // percent
};
