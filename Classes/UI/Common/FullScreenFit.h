// Screens are designed for 1280 x 720. On a wider window the design area grows to both sides, while a scene keeps its
// screens in the middle: the offset is half of what was added. Both change with the window's shape; where nothing was
// added the offset is 0, and nobody has to ask.
#pragma once

inline bool bNeedFullScreenFit = true;
inline int g_fullScreenFitOffsetX = 0;
