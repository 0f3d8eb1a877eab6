/*
 * Finds materials and foods in their tables, and answers null for what isn't there.
 */
#include "Goods.h"

namespace DataHelper {

const materialConfig* FindMaterial(int id) {
    static const auto byId = [] {
        // Filled once, at the first call, with the id as the index: 1000 places reach up to id
        // 999, and IsMaterial guards both filling and reading.
        std::array<const materialConfig*, 1000> rows{};
        for (const materialConfig& row : materialConfigMgr::Instance())
            if (IsMaterial(row.id)) rows[row.id] = &row;
        return rows;
    }();
    return IsMaterial(id) ? byId[id] : nullptr;
}

const materialConfig* FindMaterial(std::string_view name) {
    if (name.empty()) return nullptr;
    for (const materialConfig& row : materialConfigMgr::Instance())
        if (row.name == name) return &row;
    return nullptr;
}

const foodConfig* FindFood(int id) {
    return foodConfigMgr::Instance().Find(id);
}

bool IsFood(int id) {
    return FindFood(id) != nullptr;
}

}  // namespace DataHelper
