// Where the balloon can take a team, how long that takes, and what may be found there. While one is away it tells when
// they will be back.
#pragma once
#include <array>
#include <vector>

#include "Button.h"
#include "CellGrid.h"
#include "Label.h"
#include "Reward.h"
#include "Screen.h"

class UINewOfflineStep1 : public Screen<UINewOfflineStep1> {
public:
    static void Bind(Binder<UINewOfflineStep1>& layout);
    void OnStart(Node*, int);

private:
    void OnEntered() override;
    void Refresh();
    int Target() const { return -(mLand * 10 + mOption); }

    std::array<Button*, 7> mBaseItem{};
    CellGrid* mContainer = nullptr;
    Node *mOptions = nullptr, *mAway = nullptr, *mChoice = nullptr;
    Label *mName = nullptr, *mTime = nullptr, *mLeft = nullptr, *mNeedCoin = nullptr;
    std::vector<Reward> mFinds;
    int mLand = 1, mOption = 1;
};
