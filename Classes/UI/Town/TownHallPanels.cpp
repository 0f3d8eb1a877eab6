/*
 * Fills the panels for tax revenue and for festivals. The revenue list and the bar chart both read
 * revenueInfoMap and measure each month against the best one. A festival passes through several
 * steps: a row's button calls Hold on the open list, the amount dialog asks HowMany, and HoldFor
 * takes the number chosen, holds the festival and reports its gains in a tip or in the log. The
 * chosen festival is kept in mGala between these steps.
 */
#include "TownHallPanels.h"

#include "DataManager.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Format.h"
#include "Galas.h"
#include "KeepUp.h"
#include "Messages.h"
#include "News.h"
#include "NineSlice.h"
#include "OpenScreen.h"
#include "UITextTip.h"
#include "galaConfig.h"

void UIRevenueList::Bind(Binder<UIRevenueList>& layout) {
    layout.Member("mContainer", &UIRevenueList::mContainer);
    layout.Member("mNum", &UIRevenueList::mNum);
    layout.Member("mText", &UIRevenueList::mText);
}

void UIRevenueList::OnEntered() {
    // Rows read mMonths and mBest when they are filled, so Load has to set both before it calls
    // Show.
    mContainer->SetCells<UIRevenueListItem>(
        "UIRevenueListItem.ccbi", [this](UIRevenueListItem& row, int index) { row.UpdateInfo(mMonths[index], mBest); });
    Hear(News::NewMonth, [this](const Event&) { Load(); });
    Load();
}

// Inserting at the front turns the map's order round. The best sum is complete before any row is
// shown, as each row compares its own total with it.
void UIRevenueList::Load() {
    mMonths.clear();
    mBest = 0;
    for (const auto& [month, revenue] : DataManager::Instance()->revenueInfoMap) {
        mMonths.insert(mMonths.begin(), month);
        mBest = std::max(mBest, revenue.total);
    }
    mContainer->Show(mMonths);
    mText->Parent()->SetVisible(mMonths.empty());
    UpdateLable(mNum, Format("%d/12", static_cast<int>(mMonths.size())));
}

void UIRevenueListItem::UpdateInfo(int month, int best) {
    constexpr int yearAndMonth = 2175;
    const auto& revenue = DataManager::Instance()->revenueInfoMap[month];
    // Months are counted from 0 across the years: 14 gives year 14 / 12 + 1 = 2 and month 14 % 12
    // + 1 = 3.
    UpdateLable(mCol[0], Helper::TextFromCode(yearAndMonth, month / 12 + 1, month % 12 + 1));
    UpdateLableWithColor(mCol[1], Grouped(revenue.total), revenue.total == best ? Color::Yellow : Color::White);
    UpdateLable(mCol[2], Format("%d", std::max(revenue.heroCount, 0)));
    // The average for each hero in whole coins: 1000 from 3 heroes gives 333. Without heroes it is
    // 0, which also avoids a division by zero.
    UpdateCoin(mCol[3], revenue.heroCount > 0 ? revenue.total / revenue.heroCount : 0);
    // Negative interest leaves the column empty, 0 is written as it is, and a positive amount gets
    // a minus sign, being money spent.
    UpdateLable(mCol[4], revenue.interest < 0 ? "" : Format(revenue.interest > 0 ? "-%'d" : "%d", revenue.interest));
}

void UIRevenueInfo::Bind(Binder<UIRevenueInfo>& layout) {
    layout.Member("mMonthRoot", &UIRevenueInfo::mMonthRoot);
    layout.Member("mMaxCoin", &UIRevenueInfo::mMaxCoin);
    layout.Press("OnClose", [](UIRevenueInfo& chart, Node*, int) { chart.Remove(); });
}

void UIRevenueInfo::OnEntered() {
    constexpr float width = 32, highest = 256;
    const auto& months = DataManager::Instance()->revenueInfoMap;
    int best = 0, place = 0;
    for (const auto& [month, revenue] : months) best = std::max(best, revenue.total);
    for (const auto& [month, revenue] : months) {
        auto* bar = mMonthRoot->Child<NineSlice>(place++);
        // Without a best sum above 0 there is nothing to scale by, so the bars stay as the layout
        // has them. The place has already moved on, so a missing bar does not shift the later
        // months.
        if (!bar || best < 1) continue;
        // The best month gets the full height of 256; with a best of 400, a month of 100 gets 64.
        bar->SetPreferredSize({width, highest * static_cast<float>(revenue.total) / static_cast<float>(best)});
        bar->SetVisible(revenue.total > 0);
    }
    UpdateCoin(mMaxCoin, best);
}

void UITownEventList::Bind(Binder<UITownEventList>& layout) {
    layout.Member("mContainer", &UITownEventList::mContainer);
    layout.Member("mNum", &UITownEventList::mNum);
}

void UITownEventList::OnEntered() {
    for (const galaConfig& gala : galaConfigMgr::Instance()) mGalas.push_back(gala.id);
    mContainer->SetCells<UITownEventListItem>("UITownEventListItem.ccbi", [this](UITownEventListItem& row, int index) {
        // Whether a festival is still possible is asked again for each row as it is filled, so
        // showing the cells again also updates their buttons.
        row.UpdateInfo(mGalas[index], Helper::GalasLeft() > 0);
    });
    KeepUp(*this, [this] { Refresh(); });
}

void UITownEventList::Refresh() {
    constexpr int aMonth = 2117;
    UpdateLable(mNum, Helper::TextFromCode(aMonth, Helper::GalasLeft()));
    mContainer->Show(mGalas);
}

// The festival is stored before asking, because neither HowMany nor HoldFor is told which one is
// meant.
void UITownEventList::Hold(int gala) {
    mGala = gala;
    UIAmountDlg::Ask(this, &UITownEventList::HowMany, &UITownEventList::HoldFor);
}

// An empty result means there is no question to ask; the tip then says whether there are no heroes
// at all or just none for this festival.
std::optional<UIAmountDlg::Question> UITownEventList::HowMany() {
    constexpr int nobody = 2092, noNeed = 3242;
    const galaConfig& row = galaConfigMgr::Instance()[mGala];
    const int guests = Helper::MostGuests(mGala);
    if (guests < 1) {
        UITextTip::Say(EntityManager::Instance()->GetCount() < 1 ? nobody : noNeed);
        return {};
    }
    return UIAmountDlg::Question{
        .picture = "people.png", .title = row.name, .about = row.effect, .most = guests, .coinsEach = row.unitCost};
}

// No result leaves the panel as it is. Otherwise the list is refreshed first, and the number of
// lines decides the report: none gives a fixed text, one gives a tip, two or more open the log.
void UITownEventList::HoldFor(int heroes) {
    constexpr int nothing = 3118;
    const auto gains = Helper::DoGalaEvent(mGala, heroes);
    if (!gains) return;
    Refresh();
    if (gains->size() < 2) return UITextTip::Say(gains->empty() ? Helper::TextFromCode(nothing) : gains->front());
    if (auto* log = static_cast<UITownEventLog*>(OpenScreen("UITownEventLog.ccbi"))) log->ShowLog(*gains);
}

void UITownEventListItem::Bind(Binder<UITownEventListItem>& layout) {
    layout.Member("mName", &UITownEventListItem::mName);
    layout.Member("mIntro", &UITownEventListItem::mIntro);
    layout.Member("mNeedCoin", &UITownEventListItem::mNeedCoin);
    layout.Member("mIcon", &UITownEventListItem::mIcon);
    layout.Member("mMoney", &UITownEventListItem::mMoney);
    layout.Member("mBtnAccept", &UITownEventListItem::mBtnAccept);
    layout.Press("OnAccept", [](UITownEventListItem& row, Node*, int) {
        if (UITownEventList::Self()) UITownEventList::Self()->Hold(row.mGala);
    });
}

void UITownEventListItem::UpdateInfo(int gala, bool possible) {
    const galaConfig& row = galaConfigMgr::Instance()[gala];
    mGala = gala;
    constexpr const char* signs[] = {"lantern.png", "heart.png", "gift.png", "people.png", "energy.png"};
    // The pictures stand in the order of the effectKind values, which serve as the index; a new
    // kind needs its picture at the same place.
    UpdateFrame(mIcon, signs[static_cast<int>(row.effectKind)]);
    UpdateLable(mName, row.name);
    UpdateLable(mIntro, row.effect);
    const bool diamonds = row.costKind == galaConfig::Currency::Diamonds;
    (diamonds ? UpdateNeedDiamond : UpdateNeedCoin)(mNeedCoin, row.unitCost);
    UpdateFrame(mMoney, diamonds ? "diamond.png" : "coin.png");
    mBtnAccept->SetEnabled(possible);
}

void UITownEventLog::Bind(Binder<UITownEventLog>& layout) {
    layout.Member("mBg", &UITownEventLog::mBg);
    layout.Member("mContainer", &UITownEventLog::mContainer);
    layout.Member("mText", &UITownEventLog::mText);
    layout.Press("OnBack", [](UITownEventLog& log, Node*, int) { log.Remove(); });
}

void UITownEventLog::ShowLog(const std::vector<std::string>& lines) {
    // The lines are copied into the function, since the caller's list is gone before the later
    // calls come. The counter lives in the function too and moves on by one line with each call.
    const auto next = [this, lines, shown = size_t{0}](float) mutable {
        const std::string before = mText->Text();
        Write(before.empty() ? lines[shown] : before + "\n" + lines[shown]);
        ++shown;
    };
    // The last argument is one less than the number of lines, 2 for three lines. An empty list
    // must not get here: it would give -1, and there is no first line to read.
    if (!lines.empty()) Schedule("updateLog", 0.1f, next, static_cast<int>(lines.size()) - 1);
}

void UITownEventLog::Write(const std::string& text) {
    const Size view = mContainer->ViewSize();
    mText->SetText(text);
    // The text has to be set before it is measured. The content is never lower than the view: a
    // text of 60 in a view of 200 gives 200, a text of 260 gives 260, and the text is placed at
    // that height.
    const float height = std::max(mText->ContentSize().height, view.height);
    mText->SetPosition(0, height);
    mContainer->SetContentSize({view.width, height});
    mContainer->SetOffset({0, 0});  // the newest line stays in view
}
