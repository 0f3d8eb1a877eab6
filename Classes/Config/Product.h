#pragma once
#include "MaterialCost.h"
#include "Table.h"

// One of what the town grows, cooks or brews, with the price of each unit.
struct Product {
    int id = 0;
    TextGroup name;
    int category = 0;
    std::array<MaterialCost, 2> ingredients{};
    int coinCost = 0;
    int duration = 0;  // seconds
    TextGroup description;

    static Columns columns() {
        return {{"id", &Product::id},
                {"name", &Product::name},
                {"category", &Product::category},
                {"ingredient", &Product::ingredients, MaterialCost::columns()},
                {"coinCost", &Product::coinCost},
                {"duration", &Product::duration},
                {"description", &Product::description}};
    }
};
