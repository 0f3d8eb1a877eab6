/*
 * Keeps the one language setting that TextGroup asks at each reading.
 */
#include "Text.h"

static Language current = Language::SimplifiedChinese;

Language TextLanguage() {
    return current;
}

void SetTextLanguage(int index) {
    current = static_cast<Language>(index >= 0 && index <= 4 ? index : 0);
}
