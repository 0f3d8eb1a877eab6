/*
 * Describes a sans-serif outline font with the letter as a fontconfig pattern, lets fontconfig
 * choose the nearest installed one, and answers its file and its index there, or an empty source
 * if the match has no outlines or no file.
 */
#include "SystemFonts.h"

#include <fontconfig/fontconfig.h>

#include <memory>

Font::Source SystemFonts::Find(char32_t letter, bool bold) {
    using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;
    const std::unique_ptr<FcCharSet, decltype(&FcCharSetDestroy)> letters(FcCharSetCreate(), FcCharSetDestroy);
    FcCharSetAddChar(letters.get(), letter);
    const Pattern wanted(FcPatternCreate(), FcPatternDestroy);
    FcPatternAddCharSet(wanted.get(), FC_CHARSET, letters.get());
    FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>("sans-serif"));
    FcPatternAddInteger(wanted.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
    FcPatternAddBool(wanted.get(), FC_OUTLINE, FcTrue);  // coloured pictures can't be drawn as letters
    FcPatternAddBool(wanted.get(), FC_COLOR, FcFalse);
    // FcFontMatch expects both substitutions before it: the rules of the configuration, then
    // defaults for what is still open.
    FcConfigSubstitute(nullptr, wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());

    FcResult result = FcResultMatch;
    const Pattern found(FcFontMatch(nullptr, wanted.get(), &result), FcPatternDestroy);
    FcChar8* file = nullptr;
    FcBool outline = FcFalse;
    Font::Source source;
    // A match is only the nearest font, not one that meets each wish, so its outlines are asked
    // for again.
    if (!found || FcPatternGetBool(found.get(), FC_OUTLINE, 0, &outline) != FcResultMatch || !outline ||
        FcPatternGetString(found.get(), FC_FILE, 0, &file) != FcResultMatch)
        return {};
    FcPatternGetInteger(found.get(), FC_INDEX, 0, &source.place);
    source.file = reinterpret_cast<const char*>(file);
    return source;
}
