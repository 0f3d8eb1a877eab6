#include "Groups.h"

#include <charconv>

namespace Groups {

Numbers Read(const Json& array) {
    Numbers numbers;
    numbers.reserve(array.Size());
    for (const Json& number : array) numbers.push_back(number.Int());
    return numbers;
}

std::vector<std::pair<int, Json>> ByNumber(const Json& root) {
    std::vector<std::pair<int, Json>> members;
    for (const auto& [name, value] : root.Members()) {
        int number = 0;
        std::from_chars(name.data(), name.data() + name.size(), number);
        members.emplace_back(number, value);
    }
    return members;
}

Numbers ReadEither(const Json& root, std::string_view name, int size) {
    if (root.Has(name)) return Read(root[name]);
    Numbers numbers;
    for (const auto& [key, record] : ByNumber(root)) {
        numbers.push_back(key);
        for (int i = 0; i + 1 < size; ++i) numbers.push_back(record[std::to_string(i)].Int());
    }
    return numbers;
}

Numbers FromMap(const std::map<int, int>& map) {
    Numbers numbers;
    for (const auto& [key, value] : map) numbers.insert(numbers.end(), {key, value});
    return numbers;
}

void IntoMap(std::map<int, int>& map, std::span<const int> numbers) {
    map.clear();
    ForEach(numbers, 2, [&](auto pair) { map[pair[0]] = pair[1]; });
}

}  // namespace Groups
