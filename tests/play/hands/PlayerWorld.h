/*
 * Builds the managers, a canvas and the player into one scene, then hands that scene to the
 * current world. The raw pointers are taken while the scene is still held here. They stay valid
 * because the move passes on ownership, not the objects. A frame of zero length runs before the
 * controls are switched on.
 */
#pragma once
#include "engine/Application.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/hands/FirstPersonInputs.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/play/hands/player_scene.h"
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
