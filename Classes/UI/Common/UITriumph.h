// A moment for what the player has long worked for, as a star of his town: light, whom or what it is about, its stars,
// and what has come of it. A tap ends it.
#pragma once
#include <array>
#include <string_view>

#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class UITriumph : public Screen<UITriumph> {
public:
    static void Bind(Binder<UITriumph>& layout);
    // Over everything. Without a hero it is about the town.
    static void Show(const Hero* hero, int stars, std::string_view title, std::string_view text);

private:
    void OnEntered() override;

    Node* mFigure = nullptr;
    Sprite* mTown = nullptr;
    std::array<Sprite*, 7> mStars{};
    Label *mTitle = nullptr, *mText = nullptr;
};
