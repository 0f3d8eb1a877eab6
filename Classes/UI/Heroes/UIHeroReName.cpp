/*
 * Lets the player type a new name, which is shown at once but waits in mNewName until OnYes writes
 * it to the hero; OnBack drops it.
 */
#include "UIHeroReName.h"

#include "EntityManager.h"
#include "Fill.h"
#include "TypeName.h"
#include "UIHero.h"

void UIHeroReName::Bind(Binder<UIHeroReName>& layout) {
    layout.Member("mReNameText", &UIHeroReName::mReNameText);
    layout.Member("mNameText", &UIHeroReName::mNameText);
    layout.Press("OnInput", &UIHeroReName::OnInput);
    layout.Press("OnYes", &UIHeroReName::OnYes);
    layout.Press("OnBack", &UIHeroReName::OnBack);
}

void UIHeroReName::UpdateInfo(const Hero& hero) {
    mHero = hero.id;
    UpdateLable(mReNameText, hero.customName);
    UpdateLable(mNameText, hero.GetName(true));
}

void UIHeroReName::OnInput(Node* sender, int) {
    TypeName(*this, *sender, mReNameText, [this](const std::string& name) {
        mNewName = name;
        UpdateLable(mReNameText, name);
    });
}

void UIHeroReName::OnYes(Node*, int) {
    // Looked up again by id, since the hero may be gone by now.
    Hero* hero = EntityManager::Instance()->GetEntityFromID(mHero);
    // An empty mNewName means that nothing was typed, so the present name stays and the dialog
    // just closes.
    if (hero && !mNewName.empty()) {
        hero->customName = mNewName;
        if (UIHero::Self()) UIHero::Self()->UpdateHero();
    }
    Remove();
}
