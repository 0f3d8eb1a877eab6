/*
 * Throws out sparks at a steady rate and draws each one as a shrinking, fading copy of a single
 * picture. Create takes the numbers from the properties and schedules the updates. Update first
 * ages, moves and drops the old sparks and then adds new ones; Draw only reads what it left.
 */
#include "Particles.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "Canvas.h"

std::unique_ptr<Particles> Particles::Create(const Properties& properties) {
    auto number = [&](std::string_view name, float otherwise) {
        const auto at = properties.find(name);
        return at == properties.end() ? otherwise : std::strtof(at->second.c_str(), nullptr);
    };
    auto particles = std::make_unique<Particles>();
    const auto picture = properties.find("picture");
    particles->mFrame = PictureOrTile(picture == properties.end() ? "" : picture->second);
    particles->mRate = number("rate", 30);
    particles->mLife = std::max(number("life", 1), 0.01f);
    particles->mSpeed = number("speed", 60);
    particles->mFall = number("fall", 0);
    particles->mSize = number("size", 16);
    particles->mSpread = number("spread", 0.3f);
    particles->ScheduleUpdate();
    return particles;
}

float Particles::About(float value) {
    return value * std::uniform_real_distribution(1 - mSpread, 1 + mSpread)(mRandom);
}

void Particles::Update(float dt) {
    for (Spark& spark : mSparks) {
        spark.left -= dt;
        spark.speed.y -= mFall * dt;
        spark.at = spark.at + spark.speed * dt;
    }
    std::erase_if(mSparks, [](const Spark& spark) { return spark.left <= 0; });
    // What is due is carried over: 30 a second over 0.05 seconds is 1.5, which makes one spark now
    // and leaves 0.5 for the next update.
    for (mDue += mRate * dt; mDue >= 1; --mDue) {
        const float angle = std::uniform_real_distribution(0.f, 2 * std::numbers::pi_v<float>)(mRandom);
        const float life = About(mLife);
        mSparks.push_back(
            {Position(), Vec2{std::cos(angle), std::sin(angle)} * About(mSpeed), life, life, About(mSize)});
    }
}

void Particles::Draw(Canvas& canvas) {
    // Sparks are kept in the parent's space, so they are brought back into the node's own before
    // drawing.
    const Transform fromParent = ToParent().Inverse();
    for (const Spark& spark : mSparks) {
        // Halfway through its life a spark has 65% of its size and still its full opacity; only
        // then does it begin to fade.
        const float share = spark.left / spark.life, size = spark.size * (0.3f + 0.7f * share);
        canvas.Picture(*mFrame->texture, mFrame->area, {fromParent * spark.at - Vec2{size / 2, size / 2}, {size, size}},
                       {Tint(), static_cast<uint8_t>(Opacity() * std::min(1.f, 2 * share))});
    }
}
