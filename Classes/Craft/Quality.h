// Which quality something will have: the best one is asked first, and where it fails the next lower one. How far other
// gear can lift a piece: each brings the strength that its making took, and each quality asks for more of it.
#pragma once
#include <array>
#include <span>

namespace Helper {

using QualityChances = std::array<float, 5>;  // of the qualities 1 to 5, from 0 to 1, where no better one has come
int DrawQuality(const QualityChances& chances);

using QualityShares = std::array<int, 5>;  // how many of a hundred draws bring each quality
QualityShares SharesOf(const QualityChances& chances);

// Of reaching each quality with these pieces; what the piece has already is certain. Without pieces nothing else is.
QualityChances CalQualityChances(int itemKey, std::span<const int> pieces);

}  // namespace Helper
