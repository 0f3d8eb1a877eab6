/*
 * Passes news from the server on to whichever screens are open. The updates look up their screen
 * through Self() and do nothing when it is closed, so the server side needn't know what the player
 * is looking at. Waiting screens go onto the running scene.
 */
#include "ServerScreens.h"

#include "Director.h"
#include "Login.h"
#include "UIArchive.h"
#include "UIArchiveItem.h"
#include "UIArchiveWaiting.h"
#include "UIBigShop.h"
#include "UITextTip.h"
#include "UIWaiting.h"

// The caller gets the function that ends the waiting. Without a scene the reference is empty and
// that function does nothing, so it can be called either way.
std::function<void()> ServerScreens::ShowWaiting() {
    Scene* scene = Director::Instance().RunningScene();
    const NodeRef<UIWaiting> waiting = scene ? scene->Add(UIWaiting::createNode("UIWaiting.ccbi")) : nullptr;
    return [waiting] {
        if (waiting) waiting->Remove();
    };
}

void ServerScreens::ShowTip(const std::string& text) {
    UITextTip::Say(text);
}

void ServerScreens::UpdateUserID() {
    if (Login::Self()) Login::Self()->UpdateUserID();
}

void ServerScreens::UpdateRewardBtnState() {
    if (UIBigShop::Self()) UIBigShop::Self()->UpdateRewardBtnState();
}

void ServerScreens::ShowArchiveWaiting(int tag, const std::string& text) {
    Scene* scene = Director::Instance().RunningScene();
    auto waiting = UIArchiveWaiting::createNode("UIArchiveWaiting.ccbi");
    if (!scene || !waiting) return;
    waiting->SetText(text);
    scene->Add(std::move(waiting), 0, tag);
}

void ServerScreens::CloseArchiveWaiting() {
    if (UIArchiveWaiting::Self()) UIArchiveWaiting::Self()->Remove();
}

void ServerScreens::UpdateArchiveItem() {
    if (UIArchive::Self()) UIArchive::Self()->UpdateInfo();
}
