/*
 * Draws 42 small drifting pictures over the view and keeps no state for any single one. Show picks
 * the four pictures and the wind for a season, Update lets the time run on, and Draw works out
 * each place afresh from the index, the time and the wind. Until Show has filled the pictures,
 * Draw leaves at once.
 */
#include "TownWeather.h"

#include <cmath>

#include "Canvas.h"
#include "Director.h"
#include "Format.h"

namespace {
constexpr int kInView = 42;
constexpr int kSummer = 2;

struct Drifting {
    const char* picture;  // in four turns
    Vec2 wind;
};
constexpr Drifting kSeasons[] = {{"petal%d.png", {26, -22}},
                                 {"dandelion%d.png", {20, 6}},
                                 {"leaf_falling%d.png", {34, -30}},
                                 {"snowflake%d.png", {10, -52}}};
constexpr Drifting kFireflies{"firefly%d.png", {8, 4}};

// A number from 0 to 1 that belongs to one of them for good. Those of neighbours differ without a rule: else all would
// fly in rows after a while.
float Share(int which, float step) {
    const float value = std::sin(static_cast<float>(which + 1) * step) * 9973;
    return value - std::floor(value);
}

// Wraps a value into the range of that length beginning at from, so that whatever leaves the view
// on one side comes in on the other. Rounding down makes this hold for negative values too: -10 in
// a range from 0 of length 100 becomes 90.
float Within(float value, float from, float length) {
    const float way = (value - from) / length;
    return from + (way - std::floor(way)) * length;
}
}  // namespace

TownWeather::TownWeather() {
    ScheduleUpdate();
}

void TownWeather::Show(int season, bool dark) {
    // Seasons count from 1 to 4, and darkness matters in summer only.
    const auto& [picture, wind] = dark && season == kSummer ? kFireflies : kSeasons[season - 1];
    for (int turn = 0; turn < Turns; ++turn) mPictures[turn] = FindPicture(Format(picture, turn));
    mWind = wind;
}

void TownWeather::Draw(Canvas& canvas) {
    const Rect view = ToWorld().Inverse() * Rect{{}, Director::Instance().DesignSize()};
    for (int i = 0; i < kInView; ++i) {
        const float pace = 0.6f + 0.8f * Share(i, 0.37f), sway = std::sin(mTime * pace * 1.4f + static_cast<float>(i));
        const FramePtr& picture = mPictures[(i + static_cast<int>(mTime * pace * 3)) % Turns];
        if (!picture) return;
        const Vec2 at{Share(i, 0.618f) * view.size.width + mWind.x * pace * mTime + 18 * sway,
                      Share(i, 0.414f) * view.size.height + mWind.y * pace * mTime};
        canvas.Picture(*picture->texture, picture->area,
                       {{Within(at.x, view.MinX(), view.size.width), Within(at.y, view.MinY(), view.size.height)},
                        picture->ContentSize()},
                       {Tint(), Opacity()});
    }
}
