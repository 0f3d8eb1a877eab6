/*
 * Folds a panel of choices open and shut, and sends the tag of the chosen one to whoever listens.
 * It sorts nothing and keeps no choice: only the picture on the button shows it.
 */
#include "UIAttrSort.h"

#include <iterator>

#include "Fill.h"
#include "News.h"

void UIAttrSort::Bind(Binder<UIAttrSort>& layout) {
    layout.Member("mSortBk", &UIAttrSort::mSortBk);
    layout.Member("mSortBtn", &UIAttrSort::mSortBtn);
    layout.Press("OnSort", &UIAttrSort::OnSort);
    layout.Press("OnSort_", &UIAttrSort::OnSort_);
}

void UIAttrSort::OnLoaded() {
    if (mSortBk) mSortBk->FoldOutside();
}

void UIAttrSort::OnSort(Node*, int) {
    if (mSortBk) mSortBk->SetVisible(!mSortBk->Visible());
}

void UIAttrSort::OnSort_(Node* sender, int) {
    // The tag of a choice is the index here, so the order must match the tags in the layout: tag 3
    // shows lb_wlf.png.
    static constexpr const char* signs[] = {"lb_dj.png",  "lb_wlg.png", "lb_mfg.png", "lb_wlf.png",
                                            "lb_mff.png", "lb_sm.png",  "lb_hf.png",  "lb_pz.png",
                                            "lb_ml.png",  "lb_mj.png",  "lb_xy.png"};
    const int kind = sender ? sender->Tag() : -1;
    // A tag outside 0 to 10, or a press without a sender, changes nothing and sends nothing.
    if (kind < 0 || kind >= static_cast<int>(std::size(signs))) return;
    if (mSortBk) mSortBk->SetVisible(false);
    UpdateFrame(mSortBtn, signs[kind]);
    Events::Instance().Send(News::OrderChosen, kind);
}
