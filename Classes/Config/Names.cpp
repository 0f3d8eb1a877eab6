/*
 * Turns stored codes into names, and names of heroes and towns back into ids. The functions for
 * codes share Decode, which asks a table by number and falls back on the code when that finds no
 * name. ClassName splits a double code and leaves the hero's part to HeroName. The language set at
 * the time of the call decides in both directions.
 */
#include "Names.h"

#include <cstdlib>

#include "Characters.h"
#include "Goods.h"
#include "formulaConfig.h"
#include "heroConfig.h"
#include "itemConfig.h"
#include "nameConfig.h"
#include "qualityConfig.h"
#include "skillConfig.h"
#include "spheroConfig.h"
#include "townnameConfig.h"

namespace Helper {
namespace {

// The name that find(number) gives for a code with this letter, else the code.
template <class Find>
std::string Decode(std::string_view code, char letter, Find find) {
    std::string text(code);
    if (!text.starts_with(letter)) return text;
    // atoi gives 0 for what is no number, so a plain "cat" asks for row 0 and comes back whole if
    // that has no name.
    const std::string name(find(std::atoi(text.c_str() + 1)));
    return name.empty() ? text : name;
}

constexpr std::string_view kDot = "·";

// What stands between a hero's names.
std::string_view Between() {
    return TextLanguage() == Language::Japanese ? "・" : TextLanguage() == Language::Korean ? " " : kDot;
}

std::string FullName(const nameConfig& row, int gender, std::string_view between) {
    std::string name(gender == 0 ? row.maleName : row.femaleName);
    const std::string_view surname = row.surname;
    return surname.empty() ? name : name.append(between).append(surname);
}

constexpr std::string_view kNameItself = "h\"";

// There and back. A name is one line, so line breaks can stand for what separates the codes of a stored text.
std::string WithoutSeparators(std::string name) {
    // The two strings pair up by position and hold the same letters, so a second call undoes the
    // first: "A&B" becomes A, CR, B and then "A&B" again.
    constexpr std::string_view letters = "|&\n\r", others = "\n\r|&";
    for (char& letter : name)
        if (const std::size_t at = letters.find(letter); at != letters.npos) letter = others[at];
    return name;
}

}  // namespace

std::string Joined(std::string first, std::string_view second) {
    const bool apart = TextLanguage() == Language::English || TextLanguage() == Language::Korean;
    return first.append(apart ? " " : "").append(second);
}

std::string ClassName(std::string_view code) {
    const std::size_t hero = code.find('&');
    if (!code.starts_with('c') || hero == code.npos)
        return Decode(code, 'c', [](int id) { return heroConfigMgr::Instance()[id].name; });
    if (code.find('&', hero + 1) != code.npos) return std::string(code);
    const std::string_view name = code.substr(hero + 1);
    // The last digit is the gender, so dividing by 10 leaves the name id: h10 gives 1. Visitors go
    // by their name alone, without a class.
    const bool visitor = std::atoi(std::string(name.substr(1)).c_str()) / 10 == nameConfig::Visitor;
    return visitor ? HeroName(name) : Joined(ClassName(code.substr(0, hero)), HeroName(name));
}

std::string CodeOfName(std::string name) {
    return std::string(kNameItself) + WithoutSeparators(std::move(name));
}

std::string HeroName(std::string_view code) {
    if (code.starts_with(kNameItself)) return WithoutSeparators(std::string(code.substr(kNameItself.size())));
    return Decode(code, 'h', [](int number) {
        // Brings the remainder to 0 to 9 for negative numbers too: -19 % 10 is -9, which becomes
        // 1, and (-19 - 1) / 10 gives name id -2.
        const int gender = (number % 10 + 10) % 10;
        return FindNameStr((number - gender) / 10, gender);
    });
}

std::string HeroQualityName(std::string_view code) {
    return Decode(code, 'u', [](int id) { return qualityConfigMgr::Instance()[id].name; });
}

std::string ItemName(std::string_view code) {
    return Decode(code, 'i', [](int id) { return itemConfigMgr::Instance()[id].name; });
}

std::string MaterialName(std::string_view code) {
    return Decode(code, 'm', [](int id) {
        const materialConfig* material = DataHelper::FindMaterial(id);
        return material ? material->name : TextGroup{};
    });
}

std::string formulaName(std::string_view code) {
    return Decode(code, 'f', [](int id) { return formulaConfigMgr::Instance()[id].name; });
}

std::string SkillName(std::string_view code) {
    return Decode(code, 's', [](int id) {
        const auto levels = skillConfigMgr::Instance().Group(id);
        return levels.empty() ? TextGroup{} : levels.front().name;
    });
}

std::string FindNameStr(int nameId, int gender) {
    // Widened before the minus, since the lowest int has no positive counterpart.
    if (nameId < 0) return std::string(spheroConfigMgr::Instance()[static_cast<int>(-std::int64_t{nameId})].name);
    return FullName(nameConfigMgr::Instance()[nameId], gender, Between());
}

int FindNameId(std::string_view name, int gender) {
    if (name.empty()) return 0;
    // Special heroes are searched first and win over an ordinary row of the same name.
    for (const spheroConfig& row : spheroConfigMgr::Instance())
        if (row.name == name) return -row.id;
    // The dot is tried too, so that a name written with it is also found in Japanese and Korean.
    for (const nameConfig& row : nameConfigMgr::Instance())
        if (FullName(row, gender, Between()) == name || FullName(row, gender, kDot) == name) return row.id;
    return 0;
}

int FindNameId(std::string_view townName) {
    for (const townnameConfig& row : townnameConfigMgr::Instance())
        if (row.name == townName) return row.id;
    return -1;
}

std::string FindNameStr(int townNameId) {
    return std::string(townnameConfigMgr::Instance()[townNameId].name);
}

std::string ReadName(std::string_view name) {
    // The first 20 characters take at most 20 * 4 = 80 bytes, so this cut can split only a
    // character that comes after them.
    constexpr int longest = 20, bytes = 4;  // of a character, at most
    return FirstLine(name.substr(0, longest * bytes), longest);
}

}  // namespace Helper
