#pragma once
#include "Column.h"

// One material of a price: the material's id and how many the town's stock must give. An empty slot is 0 and 0.
struct MaterialCost {
    int id = 0;
    int num = 0;

    static Columns columns() { return {{"Id", &MaterialCost::id, Ref{"material.id"}}, {"Num", &MaterialCost::num}}; }
};
