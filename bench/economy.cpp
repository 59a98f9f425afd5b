// A save of the whole economy, compared with writing and renaming the same bytes: it may take a millisecond more.
#include "engine/core/Log.h"
#include "engine/storage/ObjectGraph.h"
#include "engine/storage/Storage.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/foundation/saves/MSPPlayerData.h"
#include "game/foundation/saves/NpsPlayerData.h"
#include "tests/economy/Economy.h"
#include <benchmark/benchmark.h>

using namespace Marrowby;

namespace
{
/// The economy of a player who has everything, with a staff of thirty.
struct FullEconomy : Economy
{
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "marrowby-bench-economy";

    FullEconomy()
    {
        Engine::Log::SetPrinted(Engine::LogLevel::Error);
        Begin();
        Engine::Storage::Open(folder);
        ShopDataSO& records = economy->mainShopDataSo;
        const EmployeePlayerData employee{.name = "Somebody"};
        // Each of the thirty gets a record of its own, copied from the same employee, rather than
        // thirty pointers to one.
        for (int i = 0; i < 30; ++i) records.employeesPlayerData.push_back(std::make_shared<EmployeePlayerData>(employee));
        records.npsPlayerData = std::make_shared<NpsPlayerData>(NpsPlayerData{.questionsInfo = {{.answers = {1, 2}}, {.answers = {3}}}});
        records.mspPlayerData = std::make_shared<MSPPlayerData>(MSPPlayerData{.freeClaimed = std::vector<bool>(30)});
    }
    ~FullEconomy()
    {
        // Storage leaves the folder before it is deleted, so that it no longer works on files that
        // are going away.
        Engine::Storage::OpenInMemory();
        std::filesystem::remove_all(folder);
    }
};

void WriteAndRename(benchmark::State& state)
{
    FullEconomy full;
    // The bytes are made once, outside the loop. This benchmark thus has only the writing, and
    // what SaveEconomy takes beyond it is the cost of gathering and encoding the economy.
    const std::string file = Engine::WriteObjectGraph(full.economy->GetShopDataToSave());
    for (auto _ : state)
    {
        Engine::SaveFile::Write("shop.dat", file);
        Engine::Storage::Commit();
    }
    state.counters["bytes"] = double(file.size());
}
BENCHMARK(WriteAndRename)->Unit(benchmark::kMicrosecond);

void SaveEconomy(benchmark::State& state)
{
    FullEconomy full;
    for (auto _ : state)
    {
        full.economy->SaveData();
        // Commit is in the timed loop of both benchmarks, so it cancels out when they are
        // compared.
        Engine::Storage::Commit();
    }
    // A SaveData that wrote nothing would look wonderfully fast. The file can't be left from the
    // other benchmark, whose FullEconomy removed the folder.
    if (!Engine::SaveFile::Exists("shop.dat")) state.SkipWithError("nothing was saved");
}
BENCHMARK(SaveEconomy)->Unit(benchmark::kMicrosecond);
}

BENCHMARK_MAIN();
