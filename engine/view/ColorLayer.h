// A plain rectangle in the node's tint and opacity. Neither reaches its children: a map may hang under an unseen one.
#pragma once
#include <memory>

#include "Node.h"

class ColorLayer : public Layer {
public:
    // Without a size it covers the whole design area.
    static std::unique_ptr<ColorLayer> Create(Color color, uint8_t opacity = 255);
    static std::unique_ptr<ColorLayer> Create(Color color, uint8_t opacity, Size size);

protected:
    void Draw(Canvas& canvas) override;
};
