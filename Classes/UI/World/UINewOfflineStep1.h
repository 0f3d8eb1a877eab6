// Where the balloon can take a team, how long that takes, and what may be found there.
#pragma once
#include <array>
#include <vector>

#include "CellGrid.h"
#include "Label.h"
#include "Reward.h"
#include "Screen.h"
#include "Sprite.h"

// A find as a cell of a CellGrid, with its number if there is one. A press tells about it.
class UINewOfflineStep1Item : public Screen<UINewOfflineStep1Item> {
public:
    static void Bind(Binder<UINewOfflineStep1Item>& layout);
    void ShowItem(const Reward& reward);

private:
    Sprite *mQuality = nullptr, *mIcon = nullptr;
    Label* mNum = nullptr;
    Reward mReward;
};

class UINewOfflineStep1 : public Screen<UINewOfflineStep1> {
public:
    static void Bind(Binder<UINewOfflineStep1>& layout);
    void OnStart(Node*, int);

private:
    void OnEntered() override;
    void UpdateInfo(int land);
    void ShowLands();

    std::array<Node*, 7> mBaseItem{};
    CellGrid* mContainer = nullptr;
    Label *mName = nullptr, *mTime = nullptr, *mNeedCoin = nullptr;
    std::vector<Reward> mFinds;
    int mLand = 1;
};
