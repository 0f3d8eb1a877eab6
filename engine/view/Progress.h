// Shows a part of a picture, from 0 to 100 percent, growing away from a midpoint.
#pragma once
#include <memory>
#include <string_view>

#include "Frame.h"
#include "Node.h"

class Progress : public Node {
public:
    Progress();
    static std::unique_ptr<Progress> Create(std::string_view picture);
    static std::unique_ptr<Progress> Create(FramePtr frame);

    // Below 0 shows as empty, above 100 as full.
    void SetPercentage(float percentage) { mPercentage = percentage; }
    // Where the bar begins, and along which axes it grows: (0.5, 1) with (0, 1) fills from the top down, (0.5, 0)
    // from the bottom up, (0, 0.5) with (1, 0) from the left.
    void SetMidpoint(Vec2 midpoint) { mMidpoint = midpoint; }
    void SetChangeRate(Vec2 rate) { mChangeRate = rate; }

protected:
    void Draw(Canvas& canvas) override;

private:
    FramePtr mFrame;
    float mPercentage = 0;
    Vec2 mMidpoint{0, 0.5f}, mChangeRate{1, 0};
};
