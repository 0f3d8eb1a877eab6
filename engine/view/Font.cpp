/*
 * Measures and writes text, with HarfBuzz for the places of the letters and FreeType for their
 * pictures. Width and Write both rest on SetLine, which splits the text into runs of one face each
 * and places the letters for a size of 1. Width scales the sum; Write scales each place, takes the
 * letter's picture from DrawnLetter and mixes it into the surface. Faces, pictures and the shaping
 * buffer are shared by all fonts without a lock, so calls must not overlap on several threads.
 */
#include "Font.h"

#include <SDL.h>
#include <ft2build.h>
#include <hb.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <list>
#include <map>
#include <memory>
#include <sstream>
#include <utility>
#include <vector>

#include "Characters.h"
#include "Files.h"
#include "Log.h"
#include "PictureFamily.h"
#include "Translation.h"
#include FT_FREETYPE_H
#include FT_STROKER_H

namespace {
// Places in the font collection, and which of them each language takes. In the Chinese ones, dots and quotation marks
// are as wide as a character: English has others.
constexpr int kJapanese = 0, kKorean = 1, kSimplified = 2, kTraditional = 3;
// Indexed by Helper::g_lg; Font::Named takes the length of its table from here, so a further
// language needs an entry.
constexpr int kForms[] = {kSimplified, kTraditional, kJapanese, kJapanese, kKorean};

std::string FacePath(bool bold) {
    const std::string file = bold ? "NotoSansCJK-Bold.ttc" : "NotoSansCJK-Regular.ttc";
    for (const char* folder : {"/usr/share/fonts/opentype/noto/", "/usr/share/fonts/noto-cjk/",
                               "/usr/share/fonts/google-noto-cjk/", "/usr/share/fonts/google-noto-sans-cjk-fonts/"})
        if (std::filesystem::exists(folder + file)) return folder + file;
    return Files::Instance().Find(file);
}

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library opened = nullptr;
        FT_Init_FreeType(&opened);
        return opened;
    }();
    return library;
}

// The places of the letters in a text, and their drawings.
struct Face {
    std::unique_ptr<hb_font_t, void (*)(hb_font_t*)> places{nullptr, hb_font_destroy};
    std::unique_ptr<FT_FaceRec, FT_Error (*)(FT_Face)> letters{nullptr, FT_Done_Face};

    bool Has(char32_t letter) const {
        hb_codepoint_t glyph = 0;
        return hb_font_get_nominal_glyph(places.get(), letter, &glyph);
    }
};

// Faces stay open as long as the process.
Face Open(const std::string& path, int place) {
    Face face;
    FT_Face letters = nullptr;
    FT_New_Face(Library(), path.c_str(), place, &letters);
    face.letters.reset(letters);
    hb_blob_t* const file = hb_blob_create_from_file(path.c_str());
    // FreeType reads the face from the low 16 bits of place and a named instance, counted from 1,
    // from the high ones. HarfBuzz wants them apart and counts instances from 0: 0x20001 is face 1
    // with HarfBuzz's instance 1.
    hb_face_t* const shapes = hb_face_create(file, place & 0xffff);
    face.places.reset(hb_font_create(shapes));  // it keeps what it needs of both
    hb_face_destroy(shapes);
    hb_blob_destroy(file);
    if (place >> 16) hb_font_set_var_named_instance(face.places.get(), (place >> 16) - 1);
    return face;
}

const Face& FaceOf(int forms, bool bold) {
    static std::map<std::pair<int, bool>, Face> faces;
    const auto [at, added] = faces.try_emplace({forms, bold});
    if (!added) return at->second;
    // The entry stays even when opening fails, so the message comes once for each face, and Write
    // skips its letters.
    at->second = Open(FacePath(bold), forms);
    if (!at->second.letters) LogError("no font: install fonts-noto-cjk");
    return at->second;
}

// Of another font, for a letter that our own lacks; null when there is none. Letters of one script share a face.
const Face* OtherFace(char32_t letter, bool bold) {
    static std::map<std::pair<char32_t, bool>, const Face*> known;
    // A list, because known points into it and its entries don't move when it grows.
    static std::list<std::pair<bool, Face>> open;
    if (!Font::others) return nullptr;
    // The entry starts as null and stays so on each way out that finds nothing, so a letter is
    // searched for once. While others is unset nothing is noted, and letters can still be found
    // later.
    const auto [at, added] = known.try_emplace({letter, bold});
    if (!added) return at->second;
    for (const auto& [isBold, face] : open)
        if (isBold == bold && face.Has(letter)) return at->second = &face;
    const Font::Source source = Font::others(letter, bold);
    if (source.file.empty()) return nullptr;
    Face face = Open(source.file, source.place);
    if (!face.letters || !face.Has(letter)) return nullptr;
    return at->second = &open.emplace_back(bold, std::move(face)).second;
}

// Joins or shapes the letters around it.
bool IsInvisible(char32_t c) {
    return (c >= 0x200b && c <= 0x200f) || (c >= 0x2060 && c <= 0x2064) || (c >= 0xfe00 && c <= 0xfe0f);
}

// A part of a text that one face draws.
struct Run {
    const Face* face;
    size_t start, end;
};

std::vector<Run> RunsOf(std::string_view text, const Face& own, bool bold) {
    std::vector<Run> runs;
    for (size_t at = 0, next = 0; at < text.size(); at = next) {
        const char32_t c = CharacterAt(text, at, next);
        // An invisible sign stays in the run before it where it can, as a change of face would
        // part the letters that it joins.
        const Face* face = own.Has(c) ? &own : IsInvisible(c) && !runs.empty() ? runs.back().face : OtherFace(c, bold);
        if (!face) face = &own;  // which draws a box
        // The blanks between two words of another script stand in its order, too.
        if (runs.size() > 1 && face != &own && runs[runs.size() - 2].face == face &&
            text.substr(0, runs.back().end).find_last_not_of(' ') < runs.back().start)
            runs.pop_back();
        // Once a run of blanks is dropped, the run before it is last again and grows over them.
        // With a foreign word in bytes 0 to 5, a blank at 6 and a two-byte letter of the same face
        // at 7, the runs 0-6 and 6-7 become one, 0-9.
        if (!runs.empty() && runs.back().face == face)
            runs.back().end = next;
        else
            runs.push_back({face, at, next});
    }
    return runs;
}

struct Placed {
    FT_Face face;
    unsigned letter;
    float x, y;  // for a size of 1, as the width
};
struct Line {
    std::vector<Placed> letters;
    float width = 0;
};

Line SetLine(std::string_view text, int forms, bool bold) {
    static hb_buffer_t* const buffer = hb_buffer_create();
    const Face& own = FaceOf(forms, bold);
    Line line;
    for (const auto& [face, start, end] : RunsOf(text, own, bold)) {
        hb_buffer_clear_contents(buffer);
        // The whole text goes along as context, so that letters at the edge of a run can take the
        // shape that their neighbours ask for.
        hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), start, static_cast<int>(end - start));
        if (face == &own) {
            hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
            if (forms == kKorean) hb_buffer_set_script(buffer, HB_SCRIPT_HANGUL);  // or blanks grow between its words
        } else {
            // Finds the script and from it the direction. Right-to-left letters come back ordered
            // from left to right, so the width grows the same way for both.
            hb_buffer_guess_segment_properties(buffer);
        }
        hb_shape(face->places.get(), buffer, nullptr, 0);

        unsigned count = 0;
        const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* const positions = hb_buffer_get_glyph_positions(buffer, &count);
        // The font was given no scale, so places come in the face's own units: an advance of 500
        // with 1000 to the em is 0.5, or 12 pixels at size 24.
        const auto em = static_cast<float>(hb_face_get_upem(hb_font_get_face(face->places.get())));
        for (unsigned i = 0; i < count; ++i) {
            const hb_glyph_position_t& place = positions[i];
            // After shaping, codepoint holds the number of the glyph in its face, no longer a
            // character.
            line.letters.push_back({face->letters.get(), infos[i].codepoint,
                                    line.width + static_cast<float>(place.x_offset) / em,
                                    static_cast<float>(place.y_offset) / em});
            line.width += static_cast<float>(place.x_advance) / em;
        }
    }
    return line;
}

// A letter as it is drawn. Sizes and shifts to the right are counted in 64ths of a pixel.
struct Cut {
    FT_Face face;
    unsigned letter;
    int size, shift, outline;
    friend auto operator<=>(const Cut&, const Cut&) = default;
};
struct Drawn {
    int left = 0, top = 0, width = 0, height = 0;  // from the base line up
    std::vector<uint8_t> cover;
};

Drawn Draw(const Cut& cut) {
    FT_Glyph glyph = nullptr;
    // At 72 dots per inch a point is a pixel, so 64ths of a pixel pass as they are.
    FT_Set_Char_Size(cut.face, 0, cut.size, 72, 72);
    if (FT_Load_Glyph(cut.face, cut.letter, FT_LOAD_TARGET_LIGHT) || FT_Get_Glyph(cut.face->glyph, &glyph)) return {};
    if (cut.outline) {
        static const FT_Stroker stroker = [] {
            FT_Stroker made = nullptr;
            FT_Stroker_New(Library(), &made);
            return made;
        }();
        FT_Stroker_Set(stroker, cut.outline, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_Stroke(&glyph, stroker, true);
    }
    Drawn drawn;
    FT_Vector shift{cut.shift, 0};
    // Swaps the glyph for its bitmap and frees the old one. On failure the glyph stays, so
    // FT_Done_Glyph below frees whichever is left.
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true)) {
        const auto& [root, left, top, bitmap] = *reinterpret_cast<FT_BitmapGlyph>(glyph);
        drawn = {left, top, static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), {}};
        // Rows of the bitmap lie pitch bytes apart, which may be more than width; cover keeps them
        // without gaps.
        for (int y = 0; y < drawn.height; ++y)
            drawn.cover.insert(drawn.cover.end(), bitmap.buffer + y * bitmap.pitch,
                               bitmap.buffer + y * bitmap.pitch + drawn.width);
    }
    FT_Done_Glyph(glyph);
    return drawn;
}

const Drawn& DrawnLetter(const Cut& cut) {
    constexpr size_t kMost = 8192;
    static std::map<Cut, Drawn> known;
    // Emptying the map ends the references handed out before: finish with a picture before asking
    // for the next, as Write does.
    if (known.size() >= kMost) known.clear();
    const auto [at, added] = known.try_emplace(cut);
    if (added) at->second = Draw(cut);
    return at->second;
}

void Mix(uint32_t& pixel, Color color, uint32_t cover) {
    // What the letter leaves uncovered shows through. Black with cover 128 on opaque white gives
    // below 127 and all 255, so each channel becomes 255 * 127 / 255 = 127. On an empty pixel
    // below is 0 and the colour goes in unchanged.
    const uint32_t below = (pixel >> 24) * (255 - cover) / 255, all = cover + below;
    if (!all) return;
    const auto mix = [&](uint32_t above, int bits) {
        return (above * cover + (pixel >> bits & 255) * below) / all << bits;
    };
    pixel = all << 24 | mix(color.r, 16) | mix(color.g, 8) | mix(color.b, 0);
}

Color ReadColor(std::istream& row) {
    std::string word;
    row >> word;
    return PictureFamilies::Instance().Color(word).value_or(Color::Black);
}
}  // namespace

const Font& Font::Named(std::string_view name) {
    static std::map<std::string, Font, std::less<>> fonts[std::size(kForms)];
    // One map for each language, as a font keeps the forms it was read with: after a change of
    // language, ask for the name again.
    auto& ofLanguage = fonts[Helper::g_lg];
    const auto known = ofLanguage.find(name);
    return known != ofLanguage.end() ? known->second : ofLanguage.emplace(name, Read(name)).first->second;
}

Font Font::Read(std::string_view name) {
    Font font;
    font.mForms = kForms[Helper::g_lg];
    if (!name.ends_with(".fnt")) return font;

    font.mBold = true;
    font.ownSize = 24;
    const Properties letterings = ReadProperties("letterings.txt");
    // "fonts/title.fnt" is looked up as "title.fnt". Without a slash, npos + 1 is 0 and the whole
    // name counts.
    const auto lettering = letterings.find(name.substr(name.rfind('/') + 1));
    if (lettering == letterings.end()) {
        LogNote("no lettering: " + std::string(name));
        return font;
    }
    std::istringstream row(lettering->second);
    // A row holds size, upper colour, lower colour, outline colour and outline width, in this
    // order.
    row >> font.ownSize;
    font.mTop = ReadColor(row);
    font.mBottom = ReadColor(row);
    font.outlineColor = ReadColor(row);
    row >> font.outline;
    return font;
}

std::string Font::Drawable(std::string_view text) {
    // The plain simplified face decides, whichever language is set.
    const Face& own = FaceOf(kSimplified, false);
    std::string drawable;
    // False at first, so invisible signs before the first letter are dropped.
    bool drawn = false;
    for (size_t at = 0, next = 0; at < text.size(); at = next) {
        const char32_t c = CharacterAt(text, at, next);
        // What is invisible goes with the letter before it.
        if (!IsInvisible(c)) drawn = c == '\r' || c == '\n' || own.Has(c) || OtherFace(c, false);
        if (drawn) drawable += text.substr(at, next - at);
    }
    return drawable;
}

float Font::Width(std::string_view text, float size) const {
    constexpr size_t kMostKept = 8192;  // characters and words come again and again, whole lines hardly
    if (text.empty()) return 0;
    if (const auto known = mWidths.find(text); known != mWidths.end()) return known->second * size;
    if (mWidths.size() >= kMostKept) mWidths.clear();
    return (mWidths[std::string(text)] = SetLine(text, mForms, mBold).width) * size;
}

void Font::Write(SDL_Surface& onto, std::string_view text, float size, Vec2 place, Color color, float outline) const {
    constexpr int steps = 4;  // places in a pixel where a letter may stand
    // Rounds up only past a quarter: 2.25 makes 2 and 2.3 makes 3. Up to 0.25 makes 0, which draws
    // the letters themselves.
    const int border = static_cast<int>(std::ceil(outline - 0.25f));
    for (const Placed& placed : SetLine(text, mForms, mBold).letters) {
        if (!placed.face) continue;
        const int base = static_cast<int>(std::lround(place.y - placed.y * size));
        const float x = place.x + placed.x * size, whole = std::floor(x);
        // Cuts the fraction down to quarters, so a letter has at most four pictures at one size
        // and outline: x = 10.6 gives whole 10 and shift 32, half a pixel. With floor this also
        // holds left of the edge, where -0.4 is whole -1 and 0.6.
        const int shift = static_cast<int>((x - whole) * steps) * 64 / steps;
        const Cut cut{placed.face, placed.letter, static_cast<int>(std::lround(size * 64)), shift, border * 64};
        const Drawn& letter = DrawnLetter(cut);
        // Only columns on the surface are written: with left at -3 the loop starts at column 3,
        // and for a letter past the right edge last is not above first, so nothing is drawn.
        const int left = static_cast<int>(whole) + letter.left, first = std::max(-left, 0),
                  last = std::min(letter.width, onto.w - left);
        for (int y = 0; y < letter.height; ++y) {
            const int line = base - letter.top + y;
            if (line < 0 || line >= onto.h) continue;
            const Color shade =
                ownSize > 0 && border == 0 ? Shaded(color, static_cast<float>(line - base) / size) : color;
            for (int x = first; x < last; ++x)
                Mix(PixelRow(onto, line)[left + x], shade, letter.cover[y * letter.width + x]);
        }
    }
}

Color Font::Shaded(Color color, float below) const {
    // Runs from 0 at 0.8 sizes above the base line to 1 on it; clamped, so parts below the line
    // keep the lower colour. At -0.4 it is 0.5: between 200 and 100 that makes 150, which a tint
    // of 51 dims to 30.
    const float down = std::clamp(below / 0.8f + 1, 0.f, 1.f);
    const auto mix = [down](uint8_t tint, uint8_t above, uint8_t below) {
        return static_cast<uint8_t>(tint * (above + (below - above) * down) / 255);
    };
    return {mix(color.r, mTop.r, mBottom.r), mix(color.g, mTop.g, mBottom.g), mix(color.b, mTop.b, mBottom.b)};
}
