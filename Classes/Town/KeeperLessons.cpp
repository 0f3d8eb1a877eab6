// What keepers learn: a share of what goes over their counters, and more from heroes and recipes that ask more of them.
#include "DataHelper.h"
#include "Maths.h"
#include "NpcBufferHelper.h"
#include "Townsfolk.h"
#include "formulaConfig.h"
#include "npclvConfig.h"

namespace {

using Helper::Constant;

// A keeper without rows in npclvConfig learns nothing, and a gain below 1 is dropped before it
// reaches UpdateNpcExp.
void Learn(int keeper, float exp) {
    if (!npclvConfigMgr::Instance().Group(keeper).empty() && exp >= 1) UpdateNpcExp(keeper, Cut(exp));
}

// The share is the name of a constant, not its value, so each kind of income is tuned in the
// table.
void LearnFrom(int keeper, int coins, const char* share) {
    Learn(keeper, static_cast<float>(coins) * Constant(share));
}

// A factor that starts at 1 for level 0: level 10 with a share of 0.1 doubles the lesson.
float Harder(int level, const char* share) {
    return 1 + static_cast<float>(level) * Constant(share);
}

}  // namespace

void NpcBufferHelper::CalExp1(int keeper, int coins) {
    LearnFrom(keeper, coins, "World.GoldE");
}

void NpcBufferHelper::CalExp3(int keeper, int level) {
    Learn(keeper, Constant("World.ExpN") * Harder(level, "World.Exp2E"));
}

void NpcBufferHelper::CalExp4(int keeper, int recipe) {
    const formulaConfig& row = formulaConfigMgr::Instance()[recipe];
    // The recipe's quality picks the constant by name: quality 3 reads World.Quality3E, so each
    // quality in formulaConfig needs its own.
    const float quality = Constant("World.Quality" + std::to_string(row.quality) + "E");
    Learn(keeper, Constant("World.ExpF") * quality * Harder(row.lv, "World.Exp3E"));
}

void NpcBufferHelper::CalExp5(int keeper, int coins) {
    LearnFrom(keeper, coins, "World.Exp4E");
}

void NpcBufferHelper::CalExp6(int keeper, int coins) {
    LearnFrom(keeper, coins, "World.Exp5E");
}

void NpcBufferHelper::CalExp7(int keeper, int coins) {
    LearnFrom(keeper, coins, "World.Exp6E");
}
