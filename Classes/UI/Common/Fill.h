// Fills the labels, buttons and pictures of a screen. What a layout has left out is null, and a picture that nobody
// knows changes nothing: no caller has to ask.
#pragma once
#include <string>
#include <string_view>

#include "Geometry.h"

class Button;
class Label;
class NineSlice;
class Sprite;

void UpdateLable(Label* label, std::string_view text);
void UpdateLable(Button* button, std::string_view text);
void UpdateLableWithColor(Label* label, std::string_view text, Color color);
void UpdateCoin(Label* label, int coins);                   // 1,234,567
void UpdateTime(Label* label, int seconds);                 // 01:01:01
void UpdateAttrLable(Label* label, int change);             // +7 in green, 0, -3 in red
void UpdateHeroCount(Label* label);                         // how many heroes the town has, and room for
bool UpdateItemLable(Label* label, int itemKey, int need);  // 3/5: in the warehouse and needed; true when it is enough

// The fill of a bar, as long as its share of it, from 0 to 1. Shorter than its round ends, it disappears.
void UpdateBar(NineSlice* fill, float share);

void UpdateFrame(Sprite* sprite, std::string_view picture);
void UpdateFrame(NineSlice* panel, std::string_view picture);  // keeps its size
// The second picture is for the pressed button; without one it looks as always.
void UpdateFrame(Button* button, std::string_view picture, std::string_view pressed = {});
