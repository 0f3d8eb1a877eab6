// The notice on the title scene, with a box that remembers for the day that the player has ticked it.
#pragma once
#include "Button.h"
#include "Screen.h"

class UISysNotify : public Screen<UISysNotify> {
public:
    static void Bind(Binder<UISysNotify>& layout);
    void ShowTotify();
    void UpdateInfo();
    void OnClose(Node*, int) { Remove(); }
    void OnDayShow(Node* sender, int event);

private:
    void OnLoaded() override;
    void OnEntered() override;
    void Tick(bool ticked);

    Node* mBg = nullptr;
    Label *mText = nullptr, *mTip = nullptr;
    Button* mBtnDayShow = nullptr;
};

namespace Helper {
bool IsTimeOver(const char* key, int days);  // so many days have passed since the day stored there, or none is
}
