/*
 * Joins the drawings of a figure's parts, each with its own transform, into one texture, and keeps
 * it under a key made of parts and scale. Callers ask Find first and, when it gives null, MayMake
 * and then Make. BoxOf measures what is visible from outlines that are worked out once for each
 * part. Make also clears out, now and then, what Find has not been asked for in a long while.
 */
#include "PosePictures.h"

#include <SDL.h>

#include <cmath>
#include <sstream>

#include "Director.h"
#include "PictureFamily.h"
#include "PictureFile.h"

namespace {
// A part's drawing, without a size when there is none, and where in it there is anything to see.
struct Drawn {
    std::string inside;
    Size size;
    std::optional<std::vector<Vec2>> outline;  // once somebody has asked
};

template <class... Values>
std::string Write(const Values&... values) {
    std::ostringstream text;
    (text << ... << values);
    return text.str();
}

// A drawing moved, turned and made larger.
std::string Placed(const Transform& t, const std::string& inside) {
    return Write("<g transform=\"matrix(", t.a, ' ', t.b, ' ', t.c, ' ', t.d, ' ', t.tx, ' ', t.ty, ")\">", inside,
                 "</g>");
}

std::string Sheet(Size size, const std::string& inside) {
    return Write("<svg width=\"", size.width, "\" height=\"", size.height, "\">", inside, "</svg>");
}

// The ends of some eighty rows of what there is to see. Parts may reach out of their own picture, such as long hair:
// half as much again on each side is looked at.
std::vector<Vec2> Outline(const std::string& inside, Size size) {
    // A part 400 high gives a step of 5: the sheet of 800 is drawn with 160 rows, 80 of them in
    // the part itself. Multiplying by the step and taking off the margin leads back to the part's
    // own units.
    const int step = std::max(2, static_cast<int>(size.height / 80));
    const Vec2 margin{size.width / 2, size.height / 2};
    const Image image =
        DrawSvg(Sheet({size.width * 2, size.height * 2}, Placed({1, 0, 0, 1, margin.x, margin.y}, inside)),
                static_cast<int>(size.width * 2) / step, static_cast<int>(size.height * 2) / step);
    std::vector<Vec2> outline;
    for (int y = 0; image && y < image->h; ++y) {
        const uint32_t* row = PixelRow(*image, y);
        // Only the first and last visible pixel of a row are needed, as nothing between them can
        // widen a box, even a turned one. The highest byte is the opacity.
        int first = 0, end = image->w;
        while (first < end && row[first] >> 24 == 0) ++first;
        while (end > first && row[end - 1] >> 24 == 0) --end;
        if (first == end) continue;
        for (const int x : {first, end})
            for (const int edge : {y, y + 1})
                outline.push_back(Vec2{static_cast<float>(x * step), static_cast<float>(edge * step)} - margin);
    }
    return outline;
}

Drawn& DrawnPart(const std::string& picture) {
    // References into an unordered_map stay good when more is added, so callers may hold on to a
    // part while others are looked up. Names without a drawing are kept too and are not searched
    // for again.
    static auto* known = new std::unordered_map<std::string, Drawn>;
    const auto [at, added] = known->try_emplace(picture);
    if (added) {
        Drawn& part = at->second;
        const std::string svg = PictureFamilies::Instance().Draw(picture);
        if (const auto drawing = SvgDrawing(svg)) {
            part.size = drawing->size;
            part.inside = Inside(svg);
        }
    }
    return at->second;
}

const std::vector<Vec2>& OutlineOf(const std::string& picture) {
    Drawn& part = DrawnPart(picture);
    if (!part.outline) part.outline = Outline(part.inside, part.size);
    return *part.outline;
}

// Keeps the last pixels: figures look to both sides, and the other one is only a copy.
Drawing Remembering(Drawing drawing) {
    struct Last {
        float scale = 0;
        Image image;
    };
    drawing.byAnybody = false;
    drawing.draw = [draw = std::move(drawing.draw), last = std::make_shared<Last>()](float scale) {
        if (last->scale != scale) *last = {scale, draw(scale)};
        // Hands out a copy, so that the caller may change or free its pixels while the kept ones
        // stay as they are.
        return last->image ? Image(SDL_DuplicateSurface(last->image.get())) : nullptr;
    };
    return drawing;
}

std::string KeyOf(std::span<const PosePictures::Part> parts, float scale) {
    // Rounding lets nearly equal poses share a picture: 0.501 and 0.502 in a matrix both become
    // 100, and places are told apart by eighths. The whole numbers go in as raw bytes, so the key
    // is not readable text.
    std::string key;
    auto add = [&key](float value, float steps) {
        const auto whole = static_cast<int>(std::lround(value * steps));
        key.append(reinterpret_cast<const char*>(&whole), sizeof whole);
    };
    add(scale, 1000);
    for (const auto& [picture, place] : parts) {
        key += picture;
        for (const float value : {place.a, place.b, place.c, place.d}) add(value, 200);
        for (const float value : {place.tx, place.ty}) add(value, 8);
    }
    return key;
}
}  // namespace

PosePictures& PosePictures::Instance() {
    static auto* pictures = new PosePictures;
    return *pictures;
}

bool PosePictures::Exists(const std::string& picture) {
    return DrawnPart(picture).size != Size{};
}

Size PosePictures::SizeOf(const std::string& picture) {
    return DrawnPart(picture).size;
}

Rect PosePictures::BoxOf(std::span<const Part> parts) {
    // Starts inside out, so that any point sets both corners; if there is none, the box stays
    // inside out and an empty one is returned.
    Vec2 from{1e9f, 1e9f}, to{-1e9f, -1e9f};
    for (const auto& [picture, place] : parts)
        for (const Vec2 point : OutlineOf(picture)) {
            const Vec2 at = place * point;
            from = {std::min(from.x, at.x), std::min(from.y, at.y)};
            to = {std::max(to.x, at.x), std::max(to.y, at.y)};
        }
    return to.x < from.x ? Rect{} : Rect{from, {to.x - from.x, to.y - from.y}};
}

PosePicturePtr PosePictures::Find(std::span<const Part> parts, float scale) {
    const auto at = mKept.find(KeyOf(parts, scale));
    if (at == mKept.end()) return nullptr;
    at->second.wanted = Director::Instance().FrameNumber();
    return at->second.picture;
}

bool PosePictures::MayMake() const {
    constexpr int kInAFrame = 8;
    // The count may still be that of an earlier frame, as only Make resets it; hence the look at
    // the frame number first. Make itself does not refuse, so callers have to ask here.
    return mFrame != Director::Instance().FrameNumber() || mMade < kInAFrame;
}

PosePicturePtr PosePictures::Make(std::span<const Part> parts, float scale) {
    if (mFrame != Director::Instance().FrameNumber()) mMade = 0;
    mFrame = Director::Instance().FrameNumber();
    ++mMade;
    // ForgetOld measures age from mFrame, which therefore has to be set before.
    if (mKept.size() % 256 == 255) ForgetOld();

    const Rect box = BoxOf(parts);
    // Rounds outwards to whole pixels: from 10.3 to 20.6 gives a left edge of 10 and a width of
    // 11.
    const float left = std::floor(box.MinX() * scale), top = std::floor(box.MinY() * scale);
    const Size size{std::ceil(box.MaxX() * scale) - left, std::ceil(box.MaxY() * scale) - top};
    std::string drawn;
    for (const auto& [picture, place] : parts) drawn += Placed(place, DrawnPart(picture).inside);
    auto made = std::make_shared<PosePicture>();
    if (auto drawing = SvgDrawing(Sheet(size, Placed({scale, 0, 0, scale, -left, -top}, drawn)))) {
        made->texture = std::make_shared<Texture>(Remembering(*std::move(drawing)));
        // The sheet counts y downwards and the area upwards: a top of -100 and a height of 120 put
        // the lower edge at -20.
        made->area = {{left, -top - size.height}, size};
    }
    // Parts with nothing to see are kept too, without a texture, so that Find answers for them and
    // they are not made again in each frame.
    mKept[KeyOf(parts, scale)] = {made, mFrame};
    return made;
}

void PosePictures::ForgetOld() {
    constexpr int kAWhile = 30 * 60;  // frames
    std::erase_if(mKept, [this](const auto& entry) { return entry.second.wanted < mFrame - kAWhile; });
}
