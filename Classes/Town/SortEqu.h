// What equipment gives, and its order as the player asks for it, the best first.
#pragma once
#include <compare>
#include <cstdint>
#include <map>
#include <vector>

#include "GoodsState.h"

struct SortItem {
    int key = 0;
    ShopItem item;  // null when it comes from a bag
    int copy = 0;   // which of several equal ones in that bag
    auto operator<=>(const SortItem&) const = default;
    std::int64_t Id() const {  // by which a list knows it again
        return item ? reinterpret_cast<std::intptr_t>(item.get()) : std::int64_t{copy} << 32 | key;
    }
};

namespace Helper {

float QualityPoint(int itemKey);  // by how much its quality raises what it gives
int EquAttribute(int itemKey, int attribute);

// Orders: 0 recipe level, 1 to 6 and 8 to 10 one of the item's nine attributes, 7 quality. From a bag every piece of
// equipment comes by itself, materials come once.
std::vector<SortItem> SortEqu(const std::map<int, int>& counts, int order);
std::vector<SortItem> SortEqu(const ShopItems& goods, int order);

}  // namespace Helper
