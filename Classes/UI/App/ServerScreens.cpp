#include "ServerScreens.h"

#include "Director.h"
#include "Login.h"
#include "UITextTip.h"
#include "UIWaiting.h"

std::function<void()> ServerScreens::ShowWaiting() {
    Scene* scene = Director::Instance().RunningScene();
    const NodeRef<UIWaiting> waiting = scene ? scene->Add(UIWaiting::createNode("UIWaiting.ccbi")) : nullptr;
    return [waiting] {
        if (waiting) waiting->Remove();
    };
}

void ServerScreens::ShowTip(const std::string& text) {
    UITextTip::ShowTip(nullptr, {640, 360}, text.c_str());
}

void ServerScreens::UpdateUserID() {
    if (Login::Self()) Login::Self()->UpdateUserID();
}
