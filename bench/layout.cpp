// A store of 300 racks with 5,000 units: what saving it and starting with it cost. And what a hundred falling boxes cost.
// Times are those of the main thread's processor, because others may use the machine.
#include "backend/Window.h"
#include "backend/picture/SceneRenderer.h"
#include "engine/Application.h"
#include "engine/storage/Files.h"
#include "engine/storage/Storage.h"
#include "engine/visual/Screen.h"
#include "game/foundation/SplashScreenManager.h"
#include "game/foundation/Static.h"
#include "game/scene/GameScene.h"
#include "game/scene/Places.h"
#include "game/store_world/BoxDataManager.h"
#include "game/store_world/RackFile.h"
#include "game/store_world/ShopAssetManager.h"
#include <algorithm>
#include <cstdio>
#include <ctime>
#include <epoxy/gl.h>
#include <numeric>

using namespace Marrowby;
using Engine::Application;

namespace
{
constexpr double kFrame = 1000 / 60.0; // milliseconds, like all times here
const std::filesystem::path kFolder = std::filesystem::temp_directory_path() / "marrowby-bench-layout";

template <class F> double TimeOf(F&& work)
{
    const auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1e6; };
    const double before = now();
    work();
    return now() - before;
}

template <class F> double MeanOf(int count, F&& work)
{
    return TimeOf([&] { for (int i = 0; i < count; ++i) work(); }) / count;
}

RackData FullStore()
{
    constexpr int kRacks = 300, kInARow = 30, kUnits = 5000, kShelves = 3;
    constexpr ItemType kGoods[] = {ItemType::Bread, ItemType::Sugar, ItemType::Flour, ItemType::Tea_Black, ItemType::Oil};
    RackData layout;
    for (int i = 0; i < kRacks; ++i)
    {
        ObjectData rack{.position = {Places::kSalesFloor.left + 0.8f + 1.22f * float(i % kInARow), 0, 8.8f + 0.95f * float(i / kInARow)},
                        .rackType = RackType::DryRack};
        for (int shelf = i * kShelves; shelf < (i + 1) * kShelves; ++shelf)
        {
            const int units = kUnits * (shelf + 1) / (kRacks * kShelves) - kUnits * shelf / (kRacks * kShelves);
            rack.leftShelves.push_back({.itemType = int32_t(kGoods[size_t(shelf) % std::size(kGoods)]), .quantity = units});
        }
        layout.objectDatas.push_back(std::move(rack));
    }
    return layout;
}

/// The game in a window, started with that layout.
struct Game
{
    explicit Game(const RackData& layout)
    {
        Engine::SaveFile::Write("rack.json", WriteRackFile(layout));
        Engine::Screen::SetSize(window.Pixels());
        Engine::World::Current().LoadScene(BuildGameScene);
        // As in the game's loop, a frame lasts as long as its work takes, but no less than a turn of the screen.
        for (double frame = kFrame; Engine::Interface::Current().HidesStore() || SplashScreenManager::isLoading; untilShown += frame)
        {
            frame = std::max(kFrame, TimeOf([&] {
                app.Frame(frame / 1000);
                Engine::Workers::Finish();
                scene.GetReady(0.006); }));
        }
        untilShown += TimeOf([&] {
            scene.Draw(window.Pixels());
            glFinish(); });
    }

    struct Saves
    {
        Saves()
        {
            ResetStatics();
            Engine::Storage::Open(kFolder);
        }
        ~Saves()
        {
            Engine::Storage::OpenInMemory();
            std::filesystem::remove_all(kFolder);
        }
    } saves;
    Application app;
    Backend::Window window{{1280, 720}};
    Backend::SceneRenderer scene;
    double untilShown = 0;
};

void MeasureSaving()
{
    constexpr int kTimes = 100;
    ShopAssetManager& layout = ShopAssetManager::Get();
    const std::string bytes = layout.GetDataJsonStringToSave();
    const double writing = MeanOf(kTimes, [&] { Engine::ReplaceFile(kFolder / "plain.json", bytes); });
    const double saving = MeanOf(kTimes, [&] {
        layout.SaveDataToLocal();
        Engine::Storage::Commit(); });
    std::printf("saving %d racks with %d units: %.2f ms; writing the same %zu bytes: %.2f ms (wanted: at most 1 more)\n",
                layout.GetRackCount(), layout.GetItemCountOnProductionRacks(), saving, bytes.size(), writing);
}

void MeasureTumbling()
{
    constexpr int kBoxes = 100, kFrames = 360;
    Application& app = Application::Current();
    app.Advance(3);
    const size_t points = BoxDataManager::Get().SpawnPoints.size();
    for (size_t i = 0; i < points; ++i) BoxDataManager::Get().SpawnProductBox(ItemType(3 + i), kBoxes / int(points), -1);
    std::vector<double> frames;
    for (int i = 0; i < kFrames; ++i) frames.push_back(TimeOf([&] { app.Frame(kFrame / 1000); }));
    const auto longest = std::ranges::max_element(frames);
    std::printf("%zu boxes tumbling: %.2f ms a frame; the longest, number %td, %.2f ms (wanted: under 4)\n",
                BoxDataManager::Get().boxesWeHave().size(), std::reduce(frames.begin(), frames.end()) / kFrames,
                longest - frames.begin() + 1, *longest);
}
}

int main()
{
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Game{RackData{}}; // the first start also loads the fonts and the driver

    double empty = 0;
    {
        const Game game(RackData{});
        empty = game.untilShown;
        MeasureTumbling();
    }
    const Game game(FullStore());
    std::printf("on the screen after %.0f ms; an empty store after %.0f ms (wanted: at most 500 more)\n", game.untilShown, empty);
    MeasureSaving();
}
