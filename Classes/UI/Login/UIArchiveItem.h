// A save slot in the list: whose town it holds, and what can be done with it without entering.
#pragma once
#include "Button.h"
#include "Label.h"
#include "News.h"
#include "Screen.h"
#include "Sprite.h"

// Messages.
inline constexpr int kUnreadableSlot = 3005;
inline constexpr int kOtherKey = 3976;  // the town was stored with
inline constexpr int kNoServer = 3090;  // that another device could reach

class UIArchiveItem : public Screen<UIArchiveItem> {
public:
    static void Bind(Binder<UIArchiveItem>& layout);

    int Slot() const { return Tag(); }
    void UpdateInfo();
    void ShowSelected(bool selected);

    void OnArchive(Node* sender, int event);
    // These ask first; called without a sender they act.
    void OnUpload(Node* sender, int event);
    void OnDownload(Node* sender, int event);
    void OnRepair(Node* sender, int event);

private:
    // The server may tell later who we are.
    void OnEntered() override {
        Hear(Answers::Registration, [this](const Event&) { UpdateInfo(); });
    }
    void Select();
    void Compare(bool download);

    Button* mGround = nullptr;
    Sprite* mArchiveTag = nullptr;
    Label *mName = nullptr, *mNum = nullptr, *mTime = nullptr, *mDamaged = nullptr;
    Node* mNewTip = nullptr;
    Button *mUpload = nullptr, *mDownload = nullptr, *mNoUsed = nullptr, *mRepair = nullptr;
};
