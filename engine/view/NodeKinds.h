// The kinds of nodes that a layout can name, and what each reads of its properties.
#pragma once
#include <memory>
#include <set>
#include <string>
#include <string_view>

#include "LayoutFile.h"
#include "Node.h"

// The properties of one node in a layout: its own, else those of its style, else those of the style named like its kind
// (styles.json). Whatever nobody has asked for in the end means nothing.
class LayoutProperties {
public:
    explicit LayoutProperties(const LayoutValue& node);

    const LayoutValue& Main() const { return mNode.items[0]; }  // what stands behind the kind
    const std::string& Kind() const { return mNode.keys[0]; }
    const LayoutValue* Find(std::string_view key) const;
    const LayoutValue* Own(std::string_view key) const;  // not from a style

    float Number(std::string_view key, float otherwise) const;
    bool Truth(std::string_view key, bool otherwise) const;
    std::string Text(std::string_view key, std::string otherwise = {}) const;

    std::vector<std::string> Unasked() const;

private:
    const LayoutValue& mNode;
    const LayoutValue *mStyle = nullptr, *mKindStyle = nullptr;
    mutable std::set<std::string_view> mAsked;
};

Vec2 PairOf(const LayoutValue& value);  // [x, y]
Size SizeOf(const LayoutValue& value);
Color ColorOf(const LayoutValue& value);  // "#rrggbb", or a name from palette.txt

// Null for a kind that does not exist. Knows everything but "node", which needs the classes.
std::unique_ptr<Node> MakeNode(const LayoutProperties& properties);
// Scale, tint, tag and what else every node has.
void SetCommon(Node& node, const LayoutProperties& properties);
// "at": numbers are the node's position, words put its edges against those of the space around it.
void Place(Node& node, const LayoutProperties& properties, Size around);
