// Small moving things of the town map that code finds by their class. All they do stands in their layout.
#pragma once
#include "Screen.h"

class UIDoor : public Screen<UIDoor> {};                // a door through which somebody comes and goes
class UIPlazaEffect : public Screen<UIPlazaEffect> {};  // lights over the fountain while a diamond card makes it richer
