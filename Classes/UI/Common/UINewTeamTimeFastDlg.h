// What keeps a hero busy and for how long, with an offer to end it at once: his rest, his revival, a course or his work
// for diamonds. Its tag is his id.
#pragma once
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class UINewTeamTimeFastDlg : public Screen<UINewTeamTimeFastDlg> {
public:
    static void Bind(Binder<UINewTeamTimeFastDlg>& layout);
    UINewTeamTimeFastDlg() { TakeAllTouches(); }

    static int SecondsLeft(int heroId);  // of his rest, revival, training or work; 0 when he is free

    void OnOk(Node* sender, int event);
    void OnClose(Node*, int) { Remove(); }

protected:
    void OnEntered() override;

private:
    Hero* Busy() const;  // null when he has gone meanwhile, or does something else

    Sprite* mEvenIcon = nullptr;
    Label *mEventIntro = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
    int mActivity = 0;  // that the dialog is about, as HeroState says
};
