// How the game shows what it hands out: one place (Rewards.cpp) says for each kind of reward what stands in its cell
// and what a press on it tells. Cells leave out what they have no room for.
#pragma once
#include <string>

#include "Reward.h"

class Button;
class Label;
class Node;
class Sprite;

namespace Helper {

// Frame, picture, number and name. An empty reward hides the cell, which is the parent of its number.
void UpdateItemSp2(Sprite* frame, Sprite* icon, Label* count, Label* name, const Reward& reward);
void UpdateItemSp2(Sprite* frame, Button* icon, Label* count, Label* name, const Reward& reward);
void UpdateItemSp(Sprite* frame, Sprite* icon, Label* count, const Reward& reward);  // "x3", without a name

std::string RewardName(const Reward& reward);

// What a press tells. Without a parent it shows on the running scene.
void UpdateItemSp2(Node* parent, const Reward& reward);
void ShowMaterialnfo(Node* parent, int materialId);
// 101 coins, 102 world experience, 103 reputation, 104 experience, 106 to 108 research points, 109 a chest, 110 a
// recipe
void ShowWordtextInfo(Node* parent, int word);

}  // namespace Helper
