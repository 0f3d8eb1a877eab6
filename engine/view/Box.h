// Places its children: side by side, one below the other, or in a grid, so that nobody computes pixels.
//
// It follows when children come and go or change their size (a label with a new text). Hidden ones keep their place,
// or, in a tight box, leave it to the others.
// Without a size of its own it is as large as they are, and a panel behind them grows along: toasts, price tags. Code
// that needs the new places at once calls Arrange.
#pragma once
#include <string_view>
#include <vector>

#include "Node.h"

class NineSlice;

class Box : public Node {
public:
    enum class Kind { Row, Column, Grid };
    Box(Kind kind, Vec2 gap, int columns = 1);

    void SetContentSize(Size size) override;   // a size of its own; the children share the room
    void SetCell(Size cell) { mCell = cell; }  // of a grid; without one, that of the largest child
    // Where the children stand across the row or column, from 0 (bottom, left) to 1.
    void SetAlign(float align) { mAlign = align; }
    // Where they stand along it when there is room to spare; `spread` puts the room between them.
    void SetPack(float pack) { mPack = pack; }
    void SetSpread(bool spread) { mSpread = spread; }

    void SetTight(bool tight) { mTight = tight; }

    void SetPanel(std::string_view picture, Vec2 margin);

    void Arrange();

protected:
    void SortAllChildren() override;

private:
    struct Item {
        Node* node;
        Size size;
        Vec2 scale;  // the one it came with, so that a growing button does not push its neighbours
        Vec2 place;
        bool placed;
        Size Shown() const { return {size.width * scale.x, size.height * scale.y}; }
    };
    bool NoteChanges();  // since the children were placed
    void Line(bool row);
    void Grid();
    void Put(Item& item, Vec2 middle);
    void Resize(Size inner);  // all that the children need or share

    Kind mKind;
    Vec2 mGap;
    int mColumns;
    Size mCell, mOwnSize;
    float mAlign = 0.5f, mPack = 0.5f;
    bool mSpread = false, mTight = false;
    NineSlice* mPanel = nullptr;
    Vec2 mMargin;
    std::vector<Item> mItems;
};
