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
/// Moments of the clips on which rules wait.
ENGINE_ENUM(EmployeeClipEvent, PickBoxInHand, PickTrash, HideTrash);

/// Plays what an employee does. It stands on the figure, beside the animator.
class EmployeeAnimationHandler : public Engine::Component
{
public:
    void PlayIdle(IdleType type = IdleType::Idle);
    void PlayWalk(WalkType type);                  ///< the legs go as fast as the employee gets on
    void PlayWork(WorkType type, float speed = 1); ///< from its beginning, at so many times the clip's own speed
    void PlayStrike(StrikeType type);
    void PlayReaction(ReactionType type);

    /// Until the playing clip next comes to that moment.
    Engine::Routine Await(EmployeeClipEvent event);

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    enum class System : uint8_t { Work, Idle, Walk, Strike, Reaction };

    void Play(System system, std::string_view parameter, int value);
    template <EmployeeClipEvent Event> void Count() { ++_eventCounts[size_t(Event)]; }
    void SwitchCVHoldingIdle();
    void SwitchStrike();

    Engine::Animator* _animator = nullptr;
    System _system = System::Idle;
    std::array<int, Engine::kCountOf<EmployeeClipEvent>> _eventCounts{};
    glm::vec3 _lastPlace{0};
};
}
