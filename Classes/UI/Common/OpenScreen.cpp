/*
 * Reads a layout and adds it as a screen, unless the node last opened under that name, kept in a
 * static map, is still on screen.
 */
#include "OpenScreen.h"

#include <map>

#include "Director.h"
#include "Layout.h"

Node* OpenScreen(std::string_view layout, int tag, Node* parent) {
    static std::map<std::string, NodeRef<Node>, std::less<>> open;
    const std::string name(layout);
    if (const Node* there = open[name].Get(); there && there->OnScreen()) return nullptr;
    auto screen = ReadLayout(name);
    if (!screen) return nullptr;
    if (!parent) parent = Director::Instance().RunningScene();
    Node* added = parent->Add(std::move(screen), 0, tag);
    open[name] = added;
    return added;
}
