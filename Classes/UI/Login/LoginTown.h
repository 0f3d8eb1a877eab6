// The evening behind the title: heroes walk along the road, and lanterns rise from the town. The drawings stand in the
// layout, which also lets the hills and clouds drift.
#pragma once
#include <vector>

#include "Skeleton.h"
#include "Sprite.h"

class LoginTown : public Node {
protected:
    void OnLoaded() override;
    void Update(float dt) override;

private:
    void PlaceAll();

    std::vector<Sprite*> mLanterns;
    std::vector<Skeleton*> mHeroes;
    float mTime = 0;
};
