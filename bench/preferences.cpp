#include "engine/storage/Preferences.h"
#include "engine/storage/Storage.h"
#include <benchmark/benchmark.h>
#include <unordered_map>

using namespace Engine;

namespace
{
constexpr int kKeys = 600; // about as many as a long game has

std::string Key(int i) { return "LevelProductUpgrade" + std::to_string(i * 7919 % kKeys); }

void PlainMap(benchmark::State& state)
{
    std::unordered_map<std::string, int> map;
    for (int i = 0; i < kKeys; ++i) map[Key(i)] = i;
    const std::string key = Key(5);
    for (auto _ : state) benchmark::DoNotOptimize(map.find(key)->second);
}
BENCHMARK(PlainMap);

void ReadInt(benchmark::State& state)
{
    Storage::OpenInMemory();
    for (int i = 0; i < kKeys; ++i) Preferences::SetInt(Key(i), i);
    const std::string key = Key(5);
    for (auto _ : state) benchmark::DoNotOptimize(Preferences::GetInt(key));
}
BENCHMARK(ReadInt);

/// A moment in which that many keys have changed. The frame pays what the column CPU says; the rest is waiting for the disk.
void SaveKeys(benchmark::State& state)
{
    const auto folder = std::filesystem::temp_directory_path() / "marrowby-bench";
    Storage::Open(folder);
    for (int i = 0; i < kKeys; ++i) Preferences::SetInt(Key(i), i);
    Storage::Commit();
    int value = 0;
    for (auto _ : state)
    {
        ++value;
        for (int i = 0; i < state.range(0); ++i) Preferences::SetInt(Key(i), value);
        Storage::Commit();
    }
    Storage::OpenInMemory();
    std::filesystem::remove_all(folder);
}
BENCHMARK(SaveKeys)->Arg(0)->Arg(1)->Arg(200)->UseRealTime();
}

BENCHMARK_MAIN();
