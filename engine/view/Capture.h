// A node that is in no scene, drawn into a picture of its content size: portraits, icons. Done when it returns; null
// while the game has nothing to draw on. Under a name in Textures and Frames it is then found like a file.
#pragma once
#include "Texture.h"

class Node;

TexturePtr Capture(Node& node);
