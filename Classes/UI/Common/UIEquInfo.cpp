/*
 * Builds a panel about one piece of equipment and opens it as a pop-up. ShowInfo() does all the
 * work: it creates the layout, reads item and quality out of the one key, fills the labels and
 * gives the panel away.
 */
#include "UIEquInfo.h"

#include "Equipment.h"
#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "PopUp.h"
#include "itemConfig.h"

void UIEquInfo::Bind(Binder<UIEquInfo>& layout) {
    layout.Member("mText0", &UIEquInfo::mText0);
    layout.Member("mEquHp", &UIEquInfo::mEquHp);
    layout.Member("mQuality", &UIEquInfo::mQuality);
    layout.Member("mIcon", &UIEquInfo::mIcon);
    BindAttributes(layout, &UIEquInfo::mAttributes, 1);
}

void UIEquInfo::OnLoaded() {
    // The panel has no member of its own and is reached as the parent of its title.
    if (mText0) CloseOutside(mText0->Parent());
}

void UIEquInfo::ShowInfo(Node* parent, Vec2, int itemKey, int durability) {
    auto info = createNode("UIEquInfo.ccbi");
    if (!info) return;
    const itemConfig& item = itemConfig::Of(itemKey);
    const int quality = itemConfig::QualityOf(itemKey);
    UpdateFrame(info->mQuality, Format("p_%d.png", quality));
    UpdateFrame(info->mIcon, GoodsPicture(itemKey));
    UpdateLableWithColor(info->mText0, Helper::LevelAndName(item.level, item.name), QualityColor(quality));
    // Label i belongs to entry i of kShownAttributes, so both must keep the same order.
    for (size_t i = 0; i < kShownAttributes.size(); ++i)
        UpdateAttrLableEx(info->mAttributes[i], Helper::EquAttribute(itemKey, kShownAttributes[i].attribute));
    // An empty text stands in for a durability of -1.
    UpdateLable(info->mEquHp, durability == -1 ? "" : Helper::TextFromCode(2369, durability));
    // Ownership passes on here, so everything has to be filled in before.
    ShowPopUp(parent, std::move(info));
}
