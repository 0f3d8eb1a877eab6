/*
 * Shows the picture and level of the hero who leads the hall's class, and looks him up anew at
 * each use, so no pointer to him is kept. A new year brings a fresh look.
 */
#include "UIHeroLeader.h"

#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "News.h"
#include "TownLog.h"
#include "TownState.h"
#include "UITextTip.h"
#include "buildingConfig.h"
#include "logConfig.h"

void UIHeroLeader::Bind(Binder<UIHeroLeader>& layout) {
    layout.Member("mIcon", &UIHeroLeader::mIcon);
    layout.Member("mAttr", &UIHeroLeader::mAttr);
    layout.Press("OnInfo", &UIHeroLeader::OnInfo);
}

const Hero* UIHeroLeader::Leader() const {
    // The array starts with class 2, so class 5 is at index 3.
    return EntityManager::Instance()->GetEntityFromID(OpenTown().hallLeader[Building::ClassOf(Tag()) - 2]);
}

void UIHeroLeader::OnEntered() {
    Show();
    Hear(News::NewYear, [this](const Event&) { Show(); });
}

void UIHeroLeader::Show() {
    const Hero* leader = Leader();
    // Only hidden, so that the next new year can bring it back.
    SetVisible(leader != nullptr);
    if (!leader) return;
    UpdateFrame(mIcon, leader->GetTxSFileName());
    UpdateLable(mAttr, Format("Lv.%d", leader->level));
}

void UIHeroLeader::OnInfo(Node*, int) {
    const Hero* leader = Leader();
    if (!leader) return;
    const std::string elected = Helper::LoadLogStr(kLog.Elected(*leader).text);
    UITextTip::Say(elected);
}
