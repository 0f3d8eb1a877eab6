// The workshop's furnace, where new recipes for gear are found. The player chooses a level and what it shall be for,
// and fires the furnace with research points: with each of them it burns higher, and better recipes come within reach.
#pragma once
#include <array>

#include "Button.h"
#include "Develop.h"
#include "NineSlice.h"
#include "Screen.h"
#include "Sprite.h"

class UIDevelop : public Screen<UIDevelop> {
public:
    static void Bind(Binder<UIDevelop>& layout);

    void UpdateAlgo();  // all that depends on the fuel; draws the quality of the next recipe, too
    void ResetAll();    // takes the fuel out

    void OnLeft(Node*, int) { Step(-1); }
    void OnRight(Node*, int) { Step(1); }
    void OnEqu(Node* sender, int event);  // its tag is the part that the gear is worn on, less one
    void OnAuto(Node* sender, int event);
    void OnDevelop(Node* sender, int event);
    void OnPokekdex(Node* sender, int event);

private:
    void OnEntered() override;
    void OnLeaving() override;
    void Place(size_t sort, int step);
    void ShowStock();  // the points that are left, and whether the coins suffice
    int Placed() const { return mPlaced[0] + mPlaced[1] + mPlaced[2]; }
    const workshopConfig& Level() const;
    void ChooseLevel(int level);
    void Step(int by);  // from the last level on to the first one
    void UpdateCollectInfo();
    void UpdateLastFid();

    std::array<Label*, 3> mPoints{}, mNums{};  // what is left of each sort, and what burns
    std::array<Label*, 5> mRates{};
    Label *mLevel = nullptr, *mRate = nullptr, *mMaxNum = nullptr, *mPointNum = nullptr, *mNeedCoin = nullptr,
          *mIntro = nullptr, *mLastFid = nullptr;
    Sprite* mQuality = nullptr;
    NineSlice* mPointBar = nullptr;
    Node *mKinds = nullptr, *mFire = nullptr;
    Button* mBtnDevelop = nullptr;

    StudyPoints mPlaced{};
    Helper::QualityShares mShares{};
    int mChosenLevel = 1, mPart = 1, mDrawnQuality = 1;
};
