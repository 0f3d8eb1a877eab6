// What nodes draw on: pictures, plain rectangles and clips, in the space of the node that draws. Upright pictures
// take the fast path; turned ones cost many times as much in a window without graphics hardware.
#pragma once
#include <functional>

#include "Geometry.h"

class Texture;

class Canvas {
public:
    virtual ~Canvas() = default;

    struct Look {
        Color tint;
        uint8_t opacity = 255;
        friend Look operator*(const Look& a, const Look& b) {
            auto times = [](uint8_t x, uint8_t y) { return static_cast<uint8_t>((x * y + 127) / 255); };
            return {{times(a.tint.r, b.tint.r), times(a.tint.g, b.tint.g), times(a.tint.b, b.tint.b)},
                    times(a.opacity, b.opacity)};
        }
    };
    // The part `from` of the picture (in its own units, origin top left) fills `to` of the node's space.
    virtual void Picture(const Texture& texture, const Rect& from, const Rect& to, const Look& look) = 0;
    virtual void Fill(const Rect& area, const Look& look) = 0;
    // Draws the pixels of a picture that may soon come into view.
    virtual void Prepare(const Texture& texture) = 0;
    // Has the pixels made of all that `draw` draws, and shows none of it. False when that took too long for one frame:
    // the next one goes on.
    virtual bool Ahead(const std::function<void()>& draw) = 0;

    virtual void PushClip(const Rect& area) = 0;  // within the clips around it
    virtual void PopClip() = 0;
    // False when nothing of the area can be seen: a whole subtree may then be left out.
    virtual bool CanSee(const Rect& area) const = 0;

protected:
    friend class Node;
    friend class Director;
    // The space of the node that is being drawn, and what the nodes above it hand down.
    Transform mSpace;
    Look mInherited;
};
