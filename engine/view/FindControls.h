// Finds buttons and sliders by the handler that their layout gives them, for guides that point at them.
#pragma once
#include <string_view>
#include <vector>

#include "Control.h"

// Those at or below the node that can be seen and pressed, in the order in which they are drawn. A handler is named
// with its class: "UICraft.OnMaking".
std::vector<Control*> FindControls(Node& node, std::string_view handler);
