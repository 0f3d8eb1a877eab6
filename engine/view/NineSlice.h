// A picture that is stretched without its borders: panels, buttons, bars.
//
// The content size is the preferred size; PictureSize stays that of the picture. A bar sets its preferred width to
// the picture's width x ratio, and to the insets left and right where that would be less; 0 is legal.
#pragma once
#include <memory>
#include <string_view>

#include "Frame.h"
#include "Node.h"

class NineSlice : public Node {
public:
    NineSlice();
    // A name without a picture shows a neutral tile; ask FindPicture where a missing one matters.
    static std::unique_ptr<NineSlice> Create(std::string_view picture);
    static std::unique_ptr<NineSlice> Create(FramePtr frame);

    // Takes the picture's own size: set the preferred size again. Null or unknown: nothing, and false.
    bool SetFrame(FramePtr frame);
    bool SetPicture(std::string_view name) { return SetFrame(FindPicture(name)); }
    const FramePtr& CurrentFrame() const { return mFrame; }

    Size PictureSize() const { return mFrame ? mFrame->ContentSize() : Size{}; }
    Size PreferredSize() const { return ContentSize(); }
    void SetPreferredSize(Size size) { SetContentSize(size); }
    Insets BorderInsets() const { return mFrame ? mFrame->texture->BorderInsets() : Insets{}; }

protected:
    void Draw(Canvas& canvas) override;

private:
    void DrawParts(Canvas& canvas) const;

    FramePtr mFrame;
    // A panel that keeps its size is put together once, and shared with those like it.
    struct Made {
        Size size;
        const Texture* from = nullptr;
        Rect part;
        int replaced = 0;
        friend bool operator==(const Made&, const Made&) = default;
    };
    static TexturePtr Make(const Made& made, const FramePtr& frame);
    Made mMade;
    TexturePtr mWhole;
};
