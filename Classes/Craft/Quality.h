// How far other gear can lift a piece in quality: each piece brings the strength that its making took, and each quality
// asks for more of it.
#pragma once
#include <array>
#include <span>

namespace Helper {

using QualityChances = std::array<float, 5>;  // for the qualities 1 to 5, from 0 to 1

// Of reaching each quality with these pieces; what the piece has already is certain. Without pieces nothing else is.
QualityChances CalQualityChances(int itemKey, std::span<const int> pieces);

}  // namespace Helper
