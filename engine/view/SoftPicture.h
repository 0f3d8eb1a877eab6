// A picture ready to be drawn without graphics hardware, some times faster than SDL does: what is transparent is
// skipped, what is opaque is copied, and only soft edges are mixed with what lies below them.
#pragma once
#include <cstdint>
#include <vector>

#include "Geometry.h"
#include "Image.h"

struct SDL_Rect;

class SoftPicture {
public:
    explicit SoftPicture(const SDL_Surface& image);  // which has to stay
    // With its upper left corner at x, y; only what lies within the clip, which lies within the surface.
    void Draw(SDL_Surface& onto, int x, int y, const SDL_Rect& clip) const;

private:
    struct Run {
        uint16_t skipped = 0, copied = 0, mixed = 0;  // in this order
    };
    const SDL_Surface& mImage;
    std::vector<Run> mRuns;
    std::vector<uint32_t> mRows;  // where the runs of each row begin, and where the last one ends
};

void SoftFill(SDL_Surface& onto, const SDL_Rect& area, Color color, uint8_t opacity);
