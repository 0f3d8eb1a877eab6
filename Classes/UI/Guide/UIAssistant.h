// The letters of the mayor's advisor. Opening one shows what he has to say; after that it leads to where something can
// be done about it, or goes into the fire.
#pragma once
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

// The button over the town, with the number of unread letters.
class UIAssistantStart : public Screen<UIAssistantStart> {
public:
    static void Bind(Binder<UIAssistantStart>& layout);
    void Count();

private:
    void OnEntered() override;
    Label* mNum = nullptr;
};

class UIAssistant : public Screen<UIAssistant> {
public:
    static void Bind(Binder<UIAssistant>& layout);

private:
    void OnEntered() override;
    void LoadList();

    CellGrid* mContainer = nullptr;
    Label* mEmpty = nullptr;
};

class UIAssistantItem : public Screen<UIAssistantItem> {
public:
    static void Bind(Binder<UIAssistantItem>& layout);
    void LoadMsgInfo(int index);
    void OnClick(Node*, int);  // opens the letter, or goes where it leads
    void OnDel(Node*, int);

private:
    Sprite *mIcon = nullptr, *mFace = nullptr, *mQuality = nullptr;
    Label *mText = nullptr, *mTime = nullptr;
    Node *mHero = nullptr, *mGo = nullptr, *mDel = nullptr;
    int mIndex = 0;
};
