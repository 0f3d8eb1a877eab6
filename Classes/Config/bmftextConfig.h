#pragma once
#include "TextRow.h"

// The texts of bitmap-font labels and of buttons. Layouts carry the simplified Chinese text, which is how a layout's
// text finds its row; a few screens ask by id.
using bmftextConfig = TextRow;
using bmftextConfigMgr = Table<int, bmftextConfig, "bmftext">;
