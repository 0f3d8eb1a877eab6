// One drawing for many names. A file "*.family.svg" opens with a comment that says which names it draws and what
// stands in its slots:
//
//   <!--
//   names   coat{tier:1}{look}.png  coat{tier:1}{look}_small.png
//   cloth   tier     #7a5c3e #4a7ab5 #c0392b        the first for 0, the second for 1 ...; the row starts over
//   sleeve  look     1=short.svg 2..4=long.svg *=   by value; "*" for all others
//   shade   look/10%10  @shades                     a row of the palette
//   -->
//   <svg width="64" height="64"> <path fill="{cloth}" d="..."/> {sleeve} </svg>
//
// <g data-for="tier=0 3..5"> is drawn for these values only.
//
// {tier:1} is a number of just one digit, {tier:20..35} one of these, {look} one of any length; "name" is the place of
// the name in its list, from 0. A value that names an SVG file puts the inside of that drawing there, and so does
// {part.svg} itself.
//
// "coat31_collar.png" is what stands in <g id="collar"> of "coat31.png", so that a figure can be one drawing. A group
// with display="none" shows only when it is asked for like this.
//
// The palette, "palette.txt", has rows of a name and its values; a row of one is a slot in every drawing of the game.
// "namesakes.txt" has rows of a picture and the further names that it serves.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Geometry.h"

class PictureFamilies {
public:
    static PictureFamilies& Instance();
    std::string Draw(std::string_view name) const;             // the SVG for this name; empty when no family has it
    std::string_view NamedAfter(std::string_view name) const;  // the picture that serves this name, as a rule itself
    // The names that two drawings claim, with both: only one of them would ever be seen.
    std::vector<std::string> ClaimedTwice() const;
    // "#rrggbb", or a name from the palette; nothing for any other text.
    std::optional<::Color> Color(std::string_view text) const;

private:
    using Values = std::vector<std::string>;
    struct Slot {
        std::string name, by;
        Values values;
    };
    struct Family {
        Values names;
        std::vector<Slot> slots;
        std::string svg;
    };
    using Numbers = std::map<std::string, int, std::less<>>;
    struct Picked {
        const Family& family;
        Numbers numbers;
    };

    void Read() const;                                 // all files, unless that is done
    std::string Paint(const std::string& path) const;  // a drawing that has a file of its own: colours and parts
    std::string Fill(std::string_view text, const Picked& picked, int depth = 0) const;
    std::string ValueOf(std::string_view slot, const Picked& picked) const;

    mutable int mRead = -1;  // what Files::Changes was then
    mutable std::vector<Family> mFamilies;
    mutable std::map<std::string, Values, std::less<>> mPalette;
    mutable std::map<std::string, std::string, std::less<>> mNamesakes;
};

std::string Inside(const std::string& svg);  // of its outermost tag
