// Keeps the pixels of drawings that take long to draw, such as a town's whole map, in a folder of the player's machine,
// so that only the very first start pays for them. A changed drawing has another name there.
#pragma once
#include <string>
#include <string_view>

#include "Image.h"

class PictureCache {
public:
    static PictureCache& Instance();
    // Without a folder nothing is kept. What nobody has wanted for a month is deleted, and the oldest above 200 MB; all
    // of it when the disk is almost full.
    void SetFolder(const std::string& folder);
    Image Draw(std::string_view svg, int width, int height) const;

private:
    std::string mFolder;
};
