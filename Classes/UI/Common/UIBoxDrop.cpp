/*
 * Gathers rewards in a single open list and shows them as a grid. Show finds or creates the list,
 * appends to mRewards and lets ShowItems lay everything out again. The cells are filled by index
 * from mRewards, and each keeps its own reward for the press that tells about it.
 */
#include "UIBoxDrop.h"

#include "Director.h"
#include "Fill.h"
#include "Messages.h"
#include "Rewards.h"

void UIBoxDrop::Bind(Binder<UIBoxDrop>& layout) {
    layout.Member("mContainer", &UIBoxDrop::mContainer);
    layout.Member("mText", &UIBoxDrop::mText);
    layout.Member("mBox", &UIBoxDrop::mBox);
    layout.Press("OnClose", [](UIBoxDrop& list, Node*, int) { list.Remove(); });
}

void UIBoxDrop::OnLoaded() {
    constexpr int obtained = 2349;
    UpdateLable(mText, Helper::TextFromCode(obtained));
    CloseOutside(mBox, On::Began);
    // ShowItems moves the container, so the place from the layout is kept to measure from;
    // otherwise the shifts would add up.
    mPlace = mContainer->Position();
}

void UIBoxDrop::Show(const std::vector<Reward>& rewards) {
    constexpr int aboveAll = 10;
    if (rewards.empty()) return;
    // The new list is looked up through Self afterwards, so that a fresh one and one already open
    // go the same way.
    if (!Self()) Director::Instance().RunningScene()->Add(createNode("UIBoxDrop.ccbi"), aboveAll);
    UIBoxDrop* list = Self();
    if (!list) return;
    list->mRewards.insert(list->mRewards.end(), rewards.begin(), rewards.end());
    list->ShowItems();
}

void UIBoxDrop::ShowItems() {
    mContainer->SetCells<UIBoxDropItem>("UIBoxDropItem.ccbi",
                                        [this](UIBoxDropItem& cell, int index) { cell.UpdateInfo(mRewards[index]); });
    mContainer->Show(mRewards.size());
    constexpr int columns = 5, rows = 2;
    const int missing = columns - static_cast<int>(mRewards.size());
    // More than one line uses the layout's place. It has to be set again, because the list may
    // have been a single line before more rewards came.
    if (missing < 0) return mContainer->SetPosition(mPlace);
    const Size view = mContainer->ContentSize();  // a single line stands in the middle
    // Three rewards in a view of 500 by 200 leave two columns free: the line moves right by 500 /
    // 5 * 2 / 2 = 100 and down by 200 / 2 / 2 = 50. Five fill the width and only move down.
    mContainer->SetPosition(mPlace +
                            Vec2{view.width / columns * static_cast<float>(missing), -view.height / rows} * 0.5f);
}

void UIBoxDropItem::Bind(Binder<UIBoxDropItem>& layout) {
    layout.Member("mBg", &UIBoxDropItem::mBg);
    layout.Member("mIcon", &UIBoxDropItem::mIcon);
    layout.Member("mNum", &UIBoxDropItem::mNum);
    layout.Member("mName", &UIBoxDropItem::mName);
    layout.Press("OnTip", [](UIBoxDropItem& cell, Node*, int) { Helper::UpdateItemSp2(nullptr, cell.mReward); });
}

void UIBoxDropItem::UpdateInfo(const Reward& reward) {
    mReward = reward;
    Helper::UpdateItemSp2(mBg, mIcon, mNum, mName, reward);
}
