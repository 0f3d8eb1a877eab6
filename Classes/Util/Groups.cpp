/*
 * Turns JSON records of either layout into flat rows of numbers, and int maps into such rows and
 * back; ReadEither picks the layout and leaves the work to ReadLongs or ByNumber.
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

Longs ReadLongs(const Json& array) {
    Longs numbers;
    numbers.reserve(array.Size());
    for (const Json& number : array) numbers.push_back(number.Long());
    return numbers;
}

std::vector<std::pair<int, Json>> ByNumber(const Json& root) {
    std::vector<std::pair<int, Json>> members;
    for (const auto& [name, value] : root.Members()) {
        int number = 0;
        // from_chars leaves the number alone when it finds no digits or too large a value, so such
        // a name counts as 0.
        std::from_chars(name.data(), name.data() + name.size(), number);
        members.emplace_back(number, value);
    }
    return members;
}

Longs ReadEither(const Json& root, std::string_view name, int size) {
    if (root.Has(name)) return ReadLongs(root[name]);
    Longs numbers;
    for (const auto& [key, record] : ByNumber(root)) {
        numbers.push_back(key);
        // With size 3, {"5": {"0": 3, "1": 0}} gives 5, 3, 0: the key fills the first place, so
        // only "0" and "1" are read.
        for (int i = 0; i + 1 < size; ++i) numbers.push_back(record[std::to_string(i)].Long());
    }
    return numbers;
}

Numbers FromMap(const std::map<int, int>& map) {
    Numbers numbers;
    for (const auto& [key, value] : map) numbers.insert(numbers.end(), {key, value});
    return numbers;
}

void IntoMap(std::map<int, int>& map, const Longs& numbers) {
    // Emptied before the numbers are checked: when Fit throws, the former content is gone. Of a
    // repeated key the last value stays.
    map.clear();
    ForEach(numbers, 2, [&](auto pair) { map[Fit<int>(pair[0])] = Fit<int>(pair[1]); });
}

}  // namespace Groups
