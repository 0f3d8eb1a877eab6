// Equipment as a gift of the mayor's. A hero to whom it is of use wears it at once, is glad, and gives back what he
// thinks it is worth, as far as his purse goes; so the vault must have room for it. Anything else ends up in his bag.
#pragma once
#include <string>

class Hero;
struct shopItemInfo;

namespace Helper {

std::string Give(Hero& hero, shopItemInfo& piece);  // how he took it, in words; none for a piece that has gone

}  // namespace Helper
