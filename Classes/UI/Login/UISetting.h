// The settings dialog: how loud music and sounds are, heard and stored at once, and how large the window is. The player
// may also drag that larger or smaller, so its size is always shown as it is.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UISetting : public Screen<UISetting> {
public:
    static void Bind(Binder<UISetting>& layout);
    void OnClose(Node*, int) { Remove(); }
    void OnLeft(Node* sender, int event);
    void OnRight(Node* sender, int event) { OnLeft(sender, event); }
    static Size WindowSize();                     // as chosen here
    void valueChanged1(Node* sender, int event);  // music
    void valueChanged2(Node* sender, int event);  // sounds

private:
    void OnLoaded() override;
    void OnEntered() override;
    void Update(float) override { ShowSize(); }
    void AddSlider(Sprite* bar, int volume, void (UISetting::*changed)(Node*, int));
    void ShowIcons();
    void ShowSize();

    Node* mBg = nullptr;
    Sprite *mBar0 = nullptr, *mBar1 = nullptr, *mDot0 = nullptr, *mDot1 = nullptr;
    Sprite *mM1 = nullptr, *mM2 = nullptr;
    Label* mSize = nullptr;
    int mMusic = 100, mSound = 100;
};
