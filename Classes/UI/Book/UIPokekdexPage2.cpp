/*
 * Shows a grid of monsters and the details of the chosen one. OnEntered fills the grid and selects
 * the first; each press leads to DoSelect. Both the cells and the details ask Helper::IsMet, so an
 * unmet monster is a shadow in the grid and question marks beside it.
 */
#include "UIPokekdexPage2.h"

#include <algorithm>

#include "CollectionBook.h"
#include "Fill.h"
#include "Format.h"
#include "MyArmature.h"
#include "monsterConfig.h"
#include "monstermenuConfig.h"

void UIPokekdexPage2::Bind(Binder<UIPokekdexPage2>& layout) {
    layout.Member("mContainer", &UIPokekdexPage2::mContainer);
    layout.Member("mName", &UIPokekdexPage2::mName);
    layout.Member("mIntro", &UIPokekdexPage2::mIntro);
    layout.Member("mText0", &UIPokekdexPage2::mText0);
    layout.Member("mText1", &UIPokekdexPage2::mText1);
    layout.Member("mAniContainer", &UIPokekdexPage2::mAniContainer);
}

void UIPokekdexPage2::OnEntered() {
    if (!mContainer) return;
    const std::vector<int>& monsters = Helper::BookMonsters();
    // The grid keeps these callbacks after this method ends. They refer to the list itself, so
    // BookMonsters must go on returning a reference to one that lasts.
    mContainer->SetCells<UIPokekdexPage2Item>("UIPokekdexPage2Item.ccbi", [&](auto& cell, int index) {
        cell.UpdateInfo(monsters[index], monsters[index] == mContainer->Chosen());
    });
    mContainer->SetPress([&](int index) { DoSelect(monsters[index]); });
    mContainer->Show(monsters.size());
    // Like front() elsewhere, this needs a list that is not empty.
    DoSelect(monsters.front());
}

void UIPokekdexPage2::DoSelect(int entry) {
    constexpr float highest = 300;
    if (mContainer) mContainer->Choose(entry);
    // Cleared before the check below, or an unmet monster would appear with the figure of the last
    // one.
    if (mAniContainer) mAniContainer->RemoveAllChildren();
    if (!Helper::IsMet(entry)) {
        for (Label* label : {mName, mIntro, mText0, mText1}) UpdateLable(label, "???");
        return;
    }
    const std::vector<int>& monsters = Helper::BookMonsters();
    // The number shown is the place in the book counted from 1, not the entry's id.
    const auto number = std::ranges::find(monsters, entry) - monsters.begin() + 1;
    const monstermenuConfig& row = monstermenuConfigMgr::Instance()[entry];
    UpdateLable(mName, Format("No.%d %s", static_cast<int>(number), row.name));
    UpdateLable(mIntro, row.desc);
    UpdateLable(mText0, row.habitat);
    UpdateLable(mText1, row.attack);
    if (!mAniContainer) return;
    const monsterConfig& monster = monsterConfigMgr::Instance()[entry];
    // A scale of 0 in the table means none is given; used as it is, it would make the figure
    // vanish.
    const float scale = monster.scale == 0 ? 1 : monster.scale;
    MyArmature* figure = MyArmature::create(nullptr, mAniContainer, 0, 0, {}, Format("monster_%.2d", monster.skeleton),
                                            scale, "stand", true);
    if (!figure) return;
    figure->SetSkin(monster.skin != 0 ? Format("V%d", monster.skin) : "default");
    // Only shrinks: a figure 400 high gets 0.75, one 200 high stays at 1.
    const float shrink = std::min(highest / figure->BoundingBox().size.height, 1.0f);
    figure->SetScale(shrink);
    // Negative to mirror the figure. It must follow SetScale, which sets both axes and would undo
    // it.
    figure->SetScaleX(-shrink);
}

void UIPokekdexPage2Item::Bind(Binder<UIPokekdexPage2Item>& layout) {
    layout.Member("mIcon", &UIPokekdexPage2Item::mIcon);
    layout.Member("mSelectSprite", &UIPokekdexPage2Item::mSelectSprite);
    layout.Press("OnInfo", &UIPokekdexPage2Item::OnInfo);
}

void UIPokekdexPage2Item::UpdateInfo(int entry, bool chosen) {
    const bool met = Helper::IsMet(entry);
    UpdateFrame(mIcon, Format("tx_%d.png", entry));
    if (mIcon) {
        // The picture is the same for both; tint and opacity alone make the shadow, and both are
        // set each time because cells can be filled again.
        mIcon->SetTint(met ? Color::White : Color::Black);
        mIcon->SetOpacity(met ? 255 : 100);
    }
    if (mSelectSprite) mSelectSprite->SetVisible(chosen);
}
