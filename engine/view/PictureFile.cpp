/*
 * Finds the drawing behind a picture's name and makes SVG text drawable at any scale. ReadPicture
 * reads PNG and JPEG files as images and gets everything else as text from PictureFamilies.
 * SvgDrawing reads the attributes once; its draw function then writes a new outer tag in whole
 * pixels for each scale and has the result drawn through PictureCache.
 */
#include "PictureFile.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "Files.h"
#include "PictureCache.h"
#include "PictureFamily.h"

namespace {
// The text of an attribute of the outermost tag.
std::string Attribute(std::string_view svg, const std::string& name) {
    const size_t tag = std::min(svg.find("<svg"), svg.size());
    const std::string_view opening = svg.substr(tag, svg.find('>', tag) - tag);
    // The space before the name keeps "width" from being found in "stroke-width".
    const size_t from = opening.find(' ' + name + '=');
    if (from == opening.npos) return {};
    const size_t start = from + name.size() + 3;  // after the quotation mark
    return std::string(opening.substr(start, opening.find(opening[start - 1], start) - start));
}
}  // namespace

std::optional<Drawing> SvgDrawing(std::string svg) {
    Drawing drawing;
    std::istringstream(Attribute(svg, "width")) >> drawing.size.width;
    std::istringstream(Attribute(svg, "height")) >> drawing.size.height;
    Insets& borders = drawing.insets;
    std::istringstream(Attribute(svg, "data-borders")) >> borders.left >> borders.bottom >> borders.right >>
        borders.top;
    if (!(drawing.size.width > 0 && drawing.size.height > 0)) return std::nullopt;
    const std::string wider = Attribute(svg, "data-silhouette");
    std::string view = Attribute(svg, "viewBox");
    // Without a viewBox the new width and height would only change the sheet and not scale what is
    // on it.
    if (view.empty()) view = "0 0 " + Attribute(svg, "width") + ' ' + Attribute(svg, "height");
    drawing.byAnybody = true;
    // The kept text starts with the ">" of the old outer tag, so a new tag can be written in front
    // of it. Other attributes of the old tag are lost.
    drawing.draw = [inside = svg.substr(svg.find('>', svg.find("<svg"))), view, size = drawing.size,
                    wider](float scale) {
        // Whatever the scale, the drawing fills the last pixel that it touches: tiles have to meet.
        const auto touched = [scale](float length) {
            // 49.5 pixels become 50, but 50.01 stay 50, so a rounding error adds no pixel.
            constexpr float hardly = 1.0f / 64;
            return std::max(static_cast<int>(std::ceil(length * scale - hardly)), 1);
        };
        const int width = touched(size.width), height = touched(size.height);
        const std::string svg = "<svg width=\"" + std::to_string(width) + "\" height=\"" + std::to_string(height) +
                                "\" viewBox=\"" + view + "\" preserveAspectRatio=\"none\"" + inside;
        Image image = PictureCache::Instance().Draw(svg, width, height);
        if (image && !wider.empty()) image = Silhouette(*image, static_cast<float>(std::atof(wider.c_str())) * scale);
        return image;
    };
    return drawing;
}

std::optional<Drawing> ReadPicture(std::string_view name) {
    const std::string path =
        Files::Instance().Find(PictureFamilies::Instance().NamedAfter(name), {".svg", ".png", ".jpg"});
    // SVG files go through Draw as well, since their slots need filling.
    if (path.empty() || path.ends_with(".svg")) return SvgDrawing(PictureFamilies::Instance().Draw(name));
    Drawing photo = DrawingOf(ReadImage(path));
    return photo.draw ? std::optional(std::move(photo)) : std::nullopt;
}
