/*
 * Puts children into drawing order on request, scrolls a map after a node, and keeps a row of
 * pictures drifting. sortDepth only sets a flag; SortAllChildren sorts when it finds the flag set.
 * The two static functions don't touch that flag: MovePng keeps its state in the tag of the node
 * it is given and starts itself anew after each picture.
 */
#include "SortNode.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "Action.h"
#include "Format.h"
#include "Sprite.h"

// Nodes at the same place are not less either way round, as sorting requires.
bool nodeComparisonLess_(const Node& a, const Node& b) {
    const Vec2 p = a.Position(), q = b.Position();
    return p.y != q.y ? p.y > q.y : p.x < q.x;
}

// Taking the flag back first makes several requests cost one sort. The sort is stable, so nodes at
// the same place don't swap and flicker.
void SortNode::SortAllChildren() {
    if (!std::exchange(mAsked, false)) return;
    std::ranges::stable_sort(ChildList(), [](const auto& a, const auto& b) { return nodeComparisonLess_(*a, *b); });
}

void SortNode::sceneScroll(const Node* node, Node* target) {
    constexpr Size view{1280, 720};
    const Size map = target->ContentSize();
    if (map.width <= view.width) return;
    const Vec2 middle{view.width / 2, view.height / 2};
    // On a map 2000 wide x stays between 640 and 1360. A node at 100 leaves the map at 0, one at
    // 1900 moves it to -720, where its right edge meets that of the view.
    const float x = std::min(std::max(node->Position().x, middle.x), map.width - middle.x);
    float y = std::max(node->Position().y, middle.y);
    if (map.height > view.height) y = std::min(y, map.height - middle.y);
    target->SetPosition(middle - Vec2{x, y});
}

// The node's tag says which picture leads; it moves as a whole, and the leading picture jumps to the end of the row.
void SortNode::MovePng(Node* node, const std::string& nameFormat, int count, float speed, int gap) {
    if (count < 1 || speed <= 0) return;
    if (node->Tag() == NoTag) {
        // The row is complete before anything is added, so a missing picture leaves the node and
        // its tag as they were.
        std::vector<std::unique_ptr<Sprite>> row;
        for (int i = 0; i < count; ++i) {
            const auto picture = FindPicture(FormatAll(nameFormat, {i + 1}));
            if (!picture) return;
            row.push_back(Sprite::Create(picture));
        }
        int x = 0;
        for (int i = 0; i < count; ++i) {
            const float width = row[i]->ContentSize().width;
            row[i]->SetAnchor({0, 0});
            row[i]->SetPosition(static_cast<float>(x), 0);
            x = static_cast<int>(x + width + gap);
            node->Add(std::move(row[i]), 0, i);
        }
        node->SetTag(0);
    }
    Node* leading = node->Child(node->Tag());
    if (!leading) return;
    const float way = leading->ContentSize().width + gap;
    // The node goes ever further left while its pictures are set ever further right inside it, so
    // on the screen the row stays in place. The capture copies nameFormat, which the caller's
    // string need not outlive.
    node->Run(Sequence(MoveBy(way / speed, {-way, 0}), Call([=] {
                           // With three pictures and tag 0, the last is (0 + 3 - 1) % 3 = 2. Then
                           // the tag becomes 1, and the last is 0, the one that has just jumped.
                           const Node* last = node->Child((node->Tag() + count - 1) % count);
                           if (!last) return;
                           leading->SetPosition(last->Position().x + last->ContentSize().width + gap,
                                                last->Position().y);
                           node->SetTag((node->Tag() + 1) % count);
                           MovePng(node, nameFormat, count, speed, gap);
                       })));
}
