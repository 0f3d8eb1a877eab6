// Names a new town, by chance or by hand, and founds it in the slot that is the dialog's tag.
#pragma once
#include <string>

#include "Label.h"
#include "Screen.h"

class UINewArchive : public Screen<UINewArchive> {
public:
    static void Bind(Binder<UINewArchive>& layout);
    UINewArchive() { TakeAllTouches(); }

    void OnRandomName(Node* sender, int event);
    void OnInput(Node* sender, int event);
    void OnNewArchive(Node* sender, int event);
    void OnClose(Node*, int) { Remove(); }

private:
    void OnEntered() override;
    void ShowName(const std::string& name);

    Label* mName = nullptr;
    std::string mTownName;
};
