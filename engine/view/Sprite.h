// Shows one picture in its own size, standing on its centre.
#pragma once
#include <memory>
#include <string_view>

#include "Frame.h"
#include "Node.h"

class Sprite : public Node {
public:
    Sprite();
    // A name without a picture shows a neutral tile; ask FindPicture where a missing one matters.
    static std::unique_ptr<Sprite> Create(std::string_view picture);
    static std::unique_ptr<Sprite> Create(FramePtr frame);

    // Null or an unknown name: the sprite keeps its picture, and the answer is false.
    bool SetFrame(FramePtr frame);
    bool SetPicture(std::string_view name) { return SetFrame(FindPicture(name)); }
    const FramePtr& CurrentFrame() const { return mFrame; }

    // What stands in the sprite gets only touches of what the picture shows.
    void SetTouchedWhereDrawn(bool drawn) { mTouchedWhereDrawn = drawn; }

protected:
    bool LetsTouchIn(Vec2 world) const override;
    void Draw(Canvas& canvas) override;

private:
    FramePtr mFrame;
    bool mTouchedWhereDrawn = false;
};
