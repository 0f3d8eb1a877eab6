#pragma once
#include "Attributes.h"
#include "Table.h"

// The heroes who have a story of their own. Each of them can be in town only once.
struct spheroConfig {
    int id = 0;
    TextGroup name;
    int lookVariant = 0;  // 0 a man, 1 a woman
    int quality = 0;
    int bookOrder = 0;         // his place in the collection book
    bool convertible = false;  // the collection book gives him for hero cards
    int cardCost = 0;
    std::array<int, 3> talents{};  // two traits and the talent that only he has
    int baseClassId = 0;
    int classId = 0;
    AttributeGrowth growth{};  // on top of what his class gives
    TextGroup motto;

    static Columns columns() {
        return {{"id", &spheroConfig::id},
                {"name", &spheroConfig::name},
                {"lookVariant", &spheroConfig::lookVariant},
                {"quality", &spheroConfig::quality, Ref{"quality.id"}},
                {"bookOrder", &spheroConfig::bookOrder},
                {"convertible", &spheroConfig::convertible},
                {"cardCost", &spheroConfig::cardCost},
                {"talent", &spheroConfig::talents, Ref{"gift.id"}},
                {"baseClassId", &spheroConfig::baseClassId, Ref{"hero.id"}},
                {"classId", &spheroConfig::classId, Ref{"hero.id"}},
                Column("", &spheroConfig::growth, Growth::columns()).Named(Attribute::Names),
                {"motto", &spheroConfig::motto}};
    }
};
using spheroConfigMgr = Table<int, spheroConfig, "sphero">;
