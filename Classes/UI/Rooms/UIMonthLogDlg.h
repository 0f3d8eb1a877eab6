// How a building does this month: guests, sales, coins. Its tag is the building.
#pragma once
#include <array>

#include "Label.h"
#include "Screen.h"

class UIMonthLogDlg : public Screen<UIMonthLogDlg> {
public:
    static void Bind(Binder<UIMonthLogDlg>& layout);
    void UpdateInfo(int building);

private:
    void OnEntered() override;

    std::array<Label*, 3> mTitle{}, mData{};
};
