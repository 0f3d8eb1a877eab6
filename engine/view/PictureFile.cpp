#include "PictureFile.h"

#include <cmath>
#include <sstream>

#include "Files.h"
#include "PictureCache.h"
#include "PictureFamily.h"

namespace {
// The text of an attribute of the outermost tag.
std::string Attribute(std::string_view svg, std::string_view name) {
    const size_t tag = svg.find("<svg");
    const std::string opening = ' ' + std::string(name) + "=\"";
    const size_t from = svg.find(opening, tag), end = svg.find('>', tag);
    if (tag == svg.npos || from == svg.npos || from > end) return {};
    const size_t start = from + opening.size();
    return std::string(svg.substr(start, svg.find('"', start) - start));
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
    drawing.draw = [svg = std::move(svg), size = drawing.size](float scale) {
        return PictureCache::Instance().Draw(svg, static_cast<int>(std::lround(size.width * scale)),
                                             static_cast<int>(std::lround(size.height * scale)));
    };
    return drawing;
}

std::optional<Drawing> ReadPicture(std::string_view wanted) {
    const std::string_view name = PictureFamilies::Instance().NamedAfter(wanted);
    const std::string path = Files::Instance().Find(name, {".svg", ".png", ".jpg"});
    if (path.ends_with(".svg")) return SvgDrawing(PictureFamilies::Instance().Paint(ReadFile(path).value_or("")));
    if (!path.empty()) {
        Drawing photo = DrawingOf(ReadImage(path));
        return photo.draw ? std::optional(std::move(photo)) : std::nullopt;
    }
    const std::string member = PictureFamilies::Instance().Draw(name);
    return member.empty() ? std::nullopt : SvgDrawing(member);
}
