// The gods of the church: what their blessing gives, how many heroes have it, and how many prayers they still want. The
// mayor can have prayers said for coins.
#pragma once
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Screen.h"
#include "Sprite.h"

class UIPrayList : public Screen<UIPrayList> {
public:
    static void Bind(Binder<UIPrayList>& layout);
    void Refresh();
    void AskForPrayers(int god);

protected:
    void OnEntered() override;
    void OnLeaving() override;

private:
    CellGrid* mContainer = nullptr;
    std::vector<int> mGods;
};

class UIPrayListItem : public Screen<UIPrayListItem> {
public:
    static void Bind(Binder<UIPrayListItem>& layout);
    void UpdateInfo(int god);
    void OnLevelUp(Node* sender, int event);
    void OnVisitor(Node* sender, int event);

private:
    Sprite* mIcon = nullptr;
    Label *mName = nullptr, *mEffectStr1 = nullptr, *mEffectStr2 = nullptr, *mEffectStr3 = nullptr;
    Button* mBtn = nullptr;
    int mGodId = 0;
};
