/*
 * Finds pictures by name. FindPicture asks the frames added here first, then wraps a texture from
 * Textures in a new frame, which it doesn't add. PictureOrTile puts a grey tile in place of a
 * picture found in neither.
 */
#include "Frame.h"

#include <set>

#include "Log.h"

Frames& Frames::Instance() {
    static Frames* frames = new Frames;
    return *frames;
}

FramePtr Frames::Find(std::string_view name) const {
    const auto at = mFrames.find(name);
    return at == mFrames.end() ? nullptr : at->second;
}

void Frames::Add(std::string_view name, FramePtr frame) {
    mFrames[std::string(name)] = std::move(frame);
}

void Frames::RemoveUnused() {
    // A count of 1 is the map's own hold, so frames in use elsewhere stay.
    std::erase_if(mFrames, [](const auto& entry) { return entry.second.use_count() == 1; });
}

void Frames::Clear() {
    mFrames.clear();
}

FramePtr WholeFrame(TexturePtr texture) {
    if (!texture) return nullptr;
    // Read first, as texture is empty once it has been moved.
    const Size size = texture->ContentSize();
    return std::make_shared<Frame>(Frame{std::move(texture), {{}, size}});
}

FramePtr FindPicture(std::string_view name) {
    if (FramePtr frame = Frames::Instance().Find(name)) return frame;
    return WholeFrame(Textures::Instance().Load(name));
}

FramePtr PictureOrTile(std::string_view name) {
    if (FramePtr frame = FindPicture(name)) return frame;
    static std::set<std::string, std::less<>> missing;
    // emplace reports true only for a new name, so each missing one is noted once.
    if (missing.emplace(name).second) LogNote("no picture: " + std::string(name));
    static const TexturePtr tile = std::make_shared<Texture>(
        Drawing{{64, 64}, {8, 8, 8, 8}, [](float scale) {
                    // Rounded to whole pixels: a scale of 1.5 makes 96.
                    const int side = static_cast<int>(64 * scale + 0.5f);
                    return DrawSvg(R"(<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64">
            <rect x="2" y="2" width="60" height="60" rx="8" fill="#8a94a0" fill-opacity=".5"/>
            <path d="M20 44L44 20M20 20L44 44" stroke="#fff" stroke-opacity=".5" stroke-width="4"/></svg>)",
                                   side, side);
                }});
    return WholeFrame(tile);
}
