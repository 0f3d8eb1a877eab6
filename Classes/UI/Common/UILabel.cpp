#include "UILabel.h"

#include "Action.h"

namespace {
constexpr int kTag = 20170414;
constexpr float kWidest = 240;
}  // namespace

void UILabel::Bind(Binder<UILabel>& layout) {
    layout.Member("mBg", &UILabel::mBg);
    layout.Member("mText", &UILabel::mText);
}

void UILabel::ShowTip(Node* parent, Vec2 position, const std::string& text, float delay, float shown) {
    if (!parent || text.empty()) return;
    parent->RemoveChild(kTag);
    auto bubble = createNode("UILabel.ccbi");
    if (!bubble) return;
    bubble->SetVisible(false);
    bubble->SetAnchor({0.5f, 0});
    if (Label* label = bubble->mText) {
        label->SetDimensions({});
        label->SetText(text);
        if (label->ContentSize().width > kWidest) label->SetDimensions({kWidest, 0});
        const Size size = label->ContentSize();
        if (bubble->mBg) bubble->mBg->SetPreferredSize({size.width + 20, size.height + 16});
    }
    // The layout is 274 wide and stands on its lower left corner.
    bubble->SetPosition(parent->ContentSize().width * 0.5f + position.x - 137, position.y);
    bubble->Run(Sequence(Wait(delay), Show(), Wait(shown), RemoveSelf()));
    parent->Add(std::move(bubble), 0, kTag);
}
