// Pictures of parts that stand in a certain way to each other: one drawing in place of many turned ones in every frame.
// Each is made once, when first asked for, and forgotten when nobody has wanted it for a while. Figures that wear the
// same share them.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <unordered_map>

#include "Texture.h"

struct PosePicture {
    TexturePtr texture;
    Rect area;  // from the point that the parts were placed around, y up; whole units, so that pictures keep together
};
using PosePicturePtr = std::shared_ptr<const PosePicture>;

class PosePictures {
public:
    struct Part {
        std::string picture;
        Transform place;  // from the picture's own space, y down, to that of the point
    };

    static PosePictures& Instance();
    PosePicturePtr Find(std::span<const Part> parts, float scale);  // null when it has not been made yet
    PosePicturePtr Make(std::span<const Part> parts, float scale);
    // A frame makes only a few, so that a town full of new faces opens without a halt.
    bool MayMake() const;

    void Clear() { mKept.clear(); }

    static bool Exists(const std::string& picture);
    static Size SizeOf(const std::string& picture);
    static Rect BoxOf(std::span<const Part> parts);  // around what can be seen of them

private:
    struct Kept {
        PosePicturePtr picture;
        int wanted;  // the last frame
    };
    void ForgetOld();
    std::unordered_map<std::string, Kept> mKept;
    int mFrame = 0, mMade = 0;
};
