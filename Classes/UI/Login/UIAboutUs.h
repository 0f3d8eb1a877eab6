// A page with one picture that tells who we are.
#pragma once
#include "Fill.h"
#include "Screen.h"
#include "Sprite.h"

class UIAboutUs : public Screen<UIAboutUs> {
public:
    static void Bind(Binder<UIAboutUs>& layout) { layout.Member("mBg", &UIAboutUs::mBg); }

private:
    void OnEntered() override { UpdateFrame(mBg, "about.png"); }
    Sprite* mBg = nullptr;
};
