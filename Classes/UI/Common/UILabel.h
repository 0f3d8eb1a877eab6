// A speech bubble over a node: it shows after a delay, stays for a while and goes. A node has one at most. Near the
// edge of the window it leans inwards.
#pragma once
#include <string>

#include "Label.h"
#include "NineSlice.h"
#include "Screen.h"

class UILabel : public Screen<UILabel> {
public:
    static void Bind(Binder<UILabel>& layout);
    static UILabel* Over(const Node& node);
    Rect Area() const;  // of the bubble in the window
    // `left` of the window is taken by what lies over him.
    static void ShowTip(Node* parent, Vec2 position, const std::string& text, float delay, float shown, float left = 0);

private:
    void OnEntered() override { ScheduleUpdate(); }
    void Update(float) override;

    NineSlice* mBg = nullptr;
    Label* mText = nullptr;
    float mLeft = 0;
};
