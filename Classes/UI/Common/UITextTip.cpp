#include "UITextTip.h"

#include <utility>

#include "Dawnhall.h"
#include "Messages.h"
#include "PopUp.h"

namespace {
constexpr float kWidest = 800;

// In seconds. Each letter counts by its bytes: a Chinese one has three and takes about as much longer to read.
float ReadingTime(std::string_view text) {
    constexpr float toNotice = 1.2f, eachByte = 0.05f;
    return toNotice + eachByte * static_cast<float>(text.size());
}
}  // namespace

void UITextTip::Bind(Binder<UITextTip>& layout) {
    layout.Member("mText", &UITextTip::mText);
    layout.Call("OnClose", &UITextTip::OnClose);
}

std::unique_ptr<UITextTip> UITextTip::createNode(std::string_view layout) {
    if (Self()) Self()->Remove();
    return Screen::createNode(layout);
}

void UITextTip::ShowTip(Node* parent, Vec2, const char* text) {
    Show(parent, "UITextTip.ccbi", text);
}

void UITextTip::ShowTip2(Node* parent, Vec2, const char* text) {
    if (!Dawnhall::bUpdateLock) Show(parent, "UITextTip2.ccbi", text, true);
}

void UITextTip::ShowTip3(Node* parent, Vec2, const char* text, Color color) {
    UITextTip* tip = Show(parent, "UITextTip.ccbi", text);
    if (tip && tip->mText) tip->mText->SetTint(color);
}

void UITextTip::Say(int message) {
    Say(Helper::TextFromCode(message));
}

void UITextTip::Say(const std::string& text) {
    Show(nullptr, "UITextTip.ccbi", text.c_str());
}

UITextTip* UITextTip::Show(Node* parent, std::string_view layout, const char* text, bool isNews) {
    auto tip = isNews ? Screen::createNode(layout) : createNode(layout);
    if (!tip) return nullptr;
    if (Label* label = tip->mText) {
        label->SetText(text);
        if (label->ContentSize().width > kWidest) label->SetDimensions({kWidest, 0});
    }
    return ShowPopUp(parent, std::move(tip), isNews);
}

// A touch sends it away and does what it was meant for, unless it comes before one can have seen the toast.
void UITextTip::OnEntered() {
    constexpr float toSee = 1;
    ScheduleOnce("read", ReadingTime(mText ? mText->Text() : ""), [this] { Leave(); });
    ScheduleOnce("seen", toSee, [this] { Hear(kTouchBegan, [this](const Event&) { Leave(); }); });
}

void UITextTip::Leave() {
    if (!std::exchange(mLeaves, true)) Play("leave");
}

void UITextTip::OnClose(Node*) {
    Remove();
}
