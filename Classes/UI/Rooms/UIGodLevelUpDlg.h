// Prayers for coins: how many, and then what came of each. The dialogs' tag is the god.
#pragma once
#include <array>
#include <span>

#include "Label.h"
#include "LiveQuestion.h"
#include "Screen.h"
#include "Slider.h"
#include "Sprite.h"

class UIGodLevelUpDlg : public Screen<UIGodLevelUpDlg, LiveQuestion> {
public:
    static void Bind(Binder<UIGodLevelUpDlg>& layout);
    UIGodLevelUpDlg() { TakeAllTouches(); }

    void valueChanged1(Node* sender, int event);
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

protected:
    void OnEntered() override;

private:
    Now AskAnew() override;
    void ShowLevel();
    int Tries() const;

    Sprite* mIcon = nullptr;
    Label *mLevel = nullptr, *mNeedCoin = nullptr, *mMinNum = nullptr, *mNeedNum = nullptr, *mMaxNum = nullptr,
          *mTip = nullptr;
    Slider* mBar = nullptr;
    int mEach = 0;  // coins, that the player sees
};

class UIGodLevelUpResultDlg : public Screen<UIGodLevelUpResultDlg> {
public:
    static void Bind(Binder<UIGodLevelUpResultDlg>& layout);
    UIGodLevelUpResultDlg() { TakeAllTouches(); }

    void ShowResult(int god, std::span<const int> points);
    void OnOk(Node* sender, int event);  // and once more
    void OnClose(Node*, int) { Remove(); }

private:
    std::array<Sprite*, 10> mIcons{};
    std::array<Label*, 10> mNums{};
    Label* mTip = nullptr;
};
