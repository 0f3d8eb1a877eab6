// The roster's page of experience books: how many the chosen hero shall get, and what he would become with them.
#pragma once
#include "Button.h"
#include "ExpBooks.h"
#include "NineSlice.h"
#include "RosterPanel.h"
#include "Screen.h"

class UIHeroAddExpDlg : public Screen<UIHeroAddExpDlg, RosterPanel> {
public:
    static void Bind(Binder<UIHeroAddExpDlg>& layout);
    void UpdateInfo() override;
    void OnOk(Node* sender, int event);

private:
    void Change(int book, int by);

    std::array<Label*, 3> mLeft{}, mChosen{};
    std::array<Label*, 2> mLevels{}, mScores{};  // now and then
    NineSlice* mExpBar = nullptr;
    Label* mExpBarNum = nullptr;
    Button* mBtnOk = nullptr;
    Label* mWhyNot = nullptr;  // stands in for the button
    BookCounts mBooks{};       // also for the next hero who is chosen
};
