/*
 * Collects litter in two steps. PickTrash() counts a piece in the preferences at once, and
 * Receive() starts the routine that brings it in: Catch(), Grip() or Suck(), depending on _look.
 * Each leads to OnArrived(), which destroys the piece, fills the model and, once the tool is full
 * and nothing is in flight, closes a bag or turns claw and vacuum into one. _arm carries the
 * movements; _art, its child, is exchanged with the look, and pieces in flight vanish along with
 * it.
 */
#include "game/services/cleaning/tools/TrashBag.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/hands/Hands.h"
#include "game/models/services/LitterToolModel.h"
#include "game/services/cleaning/Litter.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/services/cleaning/tools/CleaningToolManager.h"
#include "game/store/ArcFlight.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
namespace
{
constexpr float kSlideSeconds = 0.36f;
constexpr Engine::TweenSettings kSlide{.ease = Engine::Ease::OutSine};
constexpr glm::vec3 kLowered{0, -0.55f, -0.1f}; // out of sight

/// Where the arm rests: higher on wide screens, which show less of what is below.
glm::vec3 Raised() { return {0, 0.06f * ShopManager::Get().CurrentMopPosOnFOV(), 0}; }

// These looks go into the bin as they are; the others have to pass through TurnIntoBag().
bool IsBagged(LitterTool look) { return look == LitterTool::Glove || look == LitterTool::Bag; }

/// The pitch climbs as the tool fills.
void PlayPickSound(LitterTool look)
{
    constexpr SoundType kSounds[] = {SoundType::Hand_Pick, SoundType::TrashPicked, SoundType::Stick_Claw, SoundType::VacuumCleanerTrash};
    // The piece is already counted by now. With 3 of 10 the share is 0.3 and the pitch 0.95 + 0.3
    // * 0.35, about 1.06; a full tool gives 1.3.
    const float share = float(Prefs::LitterCount()) / float(CleaningToolManager::Get().CurrentMaxLitterCapacity());
    SoundManager::Get().PlaySound(kSounds[size_t(look)], hapticForce::Light, std::lerp(0.95f, 1.3f, std::min(share, 1.0f)));
}

void ShowLitterExitButton(bool shown)
{
    Hands::Get().onLitterTool.Raise(shown);
}

void RunVacuumMotor(bool runs) { SoundManager::Get().PlayVacuumSound(ContinuesSoundType::Vacuum, runs); }
}

void TrashBag::Awake()
{
    TrashManager::Get().OnLitterLevelUpgrade.Add(this, &TrashBag::HandleOnLitterLevelUpgrade);
    Hands::Get().onBoxDelete.Add(this, &TrashBag::OnDumped);
    _arm = Owner()->AddChild("Arm");
    TakeLook(LitterTool(LitterToolLevel()));
}

void TrashBag::OnDisable()
{
    if (SoundManager::Instance()) RunVacuumMotor(false);
}

void TrashBag::OnTrashBagPicked()
{
    Owner()->SetLocalPosition(glm::vec3(0));
    Owner()->SetLocalEuler(glm::vec3(0));
    if (_look == LitterTool::Bag) SoundManager::Get().PlaySound(SoundType::TrashBagOpened);
    StartRoutine(Raise());
}

Engine::Routine TrashBag::Raise()
{
    inMovingState = true;
    // A slide left over from before would pull the arm against the new one.
    Engine::Tween::StopAll(_arm.Get());
    _arm->SetLocalPosition(kLowered);
    _arm->SetLocalEuler(glm::vec3(0));
    co_await Engine::Tween::LocalPosition(_arm.Get(), Raised(), kSlideSeconds, kSlide);
    inMovingState = false;
}

void TrashBag::HandleOnLitterLevelUpgrade()
{
    // A stopped routine can't reset inMovingState any more; the Raise() below does. The counters
    // are reset before TakeLook(), because it draws the load from them.
    StopAllRoutines();
    _onTheirWay = 0; // they disappear with the old look
    _isTrashFilled = false;
    TakeLook(LitterTool(LitterToolLevel()));
    StartRoutine(Raise());
}

void TrashBag::OnDumped()
{
    StopAllRoutines();
    HideHands(*_art, _look);
    SetLayerOfTree(*_art, Engine::kLayerDefault); // the bin hides it
}

// The look

void TrashBag::TakeLook(LitterTool look)
{
    if (_art) _art->Destroy();
    _look = look;
    _art = _arm->Attach(BuildLitterTool(look));
    SetLayerOfTree(*_art, Engine::kLayerHeld); // keeps it from clipping into racks and walls
    ShowLoad();
    ShowLitterExitButton(!IsBagged(look));
}

void TrashBag::ShowLoad()
{
    const int capacity = CleaningToolManager::Get().CurrentMaxLitterCapacity();
    // With 5 counted and 2 in flight it shows 3. After a restart the count can be larger than
    // _kinds, which isn't saved.
    const int count = std::clamp(Prefs::LitterCount() - _onTheirWay, 0, capacity);
    FillLitterTool(*_art, _look, _kinds, count, capacity, _isTrashFilled);
}

bool TrashBag::IsVacuum() const { return _look == LitterTool::Vacuum; }

bool TrashBag::CanDumpDirectly() const { return _look == LitterTool::Glove || (_look == LitterTool::Bag && !inMovingState); }

void TrashBag::ShowFullBag()
{
    // The flag lets the change start only once, and makes CanPickTrash() refuse from this moment.
    if (!IsBagged(_look) && !std::exchange(_isTrashFilled, true)) StartRoutine(TurnIntoBag());
}

Engine::Routine TrashBag::TurnIntoBag()
{
    inMovingState = true;
    // This has to come before TakeLook(), since SetVFX() does nothing once the look is a bag.
    SetVFX(false);
    RunVacuumMotor(false);
    SoundManager::Get().PlaySound(SoundType::Bag_closing);
    Engine::Tween::StopAll(_arm.Get());
    co_await Engine::Tween::LocalPosition(_arm.Get(), kLowered, kSlideSeconds, kSlide);
    // What is still in flight is destroyed with the old look but stays counted in the preferences,
    // so the bag shows it as collected.
    _onTheirWay = 0;
    TakeLook(LitterTool::Bag);
    SoundManager::Get().PlaySound(SoundType::TrashBagOpened);
    // From here on CanDumpDirectly() lets the bag go, even while it is still rising.
    inMovingState = false;
    _arm->SetLocalEuler(glm::vec3(0));
    Engine::Tween::LocalPosition(_arm.Get(), Raised(), kSlideSeconds, kSlide);
}

// Picking

bool TrashBag::CanPickTrash() const { return !_isTrashFilled && CleaningToolManager::Get().IsSpaceInLitterBag(); }

LocalizationType TrashBag::WhyFull() const
{
    return LitterToolLevel() > 0 ? LocalizationType::TrashBagFull : LocalizationType::LitterPickLimit;
}

void TrashBag::PickTrash()
{
    // Saved before the piece arrives, so CanPickTrash() also reckons with those in flight and
    // quick picks can't overfill the tool. The room isn't checked here: the caller has to do that,
    // and then hand the piece to Receive().
    Prefs::SetLitterCount(Prefs::LitterCount() + 1);
    ++_onTheirWay;
}

void TrashBag::Receive(Engine::Object& piece)
{
    piece.SetParent(_art.Get());
    SetLayerOfTree(piece, Engine::kLayerHeld);
    StartRoutine(IsBagged(_look) ? Catch(&piece) : IsVacuum() ? Suck(&piece) : Grip(&piece));
}

void TrashBag::OnArrived(Engine::Object& piece)
{
    _kinds.push_back(piece.Get<Litter>()->litterType);
    piece.Destroy();
    _onTheirWay = std::max(_onTheirWay - 1, 0);
    ShowLoad();
    Engine::Tween::PunchScale(_art.Get(), {0.08f, -0.06f, 0.08f}, 0.25f, {.frequency = 6});
    // If the last two pieces fly together, the first to land finds _onTheirWay at 1 and leaves;
    // the second closes the tool. Changing claw or vacuum earlier would destroy the piece still in
    // the air.
    if (_onTheirWay > 0 || CleaningToolManager::Get().IsSpaceInLitterBag()) return;
    if (_look == LitterTool::Bag) SoundManager::Get().PlaySound(SoundType::Bag_closing);
    ShowFullBag();
}

Engine::Routine TrashBag::Catch(Engine::Ref<Engine::Object> piece)
{
    PlayPickSound(_look);
    co_await MoveObjectOnCurve(piece, MouthOf(_look));
    if (piece) OnArrived(*piece);
}

/// The claw darts at the piece, which jumps into its jaws, and drops it into an unseen bag.
Engine::Routine TrashBag::Grip(Engine::Ref<Engine::Object> piece)
{
    using Engine::Tween;
    constexpr float kDartSeconds = 0.15f, kGripOpening = 0.35f;
    constexpr glm::vec3 kDart{-0.02f, 0.06f, 0.28f};
    const Engine::Pose mouth = MouthOf(_look);
    inMovingState = true;
    OpenClaw(*_art, 1);
    Tween::StopAll(_arm.Get());
    Tween::LocalPosition(_arm.Get(), Raised() + kDart, kDartSeconds);
    Tween::LocalRotation(piece.Get(), mouth.rotation, kDartSeconds);
    Tween::Scale(piece.Get(), mouth.scale, kDartSeconds);
    co_await Tween::LocalPosition(piece.Get(), mouth.position, kDartSeconds, {.ease = Engine::Ease::InQuad});

    OpenClaw(*_art, kGripOpening);
    PlayPickSound(_look);
    // The piece is a child of _art, so it goes down with the arm. It arrives only after 0.15 +
    // 0.36 seconds.
    co_await Tween::LocalPosition(_arm.Get(), kLowered, kSlideSeconds, {.ease = Engine::Ease::InQuad});

    OpenClaw(*_art, 0);
    inMovingState = false; // the next piece needn't wait for it to be up again
    Tween::LocalPosition(_arm.Get(), Raised(), kSlideSeconds, kSlide);
    if (piece) OnArrived(*piece);
}

/// The piece trembles in the draught, then shoots into the nozzle.
Engine::Routine TrashBag::Suck(Engine::Ref<Engine::Object> piece)
{
    using Engine::Tween;
    constexpr float kTrembleSeconds = 0.1f, kFlightSeconds = 0.36f, kDraughtSeconds = 0.8f;
    const Engine::Pose mouth = MouthOf(_look);
    RunVacuumMotor(true);
    SetVFX(true);
    // Each piece starts the wait again, so the draught ends 0.8 seconds after the last one began
    // to move.
    CancelDelayed("Calm");
    Delay("Calm", kDraughtSeconds, [this] { SetVFX(false); });
    co_await Tween::PunchRotation(piece.Get(), {0, 25, 15}, kTrembleSeconds, {.frequency = 20});
    if (!piece) co_return;

    PlayPickSound(_look);
    Tween::Turn(piece.Get(), {200, 320, 0}, kFlightSeconds);
    Tween::Scale(piece.Get(), mouth.scale, kFlightSeconds, {.ease = Engine::Ease::InQuad});
    co_await Tween::LocalPosition(piece.Get(), mouth.position, kFlightSeconds);
    if (piece) OnArrived(*piece);
}

void TrashBag::SetVFX(bool status)
{
    // The delayed call from Suck() can come after the look has changed, when _art is no vacuum any
    // more.
    if (IsVacuum()) ShowDraught(*_art, status);
}
}
