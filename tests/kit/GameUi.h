/*
 * Sets up the managers and the canvases as one scene and runs it, so that tests can work the
 * interface by itself. Begin comes first: until then the pointers are null and the canvases are
 * empty.
 */
#pragma once
#include "engine/Application.h"
#include "game/foundation/StaticDataManager.h"
#include "game/guide/FirstDay.h"
#include "game/kit/SplashScreenManager.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/scene/game_ui_scene.h"
#include "game/store/ShopManager.h"
#include "tests/world/Managers.h"

namespace Marrowby
{
/// The game's state and interface without a store around them.
struct GameUi
{
    Engine::Application app;
    GameCanvases canvases{};
    UIManager* hub = nullptr;
    ShopManager* shop = nullptr;

    /// Builds the scene and lets it run; the splash closes after 2 s.
    void Begin(double seconds = 2.1)
    {
        FirstDay::MarkAsDone();
        Engine::Tree scene = BuildManagers();
        canvases = AddGameUi(*scene);
        StaticDataManager::rackDataLoaded = StaticDataManager::boxDataLoaded = StaticDataManager::shopDatalLoaded = true;
        // Shortened while the scene is still in hand; attaching moves it away, and then it starts
        // to run.
        scene->GetInChildren<SplashScreenManager>(true)->splashTime = 1;
        Engine::World::Current().Attach(std::move(scene));
        // Fetched after the scene is in the world, where these managers live.
        hub = &UIManager::Get();
        shop = &ShopManager::Get();
        app.Advance(seconds);
    }
    static bool CanInteract() { return InteractionSystem::Get().CanInteract(); }
};
}
