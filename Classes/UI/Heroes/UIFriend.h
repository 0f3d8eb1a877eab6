// Friends in other towns: who they are, who would like to be one, and the heroes who come and go between them.
#pragma once
#include <string>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "HeroStrip.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Event;
class Json;

class UIFriend : public Screen<UIFriend> {
public:
    static void Bind(Binder<UIFriend>& layout);
    UIFriend() { TakeAllTouches(); }

    struct Row {
        enum Kind { Visit, Request, Friend, Emigrant } kind;
        int user = 0;
        std::string name;
        bool agreed = false;      // a friend who is one, too
        std::string visit, hero;  // who would like to move in, or has not got to this friend yet

        // Whatever is known of them by now.
        bool operator==(const Row& other) const { return Id() == other.Id(); }
        bool operator<(const Row& other) const { return Id() < other.Id(); }
        std::size_t Id() const;
    };
    void Answer(int row, bool yes);
    std::string HostName() const;  // whom somebody shall be sent to
    void Dispatch(Hero& hero);
    // Says the list that has arrived: a hero before the town's gate, or somebody who would like to be a friend.
    static bool SomebodyWaits(const Event& answer);

private:
    void OnEntered() override;
    void Greet();
    void Ask();       // the player waits for the answer
    void AskAside();  // or not
    void OnList(const Event& answer);
    void ShowRows(std::vector<Row> rows);
    void OnFound(const Event& answer);
    void OnDone(const Event& answer, int (*outcome)(const Json& data));  // the message for a success
    void OnInput(Node* sender, int event);
    void OnAdd(Node* sender, int event);
    void Forget(Node* sender, int event);
    void SendBack(Node* sender, int event);

    int mUser = -1;         // who we are
    bool mAwaited = false;  // the list, by the player
    CellGrid* mContainer = nullptr;
    Label *mUserID = nullptr, *mFound = nullptr, *mText = nullptr;
    std::string mNobodyYet;  // what an empty list says
    std::vector<Row> mRows;
    Row mHost{};  // the friend, or his hero, whom the question on the screen is about
    int mStranger = -1;
};

class UIFriendItem : public Screen<UIFriendItem> {
public:
    static void Bind(Binder<UIFriendItem>& layout);
    void UpdateInfo(const UIFriend::Row& row, int index);

private:
    Sprite *mIcon = nullptr, *mQulity = nullptr;
    Label *mLv = nullptr, *mName = nullptr, *mFrom = nullptr, *mWaits = nullptr;
    Button *mYes = nullptr, *mNo = nullptr;
    int mIndex = 0;
};

// Who shall go on a visit.
class UIFriendHero : public Screen<UIFriendHero> {
public:
    static void Bind(Binder<UIFriendHero>& layout);
    void OnYes(Node* sender, int event);

private:
    void OnEntered() override;
    HeroStrip* mStrip = nullptr;
    Label *mName = nullptr, *mEmpty = nullptr;
    Node* mBtnYes = nullptr;
};
