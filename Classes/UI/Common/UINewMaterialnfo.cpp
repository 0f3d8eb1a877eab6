/*
 * Describes a material and tells where it comes from. UpdateInfo() looks up the row, fills in the
 * texts and asks OriginOf() for the source, which depends on the material's category. Without a
 * source that part of the panel is hidden.
 */
#include "UINewMaterialnfo.h"

#include <optional>

#include "Craft.h"
#include "DataHelper.h"
#include "Discovery.h"
#include "Fill.h"
#include "Goods.h"
#include "Messages.h"
#include "TownLog.h"
#include "buildingConfig.h"

namespace {
// Empty for what comes from nowhere in particular.
std::optional<std::string> OriginOf(const materialConfig& material) {
    constexpr int clearedAreas = 3895;
    switch (material.category) {
        case materialConfig::WildFinds:
            // The quality picks the name: 2 asks for "p2".
            return Helper::ForceName("p" + std::to_string(material.quality));
        case materialConfig::Ingredients:
            return Helper::GetBuildName(Building::Farm);
        case materialConfig::SpecialGoods: {
            if (material.tradeClass != 1) return {};
            // The three grades from RuneStone on show the drops of the rock of the same grade:
            // RuneStone + 2 looks up Rock + 2. Other goods of this trade class use their own id.
            const int grade = material.id - materialConfig::RuneStone;
            return Helper::MakeDropInfo(grade >= 0 && grade < 3 ? materialConfig::Rock + grade : material.id);
        }
        case materialConfig::ExperienceBooks:
            // Books are said to come from the chest, by its name; the row of ExpChest has to
            // exist, as it is read unchecked.
            return std::string(DataHelper::FindMaterial(materialConfig::ExpChest)->name);
        case materialConfig::Chests:
            return Helper::TextFromCode(clearedAreas);
    }
    // Relies on the numeric order of the categories: those up to Hides that the switch has not
    // answered are looked up by their own drops.
    if (material.category <= materialConfig::Hides) return Helper::MakeDropInfo(material.id);
    return {};
}
}  // namespace

void UINewMaterialnfo::Bind(Binder<UINewMaterialnfo>& layout) {
    layout.Member("mName", &UINewMaterialnfo::mName);
    layout.Member("mName1", &UINewMaterialnfo::mName1);
    layout.Member("mIntro", &UINewMaterialnfo::mIntro);
    layout.Member("mIntroDrop", &UINewMaterialnfo::mIntroDrop);
    layout.Member("mIcon", &UINewMaterialnfo::mIcon);
}

void UINewMaterialnfo::UpdateInfo(int materialId) {
    const materialConfig* material = DataHelper::FindMaterial(materialId);
    // An unknown id leaves the panel with what it showed before.
    if (!material) return;
    UpdateFrame(mIcon, GoodsPicture(materialId));
    UpdateLable(mName, material->name);
    UpdateParagraph(mIntro, material->description);
    UpdateLable(mName1, Helper::TextFromCode(2304));
    const auto origin = OriginOf(*material);
    if (origin) UpdateLable(mIntroDrop, *origin);
    // Set both ways each time, so the part returns when a material with a source follows one
    // without. Its old text may stay, as it is hidden with the parent.
    if (mIntroDrop) mIntroDrop->Parent()->SetVisible(origin.has_value());
}
