/*
 * A tap finds the hero by the id in Data, then tells a visitor's name or follows a townsman;
 * without a record nothing happens.
 */
#include "HeroMarks.h"

#include "EntityManager.h"
#include "UITextTip.h"
#include "nameConfig.h"

void UIHeroBox::OnClick(Node*, int) {
    const Hero* hero = EntityManager::Instance()->GetEntityFromID(Data());
    if (!hero) return;
    if (hero->nameId == nameConfig::Visitor) {
        const std::string visitor(nameConfigMgr::Instance()[nameConfig::Visitor].femaleName);
        UITextTip::Say(visitor);
    } else if (!hero->IsVisitor()) {
        EntityManager::Instance()->Follow(hero->id);
    }
}
