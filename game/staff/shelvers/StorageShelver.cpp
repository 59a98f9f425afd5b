#include "game/staff/shelvers/StorageShelver.h"
#include "game/staff/EMSDataManager.h"
#include "game/staff/EmployeePathHandler.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/boxes/StackHandler.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
namespace
{
constexpr double kLookForBoxesSeconds = 2, kBalancePileSeconds = 0.85;

/// The room on the storage racks, on which boxes can be counted before they are there.
class StorageRoom
{
public:
    StorageRoom()
    {
        for (const Engine::Ref<Rack>& listed : ShopAssetManager::Get().AllRacks())
        {
            const auto* rack = dynamic_cast<const StorageRack*>(listed.Get());
            if (!rack || !rack->IsOpenToStaff()) continue;
            for (const Engine::Ref<StorageShelf>& shelf : rack->GetShelves())
            {
                if (shelf->IsAimedAt()) continue;
                if (shelf->HaveItems()) _placesFor[shelf->itemType] += int(kBoxesOnShelf) - shelf->ItemCount();
                else ++_emptyShelves;
            }
        }
    }

    /// False when there is none left for such a box.
    bool TakePlaceFor(ItemType type)
    {
        int& places = _placesFor[type];
        if (places == 0 && _emptyShelves > 0)
        {
            --_emptyShelves;
            places = int(kBoxesOnShelf);
        }
        if (places == 0) return false;
        --places;
        return true;
    }

private:
    std::map<ItemType, int> _placesFor; // on shelves that have begun with a product
    int _emptyShelves = 0;
};
}

void StorageShelver::ApplyStats()
{
    const auto stats = EMSDataManager::Get().GetEmployeeData<StorageShelverStats>(Data()->indexId);
    PickedBoxes().maxCapacity = stats.GetCarryCapacity(Data()->statsLevel);
    SetMoveSpeedStat(stats.GetMoveSpeed(Data()->statsLevel), stats.GetMoveSpeed(0));
}

WorkType StorageShelver::LiftFor(const ProductBox&) const { return PickedBoxes().Peek() ? WorkType::PickBox : WorkType::ScanItem; }

ProductBox* StorageShelver::FindBox() const
{
    StorageRoom room;
    for (const ProductBox* carried : PickedBoxes().Boxes()) room.TakePlaceFor(carried->GetItemType());

    const auto& boxes = BoxDataManager::Get().boxesWeHave();
    for (auto listed = boxes.rbegin(); listed != boxes.rend(); ++listed)
    {
        auto* box = dynamic_cast<ProductBox*>(listed->Get());
        if (!box || !box->IsFreeForStaff() || !EmployeePathHandler::IsBoxInPickupAreaBounds(box->Owner()->Position())) continue;
        if (room.TakePlaceFor(box->GetItemType())) return box;
    }
    return nullptr;
}

Engine::Routine StorageShelver::Work()
{
    co_await GoToIdleSpot();
    while (!MustLeave())
    {
        co_await Engine::Seconds(kLookForBoxesSeconds);
        if (MustLeave() || !ReportForWork() || !FindBox()) continue;
        co_await GatherBoxes();
        if (PickedBoxes().Peek()) Engine::Log::Info("EMS:: State Exit [Shelver Store Boxes in Storage Shelf]");
        co_await StoreBoxes();
        Engine::Log::Info("EMS:: State Exit [Shelver Go to Idle Point]");
        co_await GoToIdleSpot();
    }
}

Engine::Routine StorageShelver::GatherBoxes()
{
    while (ProductBox* box = MustLeave() || PickedBoxes().IsStackFull() ? nullptr : FindBox())
    {
        Engine::Log::Info("EMS:: State Enter [Shelver GoingForBox]");
        co_await Fetch(box);
        co_await Engine::Seconds(kBalancePileSeconds);
        Engine::Log::Info("EMS:: Shelver Picked Box");
    }
    Engine::Log::Info("EMS:: State Enter [Shelver GoingBackToStorage]");
}
}
