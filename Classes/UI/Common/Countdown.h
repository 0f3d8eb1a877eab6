// How long something still takes, on a label, and what finishing it now would cost: both follow each second. `left` is
// asked anew every time, so that what has ended, moved or gone meanwhile can't be shown.
#pragma once
#include <functional>

class Label;

// `over` is called once when the time runs out while it is shown, and not for what was over before.
void CountDown(Label* time, std::function<int()> left, std::function<void()> over = {});
// The price in diamonds, green or red; DataManager::FinishNow takes it.
void CountDownPrice(Label* price, std::function<int()> left);
