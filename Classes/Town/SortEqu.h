// What equipment gives, and its order as the player asks for it, the best first.
#pragma once
#include <map>
#include <vector>

#include "GoodsState.h"

struct SortItem {
    int key = 0;
    ShopItem item;  // null when it comes from a bag
    bool operator==(const SortItem&) const = default;
};

namespace Helper {

float QualityPoint(int itemKey);  // by how much its quality raises what it gives
int EquAttribute(int itemKey, int attribute);

// Orders: 0 recipe level, 1 to 6 and 8 to 10 one of the item's nine attributes, 7 quality. From a bag every piece of
// equipment comes by itself, materials come once.
std::vector<SortItem> SortEqu(const std::map<int, int>& counts, int order);
std::vector<SortItem> SortEqu(const ShopItems& goods, int order);

}  // namespace Helper
