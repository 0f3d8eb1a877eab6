// Screens are designed for 1280 x 720. On a wider window the design area grows to both sides. Whoever makes a scene
// moves it right by the offset, half of what was added, so that its screens and all that opens over them stay in the
// middle. The launch sets both; where nothing was added the offset is 0, and nobody has to ask.
#pragma once

inline bool bNeedFullScreenFit = true;
inline int g_fullScreenFitOffsetX = 0;
