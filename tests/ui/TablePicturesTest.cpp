/*
 * The tests go through the tables of the game and ask for the picture of each row under the name
 * that is built from its id. Drawn doesn't trust the mere existence of a picture: it checks the
 * size and then looks for a pixel of the outline colour in the middle. The last test turns this
 * round with ids that must yield no drawing, so that the check can't pass for everything.
 */
#include <gtest/gtest.h>

#include "Frame.h"
#include "giftConfig.h"
#include "itemConfig.h"
#include "materialConfig.h"
#include "npcbufferConfig.h"
#include "skillConfig.h"
#include "tokenshopConfig.h"

namespace {
constexpr uint32_t kInk = 0xff2b1a2d, kWhite = 0xffffffff;

// A family also answers for numbers that it has nothing to draw for; then the ground is all there is.
bool Drawn(const std::string& name, uint32_t outline = kInk) {
    const FramePtr picture = FindPicture(name);
    // The size is checked first because the scan below relies on it: it reads columns and rows 25
    // to 77 of a picture 103 wide and high, leaving out the frame around them.
    if (!picture || picture->ContentSize() != Size{103, 103}) return false;
    const Image image = picture->texture->Draw(1);
    for (int y = 25; y < 78; ++y)
        if (std::find(PixelRow(*image, y) + 25, PixelRow(*image, y) + 78, outline) != PixelRow(*image, y) + 78)
            return true;
    return false;
}
}  // namespace

TEST(TablePictures, ShowEveryGoodAndTheShapeOfEquipment) {
    for (const materialConfig& material : materialConfigMgr::Instance())
        EXPECT_TRUE(Drawn(std::to_string(material.id) + ".png")) << material.id;
    for (const itemConfig& item : itemConfigMgr::Instance()) {
        EXPECT_TRUE(Drawn(std::to_string(item.id) + ".png")) << item.id;
        const bool equipment = item.part >= 1 && item.part <= 6;
        // Parts 1 to 6 also need a second picture, ending in "_s", whose outline is white instead
        // of ink.
        EXPECT_TRUE(!equipment || Drawn(std::to_string(item.id) + "_s.png", kWhite)) << item.id;
    }
}

TEST(TablePictures, ShowSkillsTalentsResearchesAndProducts) {
    // The number in the picture's name is one above the id, so skill 200 needs zy_201.png. Skills
    // of class 0 need none.
    for (const skillConfig& skill : skillConfigMgr::Instance())
        EXPECT_TRUE(skill.classId == 0 || Drawn("zy_" + std::to_string(skill.id + 1) + ".png")) << skill.id;
    for (const giftConfig& talent : giftConfigMgr::Instance())
        EXPECT_TRUE(talent.talentGroup >= giftConfig::Traits || Drawn("jn_" + std::to_string(talent.id) + ".png"))
            << talent.id;
    for (const npcbufferConfig& research : npcbufferConfigMgr::Instance())
        EXPECT_TRUE(Drawn("nbf_" + std::to_string(research.id) + ".png")) << research.id;
    for (const tokenshopConfig& product : tokenshopConfigMgr::Instance())
        EXPECT_TRUE(Drawn("ic_" + std::to_string(product.id) + ".png")) << product.id;
}

TEST(TablePictures, ShowNothingForWhatNoTableHas) {
    for (const char* name : {"99999.png", "zy_9991.png", "jn_9999.png", "nbf_999.png", "ic_99999.png"})
        EXPECT_FALSE(Drawn(name)) << name;
}
