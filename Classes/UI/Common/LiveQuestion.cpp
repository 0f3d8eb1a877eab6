#include "LiveQuestion.h"

#include "Director.h"
#include "Messages.h"
#include "PopUp.h"
#include "Touches.h"
#include "UITextTip.h"

void LiveQuestion::OnEntered() {
    // What was said before would hide it.
    if (auto* toast = dynamic_cast<UITextTip*>(Director::Instance().RunningScene()->Child(kPopUpPlace)))
        toast->Remove();
    Schedule("question", 1, [this](float) { Look(false); });
}

bool LiveQuestion::StillAsks() {
    return Look(true);
}

bool LiveQuestion::Look(bool answered) {
    const UITextTip* before = UITextTip::Self();
    const Now now = AskAnew();
    if (now == Now::Same) return true;
    const bool toldWhy = UITextTip::Self() != before;
    if (!toldWhy && (answered || now == Now::Over)) UITextTip::Say(Helper::kHasChanged);
    if (now == Now::Over)
        Remove();
    else
        Touches::Instance().LetGoOf(*this);
    return false;
}
