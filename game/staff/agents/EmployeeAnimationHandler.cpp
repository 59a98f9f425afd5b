/*
 * Translates calls such as `PlayWalk` into parameters of the animator, which chooses the clips.
 * Events in the clips come back to the methods registered in `Awake`: some are counted for
 * routines that wait in `Await`, others switch to the next variant of an idle or strike. While
 * walking, `LateUpdate` fits the clip's speed to the ground covered.
 */
#include "game/staff/agents/EmployeeAnimationHandler.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"

namespace Marrowby
{
namespace
{
constexpr float kSpeedOfWalkClip = 1.425f;                 // metres a second
constexpr float kSlowestStride = 0.4f, kFastestStride = 3; // times the clip's own speed
constexpr int kResumeIdles = 3;
}

void EmployeeAnimationHandler::Awake()
{
    using enum EmployeeClipEvent;
    using Self = EmployeeAnimationHandler;
    _animator = Get<Engine::Animator>();
    _animator->On("PickBoxInHand", this, &Self::Count<PickBoxInHand>);
    _animator->On("PickTrash", this, &Self::Count<PickTrash>);
    _animator->On("HideTrash", this, &Self::Count<HideTrash>);
    _animator->On("SwitchIdle", this, &Self::SwitchIdle);
    _animator->On("SwitchCVHoldingIdle", this, &Self::SwitchCVHoldingIdle);
    _animator->On("SwitchStrike", this, &Self::SwitchStrike);
    PlayIdle();
}

void EmployeeAnimationHandler::Play(System system, std::string_view parameter, int value)
{
    // Walking has no flag of its own: the animator sees it as all four being false.
    _system = system;
    _animator->Set("IsWorking", system == System::Work);
    _animator->Set("IsIdle", system == System::Idle);
    _animator->Set("IsOnStrike", system == System::Strike);
    _animator->Set("IsReacting", system == System::Reaction);
    _animator->Set(parameter, float(value));
}

void EmployeeAnimationHandler::PlayIdle(IdleType type) { Play(System::Idle, "IdleType", int(type)); }
void EmployeeAnimationHandler::PlayWalk(WalkType type) { Play(System::Walk, "WalkType", int(type)); }
void EmployeeAnimationHandler::PlayStrike(StrikeType type) { Play(System::Strike, "StrikeType", int(type)); }
void EmployeeAnimationHandler::PlayReaction(ReactionType type) { Play(System::Reaction, "ReactionType", int(type)); }

void EmployeeAnimationHandler::PlayWork(WorkType type, float speed)
{
    Play(System::Work, "WorkType", int(type));
    _animator->Set("SpeedMultiplier", speed);
    // Setting the same values again would not restart a clip that is already running, as when one
    // item is scanned after another.
    _animator->Play("Work");
}

Engine::Routine EmployeeAnimationHandler::Await(EmployeeClipEvent event)
{
    // Comparing counts means that an event from before the call does not satisfy the wait, and
    // that several routines can await the same event.
    const int before = _eventCounts[size_t(event)];
    co_await Engine::Until([&] { return _eventCounts[size_t(event)] != before; });
}

/// Between the two for empty hands: standing still and looking around.
void EmployeeAnimationHandler::SwitchIdle()
{
    const bool isFirst = _animator->Get("IdleType") == float(IdleType::Idle);
    _animator->Set("IdleType", float(isFirst ? IdleType::IdleFour : IdleType::Idle));
}

void EmployeeAnimationHandler::SwitchCVHoldingIdle()
{
    // Runs 0, 1, 2 and back to 0.
    _animator->Set("CVHoldingIdleType", float((int(_animator->Get("CVHoldingIdleType")) + 1) % kResumeIdles));
}

// Swaps 0 and 1, so it relies on there being just two strike types.
void EmployeeAnimationHandler::SwitchStrike() { _animator->Set("StrikeType", 1 - _animator->Get("StrikeType")); }

void EmployeeAnimationHandler::LateUpdate()
{
    // The last place is updated even when not walking. Otherwise the first step of a walk would
    // include every move since the previous one.
    const float way = glm::length(Engine::Flat(Owner()->Position() - std::exchange(_lastPlace, Owner()->Position())));
    // No time passes while the game is paused, and the division below needs some.
    if (_system != System::Walk || Engine::Time::Delta() <= 0) return;
    // 0.0475 metres in a sixtieth of a second are 2.85 metres a second, twice the clip's 1.425, so
    // the multiplier is 2.
    _animator->Set("SpeedMultiplier", std::clamp(way / Engine::Time::Delta() / kSpeedOfWalkClip, kSlowestStride, kFastestStride));
}
}
