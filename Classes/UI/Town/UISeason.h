// Shows the town in the season that the player likes; the calendar goes on as it does.
#pragma once
#include "Screen.h"

class UISeason : public Screen<UISeason> {
public:
    static void Bind(Binder<UISeason>& layout);
    void OnSeason(Node* sender, int event);  // the button is tagged -1, the choices 0 to 3

private:
    void OnLoaded() override;
    void Fold() {
        if (mBg) mBg->SetVisible(false);
    }

    Node* mBg = nullptr;
};
