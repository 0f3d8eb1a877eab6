// Marks what can be improved.
#pragma once
#include "Screen.h"

class UILevelUpTip : public Screen<UILevelUpTip> {};
