// Reads a screen, a list row or any other group of nodes from assets/layouts/. How to write one:
// assets/layouts/README.md.
//
// A layout has one node for each object; the first key says what kind it is. A node of a class of ours ("node") is a
// scope of its own: members, handlers and timelines below it belong to it, down to the next such node.
#pragma once
#include <memory>
#include <string_view>

#include "Log.h"
#include "Node.h"

// What layouts are drawn for. A wider window shows more on both sides of a scene; "color" alone covers all of it.
inline constexpr Size LayoutFrame{1280, 720};

// "UITown.ccbi" is layouts/UITown.json. Null when the file is missing or broken or names an unknown class; the log then
// has the file and the line. A name that the class lacks, or a property that means nothing, is logged and left out.
std::unique_ptr<Node> ReadLayout(std::string_view name);

// Null also when the layout describes a node of another class.
template <class T>
std::unique_ptr<T> ReadLayout(std::string_view name) {
    auto node = ReadLayout(name);
    if (!node) return nullptr;
    auto* wanted = dynamic_cast<T*>(node.get());
    if (!wanted) {
        LogError(std::string(name) + " is a layout of another class");
        return nullptr;
    }
    node.release();
    return std::unique_ptr<T>(wanted);
}
