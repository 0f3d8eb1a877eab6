// The story before the first game. Its last page goes on to the dialog that founds the town.
#pragma once
#include "Screen.h"
#include "UINewArchive.h"
#include "UserData.h"

class UIStory : public Screen<UIStory> {
public:
    static void Bind(Binder<UIStory>& layout) { layout.Press("OnNextPage", &UIStory::OnNextPage); }
    void OnNextPage(Node* sender, int event) {
        UserData::SetIntValue(SlotKey::StorySeen, 1);
        if (UINewArchive::Self()) UINewArchive::Self()->OnNewArchive(sender, event);
    }
};
