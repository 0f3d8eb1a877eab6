#pragma once

// What the game hands out, and the numbers that the tables write for it: a kind, an item of that kind, and how many.
// In a cell a reward reads 3:101:50, fifty pieces of material 101.

enum class RewardKind {
    None = 0,
    Coins = 1,
    Equipment = 2,  // an item key (itemConfig.h)
    Material = 3,
    ResearchPoints = 4,  // of sort 1, 2 or 3
    Recipe = 5,
    RandomRecipe = 6,  // for equipment: the item id is its level, the count its quality
    Diamonds = 8,
    TreasureBox = 9,
    SpecialHero = 10,  // the count is his level
    WorldExp = 11,
    Product = 12,  // of the diamond shop
    Adventurer = 13,
    FishCoins = 14,
    TownSkin = 15,  // the count is the skin
    HeroExp = 16,   // these two are for the hero who earns them
    Reputation = 17,
    Chest = 20,
    ExpBook = 21,
    HeroCards = 22,
};

struct Reward {
    RewardKind kind = RewardKind::None;
    int itemId = 0;
    int count = 0;
};
