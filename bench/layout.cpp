// A store of 300 racks with 5,000 units: what it costs to start with it, draw it and save it. And a hundred falling boxes.
// Given the folder of a played store, it draws that one instead of the large one, with as many people as the new store.
// Times are the main thread's processor time, because others may use the machine.
#include "backend/Memory.h"
#include "backend/Window.h"
#include "backend/picture/SceneRenderer.h"
#include "backend/ui/InterfaceRenderer.h"
#include "bench/Gauges.h"
#include "bench/GrownStore.h"
#include "engine/Application.h"
#include "engine/storage/Files.h"
#include "engine/storage/Storage.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Screen.h"
#include "game/customers/CustomerAIManager.h"
#include "game/foundation/Static.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/types/Places.h"
#include "game/guide/FirstDay.h"
#include "game/kit/SplashScreenManager.h"
#include "game/scene/GameScene.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include <algorithm>
#include <cstdio>
#include <epoxy/gl.h>
#include <numeric>

using namespace Marrowby;
using Engine::Application;

namespace
{
constexpr double kFrame = 1000 / 60.0; // milliseconds, like all times here
const std::filesystem::path kFolder = std::filesystem::temp_directory_path() / "marrowby-bench-layout";

template <class F> double MeanOf(int count, F&& work)
{
    return TimeOf([&] { for (int i = 0; i < count; ++i) work(); }) / count;
}

/// The game in a window, started with that layout, or with the saves of a folder.
struct Game
{
    explicit Game(const std::optional<RackData>& layout = std::nullopt, const std::filesystem::path& played = {}) : saves(played)
    {
        if (layout) Engine::SaveFile::Write("rack.json", WriteRackFile(*layout));
        Engine::Screen::SetSize(window.Pixels());
        FirstDay::MarkAsDone();
        Engine::World::Current().LoadScene(BuildGameScene);
        // As in the game's loop, a frame lasts as long as its work takes, but at least as long as the screen shows it.
        for (double frame = kFrame; Engine::Interface::Current().HidesStore() || SplashScreenManager::isLoading; untilShown += frame)
        {
            frame = std::max(kFrame, TimeOf([&] {
                app.Frame(frame / 1000);
                Engine::Workers::Finish();
                scene.GetReady(window.Pixels(), 0.006); }));
        }
        untilShown += TimeOf([&] {
            scene.Draw(window.Pixels());
            glFinish(); });
    }

    struct Saves
    {
        explicit Saves(const std::filesystem::path& played)
        {
            ResetStatics();
            if (!played.empty()) std::filesystem::copy(played, kFolder, std::filesystem::copy_options::recursive);
            std::filesystem::remove(kFolder / "customerNew.json"); // they are sent in later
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
    Backend::InterfaceRenderer interface;
    double untilShown = 0;
};

struct View { const char* name; glm::vec3 eye, euler; };
constexpr View kViews[] = {{"from the street", {0, 1.6f, 0}, {-5, 0, 0}}, {"from the door", {-0.2f, 1.6f, 8.3f}, {8, 0, 0}},
                           {"from the till", {2.7f, 1.8f, 11.6f}, {19, -90, 0}}, {"along the front", {9.5f, 1.6f, 8.7f}, {5, -70, 0}}};

/// Whole frames from each view: logic, store and interface, with that many people in the store.
std::vector<double> MeasureFrames(Game& game, int people)
{
    constexpr int kSettling = 10, kFrames = 20;
    for (int i = 0; i < people; ++i)
    {
        CustomerAIManager::Get().SpawnCustomer(CustomerStateType::EnteringShop, {.skinIndex = i % 18}, Places::kShopFront);
        game.app.Advance(0.5);
    }
    game.app.Advance(10); // the last ones leave the doorway
    Engine::Object* eye = Engine::World::Current().Create("View");
    eye->Add<Engine::Camera>()->GoLive();
    const auto frame = [&] {
        game.app.Frame(kFrame / 1000);
        game.scene.Draw(game.window.Pixels());
        game.interface.Prepare(game.window.Pixels().x, game.window.Pixels().y);
        game.interface.Draw();
        glFinish(); };
    std::vector<double> times;
    for (const View& view : kViews)
    {
        eye->SetPose(view.eye, Engine::FromEuler(view.euler));
        MeanOf(kSettling, frame);
        times.push_back(MeanOf(kFrames, frame));
        if (const char* prefix = std::getenv("PICTURES")) game.window.SavePicture(fmt::format("{}{}-{}.png", prefix, people, times.size()));
    }
    return times;
}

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

void PrintFrames(const std::vector<double>& frames, const std::vector<double>& newFrames, double wanted)
{
    for (size_t i = 0; i < frames.size(); ++i)
        std::printf("a frame %s: %.0f ms, %.2f times that of a new store (wanted: at most %.1f)\n", kViews[i].name, frames[i],
                    frames[i] / newFrames[i], wanted);
}
}

int main(int count, char** arguments)
{
    setenv("LP_NUM_THREADS", "0", 1); // software GL draws on this thread
    Backend::SetUpMemory();
    Engine::Log::SetPrinted(Engine::LogLevel::Error);
    Game{}; // the first start also loads the fonts and the driver

    constexpr int kFewPeople = 4;
    double newStart = 0;
    std::vector<double> newFrames;
    {
        Game game;
        newStart = game.untilShown;
        ShopAssetManager::Get().FillRackProduction(ItemType::None, false);
        newFrames = MeasureFrames(game, kFewPeople);
        if (count < 2) MeasureTumbling();
    }
    if (count > 1)
    {
        Game game(std::nullopt, arguments[1]);
        return PrintFrames(MeasureFrames(game, kFewPeople), newFrames, 1.5), 0;
    }
    Game game(GrownStore::Layout());
    std::printf("on the screen after %.0f ms; a new store after %.0f ms (wanted: at most 500 more)\n", game.untilShown, newStart);
    MeasureSaving();
    GrownStore::OpenAllRooms();
    PrintFrames(MeasureFrames(game, 40), newFrames, 2);
}
