/*
 * Builds the screen, fills it and lays it over the running scene. Show does all the filling before
 * it adds the node; OnEntered then only sets up the closing tap and plays the sound.
 */
#include "UITriumph.h"

#include "Audio.h"
#include "Director.h"
#include "Fill.h"
#include "Hero.h"
#include "MyArmature.h"

void UITriumph::Bind(Binder<UITriumph>& layout) {
    layout.Member("mFigure", &UITriumph::mFigure);
    layout.Member("mTown", &UITriumph::mTown);
    layout.Members("mStar", &UITriumph::mStars);
    layout.Member("mTitle", &UITriumph::mTitle);
    layout.Member("mText", &UITriumph::mText);
}

void UITriumph::Show(const Hero* hero, int stars, std::string_view title, std::string_view text) {
    constexpr int above = 998;
    auto made = createNode("UITriumph.ccbi");
    if (!made) return;
    // The town's picture and the hero's figure exclude each other.
    made->mTown->SetVisible(!hero);
    if (hero) MyArmature::create(hero, made->mFigure, 0, 0, {}, hero->GetAniFileName(), 0.36f, "stand", true);
    // With 3 stars the sprites 0 to 2 show and the other four hide; more than 7 simply shows them
    // all.
    for (int star = 0; star < static_cast<int>(made->mStars.size()); ++star)
        made->mStars[star]->SetVisible(star < stars);
    UpdateLable(made->mTitle, title);
    UpdateLable(made->mText, text);
    Director::Instance().RunningScene()->Add(std::move(made), above);
}

void UITriumph::OnEntered() {
    CloseOnTap();
    Audio::Instance().Play("levelup.mp3");
}
