// Screens are designed for 1280 x 720. On a wider window the design area grows to both sides, and every scene is moved
// right by half of what was added, so that its content stays in the middle. The launch sets both.
#pragma once

inline bool bNeedFullScreenFit = true;
inline int g_fullScreenFitOffsetX = 0;
