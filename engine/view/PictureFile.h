// From a picture's name to something that can be drawn: a file (SVG, PNG or JPEG, whatever ending the name has), else
// a family of drawings that serves many names.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "Texture.h"

std::optional<Drawing> ReadPicture(std::string_view name);

// An SVG text as a drawing: `width` and `height` give its size, data-borders="left bottom right top" what a panel
// must not stretch, data-silhouette="4" shows only its shape: white, and so much wider.
std::optional<Drawing> SvgDrawing(std::string svg);
