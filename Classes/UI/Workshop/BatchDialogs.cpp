/*
 * Takes an order of many pieces from choosing its size to showing what it made.
 * UIManufactureSelect picks the gear to forge with and gives it to the UIManufacture screen;
 * UIManufactureBatch sets the count and starts the order; UIManufactureBatchTime follows it until
 * it is finished, cancelled or runs out. These three lie on the UIManufacture screen and need it
 * to be open, while the two result windows are pop-ups of their own. The orders themselves are
 * kept in DataManager, so closing a dialog does not end one.
 */
#include "BatchDialogs.h"

#include <algorithm>

#include "Audio.h"
#include "Countdown.h"
#include "CraftList.h"
#include "DataManager.h"
#include "Fill.h"
#include "Format.h"
#include "GoodsCells.h"
#include "Maths.h"
#include "Messages.h"
#include "PopUp.h"
#include "TownLog.h"
#include "UIManufacture.h"
#include "UINewEquInfo.h"
#include "UITextTip.h"

namespace {

// Dialogs lie over the screen that they belong to, and one over the other.
template <class T>
void Open(std::unique_ptr<T> dialog) {
    // Without the screen the dialog is not added, and it is destroyed when the pointer goes out of
    // scope.
    if (dialog && UIManufacture::Self()) UIManufacture::Self()->Add(std::move(dialog), 20);
}

void RefreshScreen() {
    if (UIManufacture* screen = UIManufacture::Self()) screen->UpdateItemInfo(screen->Recipe());
}

}  // namespace

// Expects the chance as a fraction: 0.25 is shown as 25%. Name and chance share the colour of the
// quality.
void ShowQuality(Label* name, Label* chance, Helper::ForgedQuality quality) {
    const Color color = QualityColor(quality.quality);
    UpdateLableWithColor(name, Helper::QualityName(Format("q%d", quality.quality)), color);
    UpdateLableWithColor(chance, Format("%d%%", Cut(quality.chance * 100)), color);
}

void UIManufactureBatch::Bind(Binder<UIManufactureBatch>& layout) {
    layout.Member("mText0", &UIManufactureBatch::mText0);
    layout.Member("mText1", &UIManufactureBatch::mText1);
    layout.Member("mBar", &UIManufactureBatch::mBar);
    layout.Member("mCost", &UIManufactureBatch::mCost);
    layout.Press("valueChanged1", &UIManufactureBatch::valueChanged1);
    layout.Press("OnOk", &UIManufactureBatch::OnOk);
    layout.Press("OnBack", &UIManufactureBatch::OnBack);
}

void UIManufactureBatch::Show(int recipe, const std::vector<int>& gear) {
    auto dialog = createNode("UIManufactureBatch.ccbi");
    if (!dialog) return;
    // Recipe and gear must be set before Open, because OnEntered works out the limits and the cost
    // from them.
    dialog->mRecipe = recipe;
    dialog->mGear = gear;
    Open(std::move(dialog));
}

void UIManufactureBatch::OnEntered() {
    mBar->SetMinimum(1);
    // At least 1, so that the maximum never falls below the minimum. If nothing can be made, the
    // label reads 1/0 and the slider stays at 1.
    mBar->SetMaximum(static_cast<float>(std::max(Helper::CalMaxMakeNum(mRecipe), 1)));
    mBar->SetValue(1);
    // Called by hand so that the labels and the cost are filled before the player first moves the
    // slider.
    valueChanged1(mBar, ValueChanged);
}

void UIManufactureBatch::valueChanged1(Node*, int) {
    const int count = Cut(mBar->Value());
    UpdateLable(mText0, Format("%d/%d", count, Helper::CalMaxMakeNum(mRecipe)));
    // The price is for the whole order: 3 pieces at 200 coins each show 600.
    UpdateNeedCoin(mText1, count * Helper::CraftCoins(mRecipe));
    mCost->UpdateInfo(mRecipe, count, mGear);
}

void UIManufactureBatch::OnOk(Node*, int) {
    const int count = Cut(mBar->Value());
    if (!DataManager::Instance()->CanPayCoins(count * Helper::CraftCoins(mRecipe))) return;
    // The coins were checked just before, so a refusal here is reported as missing materials.
    if (!Helper::StartBatch(mRecipe, count, mGear)) return UITextTip::Say(Helper::kNoMaterials);
    // The order has to be started by now, as Show does nothing for a recipe without one. After
    // Remove only a free function is called, which needs none of the dialog's members.
    UIManufactureBatchTime::Show(mRecipe);
    Remove();
    RefreshScreen();
}

void UIManufactureBatchTime::Bind(Binder<UIManufactureBatchTime>& layout) {
    layout.Member("mText0", &UIManufactureBatchTime::mText0);
    layout.Member("mText1", &UIManufactureBatchTime::mText1);
    layout.Member("mText2", &UIManufactureBatchTime::mText2);
    layout.Member("mText3", &UIManufactureBatchTime::mText3);
    layout.Member("mNeedCoin", &UIManufactureBatchTime::mNeedCoin);
    layout.Member("mTimeBar", &UIManufactureBatchTime::mTimeBar);
    layout.Member("mCost", &UIManufactureBatchTime::mCost);
    layout.Press("OnOk", &UIManufactureBatchTime::OnOk);
    layout.Press("OnNo", &UIManufactureBatchTime::OnNo);
    layout.Press("OnBack", &UIManufactureBatchTime::OnBack);
}

void UIManufactureBatchTime::Show(int recipe) {
    // One such dialog at a time, and only for a recipe that has an order.
    if (!DataManager::Instance()->IsManufacture(recipe) || Self()) return;
    auto dialog = createNode("UIManufactureBatchTime.ccbi");
    if (!dialog) return;
    dialog->mRecipe = recipe;
    Open(std::move(dialog));
}

void UIManufactureBatchTime::OnEntered() {
    const DataManager& town = *DataManager::Instance();
    const DataManager::ManufactureOrder order = town.ManufactureMapItem(mRecipe);
    UpdateLable(mText0, Format("x%d", town.ManufactureItemNum(mRecipe)));
    // The order keeps its chance in whole percent, but ShowQuality wants a fraction: 35 is passed
    // as 0.35.
    ShowQuality(mText1, mText3, {order.quality, static_cast<float>(order.chance) / 100});
    mCost->UpdateInfo(mRecipe, town.ManufactureItemNum(mRecipe), order.items);
    // Holds a copy of the recipe instead of the dialog, so the countdowns can use it without
    // touching the dialog.
    const auto left = [recipe = mRecipe] { return Helper::BatchSeconds(recipe); };
    const auto showBar = [this, left](float) {
        const auto& orders = DataManager::Instance()->manufactureMap;
        const auto running = orders.find(mRecipe);
        // The order is looked up on each tick, since it may be gone while the dialog is still
        // open. The duration is then 0 and the bar is shown full, which also avoids dividing by
        // zero. With 30 of 120 seconds left it stands at 0.75.
        const int duration = running == orders.end() ? 0 : running->second.second;
        UpdateBar(mTimeBar, duration > 0 ? 1 - static_cast<float>(left()) / static_cast<float>(duration) : 1);
    };
    showBar(0);
    Schedule("BatchTime", 1, showBar);
    CountDown(mText2, left, [this] { CloseByItself(*this); });
    CountDownPrice(mNeedCoin, left);
    // The handle is kept so that OnLeaving can stop this very sound.
    mSound = Audio::Instance().Play("craft_start.mp3", true);
}

void UIManufactureBatchTime::OnLeaving() {
    // Stopped here and not in the buttons' methods, so that finishing, cancelling and the end of
    // the countdown need no code of their own for it.
    Audio::Instance().Stop(mSound);
}

void UIManufactureBatchTime::OnOk(Node*, int) {
    // If the order can't be finished, the dialog stays open and the order goes on.
    if (!Helper::FinishBatch(mRecipe)) return;
    Remove();
    RefreshScreen();
}

void UIManufactureBatchTime::OnNo(Node*, int) {
    constexpr int cancelled = 2086;
    if (!Helper::CancelBatch(mRecipe)) return;
    UITextTip::Say(cancelled);
    Remove();
    RefreshScreen();
}

void UIManufactureSelect::Bind(Binder<UIManufactureSelect>& layout) {
    layout.Member("mContainer", &UIManufactureSelect::mContainer);
    layout.Member("mSuCaiNum", &UIManufactureSelect::mSuCaiNum);
    layout.Member("mText0", &UIManufactureSelect::mText0);
    layout.Member("mText1", &UIManufactureSelect::mText1);
    layout.Press("OnOK", &UIManufactureSelect::OnOK);
    layout.Press("OnReturn", &UIManufactureSelect::OnReturn);
}

void UIManufactureSelect::Show(int recipe) {
    auto dialog = createNode("UIManufactureSelect.ccbi");
    if (!dialog) return;
    dialog->mRecipe = recipe;
    Open(std::move(dialog));
}

void UIManufactureSelect::OnEntered() {
    constexpr int byLevel = 0;
    // The list is read once on entering. mMarks holds positions in it, so mGear must not be
    // reordered or shortened while the dialog is open.
    mGear = Helper::ForgingGear();
    mContainer->SetCells<UIHouseBagItem>("UIHouseBagItem.ccbi", [this](UIHouseBagItem& cell, int index) {
        cell.UpdateInfo(mGear[index], byLevel, std::ranges::count(mMarks, index) > 0);
    });
    mContainer->SetPress([this](int index) { Toggle(index); });
    mContainer->Show(mGear);
    Refresh();
}

void UIManufactureSelect::Toggle(int index) {
    // Erasing tells whether the piece was marked. With marks 4 and 7, pressing 7 leaves 4, and
    // pressing 9 then gives 4 and 9 if the limit allows it. Once kMostForged pieces are marked,
    // pressing another changes nothing until one is released.
    if (std::erase(mMarks, index) == 0 && mMarks.size() < Helper::kMostForged) mMarks.push_back(index);
    Refresh();
}

// Turns positions in the list into item keys, in the order in which they were marked.
std::vector<int> UIManufactureSelect::Marked() const {
    std::vector<int> keys;
    for (const int index : mMarks) keys.push_back(mGear[index]);
    return keys;
}

void UIManufactureSelect::Refresh() {
    mContainer->Refresh();
    UpdateLable(mSuCaiNum, Format("%d/%d", mMarks.size(), Helper::kMostForged));
    // The likely quality is worked out anew after each press, so the player sees what a piece adds
    // before confirming.
    ShowQuality(mText0, mText1, Helper::LikelyQuality(mRecipe, Marked()));
}

void UIManufactureSelect::OnOK(Node*, int) {
    // The choice may be empty; it is passed on all the same and replaces nothing by itself here.
    if (UIManufacture::Self()) UIManufacture::Self()->ShowSelectItems(Marked());
    Remove();
}

void UIManufactureResult::Bind(Binder<UIManufactureResult>& layout) {
    layout.Member("mText", &UIManufactureResult::mText);
    layout.Members("mPoint", &UIManufactureResult::mPoints);
    layout.Member("mGear", &UIManufactureResult::mGear);
}

void UIManufactureResult::Show(const Helper::Batch& batch) {
    auto popUp = createNode("UIManufactureResult.ccbi");
    if (!popUp) return;
    UpdateLable(popUp->mText, Format("x%d", batch.count));
    // The batch must carry points for three sorts, one for each label.
    for (size_t sort = 0; sort < 3; ++sort) UpdateLable(popUp->mPoints[sort], Format("%d", batch.points[sort]));
    if (popUp->mGear) popUp->mGear->UpdateInfo(batch.itemKey);
    ShowPopUp(nullptr, std::move(popUp));
}

void UIManufactureResult::OnEntered() {
    Audio::Instance().Play("craft_complete.mp3");
}

void UIManufactureResult2::Bind(Binder<UIManufactureResult2>& layout) {
    layout.Member("mIcon", &UIManufactureResult2::mIcon);
    layout.Member("mNum", &UIManufactureResult2::mNum);
    layout.Press("OnYes", &UIManufactureResult2::OnYes);
}

// Needs only the recipe and the count: the picture comes from the recipe, and a count of 5 is
// shown as +5.
void UIManufactureResult2::Show(int recipe, int count) {
    auto popUp = createNode("UIManufactureResult2.ccbi");
    if (!popUp) return;
    UpdateFrame(popUp->mIcon, GoodsPicture(recipe));
    UpdateLable(popUp->mNum, Format("+%d", count));
    ShowPopUp(nullptr, std::move(popUp));
}
