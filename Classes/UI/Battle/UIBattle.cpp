/*
 * Fills the bars, numbers and signs above a fight with what it is told, and keeps just the few
 * values that a later call needs. Two states exclude each other: on the way, food and progress
 * show, and in a fight, the health. ShowHp switches between them. Lasting values go straight into
 * the nodes that Bind has connected, while damage and loot are nodes of their own that come and
 * go. Entering and leaving tell the rest of the game that the town is covered.
 */
#include "UIBattle.h"

#include "Action.h"
#include "Audio.h"
#include "BattlePopUps.h"
#include "EntityManager.h"
#include "Fill.h"
#include "Maths.h"
#include "Messages.h"
#include "News.h"
#include "Random.h"
#include "TownCover.h"
#include "UITextTip.h"

namespace {
// How wide full bars are, in widths of their picture.
constexpr float kHeroBar = 1.71875f, kBossBar = 4.6875f;

// An empty name for whatever has no picture here; ShowDrop then leaves that reward out.
std::string PictureOf(const Reward& loot) {
    switch (loot.kind) {
        case RewardKind::Coins:
            return "998.png";
        case RewardKind::Diamonds:
            return "999.png";
        case RewardKind::Equipment:
        case RewardKind::Material:
        case RewardKind::Recipe:
            return GoodsPicture(loot.itemId);
        default:
            return {};
    }
}

void UpdateHpBar(NineSlice* bar, float scale, float seconds) {
    // An earlier fall may still be running, and it would go on pulling the bar to its old width.
    bar->StopAllActions();
    if (seconds <= 0) return StretchBar(bar, scale);
    // Starts from the width as it is now, so a blow in the middle of a fall goes on smoothly.
    // Divided by the picture's width, it is in the same measure as scale.
    const float from = bar->PreferredSize().width / bar->PictureSize().width;
    bar->Run(Tween(seconds, from, scale, [bar](float value) { StretchBar(bar, value); }));
}

// Both set out together, but the pale bar takes longer, and what shows of it between them is the
// health just lost.
void UpdateHpBars(NineSlice* front, NineSlice* pale, float scale, bool falls) {
    UpdateHpBar(front, scale, falls ? 0.2f : 0);
    UpdateHpBar(pale, scale, falls ? 0.35f : 0);
}
}  // namespace

void UIBattle::Bind(Binder<UIBattle>& layout) {
    layout.Member("nFoodNum", &UIBattle::nFoodNum);
    layout.Member("nFoodNum2", &UIBattle::nFoodNum2);
    layout.Member("mFoodWarning", &UIBattle::mFoodWarning);
    layout.Member("mBloodBg", &UIBattle::mBloodBg);
    layout.Member("mGoTip", &UIBattle::mGoTip);
    layout.Member("mProgress", &UIBattle::mProgress);
    layout.Members("mBar", &UIBattle::mBar);
    // These names have something behind the number, as in mBar0_ and mBar0Root, so a function
    // builds them.
    layout.Members([](size_t i) { return Format("mBar%d_", static_cast<int>(i)); }, &UIBattle::mPaleBar);
    layout.Members([](size_t i) { return Format("mBar%dRoot", static_cast<int>(i)); }, &UIBattle::mBarRoot);
    layout.Member("mBarBoss", &UIBattle::mBarBoss);
    layout.Member("mBarBoss_", &UIBattle::mBarBoss_);
    layout.Members("mHeroBuffer", &UIBattle::mHeroBuffer);
    layout.Member("mBossBuffer", &UIBattle::mBossBuffer);
    layout.Members("mAddBloodEffect", &UIBattle::mAddBloodEffect);
    layout.Member("mAddBloodEffectBoss", &UIBattle::mAddBloodEffectBoss);
    layout.Members("mHp", &UIBattle::mHp);
    layout.Member("mHpBoss", &UIBattle::mHpBoss);
    layout.Members("mBattleValue", &UIBattle::mBattleValue);
    layout.Member("mBossNameNew", &UIBattle::mBossNameNew);
    layout.Press("OnBack", &UIBattle::OnBack);
    layout.Press("OnFoodTip", &UIBattle::OnFoodTip);
}

void UIBattle::OnLoaded() {
    constexpr int warning = 123, insufficient = 2156;
    UpdateLable(mFoodWarning->Child<Label>(warning), Helper::TextFromCode(insufficient));
    // Gives the label its usual text until somebody reports a surcharge.
    SetSurcharge(0);
}

void UIBattle::OnEntered() {
    // Passes itself as the sender, so this way out does the same as the button.
    Helper::EnterBuild(-1, [this] { OnBack(this, 0); });
    Events::Instance().Send(News::TownCovered, 1);
    ShowHp(false);
}

void UIBattle::OnLeaving() {
    // Both calls answer those in OnEntered and have to stay in pairs with them.
    Helper::ExitBuild(-1);
    Events::Instance().Send(News::TownCovered);
}

// ---------------------------------------------------------------- health

void UIBattle::ShowHp(bool show) {
    mBloodBg->SetVisible(show);
    if (show)
        for (const int row : {0, 1, 2, Boss}) ShowBuffer(row, {});
    mGoTip->SetVisible(!show);
    nFoodNum->Parent()->SetVisible(!show);
}

void UIBattle::PlaceBars(const std::array<float, Rows>& x) {
    for (int row = 0; row < Rows; ++row) {
        mBarRoot[row]->SetVisible(x[row] > 0);
        // Only x follows the row; the height stays as the layout has it.
        mBarRoot[row]->SetPosition(x[row], mBarRoot[row]->Position().y);
    }
}

void UIBattle::UpdateHeroHpBar(int row, float share, bool falls) {
    // The share is of full health: one half gives a bar 0.859 pictures wide. A row out of range is
    // ignored.
    if (row >= 0 && row < Rows) UpdateHpBars(mBar[row], mPaleBar[row], share * kHeroBar, falls);
}

void UIBattle::UpdateBossHpBar(float share, bool falls) {
    UpdateHpBars(mBarBoss, mBarBoss_, share * kBossBar, falls);
}

// Has to come before SetMonsters, which compares with the power kept here.
void UIBattle::SetHeroes(const std::array<int, Rows>& health, int power) {
    for (int row = 0; row < Rows; ++row) UpdateCoin(mHp[row], health[row]);
    mPower = power;
    UpdateCoin(mBattleValue[0], power);
}

void UIBattle::SetMonsters(int health, int power, std::string_view name) {
    UpdateCoin(mHpBoss, health);
    UpdateCoin(mBattleValue[1], power);
    // The heroes' own number turns reddish unless they are stronger; equal power counts as a
    // warning, too.
    mBattleValue[0]->SetTint(mPower > power ? Color::White : Color{255, 112, 96});
    mBossNameNew->SetText(name);
}

void UIBattle::ShowBuffer(int row, std::span<const int> buffs) {
    // Boss is 9 and no index, so it must be caught before the check of the range, which would drop
    // it.
    if (row == Boss) return mBossBuffer->ShowBuffer(buffs);
    if (row >= 0 && row < Rows) mHeroBuffer[row]->ShowBuffer(buffs);
}

void UIBattle::ShowAddBloolEffect(int row, int amount) {
    if (row == Boss) return mAddBloodEffectBoss->ShowAddBloolEffect(amount);
    if (row >= 0 && row < Rows) mAddBloodEffect[row]->ShowAddBloolEffect(amount);
}

// ---------------------------------------------------------------- what shows for a moment

void UIBattle::ShowText(float x, int physical, int magic) {
    // Seven lines are possible, from 190 up to 490.
    constexpr float middle = 340, line = 50;
    const int first = Whim::Int(-3, 3), drawn = Whim::Int(-3, 3);
    // Two numbers on one line would cover each other. If both draws are 1, the second goes to 2,
    // and if both are 3, it goes down to 2, as there is no line above.
    const int second = drawn != first ? drawn : first < 3 ? first + 1 : first - 1;
    UIBattleDamge::ShowDamgeNum(this, {x, middle + line * static_cast<float>(first)}, 1, physical,
                                UIBattleDamge::Physical);
    UIBattleDamge::ShowDamgeNum(this, {x, middle + line * static_cast<float>(second)}, 1, magic, UIBattleDamge::Magic);
}

void UIBattle::ShowDrop(std::span<const Reward> loot) {
    if (loot.empty()) return;
    Audio::Instance().Play("box.mp3");
    for (const Reward& reward : loot) {
        const FramePtr picture = FindPicture(PictureOf(reward));
        if (!picture) continue;
        auto find = Sprite::Create(picture);
        find->SetPosition(1000 + 30 * static_cast<float>(Whim::Int(-3, 3)), 250);
        // Next to nothing, so it stays unseen for the first half second. Then it grows, rests, and
        // shrinks on its way up, and after 1.6 seconds it is gone.
        find->SetScale(0.001f);
        const Vec2 up{0, 500};
        find->Run(Sequence(Wait(0.5f), ScaleTo(0.3f, 0.8f), Wait(0.3f),
                           Together(BezierBy(0.5f, up, up, up), ScaleTo(0.5f, 0.3f)), RemoveSelf()));
        Add(std::move(find));
    }
}

// ---------------------------------------------------------------- food

void UIBattle::SetSurcharge(float share) {
    constexpr int normal = 2352, more = 2353;
    // In percent, as both texts want it: a share of 0.25 becomes 25. OnFoodTip uses the same
    // number later.
    mSurcharge = Cut(share * 100);
    if (mSurcharge > 0)
        UpdateLableWithColor(nFoodNum2, Helper::TextFromCode(more, mSurcharge), {255, 112, 96});
    else
        UpdateLableWithColor(nFoodNum2, Helper::TextFromCode(normal), Color::White);
}

void UIBattle::UpdateFood(int food) {
    constexpr int little = 20;
    mFood = food;
    nFoodNum->SetText(Format("%d", food));
    // Exactly 20 already warns.
    mFoodWarning->SetVisible(food <= little);
}

void UIBattle::OnFoodTip(Node*, int) {
    constexpr int carried = 2330, carriedWithSurcharge = 2331;
    const std::string text = mSurcharge > 0 ? Helper::TextFromCode(carriedWithSurcharge, mFood, mSurcharge)
                                            : Helper::TextFromCode(carried, mFood);
    UITextTip::Say(text);
}

void UIBattle::OnBack(Node* sender, int) {
    // With a sender it just stops following the hero and removes nothing here. Without one it
    // takes away the parent, which holds the land as well as these bars. This object may go with
    // it, so nothing may follow that call.
    if (sender) return EntityManager::Instance()->Follow(-1);
    if (Parent()) Parent()->Remove();
}
