// A picture ready to be drawn without graphics hardware, some times faster than SDL does: what is transparent is
// skipped, what is opaque is copied, and only soft edges are mixed with what lies below them. Turned ones take the
// pixel that lies nearest, at any size: the triangles of SDL's own software tear from some 800 pixels on.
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
    // `place` leads from the pixels of the image, of which only this part is drawn, to those of the surface.
    void DrawTurned(SDL_Surface& onto, const Transform& place, const SDL_Rect& part, Color tint, uint8_t opacity,
                    const SDL_Rect& clip) const;

private:
    struct Run {
        uint16_t skipped = 0, copied = 0, mixed = 0;  // in this order
    };
    const SDL_Surface& mImage;
    std::vector<Run> mRuns;
    std::vector<uint32_t> mRows;  // where the runs of each row begin, and where the last one ends
};

void SoftFill(SDL_Surface& onto, const SDL_Rect& area, Color color, uint8_t opacity);
// A turned one: `place` leads the corners of the unit square there.
void SoftFillTurned(SDL_Surface& onto, const Transform& place, Color color, uint8_t opacity, const SDL_Rect& clip);
