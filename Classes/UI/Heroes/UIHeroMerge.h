// Merges two heroes: first the one who shall rise is chosen from the strip, then the one who gives himself up for it.
// Beside them stands what becomes of it.
#pragma once
#include <array>

#include "HeroStrip.h"
#include "LiveQuestion.h"
#include "Screen.h"
#include "ShownAttributes.h"

class ScrollView;

class UIHeroMerge : public Screen<UIHeroMerge> {
public:
    static void Bind(Binder<UIHeroMerge>& layout);

    bool asks = true;  // before it merges
    void OnClear(Node* sender, int event);
    void OnSave(Node* sender, int event);  // goes on; without a sender it merges at once

private:
    void OnEntered() override;
    std::array<const Hero*, 2> Pair() const;  // who rises, and who goes for him
    void Refresh();
    void Follow();  // heroes grow up while one looks at them
    void ShowHurdle();
    void ShowResult(const Hero& main, const Hero& material);
    void ShowValues(const Hero& main, const Hero& material);
    void Merge(Hero& main, Hero& material);

    HeroStrip* mStrip = nullptr;
    std::array<Node*, 3> mSpines{};  // who rises, who goes, and the result
    std::array<Sprite*, 3> mQualities{};
    std::array<Label*, 2> mNames{};
    std::array<ScrollView*, 3> mTalents{};
    std::array<Sprite*, 5> mStars{};
    AttributeLabels mValues{}, mGains{};
    std::array<Node*, 2> mNobody{};  // what belongs there
    Node *mResult = nullptr, *mNoResult = nullptr;
    Label *mAge = nullptr, *mAge2 = nullptr, *mHint = nullptr;
    Button* mBtnStep1 = nullptr;
    int mMain = 0;  // 0 until he is settled
};

// Who goes for whom, and how old the other becomes. Whoever outgrows the other meanwhile is compared with him anew.
class UIHeroMergeDlg : public Screen<UIHeroMergeDlg, LiveQuestion> {
public:
    static void Bind(Binder<UIHeroMergeDlg>& layout);
    static void Ask(const Hero& main, const Hero& material);
    void OnYes(Node* sender, int event);
    void OnNo(Node*, int) { Remove(); }
    void OnCheckDlg(Node* sender, int event);

private:
    void OnLoaded() override;
    Now AskAnew() override;
    Label *mTextTip1 = nullptr, *mTextTip2 = nullptr;
    int mMain = 0, mMaterial = 0;
};
