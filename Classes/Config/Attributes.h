#pragma once
#include <array>
#include <string_view>

#include "Column.h"

// The nine attributes of whoever fights. They stand in this order wherever the game keeps them: in a hero's block, in
// what an item adds, in the tables.
namespace Attribute {
enum { Attack, MagicAttack, Defence, MagicDefence, HP, Recovery, MP, Agility, Luck, Count };

inline constexpr std::array<std::string_view, Count> Names = {
    "attack", "magicAttack", "defence", "magicDefence", "hp", "recovery", "mp", "agility", "luck"};
}  // namespace Attribute

// How an attribute grows with the hero's level.
struct Growth {
    float base = 0;
    float perLevel = 0;
    float At(int level) const { return base + perLevel * static_cast<float>(level); }

    static Columns columns() { return {{"Base", &Growth::base}, {"PerLevel", &Growth::perLevel}}; }
};
using AttributeGrowth = std::array<Growth, Attribute::Count>;
