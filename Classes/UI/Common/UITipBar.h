// News over the town: a building stands, a material or a recipe was found, somebody is back. A press on the bar opens
// the board that tells more, a touch closes the board, and the bar goes on to the next news.
//
// What waits stands in DataManager::eventIds: buildings up to 25, materials up to 999, recipes from 1000 on. A negative
// id is a plain message that only passes by, one after the other; a press on some leads to what they tell of, and a few
// stay while there is something to fetch.
#pragma once
#include <string>
#include <vector>

#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class UITipBar : public Screen<UITipBar> {
public:
    static void Bind(Binder<UITipBar>& layout);
    // Shows the last of the ids; `replay` lets a bar that is there already come in again.
    static void ShowTip(Node* parent, const std::vector<int>& ids, bool replay);
    static void Pass(Node* parent, int message, const std::string& text);  // the message in full
    void GoOn();                                                           // to the next news, or away
    void OnInfo(Node* sender, int event);
    void OnFinish(Node* node);

private:
    void OnEntered() override { ScheduleUpdate(); }
    void Update(float) override;
    struct Notice {
        int news = -1;
        std::string text;
        bool operator==(const Notice&) const = default;
    };
    static void Show(Node* parent, const Notice& notice, bool replay);
    void Say(const Notice& notice);

    Label* mTipText = nullptr;
    Node* mMore = nullptr;  // the arrow, where a press opens something
    Notice mShown;
    bool mCovered = false, mStays = false;
    std::vector<Notice> mNext;  // messages that pass by later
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
