/*
 * Turns a press on a tab, or the end of a step's animation, into a category for whoever lists
 * goods. ShowMenu() plays the step, and the layout calls the matching finish handler, which opens
 * the tab set by StartAt() or else the step's own. StartAt() therefore has to come before the step
 * ends.
 */
#include "UIEquipLabel.h"

#include "Format.h"
#include "News.h"

void UIEquipLabel::Bind(Binder<UIEquipLabel>& layout) {
    layout.Members("mBtn", &UIEquipLabel::mBtns);
    layout.Press("OnBtn0", &UIEquipLabel::OnBtn<0>);
    layout.Press("OnBtn1", &UIEquipLabel::OnBtn<1>);
    layout.Press("OnBtn2", &UIEquipLabel::OnBtn<2>);
    layout.Press("OnBtn3", &UIEquipLabel::OnBtn<3>);
    layout.Press("OnBtn4", &UIEquipLabel::OnBtn<4>);
    layout.Press("OnBtn5", &UIEquipLabel::OnBtn<5>);
    layout.Press("OnBtn6", &UIEquipLabel::OnBtn<6>);
    layout.Call("OnStep1Finish", &UIEquipLabel::OnStepFinish<0>);
    layout.Call("OnStep2Finish", &UIEquipLabel::OnStepFinish<1>);
    layout.Call("OnStep3Finish", &UIEquipLabel::OnStepFinish<4>);
    layout.Call("OnStep4Finish", &UIEquipLabel::OnStepFinish<6>);
    layout.Call("OnStep5Finish", &UIEquipLabel::OnStep5Finish);
}

void UIEquipLabel::ShowMenu(int step) {
    Play(Format("step%d", step));
}

void UIEquipLabel::Open(int tab) {
    // Indexed by tab, from 0: tab 2 sends category 3, but the last one, tab 6, sends 9.
    constexpr int categories[] = {1, 2, 3, 4, 5, 6, 9};
    Choose(mBtns[tab], categories[tab]);
}

void UIEquipLabel::OnStep5Finish(Node*) {
    // mFirst counts from 1, and 0 means unset: StartAt(3) opens tab 2. Unset, this step picks no
    // tab and sends category 0.
    mFirst > 0 ? Open(mFirst - 1) : Choose(nullptr, 0);
}

void UIEquipLabel::Choose(Node* sender, int category) {
    // Without a sender the highlights stay as they are, but the category is still sent.
    for (Button* button : mBtns)
        if (button && sender) button->SetHighlighted(button == sender);
    Events::Instance().Send(News::TabChosen, category);
}
