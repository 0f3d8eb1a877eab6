// Shows its children only inside its content rectangle; touches outside reach none of them.
#pragma once
#include "Node.h"

class ClipNode : public Node {
public:
    explicit ClipNode(Size size);
    void SetClips(bool clips) { mClips = clips; }

protected:
    void BeforeChildren(Canvas& canvas) override;
    void AfterChildren(Canvas& canvas) override;
    bool LetsTouchIn(Vec2 world) const override { return !mClips || Covers(world); }

private:
    bool mClips = true;
};
