/*
 * Puts up a grey figure, chosen by the tag and in a random coat, that strikes now and then.
 */
#include "UIHeroShow.h"

#include "Format.h"
#include "MyArmature.h"
#include "Random.h"

void UIHeroShow::OnEntered() {
    constexpr int coats = 3;
    constexpr float scale = 0.35f, pace = 1.5f;
    const int coat = Whim::Int(0, coats - 1);
    MyArmature* figure =
        MyArmature::create(nullptr, this, 0, 0, {}, Format("hero%.3d", Tag()), scale, "standwithweapon", true);
    if (!figure) return;
    // Coat 1 gives the skin "B1".
    figure->SetSkin(Format("%c1", "ABC"[coat]));
    figure->ChangeSkin(Tag() % 10, coat, false);
    figure->SetTint(Color::Grey);
    Schedule("practise", pace, [figure](float) {
        // A draw of 0 lets this turn pass, which breaks the rhythm.
        if (Whim::Int(0, 3) > 0) figure->play("attack", 0, false);
    });
}
