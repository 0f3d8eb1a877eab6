// For screens that are still to come: whoever opens one finds it once its layout is there.
#pragma once
#include <string>

#include "Files.h"
#include "Layout.h"

inline std::unique_ptr<Node> ReadIfThere(const std::string& layout) {
    return Files::Instance().Find(layout, {".json"}).empty() ? nullptr : ReadLayout(layout);
}
