#include "Progress.h"

#include <algorithm>

#include "Canvas.h"

Progress::Progress() {
    SetAnchor({0.5f, 0.5f});
}

std::unique_ptr<Progress> Progress::Create(std::string_view picture) {
    return Create(PictureOrTile(picture));
}

std::unique_ptr<Progress> Progress::Create(FramePtr frame) {
    auto progress = std::make_unique<Progress>();
    if (frame) progress->SetContentSize(frame->ContentSize());
    progress->mFrame = std::move(frame);
    return progress;
}

void Progress::Draw(Canvas& canvas) {
    const float full = mPercentage > 0 ? std::min(mPercentage / 100, 1.f) : 0;  // no number at all is empty, too
    if (!mFrame || full == 0) return;
    const Size size = ContentSize();
    // Along an axis that does not change the whole length shows; along one that does, the share around the midpoint.
    const float width = 1 - mChangeRate.x * (1 - full), height = 1 - mChangeRate.y * (1 - full);
    const float left = mMidpoint.x * (1 - width), bottom = mMidpoint.y * (1 - height);
    const Rect& part = mFrame->area;
    const Rect from{{part.MinX() + left * part.size.width, part.MinY() + (1 - bottom - height) * part.size.height},
                    {width * part.size.width, height * part.size.height}};
    canvas.Picture(*mFrame->texture, from,
                   {{left * size.width, bottom * size.height}, {width * size.width, height * size.height}},
                   {Tint(), Opacity()});
}
