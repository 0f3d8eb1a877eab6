// Takes what a layout puts below it to the edge of a wide window: to the left one, with the tag 1 to the right one. Any
// other tag leaves it in the middle.
#pragma once
#include "Node.h"

class UIAutoFitNode : public Node {
public:
    void AutoFit();

protected:
    void OnLoaded() override { AutoFit(); }
    void OnReshaped(Size) override { AutoFit(); }

private:
    float mWay = 0;  // how far it has been moved to the right
};
