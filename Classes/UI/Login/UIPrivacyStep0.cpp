/*
 * Keeps the consent in the store alone, so the tick box is drawn from what is saved and a change
 * is saved at once.
 */
#include "UIPrivacyStep0.h"

#include "Director.h"
#include "Fill.h"
#include "Store.h"
#include "UIPrivacyStep1.h"

void UIPrivacyStep0::Bind(Binder<UIPrivacyStep0>& layout) {
    layout.Member("mBtnCheck", &UIPrivacyStep0::mBtnCheck);
    layout.Press("OnCheck", &UIPrivacyStep0::OnCheck);
    layout.Press("OnPrivacy", &UIPrivacyStep0::OnPrivacy);
}

void UIPrivacyStep0::ChangeState(bool consent) {
    Store::SetInt("privacy", consent);
    UpdateFrame(mBtnCheck, consent ? "check2.png" : "check1.png");
}

void UIPrivacyStep0::OnCheck(Node* sender, int) {
    const bool consent = Store::GetInt("privacy", 0) != 0;
    // A press turns the consent round; a call without a sender only draws the stored one.
    ChangeState(sender ? !consent : consent);
}

void UIPrivacyStep0::OnPrivacy(Node*, int) {
    Director::Instance().RunningScene()->Add(UIPrivacyStep1::createNode("UIPrivacyStep1.ccbi"));
}
