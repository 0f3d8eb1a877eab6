// A list that makes only the rows in view. A row that is scrolled out really leaves the tree; it is filled again for
// another index and enters anew. Rows are there as soon as the call that shows them returns, also off screen; those of
// a new table when somebody looks for them or it enters, so that whoever makes it knows it by then.
//
// A layout holds the place with an empty scroll view. The table counts and measures its rows as it is made:
//   auto list = std::make_unique<HeroList>(heroes);  // a Layer and a TableSource
//   list->Add(std::make_unique<TableView>(list.get(), mContainer->ViewSize()))->SetPosition(mContainer->Position());
//   mContainer->Parent()->Add(std::move(list), 0, kList);
//   mContainer->SetVisible(false);
#pragma once
#include <memory>
#include <vector>

#include "ScrollView.h"

class TableView;

// What a table shows. Typically the layer that the table lies in.
class TableSource {
public:
    virtual int numberOfCellsInTableView(TableView* table) = 0;
    virtual Size tableCellSizeForIndex(TableView* table, int index) = 0;
    // Take table->FreeRow(), or make one when it gives null; fill it; return it.
    virtual std::unique_ptr<Node> tableCellAtIndex(TableView* table, int index) = 0;

protected:
    ~TableSource() = default;
};

class TableView : public ScrollView {
public:
    // Row 0 stands on top, or at the left of a horizontal table. The source must outlive the last call, not the table.
    TableView(TableSource* source, Size view, Direction direction = Direction::Vertical);

    // Asks the source for everything again and keeps the place in the list where it can.
    void Reload();
    // The same for a source that fills the rows in view by itself: those that there still are stay.
    void Resize();
    std::unique_ptr<Node> FreeRow();

    struct Row {
        int index;
        Node* node;
    };
    Node* RowAt(int index);  // null while that row is not made
    std::vector<Row> Rows();

    void SetViewSize(Size size) override;
    void SetDirection(Direction direction) override;

protected:
    void OnEntering() override { ShowFirst(); }
    void OnScrolled() override;

private:
    bool IsVertical() const { return ScrollDirection() != Direction::Horizontal; }
    float FromStart() const;  // how far the list is scrolled
    void ShowFirst();
    void Arrange(float fromStart);
    void MakeRows();
    struct Made {
        int index;
        NodeRef<Node> node;  // a row may remove itself
    };
    void Place(const Made& row);
    void Free(const Made& row);

    TableSource* mSource;
    std::vector<Size> mSizes;
    std::vector<float> mStarts;  // of each row, and the end of the last
    std::vector<Made> mRows;
    std::vector<std::unique_ptr<Node>> mFree;
    bool mNew = true, mMaking = false, mAgain = false;
};
