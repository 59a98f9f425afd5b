/*
 * Carries an employee through the whole stay in one routine, `_stay`. A candidate starts in
 * `Apply`, which passes on to `Serve`; someone already hired starts in `Serve` directly. `Serve`
 * alternates between work and strikes until the record says fired, then walks the employee home
 * and removes him. Other code steers this by changing the record, which the waits here keep
 * testing.
 */
#include "engine/tween/Tween.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/saves/EmployeePlayerData.h"
#include "game/models/people/StaffProps.h"
#include "game/staff/EMS.h"
#include "game/staff/StaffParts.h"
#include "game/staff/agents/EmployeeBase.h"
#include "game/staff/agents/OverheadSign.h"

namespace Marrowby
{
using Engine::Tween;

namespace
{
// Seconds
constexpr float kReaction = 2;     // of a candidate who is hired or rejected
constexpr float kAppearing = 0.2f; // of a banner, and of a person at the street's end
}

void EmployeeBase::GoToHiringSpot() { _stay = StartRoutine(Apply()); }

void EmployeeBase::Hire()
{
    // These two happen at each call, even for a candidate whose routine is already running. That
    // routine sees the changed record by itself and needs no second start.
    RefreshLook();
    OnHired();
    if (_stay || IsFired()) return;
    const bool isNew = _data->employeeCommonState == EmployeeCommonState::HiredNew;
    // Only a new employee is seen arriving. The others are put straight where their record says
    // they belong.
    if (isNew) ComeFromHome();
    else PlaceAt(IsOnStrike() ? EmployeePathHandler::CashierShopExitPoint() : EmployeePathHandler::IdlePoint(_data->employeeType));
    _stay = StartRoutine(Serve(isNew ? EmployeeStateType::GoingToWork : EmployeeStateType::AtWork));
}

void EmployeeBase::ComeFromHome()
{
    PlaceAt(EmployeePathHandler::Home());
    Owner()->SetLocalScale(0.01f);
    Tween::Scale(Owner(), 1, kAppearing);
}

Engine::Routine EmployeeBase::Apply()
{
    // A candidate's record says fired until he is hired, so no longer being fired means yes, and
    // the day's end means no.
    const auto isDecided = [this] { return !IsFired() || StoreDay::dayEnded; };
    _state = EmployeeStateType::GoingToHiringSpot;
    ComeFromHome();
    EMS::Get().employeePathHandler.PutUpHiringBoard();
    Engine::Object* resume = GiveResume(Figure(), _data->employeeType);
    auto* headArrow = Owner()->Add<OverheadSign>();
    headArrow->Put(CandidatePin{_data->employeeType});
    co_await WalkTo(EmployeePathHandler::HiringSpot(_data->employeeType), WalkType::CVHoldingWalk, isDecided);

    _state = EmployeeStateType::WaitingAtHiringSpot;
    headArrow->Toggle(true);
    // If the decision fell during the walk, this wait is over at once.
    co_await Engine::Until(isDecided);
    headArrow->Toggle(false);
    resume->Destroy();

    _state = IsFired() ? EmployeeStateType::Fire : EmployeeStateType::GoingToWork;
    if (IsFired()) EMS::Get().uiManager->CloseStreetHiringPanel();
    _animation->PlayReaction(IsFired() ? ReactionType::Rejected : ReactionType::Hired);
    co_await Engine::Seconds(kReaction);
    // With `Fire` as the first state, `Serve` skips the store and goes straight home.
    co_await Serve(_state);
}

/// Anyone rehired on the way home gets there first, then comes back.
Engine::Routine EmployeeBase::Serve(EmployeeStateType first)
{
    for (_state = first;; _state = EmployeeStateType::GoingToWork)
    {
        if (_state == EmployeeStateType::GoingToWork) co_await WalkTo(EmployeePathHandler::ShopEntryPoint());
        // `Work` also returns for a strike, and the next pass then begins it. If a striker is
        // fired, `Strike` ends, `Work` finds that he must leave, and the state becomes `Fire`.
        while (_state != EmployeeStateType::Fire)
        {
            if (IsOnStrike()) co_await Strike();
            _state = EmployeeStateType::AtWork;
            co_await Work();
            if (IsFired()) _state = EmployeeStateType::Fire;
        }
        co_await WalkTo(EmployeePathHandler::Home());
        co_await Tween::Scale(Owner(), 0.01f, kAppearing);
        // The record is read again, since he may have been rehired while walking home.
        if (IsFired()) break;
        ComeFromHome();
    }
    Leave();
}

Engine::Routine EmployeeBase::Strike()
{
    const auto isOver = [this] { return !IsOnStrike(); };
    _state = EmployeeStateType::GoingOnStrike;
    // The look is derived from the record, so it is renewed both here and when the strike is over.
    RefreshLook();
    const EmployeePathHandler::Spot spot = EMS::Get().employeePathHandler.GetStrikePoint();
    co_await WalkTo(spot ? *spot : EmployeePathHandler::CashierShopExitPoint(), WalkType::NormalWalk, isOver);
    // The strike may have been settled on the way, and then no banner is shown.
    if (IsOnStrike())
    {
        _state = EmployeeStateType::OnStrike;
        _animation->PlayStrike(GetRandomEnumValue<StrikeType>());
        Engine::Object* banner = GiveStrikeBanner(Figure());
        banner->SetLocalScale(0);
        Tween::Scale(banner, 1, kAppearing);
        co_await Engine::Until(isOver);
        // A strike that ends within 0.2 seconds would otherwise leave the growing and the
        // shrinking to fight over the banner's scale.
        Tween::StopAll(banner);
        co_await Tween::Scale(banner, 0, kAppearing);
        banner->Destroy();
    }
    RefreshLook();
}

void EmployeeBase::Leave()
{
    DestroyEmployee();
    if (EMS::Get().HiresCentrally()) return;
    // Cleared before the check below, so that the check finds this record no longer in the scene.
    _data->isSpawned = false;
    EMS::Get().CheckStreetHiringEmployeeSpawning();
}
}
