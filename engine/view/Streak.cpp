/*
 * Keeps a list of spots, oldest first, that Update ages, drops and adds to; Draw fills the
 * stretches between neighbours with dots.
 */
#include "Streak.h"

#include <algorithm>

#include "Canvas.h"

std::unique_ptr<Streak> Streak::Create(float fade, float least, float width, Color color, std::string_view picture) {
    auto streak = std::make_unique<Streak>();
    streak->mFade = fade;
    streak->mLeast = least;
    streak->mWidth = width;
    streak->mFrame = PictureOrTile(picture);
    streak->SetTint(color);
    streak->ScheduleUpdate();
    return streak;
}

void Streak::Update(float dt) {
    for (Spot& spot : mSpots) spot.left -= dt;
    std::erase_if(mSpots, [](const Spot& spot) { return spot.left <= 0; });
    const Vec2 now = Position();
    // Measured from the last spot kept, not the last frame, so that slow movement adds up until it
    // exceeds mLeast.
    if (mSpots.empty() || mSpots.back().at.Distance(now) > mLeast) mSpots.push_back({now, mFade});
}

// The trail is a row of dots, so close that they run into each other, smaller and fainter towards its end.
void Streak::Draw(Canvas& canvas) {
    // The spots stay put in the parent's space while the node moves on, so they are led back into
    // its own space for drawing.
    const Transform fromParent = ToParent().Inverse();
    auto dot = [&](Vec2 at, float left) {
        const float share = left / mFade, width = mWidth * share;
        canvas.Picture(*mFrame->texture, mFrame->area, {fromParent * at - Vec2{width / 2, width / 2}, {width, width}},
                       {Tint(), static_cast<uint8_t>(Opacity() * share)});
    };
    for (size_t i = 1; i < mSpots.size(); ++i) {
        const Spot &from = mSpots[i - 1], &to = mSpots[i];
        // A quarter of the width apart, but no closer than 1: at width 20, spots 30 apart get 6
        // dots.
        const int dots = std::max(1, static_cast<int>(from.at.Distance(to.at) / std::max(mWidth / 4, 1.f)));
        // Starts at 1, as the stretch before has already drawn its end here.
        for (int step = 1; step <= dots; ++step) {
            const float way = static_cast<float>(step) / static_cast<float>(dots);
            dot(from.at + (to.at - from.at) * way, from.left + (to.left - from.left) * way);
        }
    }
}
