// What can be read in a crowd. Names and words of people who stand close would cover each other, and the faces behind
// them: whom the player follows, who speaks and who stands in front comes first, the others show theirs while there is
// room. A name that would lie on somebody's face moves below its owner's feet.
#pragma once

class Node;

// The figures on the stage, one step of so many seconds further. `words` has a child with the tag of each who speaks;
// while it is hidden, so are all names.
void SortOutNames(const Node& stage, const Node* words, float dt);

// Signs on a map that is dragged along below menus: the group of any that comes under a button or a panel fades, and
// returns on the other side.
void FadeSignsUnder(const Node& menus, const Node& signs, float dt);
