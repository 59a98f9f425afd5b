/*
 * Puts the yard's attractions into the scene and gives arcade machines their games. AddPlayCorners
 * hangs the shutters on parts that the scene already has, then gathers hoop, ball and booth
 * machines under one new object. AddArcadeGame stands apart from that: it maps a machine type to
 * the component that runs its game on a given screen.
 */
#include "game/arcade/arcade_scene.h"
#include "engine/objects/Template.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/arcade/balloons/LovePopArcade.h"
#include "game/arcade/flyers/FlappyPlaneArcade.h"
#include "game/arcade/flyers/SantaFlightArcade.h"
#include "game/arcade/snake/ZodiacSnakeArcade.h"
#include "game/arcade/yard/Basketball.h"
#include "game/arcade/yard/CornerShutter.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/models/arcade/HoopModel.h"
#include "game/models/street/PlayYard.h"
#include "game/models/street/StoreParts.h"

namespace Marrowby
{
namespace
{
void AddHoopAndBall(Engine::Object& corners)
{
    using namespace HoopPlaces;
    constexpr float kGrip = 0.3f; // metres around the ball in which the aim finds it: it rarely lies still
    // Subtracting the rim's own offset puts the rim, not the hoop's origin, over the chosen spot.
    // The hoop is placed first because the ball is given a reference to it.
    Engine::Object* hoop = Place(corners, BuildHoop(), PlayYard::kBelowRim - glm::vec3(0, 0, kRim.z));
    Engine::Tree ball = BuildBasketball();
    ball->SetLayer(Engine::kLayerInteraction);
    ball->Add<Engine::SphereCollider>(kBallRadius);
    // A trigger, so the wider sphere can be found by the aim without making the ball bounce as if
    // it were larger.
    ball->Add<Engine::SphereCollider>(kGrip)->SetTrigger(true);
    ball->Add<Engine::RigidBody>(kBallMass)->SetBounce(kBallBounce);
    ball->Add<Engine::Outline>();
    ball->Add<Basketball>(*hoop);
    // Raised by its radius, so that the ball starts on the ground and not half sunk into it.
    Place(corners, std::move(ball), PlayYard::kBallPlace + glm::vec3(0, kBallRadius, 0));
}

/// They belong to the booth, not to the player's layout.
void AddBoothMachines(Engine::Object& corners)
{
    using PlayYard::kBooth;
    for (const auto& [type, x] : {std::pair(ArcadeMachineType::ZodiacSnake, 0.8f), {ArcadeMachineType::SantaFlight, -0.8f}})
    {
        // The type is part of the template's name, so a type listed here needs a template
        // registered under the matching name.
        Engine::Tree machine = Engine::Template::Named(fmt::format("ArcadeMachine_{}", type)).Build();
        machine->Get<ArcadeMachineAsset>()->isPickable = false;
        Place(corners, std::move(machine), {kBooth.Centre().x + x, 0, kBooth.front + 0.85f});
    }
}
}

void AddPlayCorners(Engine::Object& scene)
{
    // StoreParts must already be on the scene, since it is dereferenced without a check.
    const StoreParts& parts = *scene.Get<StoreParts>();
    parts.basketBallShutter->Add<CornerShutter>(*parts.basketBallDoors, LocalizationType::CourtOpened);
    parts.arcadeShutter->Add<CornerShutter>(*parts.arcadeDoors, LocalizationType::ArcadeOpened);
    Engine::Object* corners = scene.AddChild("Corners for play");
    AddHoopAndBall(*corners);
    AddBoothMachines(*corners);
}

// The screen owns the new component; the caller gets a plain pointer. A type without a case ends
// in the exception.
ArcadeGame* AddArcadeGame(Engine::Object& screen, ArcadeMachineType type)
{
    switch (type)
    {
    case ArcadeMachineType::SantaFlight: return screen.Add<SantaFlightArcade>();
    case ArcadeMachineType::FlappyPlane: return screen.Add<FlappyPlaneArcade>();
    case ArcadeMachineType::ZodiacSnake: return screen.Add<ZodiacSnakeArcade>();
    case ArcadeMachineType::LovePop: return screen.Add<LovePopArcade>();
    }
    throw std::out_of_range("type");
}
}
