/*
 * Hands the canvas one area of a texture, stretched over the content size that SetFrame takes from
 * the frame.
 */
#include "Sprite.h"

#include "Canvas.h"

Sprite::Sprite() {
    SetAnchor({0.5f, 0.5f});
}

std::unique_ptr<Sprite> Sprite::Create(std::string_view picture) {
    return Create(PictureOrTile(picture));
}

std::unique_ptr<Sprite> Sprite::Create(FramePtr frame) {
    auto sprite = std::make_unique<Sprite>();
    sprite->SetFrame(std::move(frame));
    return sprite;
}

bool Sprite::SetFrame(FramePtr frame) {
    if (!frame) return false;
    mFrame = std::move(frame);
    SetContentSize(mFrame->ContentSize());
    return true;
}

bool Sprite::LetsTouchIn(Vec2 world) const {
    if (!mTouchedWhereDrawn || !mFrame) return true;
    const Vec2 at = WorldToNode(world);
    // Covers comes first, as Shows knows only the whole texture, not this area. Texture rows count
    // downwards: height 10 in a sprite 40 high reads row 30.
    return Covers(world) && mFrame->texture->Shows(mFrame->area.origin + Vec2{at.x, ContentSize().height - at.y});
}

void Sprite::Draw(Canvas& canvas) {
    if (mFrame) canvas.Picture(*mFrame->texture, mFrame->area, {{}, ContentSize()}, {Tint(), Opacity()});
}
