// Two panels of the town hall: what heroes have paid in taxes, month by month, and the festivals that can be held.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Screen.h"
#include "ScrollView.h"
#include "Sprite.h"
#include "UIAmountDlg.h"

class UIRevenueList : public Screen<UIRevenueList> {
public:
    static void Bind(Binder<UIRevenueList>& layout);

private:
    void OnEntered() override;
    void Load();

    CellGrid* mContainer = nullptr;
    Label *mNum = nullptr, *mText = nullptr;
    std::vector<int> mMonths;
    int mBest = 0;
};

class UIRevenueListItem : public Screen<UIRevenueListItem> {
public:
    static void Bind(Binder<UIRevenueListItem>& layout) { layout.Members("mCol", &UIRevenueListItem::mCol); }
    void UpdateInfo(int month, int best);

private:
    std::array<Label*, 5> mCol{};
};

// The same months as a row of bars, the highest with its sum.
class UIRevenueInfo : public Screen<UIRevenueInfo> {
public:
    static void Bind(Binder<UIRevenueInfo>& layout);

private:
    void OnEntered() override;

    Node* mMonthRoot = nullptr;  // the bars, by their tags
    Label* mMaxCoin = nullptr;
};

class UITownEventList : public Screen<UITownEventList> {
public:
    static void Bind(Binder<UITownEventList>& layout);
    void Hold(int gala);  // asks for how many heroes

private:
    void OnEntered() override;
    void Refresh();
    std::optional<UIAmountDlg::Question> HowMany();
    void HoldFor(int heroes);

    CellGrid* mContainer = nullptr;
    Label* mNum = nullptr;
    std::vector<int> mGalas;
    int mGala = 0;
};

class UITownEventListItem : public Screen<UITownEventListItem> {
public:
    static void Bind(Binder<UITownEventListItem>& layout);
    void UpdateInfo(int gala, bool possible);

private:
    Label *mName = nullptr, *mIntro = nullptr, *mNeedCoin = nullptr;
    Sprite *mIcon = nullptr, *mMoney = nullptr;
    Button* mBtnAccept = nullptr;
    int mGala = 0;
};

// What a festival has brought, one hero after the other.
class UITownEventLog : public Screen<UITownEventLog> {
public:
    static void Bind(Binder<UITownEventLog>& layout);
    void ShowLog(const std::vector<std::string>& lines);

private:
    void OnLoaded() override { CloseOutside(mBg, On::Ended); }
    void Write(const std::string& text);

    Node* mBg = nullptr;
    ScrollView* mContainer = nullptr;
    Label* mText = nullptr;
};
