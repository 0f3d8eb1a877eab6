// Holds whatever walks: who stands lower on the screen is drawn in front. Z-orders play no part, and the order changes
// only when a scene asks for it, once a frame or less often.
#pragma once
#include <string>

#include "Node.h"

// a is drawn before b: it stands higher, or on the same line further left.
bool nodeComparisonLess_(const Node& a, const Node& b);

class SortNode : public Node {
public:
    void sortDepth() { mAsked = true; }

    // Moves target so that node, which stands in it, shows in the middle of the view, without showing beyond its edges.
    static void sceneScroll(const Node* node, Node* target);
    // Lets a row of pictures drift to the left for ever: names from nameFormat and 1 to count, speed in units a second.
    // Nothing happens without a picture for every name.
    static void MovePng(Node* node, const std::string& nameFormat, int count, float speed, int gap);

protected:
    void SortAllChildren() override;

private:
    bool mAsked = false;
};
