// What the player does at a desktop: the mouse is a finger, and keys go to the text field that is open.
#pragma once
#include "Geometry.h"

union SDL_Event;

namespace Input {

// `toWindow` leads from the design area to the points of the window, which has this size.
void Handle(const SDL_Event& event, const Transform& toWindow, Size window);
// Tells the input method where the player types: it opens its list of candidates there.
void ShowField(const Transform& toWindow);

}  // namespace Input
