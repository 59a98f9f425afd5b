#pragma once
#include "engine/objects/Component.h"
#include "game/customers/Destination.h"
#include "game/models/people/SpeedTrail.h"
#include "game/staff/agents/EmployeeAnimationHandler.h"
#include <memory>

namespace Marrowby
{
class EmployeeInfoPopup;
class EmployeeInteraction;
class JobDurationIndicator;
class NearFade;
class PersonMovement;
struct EmployeePlayerData;

/// What all kinds of staff go through. `AtWork` differs by kind; `Fire` is the way home.
ENGINE_ENUM(EmployeeStateType, GoingToHiringSpot, WaitingAtHiringSpot, GoingToWork, AtWork, GoingOnStrike, OnStrike, Fire);

/// A member of staff, or a candidate, in the scene. The whole stay is one routine, which follows the record's
/// `employeeCommonState`: anyone fired or on strike finishes the job in hand and goes. Each kind adds its `Work`.
///
///     EmployeeBase* employee = CreateEmployee(record);
///     employee->UpdateStats();
///     employee->Hire();
class EmployeeBase : public Engine::Component
{
public:
    const std::shared_ptr<EmployeePlayerData>& Data() const { return _data; }
    EmployeeStateType State() const { return _state; }

    void GoToHiringSpot(); ///< as a candidate, who goes home again when the day ends
    /// According to the record: a new one walks to work, a striker stands in the street, others are at work. Anyone already there goes on.
    void Hire();
    void UpdateStats();         ///< applies the record's level
    void DestroyEmployee();     ///< at once
    void UpdateRemainingTime(); ///< takes a minute off a street contract; the employee leaves when it ends

    bool InfoPropForUpgrade() const; ///< could be trained, and the player can pay it

protected:
    explicit EmployeeBase(std::shared_ptr<EmployeePlayerData> data) : _data(std::move(data)) {}
    void Awake() override;
    void LateUpdate() override;

    /// Starts wherever the employee stands, and ends once `MustLeave()`, which may hold from the start, and the job in hand is done.
    /// It leaves nothing held or reserved, and is cut short only when the employee is destroyed.
    virtual Engine::Routine Work() = 0;
    virtual void ApplyStats() {} ///< of the record's level, even in the middle of a job
    virtual void OnHired() {}    ///< at each `Hire`
    virtual void LetGo() {}      ///< of what belongs to the store, before the employee is destroyed

    int IndexId() const; ///< of the position in the kind's table
    int Level() const;
    bool IsFired() const;
    bool IsOnStrike() const;
    bool MustLeave() const { return IsFired() || IsOnStrike(); }
    void MarkWorking(); ///< a contract's minutes count from here on
    /// Call when looking for a job. With a contract, false while the store's clock stands still; otherwise marks as working.
    bool ReportForWork();

    /// Walks around whatever is in the way, and then turns as the destination says. Stops early once `giveUp` holds. Every walk ends:
    /// where there is no way, as close as possible.
    Engine::Routine WalkTo(Destination destination, WalkType walk = WalkType::NormalWalk, std::function<bool()> giveUp = {});
    /// Walks there and stands idle. Without `giveUp`, the walk stops early only if the employee must leave.
    Engine::Routine GoToIdleSpot(std::function<bool()> giveUp = {});
    void SetMoveSpeed(float metresASecond);
    /// Streaks for anyone more than 1.6 times as fast as a beginner.
    void ShowSpeed(SpeedTrail::Behind behind, float timesABeginner);

    PersonMovement& Movement() const { return *_movement; }
    EmployeeAnimationHandler& Animation() const { return *_animation; }
    JobDurationIndicator& JobIndicator() const { return *_jobDurationIndicator; }
    Engine::Object& Figure() const { return *_animation->Owner(); } ///< has the joints: props are attached to it

private:
    // EmployeeBaseStay.cpp
    Engine::Routine Apply();
    Engine::Routine Serve(EmployeeStateType first);
    Engine::Routine Strike();
    void ComeFromHome();
    void Leave();

    void PlaceAt(const Destination& place);
    void StepOutOfFixtures();
    void RefreshLook();
    bool AllowsInteraction() const;

    const std::shared_ptr<EmployeePlayerData> _data;
    EmployeeStateType _state = EmployeeStateType::GoingToWork;
    Engine::RoutineHandle _stay;

    // Parts of the same model
    PersonMovement* _movement = nullptr;
    EmployeeAnimationHandler* _animation = nullptr;
    EmployeeInteraction* _interaction = nullptr;
    NearFade* _nearFade = nullptr;
    JobDurationIndicator* _jobDurationIndicator = nullptr;
    EmployeeInfoPopup* _infoPopup = nullptr;
};

/// Adds an employee of the record's kind to the scene; `Hire` or `GoToHiringSpot` starts it.
EmployeeBase* CreateEmployee(std::shared_ptr<EmployeePlayerData> data);
}
