// Reading every table, as the first launch does, against counting the lines of the same bytes.
#include <benchmark/benchmark.h>

#include "AllTables.h"
#include "TableFile.h"

static void ReadAllTables(benchmark::State& state) {
    for (auto _ : state)
        ForEachTable([]<class T>(std::string_view, const T&) {
            // The table handed in is not used, only its type. A new object makes T's constructor
            // run in each pass, and deriving from T works even where that constructor is
            // protected.
            struct Fresh : T {};
            benchmark::DoNotOptimize(Fresh().size());
        });
}
BENCHMARK(ReadAllTables)->Unit(benchmark::kMillisecond);

static void CountAllLines(benchmark::State& state) {
    // The count goes to DoNotOptimize, or the compiler could drop the loop whose time is wanted.
    for (auto _ : state)
        for (const TableFile::Entry& file : TableFile::All())
            benchmark::DoNotOptimize(std::count(file.begin, file.end, '\n'));
}
BENCHMARK(CountAllLines)->Unit(benchmark::kMillisecond);

static void FindConstant(benchmark::State& state) {
    for (auto _ : state) {
        // Instance() and the search by name both stand inside the loop, so both are timed.
        float value = constvalueConfigMgr::Instance()["World.JumpTimeMax"].value;
        benchmark::DoNotOptimize(value);
    }
}
BENCHMARK(FindConstant);
