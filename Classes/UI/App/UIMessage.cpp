/*
 * Shows one message box at a time above the running scene and runs the caller's function when the
 * player confirms. Show fills the box before adding it.
 */
#include "UIMessage.h"

#include <algorithm>
#include <utility>

#include "Director.h"
#include "Fill.h"

void UIMessage::Bind(Binder<UIMessage>& layout) {
    layout.Member("mText", &UIMessage::mText);
    layout.Member("mTitle", &UIMessage::mTitle);
    layout.Press("OnClose", &UIMessage::OnClose);
    layout.Press("OnConfirm", &UIMessage::OnConfirm);
}

void UIMessage::OnConfirm(Node*, int) {
    // The function belongs to the box, so it runs before the box is removed.
    if (mConfirm) mConfirm();
    Remove();
}

void UIMessage::Show(const std::string& text, const std::string& title, std::function<void()> confirm) {
    constexpr int aboveScreens = 1000, fewLines = 3;
    Scene* scene = Director::Instance().RunningScene();
    if (!scene) return;
    if (Self()) Self()->Remove();
    // Line breaks are counted, not lines: three breaks, thus four lines, take the long layout.
    const bool isLong = std::ranges::count(text, '\n') >= fewLines;
    auto message = createNode(isLong ? "UIMessageLong.ccbi" : "UIMessage.ccbi");
    if (!message) return;
    UpdateLable(message->mText, text);
    if (!title.empty()) UpdateLable(message->mTitle, title);
    message->mConfirm = std::move(confirm);
    scene->Add(std::move(message), aboveScreens);
}
