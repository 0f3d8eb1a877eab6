/*
 * Keeps the given colour as the node's own tint and opacity, which Draw reads anew each time, so
 * later changes to either show at once.
 */
#include "ColorLayer.h"

#include "Canvas.h"

std::unique_ptr<ColorLayer> ColorLayer::Create(Color color, uint8_t opacity) {
    auto layer = std::make_unique<ColorLayer>();
    layer->SetTint(color);
    layer->SetOpacity(opacity);
    return layer;
}

std::unique_ptr<ColorLayer> ColorLayer::Create(Color color, uint8_t opacity, Size size) {
    auto layer = Create(color, opacity);
    layer->SetContentSize(size);
    return layer;
}

void ColorLayer::Draw(Canvas& canvas) {
    canvas.Fill({{}, ContentSize()}, {Tint(), Opacity()});
}
