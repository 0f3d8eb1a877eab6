/*
 * Turns saved JSON and maps into flat lists of numbers, and such lists back into maps.
 */
#include "Groups.h"

#include <charconv>

namespace Groups {

Numbers Read(const Json& array) {
    Numbers numbers;
    numbers.reserve(array.Size());
    for (const Json& number : array) numbers.push_back(number.Int());
    return numbers;
}

Numbers ReadEither(const Json& root, std::string_view name, int size) {
    // An array under this name wins. Otherwise each member of root is one record: its key, then
    // its fields "0" to size - 2. With size 3, "7": {"0": 4, "1": 5} becomes 7, 4, 5.
    if (root.Has(name)) return Read(root[name]);
    Numbers numbers;
    for (const auto& [key, record] : root.Members()) {
        numbers.push_back(0);
        // A key that is no number leaves the 0 pushed above.
        std::from_chars(key.data(), key.data() + key.size(), numbers.back());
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
