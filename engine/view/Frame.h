// A part of a texture with a name: what sprites show. A picture name means the frame of that name; where there is
// none, the whole file of that name.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "Texture.h"

struct Frame {
    TexturePtr texture;
    Rect area;  // in the texture's units, origin top left
    Size ContentSize() const { return area.size; }
};
using FramePtr = std::shared_ptr<const Frame>;

class Frames {
public:
    static Frames& Instance();
    FramePtr Find(std::string_view name) const;  // null when unknown, without any side effect
    void Add(std::string_view name, FramePtr frame);
    void RemoveUnused();  // before the textures': a frame holds its texture
    void Clear();

private:
    std::map<std::string, FramePtr, std::less<>> mFrames;
};

FramePtr WholeFrame(TexturePtr texture);        // null for null
FramePtr FindPicture(std::string_view name);    // null when there is no such picture: a sprite then keeps its own
FramePtr PictureOrTile(std::string_view name);  // a neutral tile and one log line when there is none
