/*
 * Folds a help text out and in at a press on its button. The tag picks both the timeline played on
 * entering and the text.
 */
#include "UIGameHelp.h"

#include "Fill.h"
#include "Format.h"
#include "HttpHelper.h"
#include "Messages.h"

void UIGameHelp::Bind(Binder<UIGameHelp>& layout) {
    layout.Member("mInfoText", &UIGameHelp::mInfoText);
    layout.Press("OnInfo", &UIGameHelp::OnInfo);
}

void UIGameHelp::OnEntered() {
    if (mInfoText) mInfoText->Parent()->FoldOutside();
    // Timelines are named by the number alone: tag 2 plays "2".
    if (Tag() > 0) Play(Format("%d", Tag()));
}

void UIGameHelp::OnInfo(Node*, int) {
    constexpr int copyThem = 2158, noServer = 3090;
    if (!mInfoText) return;
    const int archives = HttpHelper::isServerHere ? noServer : copyThem;
    // Chosen anew at each press, so the text follows isServerHere.
    UpdateLable(mInfoText, Helper::TextFromCode(Tag() == 1 ? archives : Helper::kInTheCapsules));
    mInfoText->Parent()->SetVisible(!mInfoText->Parent()->Visible());
}
