// The animals of two houses: each strolls from one spot of the floor to the next, for ever.
#pragma once
#include <memory>
#include <string_view>

#include "Skeleton.h"

std::unique_ptr<Skeleton> MakePet(std::string_view name);  // "dog" or "cat"; null without its figure
