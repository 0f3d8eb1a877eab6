#include "UIMessage.h"

#include "Director.h"
#include "Fill.h"

void UIMessage::Bind(Binder<UIMessage>& layout) {
    layout.Member("mText", &UIMessage::mText);
    layout.Member("mTitle", &UIMessage::mTitle);
    layout.Press("OnClose", &UIMessage::OnClose);
}

void UIMessage::Show(const std::string& text, const std::string& title) {
    constexpr int aboveScreens = 1000;
    Scene* scene = Director::Instance().RunningScene();
    if (!scene) return;
    if (Self()) Self()->Remove();
    auto message = createNode("UIMessage.ccbi");
    if (!message) return;
    UpdateLable(message->mText, text);
    if (!title.empty()) UpdateLable(message->mTitle, title);
    scene->Add(std::move(message), aboveScreens);
}
