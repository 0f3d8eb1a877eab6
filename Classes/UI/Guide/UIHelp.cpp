/*
 * Fills a help dialog from the rows of helpConfig, in one of two ways depending on whether the
 * layout has a page counter. With mPage, OnEntered collects the groups and ShowHelp walks round
 * them, passing the current one to ShowHelp2, which sets title, picture and text lines. Without
 * mPage, ShowHelp2 gets Data() directly and the collected groups play no part.
 */
#include "UIHelp.h"

#include <algorithm>

#include "Craft.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Format.h"
#include "buildingConfig.h"
#include "helpConfig.h"

namespace {

constexpr int kContact = 99;  // a line about whom to write to, which is no page

bool IsText(std::string_view text) {
    return !text.empty() && text != "#";
}

}  // namespace

void UIHelp::Bind(Binder<UIHelp>& layout) {
    layout.Member("mBox", &UIHelp::mBox);
    layout.Member("mIcon", &UIHelp::mIcon);
    layout.Member("mTitle", &UIHelp::mTitle);
    layout.Member("mPage", &UIHelp::mPage);
    layout.Members("mText", &UIHelp::mTexts);
    layout.Press("OnLeft", [](UIHelp& help, Node*, int) { help.ShowHelp(-1); });
    layout.Press("OnRight", [](UIHelp& help, Node*, int) { help.ShowHelp(1); });
    layout.Press("OnClose", [](UIHelp& help, Node*, int) { help.Remove(); });
}

void UIHelp::OnEntered() {
    // A group goes in once however many rows it has, so that it makes one page.
    for (const helpConfig& row : helpConfigMgr::Instance())
        if (row.group != kContact && row.group != Building::Watchtower && std::ranges::count(mGroups, row.group) == 0)
            mGroups.push_back(row.group);
    std::ranges::sort(mGroups);
    if (mPage)
        ShowHelp(0);
    else
        ShowHelp2(Data());
}

void UIHelp::ShowHelp(int step) {
    const int pages = static_cast<int>(mGroups.size());
    // Wraps round both ways: with 5 pages, a step of -1 from page 0 gives (0 - 1 + 5) % 5 = 4.
    // There must be at least one group, since it divides by their number.
    mShown = (mShown + step % pages + pages) % pages;
    UpdateLable(mPage, Format("%d/%d", mShown + 1, pages));
    ShowHelp2(mGroups[mShown]);
}

void UIHelp::ShowHelp2(int building) {
    const auto rows = helpConfigMgr::Instance().Group(building);
    if (rows.empty()) return;
    const bool isBuilding = building >= Building::Church;
    UpdateLable(mTitle, isBuilding ? Helper::GetBuildName(building) : "");
    UpdateFrame(mIcon, isBuilding ? Format("btn_build%.2d.png", building) : "hero01104_b.png");
    auto line = mTexts.begin();
    for (const helpConfig& row : rows) {
        std::string text;
        if (IsText(row.title)) text = Format("[%s]\n", row.title.Text());
        if (IsText(row.content)) text += row.content.Text();
        // A row without title and content uses up no label, and rows beyond the last label are
        // dropped.
        if (text.empty() || line == mTexts.end()) continue;
        (*line)->SetLineHeight(TextLanguage() == Language::English ? 24 : 32);
        (*line)->SetVisible(true);
        UpdateLable(*line++, text);
    }
    // Labels that a longer page has filled before would otherwise keep its text.
    for (; line != mTexts.end(); ++line) (*line)->SetVisible(false);
}
