// Saving and loading a full town against the store doing the same with the same bytes, and a year of the town's ticks.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "Clock.h"
#include "DataManager.h"
#include "EntityManager.h"
#include "NewGame.h"
#include "Store.h"

namespace {

constexpr int kHeroes = 200;

// A town with everything it can hold, in a store on the disk.
struct FullTown {
    // The members below have their initial values before this body runs, so the path, the town and
    // the first eight keys can be used here.
    FullTown() {
        Store::Open(path);
        Clock::Set(1700000000);
        town.Clear(false);
        town.Load();
        InitGame();
        for (int building : {1, 5, 9, 21}) town.buildingLogs[building].assign(50, "10|c2&h1230|i11110|500");
        // Spreads 299 goods over 40 shelves by remainder: 111101 goes to shelf 21, and each shelf
        // gets seven or eight.
        for (int key = 111101; key < 111400; ++key)
            town.shop[key % 40].push_back(std::make_shared<shopItemInfo>(shopItemInfo{key % 40, key, 1700000000, 500}));
        InitHero(kHeroes, kHeroes, 30, false);
        for (Hero* hero : EntityManager::Instance()->Heroes()) {
            for (int material = 101; material < 120; ++material) hero->bag[material] = 30;
            for (int slot = 0; slot < 6; ++slot) hero->equipment[slot] = 111103;
            // Each hero has a text of its own in the store, beside the eight of the town.
            keys.push_back("hero" + std::to_string(hero->id));
        }
        // Must come before the texts are read back. From here on texts[i] is what was saved under
        // keys[i], which StoreTheSameBytes() relies on.
        town.Save(true);
        for (const std::string& key : keys) texts.push_back(Store::GetText(key));
    }
    // The store moves off the file first, then the file goes.
    ~FullTown() {
        Store::Open("");
        std::filesystem::remove(path);
    }
    const std::string path = (std::filesystem::temp_directory_path() / "town_bench.db").string();
    DataManager& town = *DataManager::Instance();
    std::vector<std::string> keys{"base", "build", "bag", "shop", "log", "craft", "archievementIds", "dateInfo"}, texts;
};

void SaveTown(benchmark::State& state) {
    FullTown full;
    for (auto _ : state) full.town.Save(true);
}
BENCHMARK(SaveTown)->Unit(benchmark::kMillisecond);

void StoreTheSameBytes(benchmark::State& state) {
    FullTown full;
    for (auto _ : state) {
        // Ends with each iteration, so closing the batch is part of the measured time.
        const Store::Batch batch;
        for (std::size_t i = 0; i < full.keys.size(); ++i) Store::SetText(full.keys[i], full.texts[i]);
    }
}
BENCHMARK(StoreTheSameBytes)->Unit(benchmark::kMillisecond);

void LoadTown(benchmark::State& state) {
    FullTown full;
    for (auto _ : state) {
        // Clearing is timed together with the loading.
        full.town.Clear(false);
        full.town.Load();
    }
}
BENCHMARK(LoadTown)->Unit(benchmark::kMillisecond);

void YearOfTicks(benchmark::State& state) {
    FullTown full;
    full.town.calendar.Start();
    // An iteration is 43200 updates of one second each. The town isn't reset in between: the next
    // iteration goes on where the last one stopped.
    for (auto _ : state)
        for (int second = 0; second < 48 * 900; ++second) full.town.Update(1);
}
BENCHMARK(YearOfTicks)->Unit(benchmark::kMillisecond);

}  // namespace
