// The hero who leads the class of a hall; whoever asks is told his name. Its tag is the hall's building.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class UIHeroLeader : public Screen<UIHeroLeader> {
public:
    static void Bind(Binder<UIHeroLeader>& layout);
    void OnInfo(Node* sender, int event);

private:
    void OnEntered() override;
    void Show();
    const Hero* Leader() const;

    Sprite* mIcon = nullptr;
    Label* mAttr = nullptr;
};
