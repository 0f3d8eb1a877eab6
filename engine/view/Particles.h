// Sparks that fly from its position until it is removed. What they are like stands in a file of properties, which is
// read once and serves any number of systems:
//   picture star.png   rate 40 a second   life 0.6 seconds   speed 90   fall 60   size 24 to begin with   spread 0.3
#pragma once
#include <memory>
#include <random>
#include <vector>

#include "Files.h"
#include "Frame.h"
#include "Node.h"

class Particles : public Node {
public:
    static std::unique_ptr<Particles> Create(const Properties& properties);

protected:
    void Update(float dt) override;
    void Draw(Canvas& canvas) override;

private:
    struct Spark {
        Vec2 at, speed;  // in the parent's space: sparks stay behind when the node moves on
        float left, life, size;
    };
    float About(float value);  // a little more or less

    std::vector<Spark> mSparks;
    FramePtr mFrame;
    float mRate = 0, mLife = 1, mSpeed = 0, mFall = 0, mSize = 0, mSpread = 0, mDue = 0;
    std::minstd_rand mRandom;  // of its own: the game's random source belongs to its rules
};
