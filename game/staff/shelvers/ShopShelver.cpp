/*
 * Drives a shop shelver from one job to the next. Work waits until NextJob has found something, Do
 * fetches the box, and then either StoreBoxes puts it away or Stock empties it onto one shelf
 * after another. Emptied boxes stay on the pile until DumpBoxes takes them to the bin, when the
 * pile is full or the jobs run out. The routines are suspended at each wait, and meanwhile the
 * player may take or destroy things, so boxes and shelves are held as references and tested again
 * afterwards.
 */
#include "game/staff/shelvers/ShopShelver.h"
#include "engine/core/Layers.h"
#include "engine/time/Time.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/TaskReports.h"
#include "game/services/cleaning/TrashBin.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/EmployeePathHandler.h"
#include "game/staff/agents/JobDurationIndicator.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/boxes/StackHandler.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"

namespace Marrowby
{
namespace
{
constexpr double kThinkSeconds = 0.25, kDumpSeconds = 0.2;
constexpr double kPatienceWithCustomers = 5; // seconds; then the shelf is filled beside them
constexpr float kHighBox = 1.5f;             // metres above the ground
constexpr int kMostBoxes = 3;                // in the arms: a full one on top of the empty ones

/// One that the player has started on is his.
bool IsLeftToStaff(const ProductShelf* shelf) { return shelf && shelf->WaitsForStaff() && shelf->GetRack()->IsOpenToStaff(); }

/// Where the box in the arms stays clear of the shelves, unless the aisle is too narrow for that.
StandPoint PlaceToStock(ProductRack& rack)
{
    const StandPoint point = rack.GetWaitStandPoint_Simple();
    return FloorPlan::CanWalkTo(point.Position()) ? point : rack.GetShelverStandPoint();
}

bool PlaceNextUnit(ProductBox& box, ProductShelf& shelf)
{
    // The shelf is asked before the box, so a refusal leaves the box untouched.
    if (shelf.CanPlace(box.GetItemType(), ShelfProdPlacingType::ByShelverAI) != PlacementResult::Success) return false;
    Engine::Object* unit = box.GetNextItem();
    unit->SetLayer(Engine::kLayerDefault);
    ShopDataManager::Get().PriceNewProduct(box.GetItemType());
    shelf.PlaceItem(box.GetItemType(), unit, ShelfProdPlacingType::ByShelverAI);
    return true;
}
}

void ShopShelver::ApplyStats()
{
    const auto stats = EMSDataManager::Get().GetEmployeeData<ShopShelverStats>(IndexId());
    _stockSpeed = stats.GetStockingDuration(Level());
    PickedBoxes().maxCapacity = kMostBoxes;
    // The speed at level 0 is the beginner's, with which the present speed is compared.
    SetMoveSpeedStat(stats.GetMoveSpeed(Level()), stats.GetMoveSpeed(0));
}

void ShopShelver::OnHired()
{
    TaskReports::UpdateTaskProgress(KeyTaskType::SubMechanic, KeyTaskId::HireShopShelver, 1);
}

WorkType ShopShelver::LiftFor(const ProductBox& box) const
{
    // For boxes outside storage the height decides: one at 1.6 m is taken with PickBox, one at
    // exactly 1.5 m still with ScanItem.
    if (box.IsStoredInStorage()) return WorkType::PickBoxStanding;
    return box.Owner()->Position().y > kHighBox ? WorkType::PickBox : WorkType::ScanItem;
}

std::optional<ShopShelverJob> ShopShelver::NextJob()
{
    // The search comes last, as it measures walks and is wasted on a shelver who must leave or has
    // not reported.
    return !MustLeave() && ReportForWork() ? FindBoxToStack(Owner()->Position()) : std::nullopt;
}

Engine::Routine ShopShelver::Work()
{
    for (;;)
    {
        std::optional<ShopShelverJob> job;
        // The check keeps the job it finds, so the search is not repeated after the wait. Without
        // a job the wait has ended because the shelver must leave; his arms are empty then, as
        // each round ends with DumpBoxes.
        co_await AwaitWork([&] { return (job = NextJob()).has_value(); });
        if (MustLeave()) break;
        for (; job; job = NextJob())
        {
            co_await Do(*job);
            if (PickedBoxes().IsStackFull()) co_await DumpBoxes();
        }
        co_await DumpBoxes();
    }
}

Engine::Routine ShopShelver::Do(ShopShelverJob job)
{
    // Read before the first wait: a shelf destroyed later would also be null, and the job would be
    // mistaken for one of storage.
    const bool isForStorage = !job.shelf;
    co_await Engine::Seconds(kThinkSeconds);
    Engine::Log::Info("EMS:: State Enter [Shelver Going to Pick box]");
    co_await Fetch(job.box, isForStorage);
    // Fetch may give up without saying so. The box on top of the pile is the proof that it was
    // lifted.
    if (!job.box || PickedBoxes().Peek() != job.box.Get()) co_return;
    if (isForStorage) co_return co_await StoreBoxes();

    job.box->OpenBox(true);
    co_await Stock(job.box, job.shelf);
    if (!job.box) co_return;
    if (job.box->ItemsAvailable()) co_await StoreBoxes();
    else job.box->CloseBox();
}

/// Until the box is empty, or no shelf is left for it.
Engine::Routine ShopShelver::Stock(Engine::Ref<ProductBox> box, Engine::Ref<ProductShelf> shelf)
{
    while (box && box->ItemsAvailable())
    {
        // A shelf that is no longer left to the staff is replaced by another for the same product.
        // If there is none, Do stores the box with the units still in it.
        if (!IsLeftToStaff(shelf.Get())) shelf = ShopAssetManager::Get().GetProductRackAndShelf(box->GetItemType()).second;
        if (!shelf) break;
        const RackVisit visit(*shelf->ParentRack(), PlaceToStock(*shelf->ParentRack()));
        co_await WalkUpTo(visit);
        if (visit.IsPossible() && IsLeftToStaff(shelf.Get())) co_await PlaceItems(box, shelf);
    }
}

Engine::Routine ShopShelver::PlaceItems(Engine::Ref<ProductBox> box, Engine::Ref<ProductShelf> shelf)
{
    // Set before the wait, so that nobody new comes while the present customer finishes. It ends
    // with the routine, whichever way that returns.
    const PlacingMark mark(shelf->GetRack(), shelf.Get());
    const double patience = Engine::Time::Now() + kPatienceWithCustomers;
    do co_await Engine::Seconds(kThinkSeconds);
    while (shelf && shelf->GetRack()->IsCustomerOnRack() && Engine::Time::Now() < patience);
    if (!box) co_return;

    // The time is for the whole box: at 6 seconds, 12 units take half a second each, and 3 units
    // take two.
    const float secondsForUnit = _stockSpeed / float(box->ItemsCount());
    JobIndicator().FillIndicator(_stockSpeed);
    while (box && box->ItemsAvailable() && shelf && !shelf->GetRack()->IsHeld() && PlaceNextUnit(*box, *shelf))
        co_await Engine::Seconds(secondsForUnit);
    if (!box || box->ItemsAvailable()) JobIndicator().Hide();
}

Engine::Routine ShopShelver::DumpBoxes()
{
    if (!PickedBoxes().Peek()) co_return;
    co_await WalkTo(EmployeePathHandler::DumpingPoint(), WalkType::HoldingWalk, [this] { return !PickedBoxes().Peek(); });
    while (ProductBox* box = PickedBoxes().Pop())
    {
        // Off the list and marked as being dumped before the bin gets it.
        BoxDataManager::Get().RemoveBox(box);
        TrashManager::Get().trashBin->ShelverDumpItem(box->Owner());
        co_await Engine::Seconds(kDumpSeconds);
    }
    Stand();
}
}
