// The roster's pages about a hero's life: what he has done, and his friends.
#pragma once
#include <array>

#include "Label.h"
#include "RosterPanel.h"
#include "Screen.h"
#include "Sprite.h"

class UIHeroLog : public Screen<UIHeroLog, RosterPanel> {
public:
    static void Bind(Binder<UIHeroLog>& layout);
    void UpdateInfo() override;

private:
    std::array<Label*, 5> mTexts{};
    std::array<Sprite*, 5> mMedals{};
};

// Nobody has found friends yet; the layout says so.
class UIHeroLover : public Screen<UIHeroLover, RosterPanel> {
public:
    void UpdateInfo() override {}
};
