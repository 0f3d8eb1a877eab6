/*
 * Takes a ten-digit gift code from the keys on screen or a keyboard and sends it to the server.
 * Both ways end in Add, OnDel and OnYes, which work on mCode; mAsked bars a second request until
 * the answer heard in OnEntered clears it.
 */
#include "UITreasure.h"

#include "Characters.h"
#include "Fill.h"
#include "HttpHelper.h"
#include "Keyboard.h"
#include "Messages.h"
#include "News.h"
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
    Hear(Answers::GiftCode, [this](const Event& answer) {
        mAsked = false;
        if (answer.Text().empty()) return UITextTip::Say(HttpHelper::Instance()->WhyNobody());
        // The code is cleared only on success; otherwise it stays to be corrected.
        if (ReadSuccess(answer, [](const Json&) {})) mCode.clear();
        ShowCode();
    });
    mText->TakeTouches();
    Keyboard::Instance().Open({
        .typed =
            [this](std::string_view text) {
                for (size_t at = 0, next = 0; at < text.size(); at = next) {
                    const char32_t letter = CharacterAt(text, at, next);
                    // A wide three lies three places after the wide zero and becomes '3';
                    // characters that are no digits in either row are passed over.
                    for (const char32_t zero : {U'0', U'０'})  // wide ones come from Japanese and Chinese keyboards
                        if (letter >= zero && letter <= zero + 9) Add(static_cast<char>('0' + (letter - zero)));
                }
            },
        .erase = [this] { OnDel(nullptr, Released); },
        .enter = [this] { OnYes(nullptr, Released); },
        .field = mText,
    });
    ShowCode();
}

void UITreasure::OnLeaving() {
    // The keyboard's handlers hold this screen, so they must not outlive it.
    Keyboard::Instance().Close();
}

void UITreasure::ShowCode() {
    // Add keeps mCode at ten digits or fewer, so the subtraction cannot wrap; 123 gets seven
    // underscores.
    UpdateLable(mText, mCode + std::string(kDigits - mCode.size(), '_'));
}

void UITreasure::Add(char digit) {
    if (mCode.size() < kDigits) mCode += digit;
    ShowCode();
}

void UITreasure::OnKey(Node* sender, int) {
    Add(static_cast<char>('0' + sender->Tag()));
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
    // An answer of -1 means that no request went out; mAsked then stays false and the player can
    // try again.
    mAsked = server.RedeemCode(server.userID, mCode.c_str()) != -1;
    if (!mAsked) UITextTip::Say(server.WhyNobody());
}
