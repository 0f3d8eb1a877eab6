/*
 * Hangs a timed bubble with a text on a node. ShowTip() replaces an earlier bubble, sizes the new
 * one to its text and gives it actions that show and finally remove it. From then on Update()
 * shifts background and text each frame, as the node may move, while the bubble's own position
 * stays put.
 */
#include "UILabel.h"

#include <algorithm>

#include "Action.h"
#include "Director.h"

namespace {
constexpr int kTag = 20170414;
constexpr float kWidest = 240, kMiddle = 137;
}  // namespace

void UILabel::Bind(Binder<UILabel>& layout) {
    layout.Member("mBg", &UILabel::mBg);
    layout.Member("mText", &UILabel::mText);
}

UILabel* UILabel::Over(const Node& node) {
    return node.Child<UILabel>(kTag);
}

Rect UILabel::Area() const {
    return mBg ? Rect{mBg->NodeToWorld({}), mBg->ContentSize()} : Rect{};
}

void UILabel::ShowTip(Node* parent, Vec2 position, const std::string& text, float delay, float shown, float left) {
    if (!parent || text.empty()) return;
    // All bubbles carry kTag, which is how the old one is found here and by Over().
    parent->RemoveChild(kTag);
    auto bubble = createNode("UILabel.ccbi");
    if (!bubble) return;
    bubble->mLeft = left;
    bubble->SetVisible(false);
    bubble->SetCascades(true);
    bubble->SetAnchor({0.5f, 0});
    if (Label* label = bubble->mText) {
        // Measured without limits first; only a text wider than 240 gets a fixed width and wraps.
        label->SetDimensions({});
        label->SetText(text);
        if (label->ContentSize().width > kWidest) label->SetDimensions({kWidest, 0});
        const Size size = label->ContentSize();
        if (bubble->mBg) bubble->mBg->SetPreferredSize({size.width + 20, size.height + 16});
    }
    // The layout is 274 wide and stands on its lower left corner.
    bubble->SetPosition(parent->ContentSize().width * 0.5f + position.x - kMiddle, position.y);
    // The bubble starts hidden, so the first wait passes unseen.
    bubble->Run(Sequence(Wait(delay), Show(), Wait(shown), RemoveSelf()));
    parent->Add(std::move(bubble), 0, kTag);
}

void UILabel::Update(float) {
    constexpr float margin = 6, tail = 24;
    if (!mBg || !mText) return;
    const float half = mBg->ContentSize().width / 2, at = NodeToWorld({kMiddle, 0}).x;
    const float right = Director::Instance().DesignSize().width;
    const float most = std::max(half - tail, 0.f);
    // The inner clamp keeps the middle 6 clear of both sides, which needs a window at least mLeft
    // + width + 12 wide. The outer one stops the shift 24 short of the bubble's edge. With a width
    // of 260 and mLeft 0, a middle at 50 leans by 86; at 20 it would need 116 and gets 106.
    const float lean = std::clamp(std::clamp(at, mLeft + half + margin, right - half - margin) - at, -most, most);
    for (Node* part : {static_cast<Node*>(mBg), static_cast<Node*>(mText)})
        part->SetPosition(kMiddle + lean, part->Position().y);
}
