#pragma once
#include "Attributes.h"
#include "itempartConfig.h"
#include "itemusersConfig.h"

// What a hero can wear, eat or use. Elsewhere an item goes by its key, which holds its quality too.
struct itemConfig {
    static constexpr int KeyOf(int id, int quality) { return id * 10 + quality; }
    static constexpr int IdOf(int key) { return key / 10; }
    static constexpr int QualityOf(int key) { return key % 10; }
    static const itemConfig& Of(int key);

    enum class Type {
        Sword = 1,
        Staff = 2,
        Sceptre = 3,
        Cloth = 4,
        Leather = 5,
        Chain = 6,
        Jewellery = 8,
        DualBlades = 9,
        Food = 81,    // and drink
        Potion = 82,  // and scroll
        NoviceArmour = 98,
        NoviceWeapon = 99,
    };

    int id = 0;
    TextGroup name;
    Type type{};
    int part = 0;   // 1 to 6: itempartConfig.h; 18 potions, 20 food; below 0: nobody makes it
    int users = 0;  // itemusersConfig.h; 0 for what is eaten or used
    int level = 0;  // that a hero needs to take it
    std::array<float, Attribute::Count> attributes{};  // at quality 1
    int experience = 0;                                // this and the next two: what a meal gives
    int fatigue = 0;
    int mood = 0;
    int price = 0;
    int scrapValue = 0;
    int qualityPoint = 0;  // how hard a good piece is to make
    int skin = 0;          // of a hero who carries it as his weapon
    TextGroup description;

    IntList classList() const { return itemusersConfigMgr::Instance()[users].classList; }
    std::string_view className() const { return itemusersConfigMgr::Instance()[users].name; }
    std::string_view partName() const { return itempartConfigMgr::Instance()[part].name; }

    static Columns columns() {
        return {{"id", &itemConfig::id},
                {"name", &itemConfig::name},
                {"type", &itemConfig::type},
                {"part", &itemConfig::part},
                {"users", &itemConfig::users, Ref{"itemusers.id"}},
                {"level", &itemConfig::level},
                Column("", &itemConfig::attributes).Named(Attribute::Names),
                {"experience", &itemConfig::experience},
                {"fatigue", &itemConfig::fatigue},
                {"mood", &itemConfig::mood},
                {"price", &itemConfig::price},
                {"scrapValue", &itemConfig::scrapValue},
                {"qualityPoint", &itemConfig::qualityPoint},
                {"skin", &itemConfig::skin},
                {"description", &itemConfig::description}};
    }
};
using itemConfigMgr = Table<int, itemConfig, "item">;

inline const itemConfig& itemConfig::Of(int key) {
    return itemConfigMgr::Instance()[IdOf(key)];
}
