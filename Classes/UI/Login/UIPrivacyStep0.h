// Whether the player agrees to the privacy policy: a box to tick, and a button that opens the policy.
#pragma once
#include "Button.h"
#include "Screen.h"

class UIPrivacyStep0 : public Screen<UIPrivacyStep0> {
public:
    static void Bind(Binder<UIPrivacyStep0>& layout);
    void ChangeState(bool consent);
    void OnCheck(Node* sender, int event);
    void OnPrivacy(Node* sender, int event);

private:
    void OnEntered() override { OnCheck(nullptr, Released); }
    Button* mBtnCheck = nullptr;
};
