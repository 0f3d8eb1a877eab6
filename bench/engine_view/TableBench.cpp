// A list of 500 rows: opening it, scrolling it from end to end, and what it would cost to make all rows at once.
#include <benchmark/benchmark.h>

#include "Files.h"
#include "Label.h"
#include "Layout.h"
#include "TableView.h"

namespace {

constexpr int kRows = 500;

std::unique_ptr<Node> MakeRow() {
    // A static is set once, so the folders are set before the first layout is read and the later
    // rows don't pay for it.
    [[maybe_unused]] static const bool found = (Files::Instance().SetFolders({"assets", "bench/engine_view"}), true);
    return ReadLayout("BenchRow.ccbi");
}

void Fill(Node& row, int index) {
    // Counts on the tree in BenchRow: the first child of the row's third child has to be a Label,
    // as the cast doesn't check it.
    static_cast<Label*>(row.Children()[2]->Children()[0])->SetText("Row " + std::to_string(index));
}

struct Rows : TableSource {
    int numberOfCellsInTableView(TableView*) override { return kRows; }
    Size tableCellSizeForIndex(TableView*, int) override { return {600, 80}; }
    // A row that the table has to spare is used again, and a layout is read only when there is
    // none. Fill comes after both, since a used row still shows its old number.
    std::unique_ptr<Node> tableCellAtIndex(TableView* table, int index) override {
        auto row = table->FreeRow();
        if (!row) row = MakeRow();
        Fill(*row, index);
        return row;
    }
};

void OpenTable(benchmark::State& state) {
    Rows rows;
    // The table is built and destroyed in each pass. Its height of 560 shows seven rows of 80.
    for (auto _ : state) benchmark::DoNotOptimize(TableView(&rows, {600, 560}).RowAt(0));
}
BENCHMARK(OpenTable)->Unit(benchmark::kMicrosecond);

void ScrollTableThrough(benchmark::State& state) {
    Rows rows;
    TableView table(&rows, {600, 560});
    for (auto _ : state)
        for (int i = 0; i < kRows; ++i) table.SetOffset({0, table.MinOffset().y + i * 80});
}
BENCHMARK(ScrollTableThrough)->Unit(benchmark::kMicrosecond);

void MakeAllRows(benchmark::State& state) {
    for (auto _ : state) {
        // Nothing is reused here: each pass reads the layout 500 times, and the view takes its
        // rows with it at the end.
        ScrollView view({600, 560});
        for (int i = 0; i < kRows; ++i) Fill(*view.Add(MakeRow()), i);
    }
}
BENCHMARK(MakeAllRows)->Unit(benchmark::kMicrosecond);

}  // namespace
