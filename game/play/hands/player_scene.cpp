#include "game/play/hands/player_scene.h"
#include "engine/camera/CameraBrain.h"
#include "engine/ui/Parts.h"
#include "engine/visual/Camera.h"
#include "engine/walking/PersonalSpace.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/DeedFace.h"
#include "game/kit/OverlayFade.h"
#include "game/kit/hands/CharacterPush.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/FirstPersonInputs.h"
#include "game/kit/hands/PlayerInput.h"
#include "game/kit/hands/UIVirtualLookTouchZone.h"
#include "game/kit/hands/UIVirtualTouchZone.h"
#include "game/kit/hands/VirtualControlsInput.h"
#include "game/play/ActionPanelManager.h"
#include "game/play/hands/PlayerInteractionController.h"
#include "game/play/hands/UIVirtualActionButton.h"
#include "game/store/ShopManager.h"
#include "game/store/boxes/CarryingHands.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"
#include "game/store/boxes/StackDisplay.h"
#include "game/store/trolley/TrolleyTemplates.h"

namespace Marrowby
{
namespace
{
constexpr float kEyeHeight = 1.68f; // customers are smaller: shelves and signs are seen over their heads
constexpr int kPlayerCamera = 10;    // scripted cameras are raised to 15
constexpr float kLookScale = 0.05f;  // a finger across half the screen turns right round
constexpr float kStickBase = 300, kStickKnob = 130, kStickRange = 110, kStickArea = 800;
constexpr glm::vec2 kStickRest{-150, -290}; // as low as the hand on the other side: there are icons above it
constexpr float kActionButton = 172, kVerbWidth = 132; // below the hand the circle is narrower

/// A round piece that lets fingers through to the area below it.
Engine::Node Disc(float size, Engine::Surface look)
{
    auto disc = std::make_unique<Engine::Widget>(Engine::Arrangement{.flow = Engine::Flow::Overlay, .width = size, .height = size}, look);
    disc->SetCatchesTouches(false);
    return disc;
}

/// The body, with its inputs, its controller and the first-person view. Its origin is at the feet.
Engine::Tree BuildPlayer()
{
    auto player = std::make_unique<Engine::Object>("Player");
    player->SetLayer(Engine::kLayerPlayer);
    player->Add<Engine::CharacterMover>(0.3f, 1.7f);
    player->Add<CharacterPush>()->pushStrength = 2.2f; // a box gives way; it doesn't skid off
    player->Add<Engine::PersonalSpace>(0.5f)->isFirm = true; // people keep a greater distance from the eyes than from each other
    player->Add<FirstPersonInputs>();
    player->Add<PlayerInput>();
    player->Add<PlayerBoxHoldingStack>();
    auto* controller = player->Add<FirstPersonController>();
    auto* interaction = player->Add<PlayerInteractionController>(); // last, so that what is held follows the view of the same frame

    Engine::Object* pivot = player->AddChild("Camera pivot");
    pivot->SetLocalPosition({0, kEyeHeight, 0});
    pivot->Add<Engine::VirtualCamera>(kPlayerCamera);
    controller->CameraTarget = pivot;

    controller->levitateHolder = player->AddChild("Levitating things");
    controller->levitateHolder->SetLocalPosition({0, kEyeHeight, 2});

    const auto holder = [](Engine::Object* parent, std::string name, const glm::vec3& place) {
        Engine::Object* object = parent->AddChild(std::move(name));
        object->SetLocalPosition(place);
        return object; };
    interaction->boxHolder = pivot->AddChild("Hands");
    interaction->boxHolder->Add<CarryingHands>();
    interaction->litterHolder = holder(pivot, "Litter", {0.24f, -0.3f, 0.6f});
    interaction->litterBagHolder = holder(pivot, "Litter tool", {0, 0, 0});
    interaction->mopHolder = holder(player.get(), "Mop", {0.2f, 0, 1.3f});
    interaction->assetBuildHolder = holder(player.get(), "Things on the floor", {0, 0, 5});
    interaction->levitateBuildHolder = controller->levitateHolder;
    return player;
}

/// What sees the scene: it follows the virtual camera with the highest priority.
Engine::Tree BuildMainCamera()
{
    auto camera = std::make_unique<Engine::Object>("Main camera");
    camera->Add<Engine::Camera>();
    camera->Add<Engine::CameraBrain>();
    return camera;
}

/// The whole screen is for looking around, its left part for walking.
Engine::Node MoveAndLookControls()
{
    using namespace Engine;
    Node controls = Overlay{.width = kFill, .height = kFill};
    auto* inputs = controls->Add<VirtualControlsInput>();

    auto* lookArea = controls->Attach(std::make_unique<TouchArea>());
    lookArea->name = "Look area";
    auto* look = lookArea->Add<UIVirtualLookTouchZone>();
    look->invertYOutputValue = true; // in the inputs, a positive y looks down
    look->magnitudeMultiplier = kLookScale;
    look->touchZoneOutputEvent.Add(inputs, &VirtualControlsInput::VirtualLookInput);

    const Arrangement leftPart{.flow = Flow::Overlay, .width = kStickArea, .height = kFill, .anchor = {0, 0}};
    auto* moveArea = controls->Attach(std::make_unique<TouchArea>(leftPart));
    moveArea->name = "Move area";
    auto* move = moveArea->Add<UIVirtualTouchZone>();
    move->joystickRange = kStickRange;
    move->touchZoneOutputEvent.Add(inputs, &VirtualControlsInput::VirtualMoveInput);
    move->handleRect = moveArea->Put(At{kMiddle, kStickRest}(Disc(kStickBase, Surface::Stick)));
    move->handleRectChild = move->handleRect->Put(Disc(kStickKnob, Surface::Round));
    return controls;
}

/// Also pressed by the left mouse button while the mouse is locked.
Engine::Node ActionButton()
{
    using namespace Engine;
    auto area = std::make_unique<TouchArea>(Arrangement{.flow = Flow::Overlay, .width = kActionButton, .height = kActionButton});
    area->name = "Action";
    area->SetLook(Surface::Round);
    auto* button = area->Add<UIVirtualActionButton>();
    button->face = DeedFace::AddTo(*area, {"✋", Key::E, "E", kActionButton, 80, kVerbWidth, TextRole::Chip});

    auto* charge = area->Attach(std::make_unique<Image>(std::string(), kActionButton));
    charge->SetLook(Surface::Ring);
    charge->SetCatchesTouches(false);
    charge->SetFillFrom(FillFrom::Clockwise);
    charge->SetActive(false);
    button->basketBallFillImage = charge;
    return area;
}
}

void AddPlayer(Engine::Object& scene, Engine::Canvas& hud)
{
    Engine::Object* player = scene.Attach(BuildPlayer());
    player->Get<PlayerInteractionController>()->trolleyHolder = AddTrolleyFollower(*player);
    scene.Attach(BuildMainCamera());
    scene.GetInChildren<ShopManager>()->_virtualCamera = player->GetInChildren<Engine::VirtualCamera>(true);

    const auto* controls = scene.GetInChildren<ControlsPanelManager>(true);
    (controls && controls->gameplayPanel ? *controls->gameplayPanel : hud).Put(MoveAndLookControls());
    auto* stack = Engine::AddHud<StackDisplay>(hud);
    stack->Owner()->Add<OverlayFade>(FullScreenType::ControlsUIDisable);
    player->Get<PlayerBoxHoldingStack>()->stackDisplay = stack;
    const auto* buttons = scene.GetInChildren<ActionPanelManager>(true);
    (buttons ? *buttons->ActionButton : hud).Put(Engine::At{Engine::kLeft}(ActionButton()));
}
}
