/*
 * Looks for delivered boxes every two seconds, gathers a pile and stores it before going back to
 * the idle spot. GatherBoxes asks again before each box, and the answer allows for those already
 * in the arms, so the pile does not outgrow the room in storage.
 */
#include "game/staff/shelvers/StorageShelver.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/shelvers/StorageRoom.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/boxes/StackHandler.h"

namespace Marrowby
{
namespace
{
constexpr double kLookForBoxesSeconds = 2, kBalancePileSeconds = 0.85;
}

void StorageShelver::ApplyStats()
{
    const auto stats = EMSDataManager::Get().GetEmployeeData<StorageShelverStats>(IndexId());
    PickedBoxes().maxCapacity = stats.GetCarryCapacity(Level());
    SetMoveSpeedStat(stats.GetMoveSpeed(Level()), stats.GetMoveSpeed(0));
}

// The first box is lifted differently from those that go on top of it.
WorkType StorageShelver::LiftFor(const ProductBox&) const { return PickedBoxes().Peek() ? WorkType::PickBox : WorkType::ScanItem; }

Engine::Routine StorageShelver::Work()
{
    co_await GoToIdleSpot();
    while (!MustLeave())
    {
        co_await Engine::Seconds(kLookForBoxesSeconds);
        if (MustLeave() || !ReportForWork() || !NewestBoxToStore()) continue;
        co_await GatherBoxes();
        if (PickedBoxes().Peek()) Engine::Log::Info("EMS:: State Exit [Shelver Store Boxes in Storage Shelf]");
        // Also reached when the shelver must leave, so that boxes already lifted are not kept in
        // the arms.
        co_await StoreBoxes();
        Engine::Log::Info("EMS:: State Exit [Shelver Go to Idle Point]");
        co_await GoToIdleSpot();
    }
}

Engine::Routine StorageShelver::GatherBoxes()
{
    // A full pile or the order to leave ends the loop without another search.
    while (ProductBox* box = MustLeave() || PickedBoxes().IsStackFull() ? nullptr : NewestBoxToStore())
    {
        Engine::Log::Info("EMS:: State Enter [Shelver GoingForBox]");
        co_await Fetch(box, true);
        co_await Engine::Seconds(kBalancePileSeconds);
        Engine::Log::Info("EMS:: Shelver Picked Box");
    }
    Engine::Log::Info("EMS:: State Enter [Shelver GoingBackToStorage]");
}
}
