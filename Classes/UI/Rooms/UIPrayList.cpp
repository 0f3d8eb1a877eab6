/*
 * Lists the open gods with their level, blessing and count of prayers. The list holds just the
 * ids; a row reads the rest through Helper when it is updated. A row's level button goes through
 * the open UIPrayList, which opens the dialog for that god, and the town is saved when the list is
 * left.
 */
#include "UIPrayList.h"

#include "Fill.h"
#include "Format.h"
#include "Gods.h"
#include "KeepUp.h"
#include "Messages.h"
#include "OpenScreen.h"
#include "TownState.h"
#include "Townsfolk.h"
#include "UITextTip.h"
#include "prayConfig.h"

void UIPrayList::Bind(Binder<UIPrayList>& layout) {
    layout.Member("mContainer", &UIPrayList::mContainer);
}

void UIPrayList::OnEntered() {
    // Rows look up their god by index, so mGods is replaced just before the container shows it.
    mContainer->SetCells<UIPrayListItem>("UIPrayListItem.ccbi",
                                         [this](UIPrayListItem& row, int index) { row.UpdateInfo(mGods[index]); });
    KeepUp(*this, [this] { Refresh(); });
}

void UIPrayList::Refresh() {
    mGods = InPlace(mGods, Helper::OpenGods());
    mContainer->Show(mGods);
}

void UIPrayList::OnLeaving() {
    SaveTown();
}

void UIPrayList::AskForPrayers(int god) {
    OpenScreen("UIGodLevelUpDlg.ccbi", god);
}

void UIPrayListItem::Bind(Binder<UIPrayListItem>& layout) {
    layout.Member("mIcon", &UIPrayListItem::mIcon);
    layout.Member("mName", &UIPrayListItem::mName);
    layout.Member("mEffectStr1", &UIPrayListItem::mEffectStr1);
    layout.Member("mEffectStr2", &UIPrayListItem::mEffectStr2);
    layout.Member("mEffectStr3", &UIPrayListItem::mEffectStr3);
    layout.Member("mBtn", &UIPrayListItem::mBtn);
    layout.Press("OnLevelUp", &UIPrayListItem::OnLevelUp);
    layout.Press("OnVisitor", &UIPrayListItem::OnVisitor);
}

void UIPrayListItem::UpdateInfo(int god) {
    constexpr int prayersLeft = 2292, churchTooSmall = 2366;
    // Kept for the two buttons, which are pressed long after this call.
    mGodId = god;
    const prayConfig& row = prayConfigMgr::Instance()[god];
    const int level = Helper::GodLevel(god);
    UpdateFrame(mIcon, Format("pray%.2d.png", god));
    // A god at level 0 is shown by name alone.
    UpdateLable(mName, level > 0 ? Helper::LevelAndName(level, row.name) : std::string(row.name));
    // The effect text is itself the format, so its placeholder must suit what Blessing returns;
    // the percent sign is added afterwards.
    UpdateLable(mEffectStr1, Format(row.effect, Helper::Blessing(god)) + "%");
    UpdateLable(mEffectStr2, Format("%d", Helper::GetPrayCount(god)));

    // The limit and the highest level are separate. With a limit of 3, level 2 shows the button
    // and the prayers left, and level 3 shows the red text without a button. At the highest level
    // the text is hidden, whatever was written into it.
    const bool canRise = level < Helper::GodLevelLimit(), highest = level >= Helper::kHighestGod;
    mBtn->SetVisible(canRise);
    mEffectStr3->SetVisible(!highest);
    if (canRise)
        UpdateLableWithColor(mEffectStr3, Helper::TextFromCode(prayersLeft, Helper::PrayersLeft(god)), Color::White);
    else
        UpdateLableWithColor(mEffectStr3, Helper::TextFromCode(churchTooSmall), Color::Red);
}

void UIPrayListItem::OnLevelUp(Node*, int) {
    if (UIPrayList::Self()) UIPrayList::Self()->AskForPrayers(mGodId);
}

void UIPrayListItem::OnVisitor(Node*, int) {
    constexpr int blessed = 2289;
    UITextTip::Say(Helper::TextFromCode(blessed, Helper::GetPrayCount(mGodId)));
}
