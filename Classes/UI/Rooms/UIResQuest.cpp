/*
 * Lists the materials a building can request and shows the chosen one in a panel made on first
 * use. Farm and other buildings share the code and differ in title, layouts and one share in the
 * number dialog. Refresh rebuilds the list and Show moves the choice and the panel together. News
 * of an answered request redraws the cells, and the panel if it concerns the chosen material.
 */
#include "UIResQuest.h"

#include <algorithm>

#include "DataHelper.h"
#include "Director.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "Messages.h"
#include "News.h"
#include "Requests.h"
#include "TownState.h"
#include "UIResQuestItemInfo.h"
#include "UIResQuestNumDlg.h"
#include "buildingConfig.h"

void UIResQuest::Bind(Binder<UIResQuest>& layout) {
    layout.Member("mContainer", &UIResQuest::mContainer);
    layout.Member("mTip", &UIResQuest::mTip);
    layout.Member("mTitle", &UIResQuest::mTitle);
    layout.Member("mPanel", &UIResQuest::mPanel);
    layout.Press("OnChangeNum", &UIResQuest::OnChangeNum);
}

bool UIResQuest::Farm() const {
    return Data() == Building::Farm;
}

void UIResQuest::OnEntered() {
    constexpr int produce = 60;
    if (Farm()) UpdateLable(mTitle, Helper::BmfFromCode(produce));

    // Both layouts are bound to the same class, so each needs the members that UIResQuestItem
    // binds.
    mContainer->SetCells<UIResQuestItem>(
        Farm() ? "UIResQuestItem20.ccbi" : "UIResQuestItem.ccbi", [this](UIResQuestItem& cell, int index) {
            cell.UpdateInfo(mMaterials[index], mMaterials[index] == mContainer->Chosen());
        });
    mContainer->SetPress([this](int index) { Show(mMaterials[index]); });
    KeepUp(*this, [this] {
        Refresh();
        // Refresh calls Show only when it has to make a first choice, so an existing one is shown
        // again here.
        if (mContainer->Chosen()) Show(mContainer->Chosen());
    });
    Hear(News::RequestAnswered, [this](const Event& event) {
        mContainer->Refresh();
        if (event.Number() == mContainer->Chosen()) Show(mContainer->Chosen());
    });
}

void UIResQuest::Refresh() {
    constexpr int storage = 2297;
    int limit = 0;
    // ResFilter also fills in the limit, so the tip can only be written after it.
    mMaterials = InPlace(mMaterials, Helper::ResFilter(Data(), limit));
    Helper::FitResQuests(Data(), mMaterials);
    UpdateLable(mTip, Helper::TextFromCode(storage, limit));
    mContainer->Show(mMaterials);
    if (!mContainer->Chosen() && !mMaterials.empty()) Show(mMaterials.front());
}

void UIResQuest::Show(int material) {
    // The panel must exist before the last line uses Self; later calls reuse it.
    if (!UIResQuestItemInfo::Self())
        mPanel->Add(UIResQuestItemInfo::createNode(Farm() ? "UIResQuestItemInfo20.ccbi" : "UIResQuestItemInfo.ccbi"));
    mContainer->Choose(material);
    UIResQuestItemInfo::Self()->UpdateInfo(Data(), material);
}

// Chooses a material from outside and scrolls to it. One that isn't in the list is ignored.
void UIResQuest::DoSelect(int material) {
    const auto found = std::ranges::find(mMaterials, material);
    if (found == mMaterials.end()) return;
    mContainer->ScrollTo(static_cast<int>(found - mMaterials.begin()));
    Show(material);
}

void UIResQuest::OnChangeNum(Node*, int) {
    // Keeps a second dialog from opening over the first.
    if (UIResQuestNumDlg::Self()) return;
    const auto most = static_cast<float>(Helper::MaxPublishNum(Data()));
    int costEach = 0;
    // The sum is the price of one unit of every listed material: prices of 5, 8 and 12 give 25.
    for (const int material : mMaterials) costEach += Helper::ResPrice(*DataHelper::FindMaterial(material));
    auto* dialog = Director::Instance().RunningScene()->Add(UIResQuestNumDlg::createNode("UIResQuestNumDlg.ccbi"));
    // With a most of 40, the second value is 20 for the farm and 10 elsewhere.
    dialog->SetRange(most, most * (Farm() ? 0.5f : 0.25f), costEach);
}

// Sets the same number for the whole list, then redraws the list and the chosen material's panel.
void UIResQuest::SetAll(int units) {
    Helper::UpdateAllResQuestItem(Data(), mMaterials, units);
    Refresh();
    if (mContainer->Chosen() > 0) Show(mContainer->Chosen());
}

void UIResQuestItem::Bind(Binder<UIResQuestItem>& layout) {
    layout.Member("mIcon", &UIResQuestItem::mIcon);
    layout.Member("mName", &UIResQuestItem::mName);
    layout.Member("mNumBar", &UIResQuestItem::mNumBar);
    layout.Member("mNum", &UIResQuestItem::mNum);
    layout.Member("mPrice", &UIResQuestItem::mPrice);
    layout.Member("mBuyNum", &UIResQuestItem::mBuyNum);
    layout.Member("mBtn", &UIResQuestItem::mBtn);
    layout.Press("OnSelect", &UIResQuestItem::OnSelect);
}

void UIResQuestItem::UpdateInfo(int material, bool chosen) {
    // The result is dereferenced unchecked, so the material must be one that FindMaterial knows.
    const materialConfig& row = *DataHelper::FindMaterial(material);
    const int wanted = Helper::ResWanted(material), most = Helper::MaxPublishNum(row);
    UpdateFrame(mBtn, chosen ? "craft_bg2.png" : "craft_bg.png");
    UpdateFrame(mIcon, GoodsPicture(material));
    UpdateLable(mName, row.name);
    UpdateLable(mNum, Format("%'d", DataHelper::CountOf(OpenTown().bag, material)));
    UpdateLable(mPrice, Grouped(Helper::ResPrice(row)));
    UpdateLableWithColor(mBuyNum, Format("%d", wanted), wanted > 0 ? Color::White : Color::Grey);
    // The bar shows the wanted share: 5 of 20 gives 0.25. A most of 0 is counted as 1 to avoid
    // dividing by zero.
    UpdateBar(mNumBar, static_cast<float>(wanted) / static_cast<float>(std::max(most, 1)));
}
