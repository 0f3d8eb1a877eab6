/*
 * Turns the sizes the source reports into row positions along the scroll direction, and keeps
 * nodes just for the rows that meet the view. Reload, Resize, a new view size or direction all
 * pass through Arrange, which ends in MakeRows; scrolling goes there directly. Rows that leave the
 * view wait in mFree until the source takes them with FreeRow.
 */
#include "TableView.h"

#include <algorithm>
#include <utility>

TableView::TableView(TableSource* source, Size view, Direction direction)
    : ScrollView(view, direction), mSource(source) {
    mMaking = true;  // the first rows wait for ShowFirst
    Reload();
    mMaking = mAgain = false;
}

void TableView::ShowFirst() {
    if (mNew) MakeRows();
}

float TableView::FromStart() const {
    // 0 at the beginning of the list. MinOffset depends on the sizes of content and view, so
    // callers read this before they change either.
    return IsVertical() ? Offset().y - MinOffset().y : -Offset().x;
}

void TableView::Reload() {
    for (const Made& row : std::exchange(mRows, {})) Free(row);
    Resize();
}

void TableView::Resize() {
    const float fromStart = FromStart();
    mSizes.resize(std::max(mSource->numberOfCellsInTableView(this), 0));
    for (size_t i = 0; i < mSizes.size(); ++i) mSizes[i] = mSource->tableCellSizeForIndex(this, static_cast<int>(i));
    Arrange(fromStart);
}

void TableView::Arrange(float fromStart) {
    // One entry more than there are rows: heights 30 and 50 give 0, 30, 80, so that row i ends at
    // mStarts[i + 1].
    mStarts.assign(1, 0);
    float breadth = 0;
    for (const Size& size : mSizes) {
        mStarts.push_back(mStarts.back() + (IsVertical() ? size.height : size.width));
        breadth = std::max(breadth, IsVertical() ? size.width : size.height);
    }
    // Holds back MakeRows while offset and rows do not yet match. The former value returns
    // afterwards, since this may itself run inside MakeRows, whose loop then goes round again.
    const bool making = std::exchange(mMaking, true);
    if (IsVertical()) {
        SetContentSize({breadth, mStarts.back()});
        SetOffset({0, MinOffset().y + fromStart});
    } else {
        SetContentSize({mStarts.back(), breadth});
        SetOffset({-fromStart, 0});
    }
    for (const Made& row : mRows) Place(row);
    mMaking = making;
    MakeRows();
}

std::unique_ptr<Node> TableView::FreeRow() {
    if (mFree.empty()) return nullptr;
    auto row = std::move(mFree.back());
    mFree.pop_back();
    return row;
}

void TableView::Free(const Made& row) {
    if (!row.node) return;
    if (auto node = row.node->Detach()) mFree.push_back(std::move(node));
}

std::vector<TableView::Row> TableView::Rows() {
    ShowFirst();
    std::vector<Row> rows;
    for (const auto& [index, node] : mRows)
        if (node && node->Parent()) rows.push_back({index, node.Get()});
    return rows;
}

Node* TableView::RowAt(int index) {
    ShowFirst();
    for (const auto& [at, node] : mRows)
        if (at == index && node && node->Parent()) return node.Get();
    return nullptr;
}

void TableView::SetViewSize(Size size) {
    const float fromStart = FromStart();
    ScrollView::SetViewSize(size);
    Arrange(fromStart);
}

void TableView::SetDirection(Direction direction) {
    if (direction == ScrollDirection()) return;
    ScrollView::SetDirection(direction);
    Arrange(0);
}

void TableView::OnScrolled() {
    MakeRows();
}

void TableView::Place(const Made& row) {
    if (!row.node || row.index >= static_cast<int>(mSizes.size())) return;  // the list has become shorter
    // Heights count upwards: in a content of 80, row 0 with height 30 stands at 50.
    if (IsVertical())
        row.node->SetPosition(0, ContentSize().height - mStarts[row.index + 1]);
    else
        row.node->SetPosition(mStarts[row.index], 0);
}

// Filling a row may press its cell, and that may scroll or reload this table: then the missing ones are looked for
// again.
void TableView::MakeRows() {
    if (mMaking) {
        mAgain = true;
        return;
    }
    mMaking = true;
    mNew = false;
    do {
        mAgain = false;
        const float from = FromStart();
        const float to = from + (IsVertical() ? ViewSize().height : ViewSize().width);
        const int count = static_cast<int>(mSizes.size());
        const auto shown = [&](int i) { return i < count && mStarts[i] < to && mStarts[i + 1] > from; };

        std::vector<Made> gone;
        // The rows leave mRows before any is detached, so that a call back into the table never
        // meets a list in the middle of erasing. Freed before new ones are made, they can be
        // filled again at once.
        std::erase_if(mRows, [&](const Made& row) {
            if (shown(row.index)) return false;
            gone.push_back(row);
            return true;
        });
        for (const Made& row : gone) Free(row);

        // The last row that begins at or before `from`: with starts 0, 30, 80 and 40 scrolled, row
        // 1. Pulled beyond the beginning, `from` is negative and this gives -1, hence the max
        // below.
        const auto first = std::ranges::upper_bound(mStarts, from) - mStarts.begin() - 1;
        // Stops as soon as mAgain is set, because `from`, `to` and `count` may be out of date by
        // then.
        for (int i = std::max(static_cast<int>(first), 0); !mAgain && shown(i); ++i) {
            if (RowAt(i)) continue;
            auto made = mSource->tableCellAtIndex(this, i);
            if (!made) continue;
            if (i >= static_cast<int>(mSizes.size())) {  // the list has become shorter meanwhile
                mFree.push_back(std::move(made));
                continue;
            }
            const Made row{i, made.get()};
            // Listed and placed before it is added, so that a Resize set off by its entering moves
            // this row too.
            mRows.push_back(row);
            Place(row);
            Add(std::move(made));
        }
    } while (mAgain);
    mMaking = false;
}
