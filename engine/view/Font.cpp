#include "Font.h"

#include <SDL.h>
#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>
#include <sstream>
#include <vector>

#include "Files.h"
#include "Log.h"
#include "PictureFamily.h"

namespace {
constexpr int kJapanese = 0, kKorean = 1;  // places in the font collection
constexpr int kMeasured = 64;  // letters are measured large, so that their widths do not depend on the window

std::string FacePath(bool bold) {
    const std::string file = bold ? "NotoSansCJK-Bold.ttc" : "NotoSansCJK-Regular.ttc";
    for (const char* folder : {"/usr/share/fonts/opentype/noto/", "/usr/share/fonts/noto-cjk/",
                               "/usr/share/fonts/google-noto-cjk/", "/usr/share/fonts/google-noto-sans-cjk-fonts/"})
        if (std::filesystem::exists(folder + file)) return folder + file;
    return Files::Instance().Find(file);
}

struct Cut {
    int forms;
    bool bold;
    int points, dpi;  // a size of 20 at 1.5 pixels for each unit: 20 points at 108 dots
    int outline;
    friend bool operator==(const Cut&, const Cut&) = default;
};

// An opened face keeps the letters it has drawn in one size. The one used longest ago is set anew for the next size.
TTF_Font* Open(const Cut& cut) {
    struct Opened {
        Cut cut;
        TTF_Font* font;
        int used;
    };
    constexpr size_t kMost = 24;
    static auto& all = *new std::vector<Opened>;  // as long as the process: SDL may have gone before it
    static int uses = 0;
    for (Opened& opened : all)
        if (opened.cut == cut) return opened.used = ++uses, opened.font;

    auto free = std::ranges::min_element(all, {}, [&](const Opened& opened) {
        return opened.cut.forms == cut.forms && opened.cut.bold == cut.bold ? opened.used : INT_MAX;
    });
    if (all.size() < kMost || free->cut.forms != cut.forms || free->cut.bold != cut.bold) {
        if (!TTF_WasInit()) TTF_Init();
        TTF_Font* font = TTF_OpenFontIndex(FacePath(cut.bold).c_str(), cut.points, cut.forms);
        if (!font && all.empty()) LogError("no font: install fonts-noto-cjk");
        if (font) TTF_SetFontHinting(font, TTF_HINTING_LIGHT_SUBPIXEL);
        if (font && cut.forms == kKorean) TTF_SetFontScriptName(font, "Hang");  // or blanks grow between its words
        all.push_back({cut, font, 0});
        free = std::prev(all.end());
    }
    free->cut = cut;
    free->used = ++uses;
    if (free->font) {
        TTF_SetFontSizeDPI(free->font, cut.points, cut.dpi, cut.dpi);
        TTF_SetFontOutline(free->font, cut.outline);
    }
    return free->font;
}

Color ReadColor(std::istream& row) {
    std::string word;
    row >> word;
    return PictureFamilies::Instance().Color(word).value_or(Color::Black);
}
}  // namespace

const Font& Font::Named(std::string_view name) {
    static std::map<std::string, Font, std::less<>> fonts;
    const auto known = fonts.find(name);
    return known != fonts.end() ? known->second : fonts.emplace(name, Read(name)).first->second;
}

Font Font::Read(std::string_view name) {
    Font font;
    if (name.find("JP-") != name.npos || name.starts_with("jp/")) font.mForms = kJapanese;
    if (name.find("KR-") != name.npos || name.starts_with("kr/")) font.mForms = kKorean;
    if (!name.ends_with(".fnt")) return font;

    font.mBold = true;
    font.ownSize = 24;
    const Properties letterings = ReadProperties("letterings.txt");
    const auto lettering = letterings.find(name.substr(name.rfind('/') + 1));
    if (lettering == letterings.end()) {
        LogNote("no lettering: " + std::string(name));
        return font;
    }
    std::istringstream row(lettering->second);
    row >> font.ownSize;
    font.mTop = ReadColor(row);
    font.mBottom = ReadColor(row);
    font.outlineColor = ReadColor(row);
    row >> font.outline;
    return font;
}

float Font::Width(std::string_view text, float size) const {
    constexpr size_t kMostKept = 8192;  // characters and words come again and again, whole lines hardly
    if (text.empty()) return 0;
    if (const auto known = mWidths.find(text); known != mWidths.end()) return known->second * size;
    TTF_Font* face = Open({mForms, mBold, kMeasured, 72, 0});
    int width = 0;
    if (!face || TTF_SizeUTF8(face, std::string(text).c_str(), &width, nullptr) != 0) return 0;
    if (mWidths.size() >= kMostKept) mWidths.clear();
    return (mWidths[std::string(text)] = static_cast<float>(width) / kMeasured) * size;
}

void Font::Write(SDL_Surface& onto, std::string_view text, float size, Vec2 place, Color color, float outline) const {
    const int points = std::max(static_cast<int>(size), 1), border = static_cast<int>(std::ceil(outline - 0.25f));
    const int dpi = static_cast<int>(std::lround(72 * size / static_cast<float>(points)));
    TTF_Font* face = Open({mForms, mBold, points, dpi, border});
    if (!face || text.empty()) return;
    const Image written(TTF_RenderUTF8_Blended(face, std::string(text).c_str(), {color.r, color.g, color.b, 255}));
    if (!written) return;
    const int ascent = TTF_FontAscent(face) - border;  // which grows by twice the outline
    if (ownSize > 0 && border == 0) Shade(*written, ascent, size, color);
    SDL_SetSurfaceBlendMode(written.get(), border > 0 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_Rect at{static_cast<int>(std::lround(place.x)) - border, static_cast<int>(std::lround(place.y)) - ascent, 0, 0};
    SDL_BlitSurface(written.get(), nullptr, &onto, &at);
}

void Font::Shade(SDL_Surface& letters, int base, float size, Color color) const {
    for (int y = 0; y < letters.h; ++y) {
        const float down = std::clamp(static_cast<float>(y - base) / (0.8f * size) + 1, 0.f, 1.f);
        auto mix = [down](uint8_t tint, uint8_t above, uint8_t below) {
            return static_cast<Uint32>(tint * (above + (below - above) * down) / 255);
        };
        const Uint32 shade = mix(color.r, mTop.r, mBottom.r) << 16 | mix(color.g, mTop.g, mBottom.g) << 8 |
                             mix(color.b, mTop.b, mBottom.b);
        uint32_t* row = PixelRow(letters, y);
        for (int x = 0; x < letters.w; ++x) row[x] = (row[x] & 0xff000000) | shade;
    }
}
