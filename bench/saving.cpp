// A moment with a large file, compared with writing the same bytes: the main thread (the column CPU) may take a millisecond more.
#include "engine/storage/Files.h"
#include "engine/storage/Json.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SaveFile.h"
#include "engine/storage/Storage.h"
#include <benchmark/benchmark.h>

using namespace Engine;

namespace
{
struct Shelf
{
    int32_t product = 7, quantity = 4;
    ENGINE_FIELDS(product, quantity)
};

struct Rack
{
    glm::vec3 position{1.25f, 0, 7.5f};
    std::vector<Shelf> shelves = std::vector<Shelf>(4);
    ENGINE_FIELDS(position, shelves)
};

// 300 racks with four shelves each, so 1200 shelves, all with the default values above.
const std::vector<Rack> kLayout(300);
const std::filesystem::path kFolder = std::filesystem::temp_directory_path() / "marrowby-bench-saving";

// The yardstick for SaveAMoment. The text is made once before the loop, so that only replacing the
// file is timed.
void WriteTheBytes(benchmark::State& state)
{
    const std::string bytes = ToJsonText(kLayout);
    for (auto _ : state) ReplaceFile(kFolder / "rack.json", bytes);
    state.counters["bytes"] = double(bytes.size());
    std::filesystem::remove_all(kFolder);
}
BENCHMARK(WriteTheBytes)->Unit(benchmark::kMicrosecond)->Iterations(200);

void SaveAMoment(benchmark::State& state)
{
    Storage::Open(kFolder);
    // The snapshot owns a copy of the layout and turns it into JSON only when it is called, so the
    // copying and the conversion can happen at different moments.
    SaveFile::Source file("rack.json", []() -> SaveFile::Snapshot { return [layout = kLayout] { return ToJsonText(layout); }; });
    int cash = 0;
    for (auto _ : state)
    {
        Preferences::SetInt("cash", ++cash);
        // Each round changes one preference and marks the file, so that no commit finds nothing to
        // do.
        file.MarkChanged();
        Storage::Commit();
    }
    Storage::OpenInMemory();
    std::filesystem::remove_all(kFolder);
}
BENCHMARK(SaveAMoment)->Unit(benchmark::kMicrosecond)->Iterations(200);
}

BENCHMARK_MAIN();
