// A list that scrolls, made of cells with a layout of their own. The layout says how many are in view, the code what
// they show:
//
//   {"node": "CellGrid", "member": "mContainer", "size": [660, 560], "columns": 6, "rows": 5, "slots": true}
//
//   mContainer->SetCells<UIGoodsCell>("UIGoodsCell.ccbi", [this](UIGoodsCell& cell, int index) {
//       cell.UpdateInfo(mGoods[index], mContainer->Chosen() == mGoods[index]);
//   });
//   mContainer->SetPress([this](int index) { mContainer->Choose(mGoods[index]); });
//   mContainer->ShowAnew(mGoods);
//
// A list of rows has one column, a strip is "horizontal". A place is its share of the view, with the cell in its
// middle; "slots" shows those that are empty. Cells are reused for other entries while the list scrolls: what is chosen
// belongs to the list, as an id. Entries that come and go take nothing that was meant for another one: a finger lets
// go of its cell, the second half of a double tap presses nothing, and what the cell has asked is withdrawn.
#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Binder.h"
#include "Layout.h"
#include "TableView.h"

class CellGrid : public Node, public TableSource {
public:
    static void Bind(Binder<CellGrid>& layout);

    template <class Cell>
    void SetCells(std::string_view layout, std::function<void(Cell& cell, int index)> fill) {
        mLayout = layout;
        mFill = [fill = std::move(fill)](Node& cell, int index) { fill(dynamic_cast<Cell&>(cell), index); };
    }
    // What the list has from now on; it keeps its place. Ids and pointers tell which entries it has had before, a mere
    // number says that all are others. `id` finds them in what else a list is made of.
    template <class Entry, class Id = std::identity>
    void Show(const std::vector<Entry>& entries, Id id = {}) {
        std::vector<Key> keys;
        for (const Entry& entry : entries) keys.push_back(KeyOf(std::invoke(id, entry)));
        ShowKeys(std::move(keys));
    }
    void Show(size_t count);
    // Another list, from its beginning.
    template <class... List>
    void ShowAnew(const List&... list) {
        Show(list...);
        ScrollTo(0);
    }
    void Refresh();  // fills the cells in view again

    // What a press on an entry does. The cell's own handler only says that it was pressed: CellGrid::Press(*this).
    void SetPress(std::function<void(int index)> press) { mPress = std::move(press); }
    static void Press(Node& cell);

    int Chosen() const { return static_cast<int>(mChosen); }  // 0: none
    template <class Id>
    void Choose(const Id& id) {
        ChooseKey(KeyOf(id));
    }

    void ScrollTo(int index);                  // its line becomes the first in view, as far as the list reaches
    void BringIntoView(int index);             // only when a part of its line is out of view
    Node* CellAt(int index);                   // null while it is out of view
    std::pair<bool, bool> MoreAround() const;  // whether a strip goes on to the left and to the right
    void TurnPage(int pages);                  // scrolls a strip by what is in view

private:
    using Key = std::int64_t;
    struct Line;

    template <class T>
    static Key KeyOf(const T& id) {
        if constexpr (std::integral<T>)
            return id;
        else
            return reinterpret_cast<Key>(std::to_address(id));
    }
    void ShowKeys(std::vector<Key> keys);
    void ChooseKey(Key key);
    int Count() const { return static_cast<int>(mKeys.size()); }
    int numberOfCellsInTableView(TableView*) override;
    Size tableCellSizeForIndex(TableView*, int) override { return mLine; }
    std::unique_ptr<Node> tableCellAtIndex(TableView* table, int line) override;

    bool ReadColumns(int columns) { return (mColumns = columns) > 0; }
    bool ReadRows(int rows) { return (mRows = rows) > 0; }
    bool ReadSlots(bool slots) { return mSlots = slots, true; }
    bool ReadHorizontal(bool horizontal) { return mHorizontal = horizontal, true; }
    int Across() const { return mHorizontal ? mRows : mColumns; }  // cells in a line of the table
    Vec2 OffsetAt(int index) const;
    std::unique_ptr<Node> MakeLine() const;
    void Fill(Line& line, int number);

    TableView* mTable = nullptr;
    std::string mLayout;
    std::function<void(Node&, int)> mFill;
    std::function<void(int)> mPress;
    std::vector<Key> mKeys;
    Size mLine;
    Key mChosen = 0;
    int mColumns = 1, mRows = 1;
    bool mSlots = false, mHorizontal = false;
};
