/*
 * Pages through the recipes in rows of three. Opening, the arrows and DoSelect all go through
 * Turn, which keeps the page in range and hands each place its recipe or 0. The rows are reused
 * from page to page, so UpdateInfo must set or hide everything a place showed before.
 */
#include "UIPokekdexPage1.h"

#include <algorithm>

#include "CollectionBook.h"
#include "Fill.h"
#include "Format.h"
#include "TownState.h"
#include "UIEquInfo.h"
#include "formulaConfig.h"
#include "itemConfig.h"

namespace {
// Eighteen places are six rows of three; mRows and the arrays of a row have to match these
// numbers.
constexpr int kInRow = 3, kOnPage = 18;
}  // namespace

void UIPokekdexPage1Item::Bind(Binder<UIPokekdexPage1Item>& layout) {
    layout.Members("mQuality", &UIPokekdexPage1Item::mQualitys);
    layout.Members("mIcon", &UIPokekdexPage1Item::mIcons);
    layout.Members("mNum", &UIPokekdexPage1Item::mNums);
    layout.Members("mName", &UIPokekdexPage1Item::mNames);
    for (int place = 0; place < kInRow; ++place)
        layout.Press(Format("OnBtn%d", place),
                     [place](UIPokekdexPage1Item& row, Node* sender, int) { row.OnBtn(place, sender); });
}

void UIPokekdexPage1Item::UpdateInfo(int place, int recipe) {
    const bool learned = std::ranges::count(OpenTown().formula, recipe) > 0;
    // Set before the early returns, so that a place which is now empty or unlearned does not open
    // the recipe of the page before.
    mRecipes[place] = learned ? recipe : 0;
    if (!mQualitys[place]) return;
    mQualitys[place]->Parent()->SetVisible(recipe > 0);
    if (recipe < 1) return;
    const formulaConfig& row = formulaConfigMgr::Instance()[recipe];
    const Color color = learned ? QualityColor(row.quality) : Color::Grey;
    UpdateFrame(mQualitys[place], Format("%d_s.png", itemConfig::IdOf(recipe)));
    mQualitys[place]->SetTint(color);
    mQualitys[place]->SetOpacity(learned ? 255 : 90);
    if (mIcons[place]) mIcons[place]->SetVisible(learned);
    UpdateFrame(mIcons[place], Format("%d.png", itemConfig::IdOf(recipe)));
    UpdateLable(mNums[place], Format("NO.%d", row.bookNo));
    UpdateLableWithColor(mNames[place], learned ? std::string_view(row.name) : "???", color);
}

void UIPokekdexPage1Item::OnBtn(int place, Node*) {
    if (mRecipes[place] > 0) UIEquInfo::ShowInfo(nullptr, {}, mRecipes[place], -1);
}

void UIPokekdexPage1::Bind(Binder<UIPokekdexPage1>& layout) {
    layout.Member("mCount", &UIPokekdexPage1::mCount);
    layout.Member("mLeft", &UIPokekdexPage1::mLeft);
    layout.Member("mRight", &UIPokekdexPage1::mRight);
    layout.Members("mRow", &UIPokekdexPage1::mRows);
    layout.Press("OnLeft", &UIPokekdexPage1::OnLeft);
    layout.Press("OnRight", &UIPokekdexPage1::OnRight);
}

void UIPokekdexPage1::DoSelect(int number) {
    // Numbers count from 1: 18 is still on page 0, 19 is on page 1.
    Turn((number - 1) / kOnPage);
}

void UIPokekdexPage1::Turn(int page) {
    const std::vector<int>& recipes = Helper::BookRecipes();
    // 40 recipes give last = 39 / 18 = 2, so three pages; 36 give two. With none, -1 / 18 is 0,
    // and one blank page remains.
    const int count = static_cast<int>(recipes.size()), last = (count - 1) / kOnPage;
    mPage = std::clamp(page, 0, last);
    UpdateLable(mCount, Format("%d/%d", mPage + 1, last + 1));
    if (mLeft) mLeft->SetEnabled(mPage > 0);
    if (mRight) mRight->SetEnabled(mPage < last);
    for (int i = 0; i < kOnPage; ++i) {
        const int index = mPage * kOnPage + i;
        // Place 7 is row 2, position 1. On page 2 its index is 43, beyond 40 recipes, so it gets 0
        // and is hidden.
        if (mRows[i / kInRow]) mRows[i / kInRow]->UpdateInfo(i % kInRow, index < count ? recipes[index] : 0);
    }
}
