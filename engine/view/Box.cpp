/*
 * Lays out child nodes in a row, a column or a grid. Sorting the children leads to Arrange, which
 * asks NoteChanges whether children came, went or changed size since the last time, and only then
 * runs Line or Grid. Those work out the room, hand it to Resize for the box and its panel, and
 * place each child through Put. mItems carries each child's size, first scale and last place from
 * one pass to the next.
 */
#include "Box.h"

#include <algorithm>

#include "NineSlice.h"

Box::Box(Kind kind, Vec2 gap, int columns) : mKind(kind), mGap(gap), mColumns(std::max(columns, 1)) {
    SetAnchor({0.5f, 0.5f});
}

void Box::SetContentSize(Size size) {
    mOwnSize = size;
    Node::SetContentSize(size);
    // Forgetting the items makes the next Arrange see each child as new, so it is placed afresh in
    // the new room.
    mItems.clear();
}

void Box::SetPanel(std::string_view picture, Vec2 margin) {
    mPanel = AddPart(NineSlice::Create(picture), -1);
    mMargin = margin;
}

void Box::Resize(Size inner) {
    const Size whole{inner.width + 2 * mMargin.x, inner.height + 2 * mMargin.y};
    // Goes to Node directly, as the override above would take the computed size for a size of its
    // own and clear mItems during the layout.
    Node::SetContentSize(whole);
    if (!mPanel) return;
    mPanel->SetPreferredSize(whole);
    mPanel->SetPosition(whole.width / 2, whole.height / 2);
}

void Box::SortAllChildren() {
    Arrange();
}

bool Box::NoteChanges() {
    bool changed = false;
    std::vector<Item> items;
    for (const auto& child : ChildList()) {
        if (child.get() == mPanel || (mTight && !child->Visible())) continue;
        // An inner box settles its own size first, since that size is read on the next line.
        if (auto* box = dynamic_cast<Box*>(child.get())) box->Arrange();
        const Size size = child->ContentSize();
        const auto known = std::ranges::find(mItems, child.get(), &Item::node);
        if (known == mItems.end()) {
            items.push_back({child.get(), size, {std::abs(child->ScaleX()), std::abs(child->ScaleY())}, {}, false});
            changed = true;
        } else {
            changed |= known->size != size;
            items.push_back(*known);
            items.back().size = size;
        }
    }
    // Catches children that have gone; a swap of one for another already counted as a change
    // above.
    changed |= items.size() != mItems.size();
    mItems = std::move(items);
    return changed;
}

void Box::Arrange() {
    Node::SortAllChildren();
    // Line divides by the number of items less one and Grid expects at least one item, so an empty
    // box stops here.
    if (!NoteChanges() || mItems.empty()) return;
    if (mKind == Kind::Grid)
        Grid();
    else
        Line(mKind == Kind::Row);
}

void Box::Line(bool row) {
    struct Extent {
        float along, across;
    };
    const auto extent = [row](Size size) {
        return row ? Extent{size.width, size.height} : Extent{size.height, size.width};
    };
    float gap = row ? mGap.x : mGap.y;
    // There is one gap fewer than items: widths 50 and 30 with gap 10 need 90.
    Extent needed{gap * (mItems.size() - 1), 0};
    for (const Item& item : mItems) {
        const auto [along, across] = extent(item.Shown());
        needed.along += along;
        needed.across = std::max(needed.across, across);
    }
    const Extent own = extent(mOwnSize), margin = extent({2 * mMargin.x, 2 * mMargin.y});
    // Each direction is decided on its own: a box with only a width set still takes its height
    // from the children.
    const Extent inner{own.along > 0 ? own.along - margin.along : needed.along,
                       own.across > 0 ? own.across - margin.across : needed.across};
    Resize(row ? Size{inner.along, inner.across} : Size{inner.across, inner.along});

    const float spare = inner.along - needed.along;
    const bool spread = mSpread && mItems.size() > 1;
    if (spread) gap += spare / (mItems.size() - 1);
    // With the 90 from above in a width of 200, 110 is spare: at pack 0.5 the row starts at 55,
    // while spread widens the gap to 120 and starts at 0. A column counts from the top, so its
    // pack is turned round.
    float at = spread ? 0 : spare * (row ? mPack : 1 - mPack);  // from the left, or from the top
    for (Item& item : mItems) {
        const auto [along, across] = extent(item.Shown());
        const float middle = at + along / 2, side = across / 2 + (inner.across - across) * mAlign;
        Put(item, row ? Vec2{middle, side} : Vec2{side, inner.along - middle});
        at += along + gap;
    }
}

void Box::Grid() {
    Size cell = mCell;
    if (cell == Size{})
        for (const Item& item : mItems) {
            cell.width = std::max(cell.width, item.Shown().width);
            cell.height = std::max(cell.height, item.Shown().height);
        }
    // Rounds up: 7 items in 3 columns make 3 rows.
    const int rows = (static_cast<int>(mItems.size()) + mColumns - 1) / mColumns;
    const Size whole{mColumns * (cell.width + mGap.x) - mGap.x, rows * (cell.height + mGap.y) - mGap.y};
    const Size inner =
        mOwnSize == Size{} ? whole : Size{mOwnSize.width - 2 * mMargin.x, mOwnSize.height - 2 * mMargin.y};
    Resize(inner);
    const Vec2 corner{(inner.width - whole.width) / 2, (inner.height - whole.height) / 2};
    for (size_t i = 0; i < mItems.size(); ++i) {
        const float column = static_cast<float>(i % mColumns), row = static_cast<float>(i / mColumns);
        // The y axis points up, so the first row is measured down from the top edge.
        Put(mItems[i], {corner.x + column * (cell.width + mGap.x) + cell.width / 2,
                        corner.y + whole.height - row * (cell.height + mGap.y) - cell.height / 2});
    }
}

// Moves it by the difference, so that a timeline or an action that moves it at the same time goes on.
void Box::Put(Item& item, Vec2 middle) {
    const Vec2 anchor = item.node->Anchor();
    // The distance from the node's position to its middle: 50 for size 100, scale 1 and anchor 0.
    // A node placed by its corner has its anchor point further in by size times anchor, and scales
    // around it.
    const auto toMiddle = [&](float size, float scale, float anchor) {
        return size * (scale * (0.5f - anchor) + (item.node->PlacedByCorner() ? anchor : 0));
    };
    const Vec2 place =
        mMargin + middle -
        Vec2{toMiddle(item.size.width, item.scale.x, anchor.x), toMiddle(item.size.height, item.scale.y, anchor.y)};
    // A node placed at 20 that an action has moved to 25 goes to 65 when its place becomes 60.
    item.node->SetPosition(item.placed ? item.node->Position() + place - item.place : place);
    item.place = place;
    item.placed = true;
}
