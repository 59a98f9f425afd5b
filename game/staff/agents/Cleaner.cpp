/*
 * Runs a cleaner's round: wait for dirt, mop the spills, pick up litter into a bag, empty the bag
 * at the bin. `Work` awaits these stages one after another, so a stage begins only when the one
 * before has ended. `_litterPicked` and `_bag` carry the result of picking over to dumping. Spills
 * and litter are held by reference and tested again after each wait, because the player may clean
 * the same thing meanwhile. `ApplyStats` has to come before the first round: with the initial
 * capacity of 0 no litter would be picked.
 */
#include "game/staff/agents/Cleaner.h"
#include "engine/time/Time.h"
#include "engine/walking/Footprint.h"
#include "game/customers/PersonMovement.h"
#include "game/models/people/StaffProps.h"
#include "game/services/cleaning/CleaningReward.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMS.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/agents/JobDurationIndicator.h"
#include "game/store/racks/ProductRack.h"

namespace Marrowby
{
using Engine::Seconds;

namespace
{
// Seconds
constexpr float kLooksForDirtEvery = 1;
constexpr float kRestAfterMopping = 1.1f, kRestAfterDumping = 0.5f;
constexpr float kUntilBagIsTied = 0.75f, kRestAfterTying = 1;

// Metres
constexpr float kStopsBeforeLitter = 0.6f; // as far as the hand reaches
constexpr float kCloseLitter = 1.1f;       // a second piece is picked from the same spot

constexpr WorkType kMopping = WorkType::ScanItem, kPickingLitter = WorkType::PickBox;

LitterEmitter& Litters() { return TrashManager::Get().litterEmitter; }
SpillageEmitter& Spills() { return TrashManager::Get().spillageEmitter; }

/// The player comes first.
bool IsOnTheFloor(const Engine::Ref<Litter>& litter) { return litter && !litter->isBeingPickedByUser; }
bool IsOnTheFloor(const Engine::Ref<Spillage>& spill) { return spill && spill->SpillRemaining(); }
}

glm::vec3 StandPointAtSpill(const glm::vec3& cleaner, const Engine::Pose& rack, const glm::vec3& spill)
{
    // A spill exactly at the rack's origin gives no direction, and normalizing a zero vector would
    // yield no usable point, so the spill's own place is taken. Otherwise the point lies one metre
    // further out: rack at (0, 0, 0) and spill at (0, 0, 2) give (0, 0, 3).
    const glm::vec3 outwards = spill - rack.position;
    const glm::vec3 points[] = {glm::length(outwards) > 1e-5f ? spill + glm::normalize(outwards) : spill,
                                rack.position + rack.rotation * glm::vec3(0.7f, 0, -0.9f),
                                rack.position + rack.rotation * glm::vec3(-0.7f, 0, -0.6f)};
    return Engine::AtHeight(Engine::Flat(std::ranges::min(points, {}, [&](const glm::vec3& at) { return glm::distance(at, cleaner); })), 0);
}

void Cleaner::ApplyStats()
{
    // A beginner's 6 seconds against 3 at the present level make `_timesABeginner` 2.
    const auto stats = EMSDataManager::Get().GetEmployeeData<CleanerStats>(IndexId());
    _moppingTime = stats.GetMoppingTime(Level());
    _litterCapacity = stats.GetLitterCapacity(Level());
    _timesABeginner = stats.GetMoppingTime(0) / _moppingTime;
    ShowSpeed(SpeedTrail::Behind::Hands, _timesABeginner);
}

Engine::Routine Cleaner::Work()
{
    while (!MustLeave())
    {
        // Asked only between rounds, when no mop or bag is in hand.
        if (!TrashManager::Get().isCleaningServiceActive()) co_return EMS::Get().FireEmployee(Data());
        co_await GoToIdleSpot();
        co_await WaitForDirt();
        // `WaitForDirt` also ends for someone who must leave, with or without dirt. Without this
        // test he would start another round.
        if (MustLeave()) break;
        co_await MopSpills();
        co_await CollectLitter();
        // The bag appears when picking starts, so one that stayed empty because the player was
        // quicker is taken to the bin too.
        if (_bag) co_await DumpLitter();
    }
}

Engine::Routine Cleaner::WaitForDirt()
{
    // `ReportForWork` comes first in the test because it also marks the cleaner as working, even
    // on a clean floor. While it returns false, dirt is left lying.
    do co_await Seconds(kLooksForDirtEvery);
    while (!MustLeave() && !(ReportForWork() && TrashManager::Get().GetTotalLitterAndSpill() > 0));
}

// Spills

Engine::Routine Cleaner::MopSpills()
{
    // Spares handing out a mop only to take it away again.
    if (Spills().spillCount() == 0) co_return;
    Engine::Object* mop = GiveMop(Figure());
    while (Spills().spillCount() > 0)
    {
        const Engine::Ref<Spillage> spill = Spills().GetSpillage();
        // A spill without a rack stands in for it, which makes the first stand point the spill
        // itself.
        const Engine::Object& rack = spill->RackWithSpill() ? *spill->RackWithSpill()->Owner() : *spill->Owner();
        co_await WalkTo({.place = StandPointAtSpill(Owner()->Position(), rack.WorldPose(), spill->Owner()->Position())},
                        WalkType::HoldingWalk, [spill] { return !IsOnTheFloor(spill); });
        // The frame's pause keeps this loop from spinning on the spot while a spill that is
        // already wiped is still counted.
        if (IsOnTheFloor(spill)) co_await Mop(spill);
        else co_await Engine::NextFrame();
    }
    mop->Destroy();
}

Engine::Routine Cleaner::Mop(Engine::Ref<Spillage> spill)
{
    spill->isBeingCleaned = true;
    spill->SetCleanSignAnimation(false);
    Spills().TrashAddOrRemoved.Raise();
    CleaningTutorial::OnCleanerMops();

    // Copied, so that a level gained while mopping cannot put the wiping out of step with the
    // indicator, which is filled only once.
    const float seconds = _moppingTime;
    Movement().TurnTowards(spill->Owner()->Position());
    // The clip speeds up less than the work does: someone 4 times as fast as a beginner moves at
    // twice the clip's speed. The duration comes from `seconds` alone.
    Animation().PlayWork(kMopping, std::sqrt(_timesABeginner));
    JobIndicator().FillIndicator(seconds);
    // Ends early if the spill disappears. The share wiped stays below 1 here, so the cleaning is
    // completed by the call after the loop.
    for (float time = 0; spill && time < seconds; time += Engine::Time::Delta())
    {
        spill->WipeUpTo(time / seconds);
        co_await Engine::NextFrame();
    }
    if (spill) spill->CleanTheSpillage(true);
    Animation().PlayIdle(IdleType::HoldingIdle);
    co_await Seconds(kRestAfterMopping);
}

// Litter

Litter* Cleaner::NextLitter() const
{
    // The capacity may be a fraction: 2.5 still admits a third piece, since 2 is less than 2.5.
    return float(_litterPicked) < _litterCapacity ? Litters().GetNearestLitter(Owner()->Position()) : nullptr;
}

Engine::Routine Cleaner::CollectLitter()
{
    while (const Engine::Ref<Litter> litter = NextLitter())
    {
        const glm::vec3 place = litter->Owner()->Position();
        co_await WalkTo({.place = place}, _bag ? WalkType::WalkFour : WalkType::NormalWalk,
                        [this, litter] { return !IsOnTheFloor(litter) || Movement().PathRemainingDistance() <= kStopsBeforeLitter; });
        if (!IsOnTheFloor(litter)) continue;

        ShowBag(true);
        Animation().PlayWork(kPickingLitter);
        co_await Pick(litter);
        // `NextLitter` is asked again after the first piece was counted, so a bag that has just
        // become full gets no second one.
        if (Litter* second = NextLitter(); second && glm::distance(second->Owner()->Position(), Owner()->Position()) < kCloseLitter)
            co_await Pick(second); // the clip repeats
        Animation().PlayIdle(IdleType::IdleFour);
        co_await Seconds(kUntilBagIsTied);
        ShowBag(false);
        co_await Seconds(kRestAfterTying);
    }
}

/// What goes from the hand into the bag is a dummy, so a game that is saved meanwhile has no litter in mid-air.
Engine::Routine Cleaner::Pick(Engine::Ref<Litter> litter)
{
    litter->isBeingPicked = true;
    Litters().TrashAddOrRemoved.Raise();
    CleaningTutorial::OnCleanerPicks();
    Movement().TurnTowards(litter->Owner()->Position());

    co_await Animation().Await(EmployeeClipEvent::PickTrash);
    // The player was quicker. The rest of the motion is still awaited, so that a second `Pick`
    // starts with the next repeat of the clip.
    if (!IsOnTheFloor(litter)) co_return co_await Animation().Await(EmployeeClipEvent::HideTrash);
    // The litter's type must be read before the litter is destroyed.
    Engine::Object* inHand = GiveLitter(Figure(), litter->litterType);
    litter->DestroyLitter();
    ++_litterPicked;
    co_await Animation().Await(EmployeeClipEvent::HideTrash);
    inHand->Destroy();
    ShowBag(true);
}

void Cleaner::ShowBag(bool isOpen)
{
    if (!_bag) _bag = GiveTrashBag(Figure());
    FillTrashBag(*_bag, float(_litterPicked) / _litterCapacity, !isOpen);
}

Engine::Routine Cleaner::DumpLitter()
{
    // No condition for giving up is passed, so even a fired cleaner empties the bag before going.
    co_await WalkTo(EmployeePathHandler::DumpingPoint(), WalkType::WalkFour);
    CountLitterForTasks(std::exchange(_litterPicked, 0));
    // Clearing `_bag` makes the next `ShowBag` hand out a new one.
    TrashManager::Get().trashBin->ShelverDumpItem(LetGoOf(*std::exchange(_bag, nullptr)));
    co_await Seconds(kRestAfterDumping);
}
}
