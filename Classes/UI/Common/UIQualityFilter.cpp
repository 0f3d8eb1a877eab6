/*
 * Unfolds a list of qualities and announces the chosen one, remembering it in mSent to tell a
 * second press from a first.
 */
#include "UIQualityFilter.h"

#include "ChoiceButtons.h"
#include "News.h"

void UIQualityFilter::Bind(Binder<UIQualityFilter>& layout) {
    layout.Member("mFilterBk", &UIQualityFilter::mFilterBk);
    layout.Press("OnSort", &UIQualityFilter::OnSort);
    layout.Press("OnSort_", &UIQualityFilter::OnSort_);
}

void UIQualityFilter::OnEntered() {
    if (mFilterBk) mFilterBk->FoldOutside();
}

void UIQualityFilter::OnSort(Node*, int) {
    if (mFilterBk) mFilterBk->SetVisible(!mFilterBk->Visible());
}

void UIQualityFilter::OnSort_(Node* sender, int) {
    if (!sender) return;
    // Tag 3 sends 3, and pressed again -1. This comes before LightUp, whose test reads mSent.
    mSent = sender->Tag() == mSent ? -1 : sender->Tag();
    LightUp(mFilterBk, [this](int quality) { return quality == mSent; });
    if (mFilterBk) mFilterBk->SetVisible(false);
    Events::Instance().Send(News::QualityChosen, mSent);
}
