// The recruit board: who asks to join the town, on a card each. Others come when it is time, or at once for diamonds.
#pragma once
#include <array>
#include <string>

#include "Button.h"
#include "Messages.h"
#include "Screen.h"
#include "Sprite.h"

struct peopleInfo;

class UIHeroRecruitItem : public Screen<UIHeroRecruitItem> {
public:
    static void Bind(Binder<UIHeroRecruitItem>& layout);
    void UpdateInfo(int place);  // on the board; hidden when nobody is there, or no longer
    void OnClick(Node* sender, int event);

private:
    Sprite* mColor = nullptr;
    Label* mText = nullptr;
    Node* mHeroShow = nullptr;
    int mPlace = -1;
};

// Somebody whom the special recruitment has found.
class UIHeroRecruitSpDlgItem : public Screen<UIHeroRecruitSpDlgItem> {
public:
    static void Bind(Binder<UIHeroRecruitSpDlgItem>& layout);
    void LoadHero(int place);  // among the finds; hidden when there are not as many, or he has joined
    void OnInfo(Node* sender, int event);

private:
    Sprite *mQuality = nullptr, *mIcon = nullptr, *mSex = nullptr;
    Label* mLevel = nullptr;
    int mPlace = -1;
};

class UIHeroRecruit : public Screen<UIHeroRecruit> {
public:
    static void Bind(Binder<UIHeroRecruit>& layout);
    UIHeroRecruit() { TakeAllTouches(); }

    void ShowRecruitHero();
    void OnCoinRefresh(Node* sender, int event);
    void OnMoneyRefresh(Node* sender, int event);
    void OnPokedex(Node* sender, int event);
    void OnSpRecruit(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void Refresh(Node* sender, bool paid);
    void ShowCounts();

    std::array<UIHeroRecruitItem*, 4> mCards{};  // the first candidate has the last one
    std::array<UIHeroRecruitSpDlgItem*, 3> mFinds{};
    Label *mHeroCount = nullptr, *mNeedMoney = nullptr, *mRecruitTime = nullptr, *mCardNum = nullptr;
    Node* mNobody = nullptr;
    Node* mMiddle = nullptr;
    Label* mSearch = nullptr;  // how the special one ended, without finds
};

// What the player should know before others are looked for: that the town has no room, and, as this message says, how
// many who wait would leave. Empty when there is nothing to say.
std::string DoubtsAboutRecruiting(int waiting, Helper::Message<int> message);

// The figure of somebody who is no hero yet.
void ShowFigure(Node* parent, const peopleInfo& person, float scale);
