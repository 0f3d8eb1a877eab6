// Gives a hero a name of the player's own. It costs nothing; the name that he was born with stays known.
#pragma once
#include <string>

#include "Label.h"
#include "Screen.h"

class Hero;

class UIHeroReName : public Screen<UIHeroReName> {
public:
    static void Bind(Binder<UIHeroReName>& layout);

    void UpdateInfo(const Hero& hero);
    void OnInput(Node* sender, int event);
    void OnYes(Node* sender, int event);
    void OnBack(Node*, int) { Remove(); }

private:
    Label *mReNameText = nullptr, *mNameText = nullptr;
    std::string mNewName;
    int mHero = -1;
};
