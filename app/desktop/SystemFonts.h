// The fonts that are installed on this system, for names in scripts that ours doesn't know.
#pragma once
#include "Font.h"

namespace SystemFonts {

Font::Source Find(char32_t letter, bool bold);  // no file when none has the letter

}  // namespace SystemFonts
