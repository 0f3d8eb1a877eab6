// What comes up over a screen and goes again. Toasts and information share one place, which whatever comes later takes.
#pragma once
#include <memory>

#include "Action.h"
#include "Director.h"
#include "EntityManager.h"
#include "Node.h"

// Without a parent it shows on the running scene.
template <class T>
T* ShowPopUp(Node* parent, std::unique_ptr<T> popUp) {
    constexpr int place = 999;  // z-order and tag
    if (!parent) parent = Director::Instance().RunningScene();
    if (!parent || !popUp) return nullptr;
    parent->RemoveChild(place);
    return parent->Add(std::move(popUp), place, place);
}

// Removes a dialog that only tells something after a while, sooner while the player follows a hero.
inline void AutoClose(Node* dialog) {
    const bool following = EntityManager::Instance()->tracingHeroId != -1;
    if (dialog) dialog->Run(Sequence(Wait(following ? 3 : 9), RemoveSelf()));
}
