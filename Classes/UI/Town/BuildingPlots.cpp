/*
 * Runs the signs over plots and building sites and the dialogs behind them. A sign works out its
 * building by taking Tags off its own tag and opens its dialog with the bare id, which the dialog
 * reads back from its tag. None of them keeps any state of the work: times, conditions and prices
 * are asked from Helper, which also starts and finishes the building.
 */
#include "BuildingPlots.h"

#include "Audio.h"
#include "BuildingSites.h"
#include "Countdown.h"
#include "Fill.h"
#include "Format.h"
#include "KeepUp.h"
#include "OpenScreen.h"
#include "PopUp.h"
#include "TownState.h"
#include "UITextTip.h"
#include "buildingConfig.h"

namespace {

// The guild is asked for first, so its size holds whatever its class is. Any building with a class
// above 0 is wide.
const char* PlotSize(int building) {
    if (building == Building::Guild) return "2x2";
    const bool wide = building == Building::TownHall || building == Building::Inn || Building::ClassOf(building) > 0;
    return wide ? "1x2" : "1x1";
}

}  // namespace

void UIAddBuilding::Bind(Binder<UIAddBuilding>& layout) {
    layout.Member("mBtn", &UIAddBuilding::mBtn);
    layout.Press("OnBulding", &UIAddBuilding::OnBulding);
}

void UIAddBuilding::OnEntered() {
    UpdateState();
    Schedule("state", 1, [this](float) { UpdateState(); });
}

void UIAddBuilding::UpdateState() {
    // A tag of 908 means building 5, as 908 - 903 = 5. A negative state only changes the picture:
    // the button still opens the dialog, where the player can read what is missing.
    const bool possible = Helper::CheckBuildState(Tag() - Tags, 1) >= 0;
    UpdateFrame(mBtn, possible ? "btn_add_build.png" : "btn_add_build2.png");
}

void UIAddBuilding::OnBulding(Node*, int) {
    OpenScreen("UIAddBuildingDlg.ccbi", Tag() - Tags);
}

void UIAddBuildingDlg::Bind(Binder<UIAddBuildingDlg>& layout) {
    layout.Member("mBuildIcon", &UIAddBuildingDlg::mBuildIcon);
    layout.Member("mBuldName", &UIAddBuildingDlg::mBuldName);
    layout.Member("mBuldIntro", &UIAddBuildingDlg::mBuldIntro);
    layout.Member("mBuildSize", &UIAddBuildingDlg::mBuildSize);
    // The layout calls this label mResNum3; the string has to match the layout, not the field.
    layout.Member("mResNum3", &UIAddBuildingDlg::mTime);
    layout.Member("mNeedCoin", &UIAddBuildingDlg::mNeedCoin);
    layout.Member("mNeedBuildLv", &UIAddBuildingDlg::mNeedBuildLv);
    layout.Member("mBtnOk", &UIAddBuildingDlg::mBtnOk);
    layout.Press("OnOk", &UIAddBuildingDlg::OnOk);
    layout.Press("OnClose", &UIAddBuildingDlg::OnClose);
}

void UIAddBuildingDlg::OnEntered() {
    KeepUp(*this, [this] { Show(); });
}

// Sets everything from the town's present state and adds nothing, so it can run again while the
// dialog is open.
void UIAddBuildingDlg::Show() {
    const int id = Tag();
    const buildingConfig& first = Helper::NextLevel(id);
    UpdateFrame(mBuildIcon, Format("btn_build%.2d.png", id));
    UpdateLable(mBuldName, first.name);
    UpdateLable(mBuldIntro, first.desc);
    UpdateLable(mBuildSize, PlotSize(id));
    UpdateTime(mTime, Helper::BuildSeconds(id));
    const std::string condition = Helper::BuildCondition(id);
    UpdateLable(mNeedBuildLv, condition);
    // An unmet condition takes the place of the button. Without one the button shows, but it can
    // only be pressed if UpdateNeedCoin returns true for the price.
    mNeedBuildLv->Parent()->SetVisible(!condition.empty());
    mBtnOk->SetVisible(condition.empty());
    mBtnOk->SetEnabled(UpdateNeedCoin(mNeedCoin, first.coin));
}

void UIAddBuildingDlg::OnOk(Node*, int) {
    const std::string why = Helper::StartBuilding(Tag());
    // An empty string means that the work has begun. Otherwise the reason is shown and the dialog
    // stays open, without a sound.
    if (!why.empty()) return UITextTip::Say(why);
    Audio::Instance().Play("build_start.mp3");
    Remove();
}

void UITimeFast::Bind(Binder<UITimeFast>& layout) {
    layout.Member("mTime", &UITimeFast::mTime);
    layout.Press("OnBoost", &UITimeFast::OnBoost);
}

void UITimeFast::OnEntered() {
    // The id is copied into the function, so the countdown does not depend on the tag later.
    CountDown(mTime, [id = Tag() - Tags] { return Helper::BuildSeconds(id); });
}

void UITimeFast::OnBoost(Node*, int) {
    OpenScreen("UITimeFastDlg.ccbi", Tag() - Tags);
}

void UITimeFastDlg::Bind(Binder<UITimeFastDlg>& layout) {
    layout.Member("mEvenIcon", &UITimeFastDlg::mEvenIcon);
    layout.Member("mEventIntro", &UITimeFastDlg::mEventIntro);
    layout.Member("mTime", &UITimeFastDlg::mTime);
    layout.Member("mNeedCoin", &UITimeFastDlg::mNeedCoin);
    layout.Press("OnOk", &UITimeFastDlg::OnOk);
    layout.Press("OnClose", &UITimeFastDlg::OnClose);
}

void UITimeFastDlg::OnEntered() {
    const int id = Tag();
    // BuildSeconds also answers for work that has not begun, as in UIAddBuildingDlg::Show. The
    // check against the current site makes this 0 once the work on this building is over, instead
    // of the time for another level.
    const auto left = [id] { return OpenTown().BuildingSite() == id ? Helper::BuildSeconds(id) : 0; };
    UpdateFrame(mEvenIcon, Format("s_btn_build%.2d.png", id));
    UpdateLable(mEventIntro, Helper::NextLevel(id).name);
    // Time and price are fed by the same function and so fall together. When it runs out, the
    // dialog closes itself, since there is nothing left to hasten.
    CountDown(mTime, left, [this] { CloseByItself(*this); });
    CountDownPrice(mNeedCoin, left);
}

void UITimeFastDlg::OnOk(Node*, int) {
    Helper::FinishBuilding(Tag());
    Remove();
}
