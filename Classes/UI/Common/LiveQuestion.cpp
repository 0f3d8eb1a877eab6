/*
 * Puts the derived question again through AskAnew, each second and when the player confirms, and
 * turns the answer into going on, a notice, or closing.
 */
#include "LiveQuestion.h"

#include "Director.h"
#include "Messages.h"
#include "PopUp.h"
#include "Touches.h"
#include "UITextTip.h"

LiveQuestion::LiveQuestion() {
    // What was said before would hide it.
    const Scene* scene = Director::Instance().RunningScene();
    if (auto* toast = scene ? dynamic_cast<UITextTip*>(scene->Child(kPopUpPlace)) : nullptr) toast->Remove();
    Schedule("question", 1, [this](float) { Look(false); });
}

bool LiveQuestion::StillAsks() {
    return Look(true);
}

bool LiveQuestion::Look(bool answered) {
    const Touches::ByItself town;
    const UITextTip* before = UITextTip::Self();
    const Now now = AskAnew();
    if (now == Now::Same) return true;
    // AskAnew may show a toast of its own. If Self() differs afterwards, the reason has been told,
    // and the general notice is left out.
    const bool toldWhy = UITextTip::Self() != before;
    if (!toldWhy && (answered || now == Now::Over)) UITextTip::Say(Helper::kHasChanged);
    if (now == Now::Over)
        CloseByItself(*this);
    else
        Touches::Instance().LetGoOf(*this);
    return false;
}
