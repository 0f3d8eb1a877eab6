// What is in the air over the town: petals in spring, seeds and by night fireflies in summer, leaves in autumn, snow in
// winter. It drifts over the map and not over the window: whoever pans sees it stay behind.
#pragma once
#include <array>

#include "Frame.h"
#include "Node.h"

class TownWeather : public Node {
public:
    TownWeather();
    void Show(int season, bool dark);

protected:
    void Update(float dt) override { mTime += dt; }
    void Draw(Canvas& canvas) override;

private:
    static constexpr int Turns = 4;
    std::array<FramePtr, Turns> mPictures;  // of the same thing, turned
    Vec2 mWind;                             // units a second
    float mTime = 0;
};
