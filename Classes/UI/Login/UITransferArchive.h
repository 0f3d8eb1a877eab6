// Takes all towns to another machine. The old one sends them to the server and gets a code, which the player protects
// with a password; the new one gives both and, once he agrees, has these towns in place of its own.
#pragma once
#include <array>
#include <string>

#include "Label.h"
#include "Screen.h"

class Event;

class UITransferArchive : public Screen<UITransferArchive> {
public:
    static void Bind(Binder<UITransferArchive>& layout);
    UITransferArchive() { TakeAllTouches(); }

    enum Page { Choice, Export, Sent, Import, Agree };
    void Show(Page page);
    void OnSend(Node* sender, int event);
    void OnFetch(Node* sender, int event);
    void OnYes(Node* sender, int event);

private:
    enum Line { Password, PasswordAgain, Code, CodePassword };  // that the player types

    void OnEntered() override;
    void Begin(Page page);
    void OnInput(Node* sender, int event);  // by tag
    void OnGuests(const Event& answer);
    void Send();

    std::array<Node*, 5> mPage{};
    std::array<Label*, 4> mLine{};
    std::array<std::string, 4> mTyped;
    std::array<Label*, 2> mCode{};  // of this machine, where one was sent
    std::string mTowns;
    bool mAsked = false;  // what another dialog has asked for may still arrive
    bool mSends = false;  // as soon as the server knows who was let in
    int mUntold = 0;      // guests of whom it is hearing now
};
