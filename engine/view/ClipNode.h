// Shows its children only inside its content rectangle; touches outside reach none of them.
#pragma once
#include <memory>

#include "Node.h"

class ClipNode : public Node {
public:
    static std::unique_ptr<ClipNode> Create(Size size);
    void SetClips(bool clips) { mClips = clips; }

protected:
    void BeforeChildren(Canvas& canvas) override;
    void AfterChildren(Canvas& canvas) override;
    bool LetsTouchIn(Vec2 worldPoint) const override;

private:
    bool mClips = true;
};
