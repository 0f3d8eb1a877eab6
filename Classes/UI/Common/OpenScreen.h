// Opens a screen by the name of its layout, unless it is open.
#pragma once
#include <string_view>

#include "Node.h"

// Without a parent it lies over the whole scene. Null when nothing new has opened.
Node* OpenScreen(std::string_view layout, int tag = Node::NoTag, Node* parent = nullptr);
