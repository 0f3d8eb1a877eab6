/*
 * Puts cells made from a layout into the lines of a TableView and fills them again as the table
 * reuses its rows. ShowKeys keeps one key for each entry and makes the table on its first call, so
 * columns, rows and direction have to be read from the layout before that. New rows, reused rows
 * and Refresh all go through Fill, which compares the key a cell had with the one it gets. An
 * index counts entries, a line number counts rows of Across() entries.
 */
#include "CellGrid.h"

#include <algorithm>
#include <numeric>
#include <optional>
#include <utility>

#include "ScrollBar.h"
#include "Sprite.h"
#include "Touches.h"
#include "UIConfirmDlg.h"

namespace {
constexpr int kFirstSlot = 1000;  // tags: the cells of a line have 0, 1 ..., the empty slots behind them these

// Moves the node by the distance from the middle of its box to the point, so its anchor and scale
// don't matter.
void Centre(Node& node, Vec2 at) {
    const Rect box = node.BoundingBox();
    node.SetPosition(node.Position() + at - Vec2{box.MinX() + box.MaxX(), box.MinY() + box.MaxY()} * 0.5f);
}
}  // namespace

struct CellGrid::Line : Node {
    std::vector<std::optional<Key>> shown;  // by its cells
};

void CellGrid::Bind(Binder<CellGrid>& layout) {
    layout.Property("columns", &CellGrid::ReadColumns);
    layout.Property("rows", &CellGrid::ReadRows);
    layout.Property("slots", &CellGrid::ReadSlots);
    layout.Property("horizontal", &CellGrid::ReadHorizontal);
}

void CellGrid::Show(size_t count) {
    static Key last = 0;  // below all that ids can be
    std::vector<Key> keys(count);
    // The counter is shared by all grids and only goes down: Show(3) gives the keys -3 to -1, a
    // following Show(2) gives -5 and -4. No key returns, so Fill takes each entry for a new one.
    last -= static_cast<Key>(count);
    std::iota(keys.begin(), keys.end(), last);
    ShowKeys(std::move(keys));
}

void CellGrid::ShowKeys(std::vector<Key> keys) {
    const size_t before = std::exchange(mKeys, std::move(keys)).size();
    if (mTable) {
        // Rows past a shortened end may still exist here; Fill hides their cells.
        Refresh();
        if (mKeys.size() != before) mTable->Resize();  // that ends a swing
        return;
    }
    const Size view = ContentSize();
    // Fixed once, when the table is made: a view of 660 by 560 with 5 rows has lines of 660 by
    // 112. A strip divides its width by the columns instead.
    mLine = mHorizontal ? Size{view.width / mColumns, view.height} : Size{view.width, view.height / mRows};
    mTable = Add(std::make_unique<TableView>(this, view, mHorizontal ? Direction::Horizontal : Direction::Vertical));
    if (mHorizontal) return;
    if (auto bar = ScrollBar::create("slider_bg.png", "slider.png", mTable, SclBarDirection::Vertical)) {
        bar->SetPosition(view.width + 4, view.height / 2);
        Add(std::move(bar));
    }
}

void CellGrid::Refresh() {
    if (!mTable) return;
    for (const auto& [number, line] : mTable->Rows()) Fill(static_cast<Line&>(*line), number);
}

// What stands beside the list is about the chosen entry.
void CellGrid::ChooseKey(Key key) {
    if (key != std::exchange(mChosen, key)) Touches::Instance().ForgetWhatLiesThere();
    Refresh();
}

void CellGrid::Press(Node& cell) {
    auto* grid = cell.Ancestor<CellGrid>();
    if (!grid || !grid->mPress) return;
    for (const auto& [number, line] : grid->mTable->Rows())
        if (line == cell.Parent()) return grid->mPress(number * grid->Across() + cell.Tag());
}

// The offset at which the entry's line is the first in view. A vertical list begins at its
// smallest offset and rises by one line height for each line, a strip begins at 0 and falls. The
// vertical case reads mTable, so callers check it first.
Vec2 CellGrid::OffsetAt(int index) const {
    const float line = static_cast<float>(index / Across());
    return mHorizontal ? Vec2{-line * mLine.width, 0} : Vec2{0, mTable->MinOffset().y + line * mLine.height};
}

void CellGrid::ScrollTo(int index) {
    if (mTable) mTable->SetOffset(OffsetAt(index));
}

void CellGrid::BringIntoView(int index) {
    if (!mTable || index < 0 || index >= Count()) return;
    const Size view = mTable->ViewSize();
    const Vec2 first = OffsetAt(index), now = mTable->Offset();
    // The offset at which the line is the last in view. For lines of 112 in a view of 560 it lies
    // 448 below `first`; in a strip it lies above. That is why the two bounds change places in the
    // clamps, which need the lower one first. An offset between them stays as it is.
    const Vec2 last = first + (mHorizontal ? Vec2{view.width - mLine.width, 0} : Vec2{0, mLine.height - view.height});
    mTable->SetOffset({std::clamp(now.x, first.x, last.x), std::clamp(now.y, last.y, first.y)});
}

Node* CellGrid::CellAt(int index) {
    Node* line = mTable && index >= 0 && index < Count() ? mTable->RowAt(index / Across()) : nullptr;
    return line ? line->Child(index % Across()) : nullptr;
}

std::pair<bool, bool> CellGrid::MoreAround() const {
    constexpr float hardly = 5;
    if (!mTable) return {false, false};
    const float at = mTable->Offset().x;
    // The offset of a strip falls while it moves on to the right, so the distance to the largest
    // offset is what lies hidden on the left.
    return {mTable->MaxOffset().x - at > hardly, at - mTable->MinOffset().x > hardly};
}

void CellGrid::TurnPage(int pages) {
    if (mTable) mTable->SetOffset(mTable->Offset() - Vec2{mTable->ViewSize().width * static_cast<float>(pages), 0});
}

int CellGrid::numberOfCellsInTableView(TableView*) {
    // Rounded up: 13 entries with 6 across make 18 / 6 = 3 lines, and no entries make none. With
    // slots there are at least enough lines to fill the view.
    const int needed = (Count() + Across() - 1) / Across();
    return mSlots ? std::max(needed, mHorizontal ? mColumns : mRows) : needed;
}

std::unique_ptr<Node> CellGrid::tableCellAtIndex(TableView* table, int number) {
    auto line = table->FreeRow();
    if (!line) line = MakeLine();
    Fill(static_cast<Line&>(*line), number);
    return line;
}

std::unique_ptr<Node> CellGrid::MakeLine() const {
    auto line = std::make_unique<Line>();
    line->shown.resize(Across());
    line->SetContentSize(mLine);
    const float count = static_cast<float>(Across());
    for (int i = 0; i < Across(); ++i) {
        // The middle of each share: the first of 6 columns in a width of 660 lies at 55. In a
        // strip the share counts from the top, while y runs upwards, hence 1 - middle.
        const float middle = (static_cast<float>(i) + 0.5f) / count;
        const Vec2 at = mHorizontal ? Vec2{mLine.width / 2, mLine.height * (1 - middle)}
                                    : Vec2{mLine.width * middle, mLine.height / 2};
        if (mSlots) Centre(*line->Add(Sprite::Create("slot.png"), 0, kFirstSlot + i), at);
        if (auto cell = ReadLayout(mLayout)) Centre(*line->Add(std::move(cell), 0, i), at);
    }
    return line;
}

void CellGrid::Fill(Line& line, int number) {
    for (int i = 0; i < Across(); ++i) {
        const int index = number * Across() + i;
        const bool used = index < Count();
        if (Node* slot = line.Child(kFirstSlot + i)) slot->SetVisible(!used);
        Node* cell = line.Child(i);
        // There is none if the layout could not be read when the line was made.
        if (!cell) continue;
        cell->SetVisible(used);
        const std::optional<Key> key = used ? std::optional(mKeys[index]) : std::nullopt;
        // Only a cell that showed another entry lets go. One that was empty before, or gets the
        // same key again, keeps its touch and its question.
        if (const auto before = std::exchange(line.shown[i], key); before && before != key) {
            Touches::Instance().LetGoOf(*cell);
            UIConfirmDlg::Withdraw(*cell);
        }
        if (used && mFill) mFill(*cell, index);
    }
}
