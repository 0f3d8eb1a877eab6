// A fading trail behind its own position: place it, move it, and it draws where it has been.
#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "Frame.h"
#include "Node.h"

class Streak : public Node {
public:
    // `fade`: seconds until a spot of the trail has gone. `least`: shorter steps draw nothing new.
    static std::unique_ptr<Streak> Create(float fade, float least, float width, Color color, std::string_view picture);

protected:
    void Update(float dt) override;
    void Draw(Canvas& canvas) override;

private:
    struct Spot {
        Vec2 at;  // in the parent's space
        float left;
    };
    std::vector<Spot> mSpots;
    FramePtr mFrame;
    float mFade = 0, mLeast = 0, mWidth = 0;
};
