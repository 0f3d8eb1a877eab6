/*
 * Checks that each configured material and item has a picture with something drawn on it, and that
 * items of parts 1 to 6 have a second one for their shape.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "Frame.h"
#include "itemConfig.h"
#include "materialConfig.h"

namespace {
// A missing picture or one that isn't 103 x 103 fails before drawing. Otherwise a single pixel
// that isn't 0 is enough.
bool Drawn(const std::string& name) {
    const FramePtr picture = FindPicture(name);
    if (!picture || picture->ContentSize() != Size{103, 103}) return false;
    const Image image = picture->texture->Draw(0.25f);  // a family answers for numbers that it has no drawing for
    for (int y = 0; y < image->h; ++y)
        if (std::any_of(PixelRow(*image, y), PixelRow(*image, y) + image->w, [](uint32_t pixel) { return pixel > 0; }))
            return true;
    return false;
}
}  // namespace

TEST(GoodsPictures, ShowEveryGoodAndTheShapeOfEquipment) {
    for (const materialConfig& material : materialConfigMgr::Instance())
        EXPECT_TRUE(Drawn(std::to_string(material.id) + ".png")) << material.id;
    for (const itemConfig& item : itemConfigMgr::Instance()) {
        EXPECT_TRUE(Drawn(std::to_string(item.id) + ".png")) << item.id;
        const bool equipment = item.part >= 1 && item.part <= 6;
        EXPECT_TRUE(!equipment || Drawn(std::to_string(item.id) + "_s.png")) << item.id;
    }
}
