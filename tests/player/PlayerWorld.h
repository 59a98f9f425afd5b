/*
 * A test fixture that builds the managers' scene with a controls panel, a canvas and the player,
 * hands it to the current world, runs one frame and then switches the controls on.
 */
#pragma once
#include "engine/Application.h"
#include "game/game_ui/ControlsPanelManager.h"
#include "game/game_ui/UIManager.h"
#include "game/player/FirstPersonInputs.h"
#include "game/player/InteractionSystem.h"
#include "game/player/player_scene.h"
#include "tests/world/Managers.h"

namespace Marrowby
{
/// The player with the controls switched on, on no ground yet.
struct PlayerWorld : testing::Test
{
    PlayerWorld()
    {
        Engine::Tree scene = BuildManagers();
        hub = scene->GetInChildren<InteractionSystem>();
        panel = scene->Add<ControlsPanelManager>();
        canvas = scene->Attach(std::make_unique<Engine::Canvas>());
        AddPlayer(*scene, *canvas);
        player = scene->FindChild("Player");
        inputs = player->Get<FirstPersonInputs>();
        // The move gives the tree to the world, so hub, panel, canvas, player and inputs are
        // fetched before it and own nothing.
        Engine::World::Current().Attach(std::move(scene));
        app.Frame(0);
        panel->ControlsStatusChange(true);
    }

    static constexpr double kFrame = 1 / 60.0;
    Engine::Application app;
    Engine::Input& input = Engine::Input::Current();
    InteractionSystem* hub;
    ControlsPanelManager* panel;
    Engine::Canvas* canvas;
    Engine::Object* player;
    FirstPersonInputs* inputs;
};
}
