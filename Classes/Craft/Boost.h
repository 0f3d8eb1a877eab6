// Boosting at the refining institute: up to eight kept pieces are sacrificed to make another one better. What comes of
// it is drawn when the choice of pieces changes, not when the player goes through with it.
#pragma once
#include "KeptGear.h"
#include "Quality.h"

class Boost {
public:
    static constexpr size_t most = 8;
    static ShopItems Targets();  // kept pieces that can become better

    Boost() = default;
    explicit Boost(ShopItem target) : mTarget(std::move(target)) { Draw(); }

    const ShopItem& Target() const { return mTarget; }
    const ShopItems& Pieces() const { return mPieces; }
    const Helper::QualityShares& Shares() const { return mShares; }

    ShopItems Offered() const;           // all kept pieces but the target
    bool Toggle(const ShopItem& piece);  // takes it in or out; false when there are eight already
    void Clear();

    bool HasChance() const;    // that the player can see; without one nothing is used up
    ShopItem TooGood() const;  // the best piece in it that nobody gives away unasked, or null

    enum class Outcome { Nothing, Better, Failed };
    Outcome Commit();  // uses them up and saves

private:
    void Draw();

    ShopItem mTarget;
    ShopItems mPieces;
    Helper::QualityShares mShares{};
    int mQuality = 1;  // that the target will have
};
