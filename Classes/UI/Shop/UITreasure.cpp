#include "UITreasure.h"

#include "Fill.h"
#include "HttpHelper.h"
#include "Messages.h"
#include "ServerReply.h"
#include "UITextTip.h"

namespace {
constexpr size_t kDigits = 10;
}  // namespace

void UITreasure::Bind(Binder<UITreasure>& layout) {
    layout.Member("mText", &UITreasure::mText);
    layout.Press("OnKey", &UITreasure::OnKey);
    layout.Press("OnDel", &UITreasure::OnDel);
    layout.Press("OnYes", &UITreasure::OnYes);
    layout.Press("OnClose", [](UITreasure& keypad, Node*, int) { keypad.Remove(); });
}

void UITreasure::OnEntered() {
    Hear("MyMsg3", [this](const Event& answer) {
        mAsked = false;
        if (answer.Text().empty()) return UITextTip::Say(Helper::kNoAnswer);
        if (ReadSuccess(answer, [](const Json&) {})) mCode.clear();
        ShowCode();
    });
    ShowCode();
}

void UITreasure::ShowCode() {
    UpdateLable(mText, mCode + std::string(kDigits - mCode.size(), '_'));
}

void UITreasure::OnKey(Node* sender, int) {
    if (mCode.size() < kDigits) mCode += std::to_string(sender->Tag());
    ShowCode();
}

void UITreasure::OnDel(Node*, int) {
    if (!mCode.empty()) mCode.pop_back();
    ShowCode();
}

void UITreasure::OnYes(Node*, int) {
    constexpr int tenDigits = 2105;
    if (mAsked) return;
    if (mCode.size() != kDigits) return UITextTip::Say(tenDigits);
    HttpHelper& server = *HttpHelper::Instance();
    mAsked = server.RedeemCode(server.userID, mCode.c_str()) != -1;
    if (!mAsked) UITextTip::Say(server.WhyNobody());
}
