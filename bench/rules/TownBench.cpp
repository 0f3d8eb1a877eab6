// Saving and loading a full town against the store doing the same with the same bytes, and a year of the town's ticks.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "Clock.h"
#include "DataManager.h"
#include "NewGame.h"
#include "Store.h"
#include "UserData.h"

namespace {

constexpr int kHeroes = 200;

// A town with everything it can hold, in a store on the disk; heroes are texts of the length that theirs will have.
struct FullTown {
    FullTown() {
        Store::Open(path);
        Clock::Set(1700000000);
        town.Clear(false);
        town.Load();
        InitGame();
        for (int building : {1, 5, 9, 21}) town.buildingLogs[building].assign(50, "10|c2&h1230|i11110|500");
        for (int key = 111101; key < 111400; ++key)
            town.shop[key % 40].push_back(std::make_shared<shopItemInfo>(shopItemInfo{key % 40, key, 1700000000, 500}));
        for (int i = 0; i < kHeroes; ++i) heroes.emplace_back("hero" + std::to_string(i), std::string(1500, '7'));
        Save();
        for (const char* key : {"base", "build", "bag", "shop", "log", "craft", "archievementIds", "dateInfo"})
            sections.emplace_back(key, Store::GetText(key));
    }
    ~FullTown() {
        Store::Open("");
        std::filesystem::remove(path);
    }
    void Save() {
        const Store::Batch batch;
        town.Save(true);
        for (const auto& [key, text] : heroes) UserData::SetStringValue(key.c_str(), text, true);
    }

    const std::string path = (std::filesystem::temp_directory_path() / "town_bench.db").string();
    DataManager& town = *DataManager::Instance();
    std::vector<std::pair<std::string, std::string>> heroes, sections;
};

void SaveTown(benchmark::State& state) {
    FullTown full;
    for (auto _ : state) full.Save();
}
BENCHMARK(SaveTown)->Unit(benchmark::kMillisecond);

void StoreTheSameBytes(benchmark::State& state) {
    FullTown full;
    for (auto _ : state) {
        const Store::Batch batch;
        for (const auto* texts : {&full.heroes, &full.sections})
            for (const auto& [key, text] : *texts) Store::SetText(key, text);
    }
}
BENCHMARK(StoreTheSameBytes)->Unit(benchmark::kMillisecond);

void LoadTown(benchmark::State& state) {
    FullTown full;
    for (auto _ : state) {
        full.town.Clear(false);
        full.town.Load();
    }
}
BENCHMARK(LoadTown)->Unit(benchmark::kMillisecond);

void YearOfTicks(benchmark::State& state) {
    FullTown full;
    full.town.calendar.Start();
    for (auto _ : state)
        for (int second = 0; second < 48 * 900; ++second) full.town.Update(1);
}
BENCHMARK(YearOfTicks)->Unit(benchmark::kMillisecond);

}  // namespace
