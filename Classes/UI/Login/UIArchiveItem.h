// A save slot in the list: whose town it holds, and what can be done with it without entering.
#pragma once
#include "Button.h"
#include "Damage.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

// Messages.
inline constexpr int kNoServer = 3090;  // that another device could reach
int WhyClosed(SlotState state);         // 0: it isn't, or there is no town

class UIArchiveItem : public Screen<UIArchiveItem> {
public:
    static void Bind(Binder<UIArchiveItem>& layout);

    int Slot() const { return Tag(); }
    SlotState State() const { return mState; }
    void UpdateInfo();
    void ShowSelected(bool selected);

    void OnArchive(Node* sender, int event);
    // These ask first what it costs; called without a sender they act.
    void OnUpload(Node* sender, int event);
    void OnDownload(Node* sender, int event);
    void OnRepair(Node* sender, int event);

private:
    void Select();
    void Compare(bool download);

    SlotState mState = SlotState::Empty;
    Button* mGround = nullptr;
    Sprite* mArchiveTag = nullptr;
    Label *mName = nullptr, *mNum = nullptr, *mTime = nullptr, *mDamaged = nullptr;
    Node* mNewTip = nullptr;
    Label *mCopyName = nullptr, *mCopyInfo = nullptr;  // beside the sign that fetches it
    Button *mUpload = nullptr, *mDownload = nullptr, *mNoUsed = nullptr, *mRepair = nullptr;
};
