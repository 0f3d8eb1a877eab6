// What happens in the town, told in passing: its log as a line that runs by, and what heroes have said of late.
#pragma once
#include "Label.h"
#include "Screen.h"

class UITownTip : public Screen<UITownTip> {
public:
    static void Bind(Binder<UITownTip>& layout) { layout.Member("mTip", &UITownTip::mTip); }

private:
    void OnEntered() override;
    void Next();

    Label* mTip = nullptr;
    size_t mShown = 0;  // lines of the log that have run by
};

class UITownMessage : public Screen<UITownMessage> {
public:
    static void Bind(Binder<UITownMessage>& layout);
    void OnMessage(Node* sender, int event);
    void LoadMsg();
    void HideMsg();
    bool IsOpen() const { return mMessageBg && mMessageBg->Visible(); }

private:
    void OnEntered() override;

    Node *mMessageBg = nullptr, *mTextRoot = nullptr;
};
