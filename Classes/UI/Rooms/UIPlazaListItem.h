// A team: its leader, up to four who go with him, and how long they still wait or where they are.
#pragma once
#include <array>

#include "Button.h"
#include "Label.h"
#include "Screen.h"
#include "Sprite.h"

class Hero;

class UIPlazaListItem : public Screen<UIPlazaListItem> {
public:
    static void Bind(Binder<UIPlazaListItem>& layout);
    void UpdateInfo(int leader, int chosen);
    void OnInfo(Node* sender, int event);  // by tag: the place in the team
    void OnBoostTime(Node* sender, int event);

private:
    void UpdateTime(const Hero& leader);

    static constexpr int Size = 5;
    Sprite *mLeader = nullptr, *mBoostTime = nullptr;
    NineSlice *mBg = nullptr, *mBar = nullptr;
    std::array<Sprite*, Size> mHeroes{}, mIcons{};
    std::array<Label*, Size> mLevels{};
    std::array<Node*, Size> mFollowed{}, mChosen{};
    Label *mTime = nullptr, *mPostionTxt = nullptr;
    Button* mBtnBoostTime = nullptr;
    std::array<int, Size> mIds{};
};

// Lets a waiting team set off at once, for diamonds. Its tag is the leader's id.
class UITeamTimeFastDlg : public Screen<UITeamTimeFastDlg> {
public:
    static void Bind(Binder<UITeamTimeFastDlg>& layout);
    UITeamTimeFastDlg() { TakeAllTouches(); }
    void OnOk(Node* sender, int event);
    void OnClose(Node*, int) { Remove(); }

protected:
    void OnEntered() override;

private:
    Sprite* mEvenIcon = nullptr;
    Label *mEventIntro = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
};
