#include "NineSlice.h"

#include <array>

#include "Canvas.h"

NineSlice::NineSlice() {
    SetAnchor({0.5f, 0.5f});
}

std::unique_ptr<NineSlice> NineSlice::Create(std::string_view picture) {
    return Create(PictureOrTile(picture));
}

std::unique_ptr<NineSlice> NineSlice::Create(FramePtr frame) {
    auto panel = std::make_unique<NineSlice>();
    panel->SetFrame(std::move(frame));
    return panel;
}

bool NineSlice::SetFrame(FramePtr frame) {
    if (!frame) return false;
    mFrame = std::move(frame);
    mInsets = mFrame->texture->BorderInsets();
    SetContentSize(mFrame->ContentSize());
    return true;
}

void NineSlice::Draw(Canvas& canvas) {
    const Size size = ContentSize();
    if (!mFrame || size.width <= 0 || size.height <= 0) return;
    // Smaller than its own borders, a panel squeezes them.
    const float narrow = std::min(1.f, size.width / std::max(mInsets.left + mInsets.right, 1.f));
    const float low = std::min(1.f, size.height / std::max(mInsets.bottom + mInsets.top, 1.f));
    const Rect& part = mFrame->area;
    const std::array fromX{part.MinX(), part.MinX() + mInsets.left, part.MaxX() - mInsets.right, part.MaxX()};
    const std::array fromY{part.MaxY(), part.MaxY() - mInsets.bottom, part.MinY() + mInsets.top, part.MinY()};
    const std::array toX{0.f, mInsets.left * narrow, size.width - mInsets.right * narrow, size.width};
    const std::array toY{0.f, mInsets.bottom * low, size.height - mInsets.top * low, size.height};
    const Canvas::Look look{Tint(), Opacity()};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            const Rect from{{fromX[x], fromY[y + 1]}, {fromX[x + 1] - fromX[x], fromY[y] - fromY[y + 1]}};
            const Rect to{{toX[x], toY[y]}, {toX[x + 1] - toX[x], toY[y + 1] - toY[y]}};
            if (to.size.width > 0 && to.size.height > 0) canvas.Picture(*mFrame->texture, from, to, look);
        }
}
