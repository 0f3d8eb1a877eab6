#pragma once
#include "Reward.h"
#include "Table.h"

// A product of the diamond shop.
struct tokenshopConfig {
    enum LastingKind { DiamondCard = 1, RainbowFountain, VaultExpansion };

    int id = 0;
    TextGroup name;
    IntList pages;    // the shop pages that list it; page 0 is never shown
    int payKind = 0;  // 1 real money (cents), 2 diamonds, 3 fish coins
    int price = 0;
    int buyLimit = 0;       // 99: no limit
    int firstBuyBonus = 0;  // the first purchase brings this many times the contents on top
    Records<Reward> contents;
    int lastingKind = 0;
    float lastingValue = 0;  // the fountain's factor, or coins that the vault holds more
    int duration = 0;        // of a diamond card, in seconds
    TextGroup desc;

    static Columns columns() {
        return {{"id", &tokenshopConfig::id},
                {"name", &tokenshopConfig::name},
                {"pages", &tokenshopConfig::pages},
                {"payKind", &tokenshopConfig::payKind},
                {"price", &tokenshopConfig::price},
                {"buyLimit", &tokenshopConfig::buyLimit},
                {"firstBuyBonus", &tokenshopConfig::firstBuyBonus},
                {"contents", &tokenshopConfig::contents},
                {"lastingKind", &tokenshopConfig::lastingKind},
                {"lastingValue", &tokenshopConfig::lastingValue},
                {"duration", &tokenshopConfig::duration},
                {"desc", &tokenshopConfig::desc}};
    }
};
using tokenshopConfigMgr = Table<int, tokenshopConfig, "tokenshop">;
