// The warehouse, and the materials that the town knows and asks for.
#include <algorithm>

#include "Advisor.h"
#include "DataManager.h"
#include "Discovery.h"
#include "Goods.h"
#include "Maths.h"
#include "News.h"
#include "TownLog.h"
#include "forceConfig.h"

void DataManager::UpdateBagItemNum(int key, int delta) {
    // An entry that exists is kept whatever its count becomes, but taking from a good that has
    // none creates nothing.
    const auto found = bag.find(key);
    if (found != bag.end())
        found->second = Added(found->second, delta);
    else if (delta > 0)
        bag[key] = delta;
}

void DataManager::MapMerge(std::map<int, int>& from, std::map<int, int>& into, bool clearFrom) {
    // The two must be different maps: merged into itself with `clearFrom`, a map would end up
    // empty.
    for (const auto& [key, count] : from) into[key] += count;
    if (clearFrom) from.clear();
}

bool DataManager::IsHasTask(int materialId) const {
    return std::ranges::any_of(task, [&](const auto& each) {
        // An entry alone means only that the material is known; a request runs while something
        // remains.
        return each.second.remaining > 0 && (materialId == -1 || materialId == each.first);
    });
}

void DataManager::FillTask(int materialId, int units) {
    taskInfo& request = task[materialId];
    request.remaining -= units;
    if (request.remaining < 1) {
        // Resets the request but keeps the entry, or the material would be unknown again. What
        // came beyond the request is not carried over: 8 units for 5 end at 0 as well.
        request = {};
        const materialConfig* material = DataHelper::FindMaterial(materialId);
        if (material && material->category <= materialConfig::Hides)
            Advisor::CheckCondition(assistantConfig::Materials, 2, Advisor::Of(*material));
    }
    Events::Instance().Send(News::RequestAnswered, materialId);
}

bool DataManager::Discover(int materialId) {
    const materialConfig* material = DataHelper::FindMaterial(materialId);
    // try_emplace adds only what is missing, so the answer is true once for each material, and
    // CheckNewMaterial announces it once.
    return material && material->tradeClass == 1 && task.try_emplace(materialId).second;
}

bool Helper::IsFinded(int materialId) {
    return DataManager::Instance()->task.contains(materialId);
}

void Helper::CheckNewMaterial(int materialId) {
    DataManager* town = DataManager::Instance();
    if (town->Discover(materialId)) town->Announce(materialId);
}

std::string Helper::MakeDropInfo(int materialId) {
    constexpr int areas = 7, road = 99;
    constexpr const char* hidden = "??????";
    std::string lines;
    for (int area = 1; area <= areas; ++area) {
        const IntList found = forceConfigMgr::Instance().At(area, road).dropMaterials;
        // An area that doesn't give the material gets no line at all, not even a hidden one.
        if (std::ranges::find(found, materialId) == found.end()) continue;
        lines += DataManager::Instance()->IsMapOpened(area) ? ForceName("p" + std::to_string(area)) : hidden;
        lines += '\n';
    }
    // With no area found the answer is the hidden text without a line break; otherwise every line
    // ends with one.
    return lines.empty() ? hidden : lines;
}
