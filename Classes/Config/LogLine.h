// What the town's log is written with. Each line has a name (logConfig.h) and is called with what its text asks for:
//
//   town.WriteLog(Building::Inn, kLog.Room(hero, fee));    // stored as "07|c2&h120|10"
//
// Whoever leaves a field out, or gives an item where a hero belongs, doesn't compile. What is stored reads in any
// language later on (TownLog.h).
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "Format.h"

// A name as stored texts carry it: a letter and a number (Names.h).
template <char letter>
struct NameCode {
    explicit NameCode(int number) : text(letter + std::to_string(number)) {}
    operator std::string_view() const { return text; }
    std::string text;
};
using AreaCode = NameCode<'p'>;
using BuildingCode = NameCode<'b'>;
using ClassCode = NameCode<'c'>;
using DayCode = NameCode<'d'>;
using GradeCode = NameCode<'u'>;  // of a hero
using ItemCode = NameCode<'i'>;   // without the quality
using MaterialCode = NameCode<'m'>;
using RecipeCode = NameCode<'f'>;
using SkillCode = NameCode<'s'>;

// His class and his name, as he was when he did it. Every Hero is one.
struct HeroCode {
    operator std::string_view() const { return text; }
    std::string text;
};

struct LogEntry {
    std::string text;
};

template <class... Fields>
struct LogLine {
    std::string_view code;
    std::size_t fields = sizeof...(Fields);

    LogEntry operator()(const Fields&... field) const { return {(std::string(code) + ... + Format("|%s", field))}; }
};
