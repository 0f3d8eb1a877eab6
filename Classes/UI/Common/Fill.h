// Fills the labels, buttons and pictures of a screen. What a layout has left out is null, and a picture that nobody
// knows changes nothing: no caller has to ask.
#pragma once
#include <string>
#include <string_view>

#include "Geometry.h"

class Button;
class Hero;
class Label;
class NineSlice;
class Node;
class Sprite;

void UpdateLable(Label* label, std::string_view text);
void UpdateLable(Button* button, std::string_view text);
void UpdateLableWithColor(Label* label, std::string_view text, Color color);
// What is told about something. In Chinese its first line begins two characters further in.
void UpdateParagraph(Label* label, std::string_view text);
void Fit(Label& label, float room);  // smaller than drawn, when its one line is too wide
std::string Grouped(int number);     // 1,234,567
void UpdateCoin(Label* label, int coins);
bool UpdateNeedCoin(Label* label, int coins);  // a price: green, or red when the town can't pay it; then false
bool UpdateNeedDiamond(Label* label, int diamonds);
void UpdateTime(Label* label, int seconds);                 // 01:01:01
void UpdateTime2(Label* label, int seconds);                // 01:01, with hours only when there are any
void UpdateAttrLable(Label* label, int change);             // +7 in green, 0, -3 in red
void UpdateAttrLableEx(Label* label, int change);           // the same, but 0 is hidden
void UpdateHeroCount(Label* label);                         // how many heroes the town has, and room for
void UpdateEmpty(Label* label, int message, bool empty);    // what the part "empty" says in a list without entries
bool UpdateItemLable(Label* label, int itemKey, int need);  // 3/5: in the warehouse and needed; true when it is enough

// A material that something needs: its picture, 3/5, and the button's tag for whoever asks about it. The slot, which is
// the button's parent, hides when nothing is needed. True when it is enough.
bool UpdateResInfo(Button* button, Label* label, int material, int need);

// What a list of gear or heroes is sorted by, as each of its cells shows it: "At:75". 0 level, 1 attack, 2 magic
// attack, 3 defence, 4 magic defence, 5 health, 6 recovery, 7 quality, 8 mana, 9 agility, 10 luck; heroes also have 11
// battle score and 12 order of arrival.
void ShowEquAttr(Label* label, int itemKey, int kind);
void UpdateAttr(Label* label, int kind, const Hero& hero);

// A hero in a list, as far as its cell has room. The parts "hero" and "hero_row" draw the same.
struct HeroPortrait {
    Sprite* quality = nullptr;  // the frame around him
    Sprite* icon = nullptr;
    Label *level = nullptr, *name = nullptr;
    Node* follow = nullptr;  // the mark of those whom the player follows
};
void ShowHero(const Hero& hero, const HeroPortrait& into);

Color QualityColor(int quality);    // that of its frame, lighter: names are written in it
std::string GoodsPicture(int key);  // of a material's number or an item key

// The fill of a bar, as long as its share of it, from 0 to 1. However little there is, its round ends show it.
void UpdateBar(NineSlice* fill, float share);
void StretchBar(NineSlice* fill, float widths);  // the same, of a picture that is shorter than its groove

void UpdateFrame(Sprite* sprite, std::string_view picture);
void UpdateFrame(NineSlice* panel, std::string_view picture);  // keeps its size
// The second picture is for the pressed button; without one it looks as always.
void UpdateFrame(Button* button, std::string_view picture, std::string_view pressed = {});
