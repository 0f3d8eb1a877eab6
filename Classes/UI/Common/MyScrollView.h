// A scroll view as a class of its own, for layouts whose code takes its place and size:
//   {"node": "MyScrollView", "size": [300, 400], "direction": 1, "bounces": 0, "clipsToBounds": 1}
// The size is that of the view. It stands on its lower left corner, whatever anchor the layout gives.
#pragma once
#include "Binder.h"
#include "ScrollView.h"

class MyScrollView : public ScrollView {
public:
    static void Bind(Binder<MyScrollView>& layout);
    MyScrollView() : ScrollView({}) {}

    void SetContentSize(Size size) override;

protected:
    void OnLoaded() override { SetAnchor({0, 0}); }

private:
    bool ReadDirection(int direction);  // 0 horizontal, 1 vertical, any other both
    bool ReadBounces(int bounces);
    bool ReadClips(int clips);
};
