// What stands above a watched fight: the health of each row and of the monsters, what lies upon them, how strong both
// sides are, the food, and for a moment the numbers of a blow and the loot. It keeps no state of its own: BattleStage
// tells it everything.
#pragma once
#include <array>
#include <span>

#include "BuffStrips.h"
#include "Label.h"
#include "NineSlice.h"
#include "Reward.h"
#include "Screen.h"
#include "Sprite.h"
#include "UIBattleProgress.h"

class UIBattle : public Screen<UIBattle> {
public:
    static constexpr int Rows = 3;
    static void Bind(Binder<UIBattle>& layout);
    UIBattle() { TakeAllTouches(); }
    void SetSurcharge(float share);  // how much more food than elsewhere the way costs

    // Bars stand in line with their rows; 0 hides one, as nobody stands there.
    void PlaceBars(const std::array<float, Rows>& x);
    void ShowHp(bool show);  // else the heroes are on their way
    void ShowWay(const BattleView::Way& way) { mProgress->LoadBattle(way); }

    // The front bar falls first and the pale one follows; without `falls` both jump.
    void UpdateHeroHpBar(int row, float share, bool falls);
    void UpdateBossHpBar(float share, bool falls);
    void SetHeroes(const std::array<int, Rows>& health, int power);
    void SetMonsters(int health, int power, std::string_view name);
    void ShowBuffer(int row, std::span<const int> buffs);  // Boss for the monsters
    static constexpr int Boss = 9;

    void ShowAddBloolEffect(int row, int amount);
    // The damage of one blow, over whoever stands at x: physical and magic on lines of their own.
    void ShowText(float x, int physical, int magic);
    void ShowDrop(std::span<const Reward> loot);
    void UpdateFood(int food);

    void OnBack(Node* sender, int event);  // closes the whole view; pressed, it lets go of the hero, too
    void OnFoodTip(Node* sender, int event);

private:
    void OnLoaded() override;
    void OnEntered() override;
    void OnLeaving() override;

    Label *nFoodNum = nullptr, *nFoodNum2 = nullptr;
    Sprite* mFoodWarning = nullptr;
    Node *mBloodBg = nullptr, *mGoTip = nullptr;
    UIBattleProgress* mProgress = nullptr;
    std::array<NineSlice*, Rows> mBar{}, mPaleBar{};
    std::array<Node*, Rows> mBarRoot{};
    NineSlice *mBarBoss = nullptr, *mBarBoss_ = nullptr;
    std::array<UIBattleHeroBuffer*, Rows> mHeroBuffer{};
    UIBattleBossBuffer* mBossBuffer = nullptr;
    std::array<UIAddBloodEffect*, Rows> mAddBloodEffect{};
    UIAddBloodEffect* mAddBloodEffectBoss = nullptr;
    std::array<Label*, Rows> mHp{};
    Label *mHpBoss = nullptr, *mBossNameNew = nullptr;
    std::array<Label*, 2> mBattleValue{};
    int mSurcharge = 0;  // percent
    int mFood = 0, mPower = 0;
};
