// What the town's finished research gives. An upgrade that is not finished gives 0, so callers need not ask.
#pragma once
#include "npcbufferConfig.h"

class NpcBufferHelper {
public:
    static float NewNpcBuffer(int upgradeId);  // percent, as a rule
    // For the keeper who makes this item: percent on time and coins (0 or below) and on research points (0 or above).
    static float EquBuffTime(int itemKey);
    static float EquBuffCoin(int itemKey);
    static float EquBuffPoint(int itemKey);

    // Keepers learn from what happens in their buildings (KeeperLessons.cpp).
    static void CalExp1(int keeper, int coins);   // paid to a hero for materials
    static void CalExp3(int keeper, int level);   // of the hero who was served
    static void CalExp4(int keeper, int recipe);  // developed just now
    static void CalExp5(int keeper, int coins);   // earned with a good of the shelf
    static void CalExp6(int keeper, int coins);   // paid for a good of a hero's
    static void CalExp7(int keeper, int coins);   // paid for a night
};

namespace Helper {
bool IsUpdateOk(int upgradeId);
int NpcId(int itemKey);  // the building that makes the item, -1 for none
}  // namespace Helper

namespace Heler {
bool IsHasTownUpdate();  // some research is still running
}
