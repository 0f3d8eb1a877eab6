/*
 * Fills an embedded panel with one item, from its item row, its formula row and the quality in its
 * key. UpdateInfo() may be called again for each chosen item and switches between the values of
 * gear and the gains of food. HideIntro() and MarkNeeds() are adjustments that the embedding
 * screen makes by itself.
 */
#include "UINewEquInfo.h"

#include "Equipment.h"
#include "Fill.h"
#include "Format.h"
#include "Storekeeping.h"
#include "UIFoodExpGroup.h"
#include "formulaConfig.h"
#include "itemConfig.h"

void UINewEquInfo::Bind(Binder<UINewEquInfo>& layout) {
    layout.Member("mName", &UINewEquInfo::mName);
    layout.Member("mIntro", &UINewEquInfo::mIntro);
    layout.Member("mValues", &UINewEquInfo::mValues);
    layout.Member("mFood", &UINewEquInfo::mFood);
    layout.Member("mLevel", &UINewEquInfo::mLevel);
    layout.Member("mClass", &UINewEquInfo::mClass);
    layout.Member("mType", &UINewEquInfo::mType);
    layout.Member("mPostion", &UINewEquInfo::mPostion);
    layout.Member("mQuality", &UINewEquInfo::mQuality);
    layout.Member("mIcon", &UINewEquInfo::mIcon);
    // The order of kShownAttributes, under this panel's own names.
    static constexpr const char* labels[] = {"mHp0",   "mAtk0", "mDef0",     "mMAtk0",
                                             "mMDef0", "mMp0",  "mRecover0", "mLuck0"};
    layout.Members([](size_t i) { return labels[i]; }, &UINewEquInfo::mAttributes);
}

void UINewEquInfo::UpdateInfo(int itemKey) {
    const itemConfig& item = itemConfig::Of(itemKey);
    const int quality = itemConfig::QualityOf(itemKey);
    UpdateFrame(mQuality, Format("p_%d.png", quality));
    UpdateFrame(mIcon, GoodsPicture(itemKey));
    UpdateLableWithColor(mName, item.name, QualityColor(quality));
    UpdateParagraph(mIntro, item.description);
    // Two different levels are shown: here the one in the formula row under the same key, and in
    // mType the item's own, as a minimum.
    UpdateLable(mLevel, Format("Lv.%d", formulaConfigMgr::Instance()[itemKey].lv));
    UpdateLable(mClass, item.className());
    UpdateLable(mType, Format(">=%d", item.level));
    UpdateLable(mPostion, item.partName());
    // Exactly one of the two parts is visible; both are set each time, as the item before may have
    // been of the other kind.
    const bool isGear = Helper::IsGear(itemKey);
    if (mValues) mValues->SetVisible(isGear);
    if (mFood) mFood->SetVisible(!isGear);
    if (mFood) mFood->UpdateInfo(item);
    for (size_t i = 0; i < mAttributes.size(); ++i)
        UpdateAttrLableEx(mAttributes[i], Helper::EquAttribute(itemKey, kShownAttributes[i].attribute));
}

void UINewEquInfo::HideIntro() {
    // A second call must do nothing, or the values would move up again. With an intro 60 high they
    // go from y 100 to 160 once and stay there.
    if (!mIntro || !mIntro->Visible()) return;
    mIntro->SetVisible(false);
    if (mValues) mValues->SetPosition(mValues->Position() + Vec2{0, mIntro->ContentSize().height});
}

// UpdateInfo() knows no hero, so a screen that marks needs has to call this again for each piece
// and each hero.
void UINewEquInfo::MarkNeeds(bool hisClass, bool hisLevel) {
    if (mClass) mClass->SetTint(hisClass ? Color::Green : Color::Red);
    if (mType) mType->SetTint(hisLevel ? Color::Green : Color::Red);
}
