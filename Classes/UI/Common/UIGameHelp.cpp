#include "UIGameHelp.h"

#include "Fill.h"
#include "Format.h"
#include "Messages.h"

void UIGameHelp::Bind(Binder<UIGameHelp>& layout) {
    layout.Member("mInfoText", &UIGameHelp::mInfoText);
    layout.Press("OnInfo", &UIGameHelp::OnInfo);
}

void UIGameHelp::OnEntered() {
    if (mInfoText) mInfoText->Parent()->FoldOutside();
    if (Tag() > 0) Play(Format("%d", Tag()));
}

void UIGameHelp::OnInfo(Node*, int) {
    if (!mInfoText) return;
    UpdateLable(mInfoText, Helper::TextFromCode(Tag() == 1 ? 2158 : Helper::kInTheCapsules));
    mInfoText->Parent()->SetVisible(!mInfoText->Parent()->Visible());
}
