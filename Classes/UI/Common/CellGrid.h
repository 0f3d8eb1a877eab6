// A list that scrolls, made of cells with a layout of their own. The layout says how many are in view, the code what
// they show:
//
//   {"node": "CellGrid", "member": "mContainer", "size": [660, 560], "columns": 6, "rows": 5, "slots": true}
//
//   mContainer->SetCells<UIGoodsCell>("UIGoodsCell.ccbi", [this](UIGoodsCell& cell, int index) {
//       cell.UpdateInfo(mGoods[index], mContainer->Chosen() == mGoods[index]);
//   });
//   mContainer->SetPress([this](int index) { mContainer->Choose(mGoods[index]); });
//   mContainer->ShowAnew(mGoods.size());
//
// A list of rows has one column, a strip is "horizontal". A place is its share of the view, with the cell in its
// middle; "slots" shows those that are empty. Cells are reused for other entries while the list scrolls: what is chosen
// belongs to the list, as an id.
#pragma once
#include <functional>
#include <string>
#include <string_view>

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
    void Show(size_t count);      // so many entries from now on; the list keeps its place
    void ShowAnew(size_t count);  // another list, from its beginning
    void Refresh();               // fills the cells in view again

    // What a press on an entry does. The cell's own handler only says that it was pressed: CellGrid::Press(*this).
    void SetPress(std::function<void(int index)> press) { mPress = std::move(press); }
    static void Press(Node& cell);

    int Chosen() const { return mChosen; }  // 0: none
    void Choose(int id);

    void ScrollTo(int index);                  // its line becomes the first in view, as far as the list reaches
    Node* CellAt(int index);                   // null while it is out of view
    std::pair<bool, bool> MoreAround() const;  // whether a strip goes on to the left and to the right
    void TurnPage(int pages);                  // scrolls a strip by what is in view

private:
    int numberOfCellsInTableView(TableView*) override;
    Size tableCellSizeForIndex(TableView*, int) override { return mLine; }
    std::unique_ptr<Node> tableCellAtIndex(TableView* table, int line) override;

    bool ReadColumns(int columns) { return (mColumns = columns) > 0; }
    bool ReadRows(int rows) { return (mRows = rows) > 0; }
    bool ReadSlots(bool slots) { return mSlots = slots, true; }
    bool ReadHorizontal(bool horizontal) { return mHorizontal = horizontal, true; }
    int Across() const { return mHorizontal ? mRows : mColumns; }  // cells in a line of the table
    std::unique_ptr<Node> MakeLine() const;
    void Fill(Node& line, int number);

    TableView* mTable = nullptr;
    std::string mLayout;
    std::function<void(Node&, int)> mFill;
    std::function<void(int)> mPress;
    Size mLine;
    int mColumns = 1, mRows = 1, mCount = 0, mChosen = 0;
    bool mSlots = false, mHorizontal = false;
};
