#include "UIGameHelp.h"

#include "Fill.h"
#include "Format.h"
#include "Messages.h"
#include "Touches.h"

void UIGameHelp::Bind(Binder<UIGameHelp>& layout) {
    layout.Member("mInfoText", &UIGameHelp::mInfoText);
    layout.Press("OnInfo", &UIGameHelp::OnInfo);
}

void UIGameHelp::OnEntered() {
    Show(false);
    if (mInfoText) FoldOutside(mInfoText->Parent(), [this] { Show(false); });
    if (Tag() > 0) Play(Format("%d", Tag()));
}

void UIGameHelp::OnInfo(Node*, int) {
    if (!mInfoText) return;
    UpdateLable(mInfoText, Helper::TextFromCode(Tag() == 1 ? 2158 : Helper::kInTheCapsules));
    Show(!mInfoText->Parent()->Visible());
    Touches::Instance().ForgetWhatLiesThere();
}

void UIGameHelp::Show(bool shown) {
    if (mInfoText) mInfoText->Parent()->SetVisible(shown);
}
