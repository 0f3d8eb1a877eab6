// The list of save slots, where Start leads. The selected one is entered, deleted, or begun anew.
#pragma once
#include <array>

#include "Button.h"
#include "SaveSlots.h"
#include "Screen.h"

class UIArchiveItem;

class UIArchive : public Screen<UIArchive> {
public:
    static void Bind(Binder<UIArchive>& layout);
    UIArchive() { TakeAllTouches(); }

    UIArchiveItem* Selected() const { return mRows[mSelected]; }
    void Select(int slot);
    void UpdateInfo();  // of all slots
    // Somebody has changed a balance in one of the slots: from now on none can be entered, and the player reads why.
    void Block();

    void OnEnter(Node* sender, int event);
    void OnNew(Node* sender, int event);
    void OnDel(Node* sender, int event);  // asks first; without a sender it deletes
    void OnClose(Node*, int) { Remove(); }

private:
    void OnLoaded() override;
    void OnEntered() override;

    std::array<UIArchiveItem*, SlotsOnOffer> mRows{};
    Button *mDel = nullptr, *mEnter = nullptr, *mNew = nullptr;
    int mSelected = 0;
    bool mBlocked = false;
};
