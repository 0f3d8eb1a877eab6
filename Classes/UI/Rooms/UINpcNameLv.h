// The keeper of a building: his name and how far he has come, and beside them when he tells his next story. The tags
// of both are his building.
#pragma once
#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"

class UINpcNameLv : public Screen<UINpcNameLv> {
public:
    static void Bind(Binder<UINpcNameLv>& layout);
    void UpdateInfo();

private:
    void OnEntered() override;

    Label *mName = nullptr, *mLv = nullptr;
    NineSlice* mExp = nullptr;
};

class UINpcEffect : public Screen<UINpcEffect> {
public:
    static void Bind(Binder<UINpcEffect>& layout);
    void UpdateInfo();
    void OnNpcPoke(Node* sender, int event);  // tells his stories

private:
    void OnEntered() override;

    Label *mText0 = nullptr, *mText1 = nullptr, *mLv = nullptr, *mExp = nullptr;
};
