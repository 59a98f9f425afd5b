#pragma once
#include "engine/core/Enum.h"
#include "engine/objects/Component.h"
#include <array>
#include <glm/vec3.hpp>

namespace Engine
{
class Animator;
}

namespace Marrowby
{
ENGINE_ENUM(IdleType, Idle, HoldingIdle, CVHoldingIdle, IdleFour);
ENGINE_ENUM(WalkType, NormalWalk, HoldingWalk, CVHoldingWalk, WalkFour);
/// Each kind has clips of its own for these: a cleaner mops and picks up litter, a shelver lifts from the floor, from above and from
/// a rack.
ENGINE_ENUM(WorkType, ScanItem, PickBox, PickBoxStanding);
ENGINE_ENUM(StrikeType, Strike1, Strike2);
ENGINE_ENUM(ReactionType, Hired, Rejected);
/// Clip events that rules wait for.
ENGINE_ENUM(EmployeeClipEvent, PickBoxInHand, PickTrash, HideTrash);

/// Plays an employee's animations. Sits on the figure, next to the animator.
class EmployeeAnimationHandler : public Engine::Component
{
public:
    void PlayIdle(IdleType type = IdleType::Idle);
    void PlayWalk(WalkType type);                  ///< the legs match the employee's speed
    void PlayWork(WorkType type, float speed = 1); ///< from its beginning, at a multiple of the clip's own speed
    void PlayStrike(StrikeType type);
    void PlayReaction(ReactionType type);

    /// Waits until the current clip next reaches that event.
    Engine::Routine Await(EmployeeClipEvent event);

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    enum class System : uint8_t { Work, Idle, Walk, Strike, Reaction };

    void Play(System system, std::string_view parameter, int value);
    template <EmployeeClipEvent Event> void Count() { ++_eventCounts[size_t(Event)]; }
    void SwitchIdle();
    void SwitchCVHoldingIdle();
    void SwitchStrike();

    Engine::Animator* _animator = nullptr;
    System _system = System::Idle;
    std::array<int, Engine::kCountOf<EmployeeClipEvent>> _eventCounts{};
    glm::vec3 _lastPlace{0};
};
}
