/*
 * Shows a notice and stores under "dayshow" the number of the day on which its box was ticked, or
 * -1. A tick is thus gone the next day without anything having to clear it.
 */
#include "UISysNotify.h"

#include "Clock.h"
#include "DataHelper.h"
#include "Fill.h"
#include "Messages.h"
#include "Store.h"

namespace {
constexpr int kNever = -1;

int Today() {
    return Helper::GetDays(Clock::Seconds());
}
}  // namespace

void UISysNotify::Bind(Binder<UISysNotify>& layout) {
    layout.Member("mBg", &UISysNotify::mBg);
    layout.Member("mText", &UISysNotify::mText);
    layout.Member("mTip", &UISysNotify::mTip);
    layout.Member("mBtnDayShow", &UISysNotify::mBtnDayShow);
    layout.Press("OnClose", &UISysNotify::OnClose);
    layout.Press("OnDayShow", &UISysNotify::OnDayShow);
}

void UISysNotify::OnLoaded() {
    CloseOutside(mBg, On::Ended);
}

void UISysNotify::OnEntered() {
    UpdateInfo();
    ShowTotify();
}

void UISysNotify::ShowTotify() {
    constexpr int welcome = 101;
    UpdateLable(mText, Helper::TextFromCode2(welcome));
}

void UISysNotify::UpdateInfo() {
    const int day = Store::GetInt("dayshow", kNever);
    Tick(day == Today());
}

void UISysNotify::Tick(bool ticked) {
    if (!mBtnDayShow) return;
    UpdateFrame(mBtnDayShow, ticked ? "check_b2.png" : "check_b1.png");
    // The tag is the state of the box, 1 or 0, which OnDayShow reads back to turn it over.
    mBtnDayShow->SetTag(ticked);
}

void UISysNotify::OnDayShow(Node*, int) {
    if (!mBtnDayShow) return;
    const bool ticked = mBtnDayShow->Tag() == 0;
    Tick(ticked);
    Store::SetInt("dayshow", ticked ? Today() : kNever);
}

// A stored day that lies ahead, as after the clock was set back, counts as over, too. With 100
// stored and days = 1, the result is false on day 100 and true on 99 and 101.
bool Helper::IsTimeOver(const char* key, int days) {
    const int day = Store::GetInt(key, kNever);
    return day == kNever || Today() < day || Today() >= day + days;
}
