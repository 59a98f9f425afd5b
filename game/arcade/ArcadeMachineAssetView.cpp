// The screen that lights up, and the player's way to the machine and back.
#include "engine/camera/VirtualCamera.h"
#include "engine/tween/Tween.h"
#include "engine/visual/Screen.h"
#include "game/arcade/ArcadeGame.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/Panels.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/arcade/CabinetModel.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
// The camera blend gets 0.75 of the transition's one second, so the view has come to rest before
// the completion handlers below run.
constexpr float _camBlendTime = 0.75f, kTransitionSeconds = 1;
constexpr glm::vec3 _playerPoint{0, 0, 1.25f};
constexpr float _leaveArcadeCamAngle = 12; // degrees down, at the screen

ContinuesSoundType GetContinuesSoundType(ArcadeMachineType gameType)
{
    switch (gameType)
    {
    case ArcadeMachineType::SantaFlight: return ContinuesSoundType::SantaFlight_BGMusic;
    case ArcadeMachineType::ZodiacSnake: return ContinuesSoundType::ZodiacSnake_BGMusic;
    case ArcadeMachineType::LovePop: return ContinuesSoundType::LovePop_BGMusic;
    case ArcadeMachineType::FlappyPlane: return ContinuesSoundType::FlappyPlane_BGMusic;
    }
    // A new machine type needs its own case above; without one, the first look at that machine
    // ends in this exception.
    throw std::out_of_range("gameType");
}

/// Like an old tube: a dot, a line, the picture; or in reverse.
Engine::Routine Flash(Engine::Ref<Engine::Object> screen, bool on)
{
    // Switching on visits entries 1, 2, 3 (dot, line, full picture). Switching off visits 2, 1, 0
    // (line, dot, nothing).
    constexpr glm::vec3 kSizes[] = {{0, 0, 0}, {0.2f, 0.2f, 0.2f}, {1, 0.2f, 0.2f}, {1, 1, 1}};
    constexpr float kStepSeconds = 0.05f;
    Tween::StopAll(screen.Get());
    // Needed for both directions: a screen that goes dark must stay active until its last step has
    // been seen.
    screen->SetActive(true);
    for (int step = 1; step <= 3; ++step) co_await Tween::Scale(screen.Get(), kSizes[on ? step : 3 - step], kStepSeconds);
    screen->SetActive(on);
}

FirstPersonController& PlayerAtArcade() { return *Hands::Get().PlayerTransform()->Get<FirstPersonController>(); }

void SetPlayerAtArcade(bool isAtArcade)
{
    Hands::Get().PlayArcade(isAtArcade);
    PlayerAtArcade().canMove = !isAtArcade;
    HUDButtonHolder::Instance()->MoveHoldersInsideCanvas(!isAtArcade);
}
}

// While the player is at the machine, aiming must not touch the screen: a lost aim would otherwise
// switch it off in the middle of a game.
void ArcadeMachineAsset::BaseInteract(bool status)
{
    if (IsActivated()) return DeInteract();
    ShopAsset::BaseInteract(status);
    if (!status) ScreenOff();
    else if (!Hands::Get().interactionPicked) ScreenOn();
}

void ArcadeMachineAsset::ScreenOn()
{
    // Comes before the state check, so that a screen that is already lit, as after
    // TransitionOutCompleted, gets its music back too.
    PlayMusic(true);
    if (_state != ArcadeState::Dark) return;
    // Ends a Flash that still runs the other way. Left running, it would deactivate the screen
    // that has just been lit.
    StopAllRoutines();
    StartRoutine(Flash(_game->Owner(), true));
    SetupGame();
}

void ArcadeMachineAsset::ScreenOff()
{
    if (_state == ArcadeState::Dark) return;
    PlayMusic(false);
    StopAllRoutines();
    StartRoutine(Flash(_game->Owner(), false));
    SetState(ArcadeState::Dark);
}

// Both ways into Lit lead through here: from Dark when the screen comes on, and from Leaving when
// the player steps back. The invitation is rebuilt so that it shows the current best score.
void ArcadeMachineAsset::SetupGame()
{
    ResetRun();
    _invitation->Get<Engine::Model>()->SetSolids(Invitation(arcadeMachineType, HighScore(), playCost));
    SetState(ArcadeState::Lit);
}

void ArcadeMachineAsset::PlayMusic(bool play) const
{
    SoundManager::Get().PlayArcadeBGAudioTrack(GetContinuesSoundType(arcadeMachineType), play);
}

/// Only with free hands: a box or the trolley would block the view of the screen.
void ArcadeMachineAsset::Activate()
{
    const Hands& hands = Hands::Get();
    if (hands.isArcadeMachineActivated || hands.interactionPicked || Panels::FullScreenVisible()) return;
    // Must precede the change to Arriving: ScreenOn prepares a run only from Dark, and SetupGame
    // would set the state back to Lit.
    ScreenOn();
    SetState(ArcadeState::Arriving);
    DeInteract();
    SetPlayerAtArcade(true);
    CoverTheStore();
    PlaceCamera();
    // The field of view depends on the window's aspect, so it is worked out anew on a resize until
    // LeaveArcade ends the subscription.
    _screenResized = Engine::Screen::OnResized().Add([this] { PlaceCamera(); });
    CameraManager::Get().EnablePlayerArcadeCam(true, _camBlendTime, 0);
    Delay("arrive", kTransitionSeconds, [this] { TransitionInCompleted(); });
}

/// The HUD would cover the machine's screen.
void ArcadeMachineAsset::CoverTheStore()
{
    Panels::SetFullScreen(true, FullScreenType::AllUIDisable);
    // Held for the whole visit, through pauses and further runs; TransitionOutCompleted ends it.
    _storeBlock = Hands::Get().BlockInteraction();
}

void ArcadeMachineAsset::PlaceCamera() const
{
    Engine::VirtualCamera& camera = *CameraManager::Get().playerArcadeCam;
    camera.Owner()->SetPose(Owner()->ToWorld(ArcadePlaces::kEye), Owner()->Rotation() * Engine::FromEuler({0, 180, 0}));
    camera.SetFieldOfView(ArcadePlaces::EyeField(Engine::Screen::Aspect()));
}

void ArcadeMachineAsset::TransitionInCompleted()
{
    PlaceCamera(); // a machine that was just set down was still bouncing
    // Moves the player's body while the arcade camera has the view, so that the way back ends in
    // front of the machine, facing it.
    PlayerAtArcade().StandAt(Owner()->ToWorld(_playerPoint), Owner()->Euler().y + 180, _leaveArcadeCamAngle);
    SetState(ArcadeState::StartScreen);
}

void ArcadeMachineAsset::LeaveArcade()
{
    // Relies on the order of ArcadeState: the first comparison rejects Dark, Lit and Arriving.
    // Rejecting Leaving keeps a second press from starting the way out twice.
    if (_state <= ArcadeState::Arriving || _state == ArcadeState::Paying || _state == ArcadeState::Leaving) return;
    UpdateHighScore();
    SetState(ArcadeState::Leaving);
    _screenResized.End();
    CameraManager::Get().EnablePlayerArcadeCam(false, _camBlendTime, 0);
    Delay("leave", kTransitionSeconds, [this] { TransitionOutCompleted(); });
}

void ArcadeMachineAsset::TransitionOutCompleted()
{
    // Has to come first: it replaces Leaving by Lit. In Leaving the machine still counts as
    // activated, and the BaseInteract at the end would merely drop the aim.
    SetupGame();
    SetPlayerAtArcade(false);
    _storeBlock.End();
    Panels::LeaveFullScreen();
    AlertSystem::Get().ActivateControls();
    // Brings the screen in line with where the player looks now: it stays lit with its music if
    // aimed at, and goes dark if not.
    BaseInteract(IsAimedAt());
}
}
