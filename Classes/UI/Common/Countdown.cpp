/*
 * Keeps labels up to date by asking `left` again each second, in tasks that belong to the label
 * itself. The time and the price have different task names.
 */
#include "Countdown.h"

#include <memory>

#include "DataHelper.h"
#include "Fill.h"
#include "Label.h"
#include "Touches.h"

void CountDown(Label* time, std::function<int()> left, std::function<void()> over) {
    if (!time) return;
    UpdateTime(time, left());
    // Ends a countdown that the label may still have from an earlier use.
    if (left() <= 0) return time->Unschedule("countdown");
    time->Schedule("countdown", 1, [=](float) {
        const Touches::ByItself town;
        const int seconds = left();
        UpdateTime(time, seconds);
        if (seconds > 0) return;
        // Ended before `over` runs, so that `over` can start a new countdown on the same label.
        time->Unschedule("countdown");
        if (over) over();
    });
}

void CountDownPrice(Label* price, std::function<int()> left) {
    if (!price) return;
    const auto show = [=] {
        const int seconds = left();
        UpdateNeedDiamond(price, seconds > 0 ? DataHelper::FastBuilding(seconds) : 0);
    };
    show();
    price->Schedule("price", 1, [=](float) { show(); });
}
