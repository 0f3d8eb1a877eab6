// News over the town: a building stands, a material or a recipe was found. A press on the bar opens the board that
// tells more, a touch closes the board, and the bar goes on to the next news.
//
// What waits stands in DataManager::eventIds: buildings up to 25, materials up to 999, recipes from 1000 on. A negative
// id is a plain message that only passes by, one after the other; a press on some leads to what they tell of.
#pragma once
#include <vector>

#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UITipBar : public Screen<UITipBar> {
public:
    static void Bind(Binder<UITipBar>& layout);
    // Shows the last of the ids; `replay` lets a bar that is there already come in again.
    static void ShowTip(Node* parent, const std::vector<int>& ids, bool replay);
    void OnInfo(Node* sender, int event);
    void OnFinish(Node* node);

private:
    void OnEntered() override { ScheduleUpdate(); }
    void Update(float) override;
    void Say(int news);

    Label* mTipText = nullptr;
    Node* mMore = nullptr;  // the arrow, where a press opens something
    int mShown = -1;
    bool mCovered = false;
    std::vector<int> mNext;  // messages that pass by later
};

class UITipBoard : public Screen<UITipBoard> {
public:
    static void Bind(Binder<UITipBoard>& layout);
    static void Open(int news);  // nothing for an id without a meaning
    UITipBoard();

private:
    void Close();

    Label* mText = nullptr;
    Sprite* mResIcon = nullptr;
};
