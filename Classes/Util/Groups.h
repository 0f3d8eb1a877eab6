// How archives store records: as groups of whole numbers, one after another in one flat array. The order of a group's
// numbers is the order of the fields given here, and a map's key comes first.
//
// Older archives hold an object with a member for each record instead, named by its key: {"5": {"0": 3, "1": 0}}.
// Both read as the same flat row of numbers.
#pragma once
#include <map>
#include <span>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "Json.h"
#include "Maths.h"

namespace Groups {

using Numbers = std::vector<int>;
using Longs = std::vector<std::int64_t>;  // where times are among them

Numbers Read(const Json& array);  // null: none; anything but whole numbers is an error
Longs ReadLongs(const Json& array);
std::vector<std::pair<int, Json>> ByNumber(const Json& root);  // members whose names are numbers
// The member `name`, or the older layout with a key and `size` - 1 numbers a record.
Longs ReadEither(const Json& root, std::string_view name, int size);

template <std::integral T>
T Fit(std::int64_t number) {
    if (!std::in_range<T>(number)) throw JsonError("JSON: this number is too large");
    return static_cast<T>(number);
}

// Calls use(group) for every group of that size; an incomplete last one is left out.
template <std::ranges::contiguous_range Row, class Use>
void ForEach(const Row& row, std::size_t size, Use use) {
    for (std::span numbers(row); numbers.size() >= size; numbers = numbers.subspan(size)) use(numbers.first(size));
}

template <class Record, class... T>
void Put(Longs& numbers, const Record& record, T Record::*... fields) {
    const auto put = [&]<class F>(F field) {
        if constexpr (std::is_floating_point_v<F>)
            numbers.push_back(Cut(field));
        else
            numbers.push_back(field);
    };
    (put(record.*fields), ...);
}

template <class Record, class... T>
Record Take(const std::int64_t* numbers, T Record::*... fields) {
    Record record;
    const auto take = [&]<class F>(F& field) {
        if constexpr (std::is_same_v<F, bool>)
            field = *numbers++ != 0;
        else if constexpr (std::is_floating_point_v<F>)
            field = static_cast<F>(Fit<int>(*numbers++));
        else
            field = Fit<F>(*numbers++);
    };
    (take(record.*fields), ...);
    return record;
}

// Maps and lists whose records carry all that is stored; a map's key is the first field.
template <class Records, class Record, class... T>
Longs From(const Records& records, T Record::*... fields) {
    Longs numbers;
    for (const auto& each : records) {
        if constexpr (requires { each.second; })
            Put(numbers, each.second, fields...);
        else
            Put(numbers, each, fields...);
    }
    return numbers;
}

template <class Record, class... T>
void Into(std::map<int, Record>& records, const Longs& numbers, T Record::*... fields) {
    records.clear();
    ForEach(numbers, sizeof...(fields),
            [&](auto group) { records[Fit<int>(group[0])] = Take(group.data(), fields...); });
}

template <class Record, class... T>
void Into(std::vector<Record>& records, const Longs& numbers, T Record::*... fields) {
    records.clear();
    ForEach(numbers, sizeof...(fields), [&](auto group) { records.push_back(Take(group.data(), fields...)); });
}

// Maps whose records do not know their key.
template <class Record, class... T>
Longs FromKeyed(const std::map<int, Record>& records, T Record::*... fields) {
    Longs numbers;
    for (const auto& [key, record] : records) {
        numbers.push_back(key);
        Put(numbers, record, fields...);
    }
    return numbers;
}

template <class Record, class... T>
void IntoKeyed(std::map<int, Record>& records, const Longs& numbers, T Record::*... fields) {
    records.clear();
    ForEach(numbers, sizeof...(fields) + 1,
            [&](auto group) { records[Fit<int>(group[0])] = Take(group.data() + 1, fields...); });
}

Numbers FromMap(const std::map<int, int>& map);
void IntoMap(std::map<int, int>& map, const Longs& numbers);

}  // namespace Groups

// The object in a section's text. Anything else would not come back from the store as it went there (UserData.h).
inline Json ParseSection(std::string_view text) {
    if (!text.starts_with('{')) throw JsonError("JSON: a section must be an object");
    return Json::Parse(text);
}

// {"v2": [...]}, the shape of most sections.
template <class Numbers>
std::string Flat(std::string_view name, const Numbers& numbers) {
    return JsonObject().Add(name, numbers).Text();
}

// A list of ids under "v2", or in the older layout the "0" of each member.
inline std::vector<int> ReadIds(const Json& root) {
    if (root.Has("v2")) return Groups::Read(root["v2"]);
    std::vector<int> ids;
    for (const auto& [name, record] : root.Members()) ids.push_back(record["0"].Int());
    return ids;
}
