// What the crafting screen asks and tells: materials that are missing, a job to be ended now, and the research points
// that finished work brings.
#pragma once
#include <array>
#include <span>
#include <utility>

#include "Label.h"
#include "LiveQuestion.h"
#include "Screen.h"
#include "Sprite.h"

class UICraftBuyRes : public Screen<UICraftBuyRes, LiveQuestion> {  // its tag is the recipe
public:
    static void Bind(Binder<UICraftBuyRes>& layout);
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }

private:
    void OnEntered() override { ShowMissing(); }
    Now AskAnew() override;
    void ShowMissing();

    std::array<Sprite*, 3> mIcons{};
    std::array<Label*, 3> mNums{};
    Label* mPrice = nullptr;
    int mDiamonds = 0;
};

class UICraftTimeFastDlg : public Screen<UICraftTimeFastDlg> {
public:
    static void Bind(Binder<UICraftTimeFastDlg>& layout);
    static void Show(int building, int index, int recipe);
    void OnOk(Node* sender, int event);
    void OnClose(Node*, int) { Remove(); }

private:
    void OnEntered() override;

    Sprite* mEvenIcon = nullptr;
    Label *mEventIntro = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
    int mBuilding = 0, mIndex = -1, mRecipe = 0;
};

class UICraftResult : public Screen<UICraftResult> {
public:
    static void Bind(Binder<UICraftResult>& layout);
    UICraftResult() { LetTouchesThrough(); }
    // Pairs of a sort (1 to 3) and a number; `returned`: of points that were spent in vain.
    static void Show(std::span<const std::pair<int, int>> points, bool returned);
    void OnClose(Node*) { Remove(); }

private:
    Label* mText = nullptr;
    std::array<Label*, 3> mPoints{};
};
