#pragma once
#include <string>
#include <string_view>

// The names of heroes and things in the current language. Stored texts hold their codes, a letter and a number, so that
// an old log reads in today's language. A text that is no such code comes back as it is.
namespace Helper {

std::string ClassName(std::string_view code);        // c21; c21&h10: the class and the hero's name
std::string HeroName(std::string_view code);         // h10: name 1, a man; h-19: special hero 2; h"Rosie: itself
std::string HeroQualityName(std::string_view code);  // u3
std::string ItemName(std::string_view code);         // i11110, without the quality
std::string MaterialName(std::string_view code);     // m101
std::string formulaName(std::string_view code);      // f111101
std::string SkillName(std::string_view code);        // s200, without the level

// The code, h"Rosie, of a name that stands in no table, such as one that the player has given.
std::string CodeOfName(std::string name);

// Two words as one: "Warrior Liam", "战士利亚姆".
std::string Joined(std::string first, std::string_view second);

// A hero's name by his name id: a row of the name table, or minus the id of a special hero. Empty or 0: there is none.
std::string FindNameStr(int nameId, int gender);
int FindNameId(std::string_view name, int gender);

// The town's own name: a row of the table, so that it follows the language, or -1 when the player made it up.
int FindNameId(std::string_view townName);
std::string FindNameStr(int townNameId);

// A name out of a save or from another player: no longer than any that the game gives or lets be typed.
std::string ReadName(std::string_view name);

}  // namespace Helper
