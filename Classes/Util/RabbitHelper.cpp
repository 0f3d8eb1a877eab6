/*
 * Copies numbers one by one between int containers and a flat JSON array, so whatever was read
 * before a JsonError stays in the container.
 */
#include "RabbitHelper.h"

void RabbitHelper::SaveVector(const std::vector<int>& list, JsonArray& array) {
    for (const int each : list) array.Add(each);
}

void RabbitHelper::LoadVector(const Json& array, std::vector<int>& list) {
    for (const Json& each : array) list.push_back(each.Int());
}

void RabbitHelper::SaveMap(const std::map<int, int>& map, JsonArray& array) {
    for (const auto& [key, value] : map) array.Add(key).Add(value);
}

void RabbitHelper::LoadMap(const Json& array, std::map<int, int>& map) {
    // [5, 3, 7] gives 5 the value 3, and the 7 without a partner is left out.
    for (int i = 0; i + 1 < array.Size(); i += 2) {
        // Read before the map is touched, so that a bad value leaves no key behind.
        const int value = array[i + 1].Int();
        map[array[i].Int()] = value;
    }
}
