// Equipment as a gift of the mayor's. A hero to whom it is of use wears it at once, is glad, and gives back what he
// thinks it is worth, as far as his purse goes and the vault has room. Anything else ends up in his bag.
#pragma once
#include <string>

class Hero;
struct shopItemInfo;

namespace Helper {

// What he would give back for it, at least and at most; nothing for what is of no use to him.
struct Thanks {
    int least = 0, most = 0;
    bool vaultIsShort = false;  // it may not take all of that
};
Thanks ThanksFor(const Hero& hero, int itemKey);
std::string Give(Hero& hero, shopItemInfo& piece);  // how he took it, in words; none for a piece that has gone

}  // namespace Helper
