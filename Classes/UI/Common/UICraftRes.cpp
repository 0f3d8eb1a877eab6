/*
 * Fills one panel with the cost of a recipe, a town research or a skill level. Each entry point
 * finds its materials and seconds and passes them to Show(), which fills the slots and reports
 * whether the stock suffices. A recipe or research without a row gives false and leaves the panel
 * as it was.
 */
#include "UICraftRes.h"

#include "Craft.h"
#include "Fill.h"
#include "Rewards.h"
#include "npcbufferConfig.h"
#include "skillConfig.h"

void UICraftRes::Bind(Binder<UICraftRes>& layout) {
    layout.Members("mMIcon", &UICraftRes::mMIcons);
    layout.Members("mMIconNum", &UICraftRes::mMIconNums);
    for (const char* handler : {"OnBtn0_", "OnBtn1_", "OnBtn2_"}) layout.Press(handler, &UICraftRes::OnMaterial);
}

bool UICraftRes::UpdateInfo(int recipe, int pieces) {
    const formulaConfig* row = formulaConfigMgr::Instance().Find(recipe);
    // Show() multiplies only the materials, so the time goes in as a total: 3 pieces of 20 seconds
    // pass 60.
    return row && Show(row->res, pieces * Helper::CraftSeconds(recipe), pieces);
}

bool UICraftRes::TownUpdate_UpdateInfo(int research) {
    const npcbufferConfig* row = npcbufferConfigMgr::Instance().Find(research);
    return row && Show(row->res, row->time);
}

bool UICraftRes::UpdateInfo(const skillConfig& level) {
    return Show(level.researchRes, level.researchSeconds);
}

bool UICraftRes::Show(std::span<const MaterialCost> materials, int seconds, int pieces) {
    bool enough = true;
    for (size_t i = 0; i < mMIcons.size(); ++i) {
        // Slots beyond the list get an empty cost, so that they are updated too.
        const MaterialCost cost = i < materials.size() ? materials[i] : MaterialCost{};
        // No short circuit here: after a first shortage the other slots must still be filled.
        enough &= UpdateResInfo(mMIcons[i], mMIconNums[i], cost.id, pieces * cost.num);
    }
    UpdateTime2(mMIconNums.back(), seconds);
    return enough;
}

void UICraftRes::OnMaterial(Node* sender, int) {
    if (sender) Helper::ShowMaterialnfo(nullptr, sender->Tag());
}
