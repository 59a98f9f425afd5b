/*
 * Holds what the kinds of staff share: putting together the figure and its helpers, reading the
 * record, and walking. The record is the common state: its `employeeCommonState` decides whether
 * someone must leave, may be spoken to or uses up contract time, and the routines notice a change
 * when they next test it. `WalkTo` joins movement and animation, and the kinds' own jobs are built
 * on it.
 */
#include "game/staff/agents/EmployeeBase.h"
#include "engine/animation/Animator.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/PersonMovement.h"
#include "game/economy/Purse.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/models/people/EmployeeModel.h"
#include "game/models/people/NearFade.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/EmployeeInteraction.h"
#include "game/staff/StaffPrices.h"
#include "game/staff/agents/EmployeeInfoPopup.h"
#include "game/staff/agents/JobDurationIndicator.h"

namespace Marrowby
{
namespace
{
constexpr float kUsualMoveSpeed = 2; // metres a second
constexpr float kStreaksFrom = 1.6f; // times a beginner's speed

/// The player may have put something on a spot of the floor.
Destination OnFreeGround(Destination destination)
{
    // An anchored place is left alone. Where the ground offers no nearest point, the wanted one is
    // kept.
    if (!destination.anchor) destination.place = Engine::WalkingGround::Current()->Nearest(destination.place).value_or(destination.place);
    return destination;
}
}

void EmployeeBase::Awake()
{
    Engine::Tree figure = BuildEmployee(EMS::Get().uiManager->LookOf(*_data));
    // The animator goes on before the animation handler, whose `Awake` looks it up on the same
    // object.
    figure->Add<Engine::Animator>(Engine::NameOf(_data->employeeType));
    _nearFade = figure->Add<NearFade>();
    _animation = figure->Add<EmployeeAnimationHandler>();
    Owner()->Attach(std::move(figure));

    _interaction = Owner()->AddChild("Interaction")->Add<EmployeeInteraction>(_data);
    // `Figure()` is reached through `_animation`, so this cannot move above the lines that set it.
    _interaction->Initialize(Figure());

    _movement = Owner()->Add<PersonMovement>();
    _jobDurationIndicator = Owner()->Add<JobDurationIndicator>(_data->employeeType);
    _infoPopup = Owner()->Add<EmployeeInfoPopup>(*this, *_jobDurationIndicator);
    SetMoveSpeed(kUsualMoveSpeed);
}

void EmployeeBase::LateUpdate()
{
    _interaction->AllowInteraction(AllowsInteraction() && !_nearFade->IsNear());
    StepOutOfFixtures();
}

bool EmployeeBase::AllowsInteraction() const
{
    // Has to precede the test for being fired, because a candidate's record counts as fired until
    // the player hires him.
    if (_state == EmployeeStateType::WaitingAtHiringSpot) return true;
    if (IsFired()) return false;
    return EMS::Get().HiresCentrally() ? _data->employeeCommonState != EmployeeCommonState::HiredNew : _state == EmployeeStateType::AtWork;
}

// The record

int EmployeeBase::IndexId() const { return _data->indexId; }
int EmployeeBase::Level() const { return _data->statsLevel; }
bool EmployeeBase::IsFired() const { return _data->employeeCommonState == EmployeeCommonState::Fired; }
bool EmployeeBase::IsOnStrike() const { return _data->employeeCommonState == EmployeeCommonState::OnStrike; }

void EmployeeBase::UpdateStats()
{
    RefreshLook();
    ApplyStats();
}

void EmployeeBase::RefreshLook()
{
    const EmployeeLook look = EMS::Get().uiManager->LookOf(*_data);
    Dress(Figure(), look);
    _infoPopup->ShowFace(look);
}

void EmployeeBase::DestroyEmployee()
{
    // The routine is stopped first, so that it cannot go on with a job whose things are being
    // given back.
    _stay.Stop();
    LetGo();
    EMS::Get().RemoveEmployee(_data);
    Owner()->Destroy();
}

void EmployeeBase::UpdateRemainingTime()
{
    // Minutes before the first `MarkWorking`, such as those of the walk to the store, are not
    // charged.
    if (_data->employeeCommonState != EmployeeCommonState::Working || EMS::Get().HiresCentrally()) return;
    // With 1 minute left the count falls to 0 and the contract ends. The employee stays in the
    // scene until his routine has finished the job and walked him home.
    if (--_data->remainingWorkMins <= 0) EMS::Get().FireEmployee(_data);
}

void EmployeeBase::MarkWorking()
{
    // Without this condition the mark would overwrite a dismissal or a strike, and the employee
    // would simply carry on.
    if (!MustLeave()) _data->employeeCommonState = EmployeeCommonState::Working;
}

bool EmployeeBase::ReportForWork()
{
    if (!EMS::Get().HiresCentrally() && !StoreDay::hasShopOpened) return false;
    MarkWorking();
    return true;
}

bool EmployeeBase::InfoPropForUpgrade() const
{
    if (!_data->IsHiredOrWorking() || EMS::Get().experienceType != EMSExperienceType::CentralWithUpgrades) return false;
    const EMSDataManager& roster = EMSDataManager::Get();
    const EmployeeBasicStats& stats = roster.GetBasicStats(_data->indexId, _data->employeeType);
    // The level is compared first, so that no price is asked for a step beyond the top one.
    return _data->statsLevel < stats.TopLevel() && Purse::CanAfford(float(UpgradeCost(stats, _data->statsLevel, *roster.emsAbTest)));
}

// Walking

Engine::Routine EmployeeBase::WalkTo(Destination destination, WalkType walk, std::function<bool()> giveUp)
{
    _movement->SetType(CustomerMovementType::AStar);
    _movement->Stop(); // otherwise the last destination would count as reached, wherever it has moved to
    _movement->MoveToTarget(OnFreeGround(destination));
    _animation->PlayWalk(walk);
    // Both conditions are tested again as the walk goes on, so `giveUp` may depend on things that
    // change on the way. It is a parameter by value and thus lives as long as the routine.
    co_await Engine::Until([&] { return _movement->HasArrived() || (giveUp && giveUp()); });
    // After giving up, the movement still has a target and would slide on under the idle clip.
    if (!_movement->HasArrived()) _movement->Stop();
    const bool isCarrying = walk == WalkType::HoldingWalk;
    // The idle matches what the hands hold. `WalkFour` ends in the plain idle, like a normal walk.
    _animation->PlayIdle(walk == WalkType::CVHoldingWalk ? IdleType::CVHoldingIdle : isCarrying ? IdleType::HoldingIdle : IdleType::Idle);
}

Engine::Routine EmployeeBase::GoToIdleSpot(std::function<bool()> giveUp)
{
    // An empty function would mean never giving up, so leaving is put in as the default reason.
    if (!giveUp) giveUp = [this] { return MustLeave(); };
    return WalkTo(EmployeePathHandler::IdlePoint(_data->employeeType), WalkType::NormalWalk, std::move(giveUp));
}

/// Even in the middle of his work.
void EmployeeBase::StepOutOfFixtures()
{
    // The present heading is passed along, so that he faces the same way after stepping out.
    if (_movement->StandsInFixture()) _movement->MoveToTarget(OnFreeGround({.place = Owner()->Position(), .yaw = Owner()->Euler().y}));
}

void EmployeeBase::PlaceAt(const Destination& place)
{
    // Otherwise an unfinished walk would carry on from the new place.
    _movement->Stop();
    Owner()->SetPose(OnFreeGround(place).Position(), Engine::FromEuler({0, place.yaw.value_or(0), 0}));
}

void EmployeeBase::SetMoveSpeed(float metresASecond) { _movement->SetMoveSpeed(metresASecond); }

void EmployeeBase::ShowSpeed(SpeedTrail::Behind behind, float timesABeginner)
{
    // At exactly 1.6 there are no streaks yet, at 2 there are. Stats are applied repeatedly, so an
    // existing trail is looked for first.
    if (timesABeginner > kStreaksFrom && !Figure().Get<SpeedTrail>()) Figure().Add<SpeedTrail>(behind); // nobody gets slower again
}
}
