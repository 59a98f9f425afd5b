/*
 * Rebuilds the store once the cloud's connection status has been reported. It loads the templates,
 * gives the remote records limited time to arrive, then reads the rack file and restores its
 * fixtures, or sets out default racks if there is no saved layout. Goods that find no room on
 * their shelf, and racks whose place has been taken, are turned into deliveries. Fixtures enter
 * the lists directly instead of through the Add methods, so restoring them doesn't mark the layout
 * as changed or start uploads.
 */
#include "engine/storage/Json.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/prefs/StorePrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/saves/RackFile.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SplashScreenManager.h"
#include "game/models/street/DefaultWallDecors.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"
#include "game/store/trolley/BatteryHandler.h"
#include "game/store/trolley/Trolley.h"
#include "game/store/trolley/TrolleyStand.h"

namespace Marrowby
{
namespace
{
// The remote records decide what shelves offer, so the layout waits a little for them. Seconds.
constexpr int kLooksForRemoteRecords = 51;
// 51 looks 0.1 s apart make about 5.1 s at most. The 0.5 s pause follows in any case, so the file
// is read no later than about 5.6 s after the templates are there, plus the time the frames take.
constexpr double kBetweenLooks = 0.1, kLayoutLoadsAfter = 0.5;

struct DefaultRack
{
    RackType rackType;
    VariationType variationType;
    glm::vec3 position;
    float yaw; // degrees
};

// Not all of these are set out in each new store: PopulateDefaultRacks has conditions for the dry
// rack and the storage rack.
constexpr DefaultRack kDefaultRacks[] = {
    {.rackType = RackType::VegetableRack, .variationType = VariationType::Single, .position = {-0.75f, 0, 14.5f}, .yaw = 0},
    {.rackType = RackType::DryRack, .variationType = VariationType::Single, .position = Places::kSecondRack, .yaw = 270},
    {.rackType = RackType::Storage, .variationType = VariationType::Double, .position = {9.25f, 0, 16.75f}, .yaw = 0}};

/// Passes none through.
template <class T, class Record> T* PositionAndRotate(T* fixture, const Record& record)
{
    if (fixture) fixture->MainTransform()->SetPose(record.position.ToVector3(), record.rotation.ToQuaternion());
    return fixture;
}

/// `restore` returns whether it succeeded. A record that fails, in whatever way, costs only itself.
template <class Record, class F> void RestoreEach(const std::vector<Record>& records, std::string_view what, F&& restore)
{
    for (size_t i = 0; i < records.size(); ++i)
    {
        // Starts as false so that a restore that is cut short inside Guard, before the assignment,
        // counts as failed just like one that returns false.
        bool isRestored = false;
        Engine::Guard("Restoring the layout", [&] { isRestored = restore(records[i]); });
        if (!isRestored) ProgressFile::ReportLost(fmt::format("{} {} of the layout", what, i));
    }
}

bool RestoreShelf(ProductShelf& shelf, const ShelfData& record)
{
    const auto type = ItemType(record.itemType);
    // A shelf without a product has nothing to restore. It counts as a success, or each bare shelf
    // would be reported as lost.
    if (type == ItemType::None) return true;
    // Both go into a uint8_t, hence the limit of 255, and used can't exceed total. A record with
    // total 10 and current 14 gives 10 and 10; a negative total gives 0 and 0.
    const int total = std::clamp(record.totalRefill, 0, 255), used = std::clamp(record.currentRefill, 0, total);
    shelf.SetData(std::max(record.quantity, 0), type, uint8_t(used), uint8_t(total));
    const auto placedBy = ShelfProdPlacingType(record.ProdPlacingType);
    // A number that is no declared value is ignored, and the shelf keeps the placing type it has.
    if (Engine::IsDeclared(placedBy)) shelf.SetProdPlacingType(placedBy);
    // The shelf may take fewer units than were saved. With 20 in the record and 12 on the shelf,
    // the other 8 are delivered.
    return BoxDataManager::Get().DeliverSurplus(type, std::max(record.quantity, 0) - shelf.ItemCount());
}

bool RestoreShelf(StorageShelf& shelf, const ShelfData& record)
{
    const auto type = ItemType(record.itemType);
    // The saved count and the list can disagree, and the span must stay within the list. A
    // quantity of 5 with three entries gives 3 boxes, a negative one gives none.
    const int count = std::clamp(record.quantity, 0, int(record.boxesQuantities.size()));
    const std::span boxes(record.boxesQuantities.data(), size_t(count));
    if (boxes.empty()) return true;
    if (record.boxType == int32_t(StorageShelf::Content::Batteries)) shelf.SetData(boxes);
    else if (record.boxType != int32_t(StorageShelf::Content::Products) || type == ItemType::None) return true;
    else
    {
        shelf.SetData(type, boxes);
        // Units recorded minus units that are on the shelf now. Three boxes of 12 with two of them
        // placed leave 36 - 24 = 12 to deliver. The sum has 64 bits because several large
        // quantities could overflow an int, and it is capped before the call.
        int64_t surplus = 0;
        for (const int quantity : boxes) surplus += std::max(quantity, 0);
        for (const auto& box : shelf.ProdBoxes()) surplus -= box->ItemsCount();
        return BoxDataManager::Get().DeliverSurplus(type, int(std::min<int64_t>(surplus, INT_MAX)));
    }
    // Batteries alone get this far. Their surplus isn't delivered, so a box that found no room
    // makes the record count as failed.
    return shelf.ProdBoxes().size() == boxes.size();
}

/// What was on a shelf that isn't set up comes in boxes.
bool DeliverGoods(const ShelfData& record, bool isStorage)
{
    BoxDataManager& boxes = BoxDataManager::Get();
    // A product shelf has one quantity for all its units, whereas a storage shelf has an entry for
    // each box, so its boxes are delivered one by one with their own contents.
    if (!isStorage) return boxes.DeliverSurplus(ItemType(record.itemType), record.quantity);
    const bool areBatteries = record.boxType == int32_t(StorageShelf::Content::Batteries);
    return std::ranges::all_of(record.boxesQuantities, [&](int units) {
        return areBatteries ? boxes.AddToDeliveries(boxes.CreateImmediateBox(units, false))
                            : boxes.DeliverSurplus(ItemType(record.itemType), units); });
}

/// Whether another fixture stands there. What hangs on the wall doesn't count: a rack may stand in front of it.
bool IsPlaceTaken(const Rack& rack)
{
    // On each axis the overlap is the smaller high minus the larger low, and it must exceed 1 cm
    // on all three. Spans of 0 to 2 and 2 to 3 overlap by 0, so fixtures may stand side by side; 0
    // to 2 and 1.5 to 3 overlap by 0.5, which is taken if the other axes agree.
    constexpr float kMayTouch = 0.01f; // metres
    const auto boundsOf = [](const AssetInteractArea& zone) { return zone.BoundsAt(zone.Owner()->WorldPose()); };
    const Engine::Bounds own = boundsOf(*rack.assetInteractArea);
    return std::ranges::any_of(Engine::World::Current().FindAll<AssetInteractArea>(), [&](const AssetInteractArea* zone) {
        // The rack is already in the world, so its own zone is among those found and would
        // otherwise block it.
        if (zone == rack.assetInteractArea.Get() || Has(zone->assetInteractAreaTypes, AssetInteractAreaTypes::Wall)) return false;
        const Engine::Bounds other = boundsOf(*zone);
        return glm::all(glm::greaterThan(glm::min(own.high, other.high) - glm::max(own.low, other.low), glm::vec3(kMayTouch))); });
}

/// The rack and its goods come in boxes, among the deliveries.
bool DeliverInstead(Rack& rack, const ObjectData& record)
{
    // The goods come from the record, since the shelves of this rack haven't been filled.
    for (const auto* side : {&record.leftShelves, &record.rightShelves, &record.frontShelves, &record.backShelves})
        RestoreEach(*side, "Shelf", [&](const ShelfData& shelf) { return DeliverGoods(shelf, record.rackType == RackType::Storage); });
    BoxDataManager& boxes = BoxDataManager::Get();
    const bool isDelivered = boxes.AddToDeliveries(boxes.CreateAndReturnImmediateBox(rack, {}, {}));
    // Destroyed after its box has been made from it, and at once, so that its zone can't block the
    // next returning rack.
    rack.MainTransform()->DestroyImmediate();
    return isDelivered;
}

template <class T> void RestoreShelves(const std::vector<Engine::Ref<T>>& shelves, const std::vector<ShelfData>& records)
{
    // Records and shelves are matched by position. next moves on before the shelf is restored, so
    // a failed record still uses up its shelf and the later ones don't shift. With three records
    // for two shelves, the third passes if its quantity is 0 and is otherwise reported as lost.
    size_t next = 0;
    RestoreEach(records, "Shelf", [&](const ShelfData& record) {
        return next < shelves.size() ? RestoreShelf(*shelves[next++], record) : record.quantity == 0; });
}
}

void ShopAssetManager::OnCloudConnectionStatusUpdated()
{
    // A later change of status would otherwise load the layout again on top of this one.
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Remove(this, &ShopAssetManager::OnCloudConnectionStatusUpdated);
    StartRoutine(LoadShopAssets());
}

Engine::Routine ShopAssetManager::LoadShopAssets()
{
    co_await LoadTemplates();
    const auto mayStillCome = [] { return !JsonABTestManager::HasFetchEnded() && Monetization::InternetAvailable(); };
    // Asked again before each wait, so it ends early when the fetch is over or the connection is
    // gone.
    for (int i = 0; i < kLooksForRemoteRecords && mayStillCome(); ++i) co_await Engine::RealSeconds(kBetweenLooks);
    if (mayStillCome()) SplashScreenManager::FillImmediately();
    co_await Engine::RealSeconds(kLayoutLoadsAfter);

    Engine::Log::Info("Rack Manager :: LoadShopAssetAsync");
    const std::optional<RackData> saved = co_await _file.Load(ReadRackFile);
    Engine::Log::Info("Rack Manager :: LoadShopAssetAsync 2");
    Engine::Log::Info("Default Decor Loading...{0}", Prefs::DefaultWallDecors() ? "True" : "False");
    // Independent of the saved layout: a store with a rack file still gets the default decor if
    // the flag isn't set.
    if (!Prefs::DefaultWallDecors()) PopulateDefaultWallDecor();
    if (saved) PopulateData(*saved);
    else PopulateDefaultRacks();

    StaticDataManager::rackDataLoaded = true;
    Engine::Log::Info("Rack Data Loaded: {0}", true);
    // Started last, so that a half-restored layout isn't written over the saved one.
    StartRoutine(_file.KeepSaved());
}

void ShopAssetManager::PopulateData(const RackData& saved)
{
    ShopDataManager::Get().TakeSeasonProducts(Prefs::CurrentSeasonNameType());
    if (saved.isIncomplete) ProgressFile::ReportLost("A part of the layout");
    // Must come before the racks are restored, because PopulateRack appends to this list and the
    // assignment would wipe what it added.
    _ofLaterVersions = saved.ofLaterVersions;

    // The fixture is returned even when it is null, which RestoreEach reads as a failed record.
    const auto enter = [](auto& list, auto* fixture, const auto& record) {
        if (fixture) list.push_back(PositionAndRotate(fixture, record));
        return fixture; };
    RestoreEach(saved.objectDatas, "Rack", [&](const ObjectData& record) { return PopulateRack(record); });
    RestoreEach(saved.specialFurnitureDatas, "Stand", [&](const SpecialFurnitureData& record) {
        ElectronicStand* stand = enter(_allElectronicStands, CreateElectronicStand(record.itemIndex), record);
        if (const auto* withTrolley = dynamic_cast<TrolleyStand*>(stand))
        {
            // The saved value is held within 0 to 1, so 1.7 becomes 1. It is restored before the
            // event is raised, so listeners get the trolley with its battery already set.
            withTrolley->GetTrolley()->GetBatteryHandler()->Restore(std::clamp(record.consumeTimerAvailable, 0.0f, 1.0f));
            OnTrolleySpawned.Raise(withTrolley->GetTrolley());
        }
        return stand; });
    RestoreEach(saved.cashCounterObjectDatas, "Counter", [&](const CashCounterObjectData& record) {
        CashCounterBase* counter = enter(_allCashCounters, CreateCashCounter(record.cashCounterType), record);
        // AddCashCounterData, which would tell the manager, is bypassed here, so the counter has
        // to be registered by hand.
        if (counter) CashCounterManager::Get().AddCashCounter(counter);
        return counter; });
    RestoreEach(saved.decorDatas, "Decoration", [&](const DecorData& record) {
        return enter(_allDecors, CreateDecor(record.itemIndex), record); });
    RestoreEach(saved.arcadeMachineDatas, "Arcade machine", [&](const ArcadeMachineData& record) {
        return enter(_allArcadeMachine, CreateArcadeMachine(record.itemIndex), record); });
    // These come last, when the other fixtures stand, because each is set up only if its place is
    // still free.
    RestoreEach(saved.returningRacks, "Rack", [&](const ObjectData& record) { return PopulateRack(record, true); });
}

bool ShopAssetManager::PopulateRack(const ObjectData& record, bool isReturning)
{
    const bool isStorage = record.rackType == RackType::Storage;
    const bool isSingleStorage = record.storageVariationType == StorageVariationType::Single;
    // Storage racks record their size in a field of their own, where a value other than Single is
    // taken as Double.
    const VariationType variation = !isStorage ? record.variationType : isSingleStorage ? VariationType::Single : VariationType::Double;
    Rack* first = PositionAndRotate(CreateRack(record.rackType, variation, record.designType), record);
    if (!first)
    {
        // The record is set aside as JSON text, not lost, hence the success.
        _ofLaterVersions.emplace_back("objectDatas", Engine::ToJsonText(record)); // only a later version sells it
        return true;
    }
    // Decided before the sides are listed, so a rack that goes to the deliveries doesn't enter
    // _allRacks.
    if (isReturning && IsPlaceTaken(*first)) return DeliverInstead(*first, record);

    for (Rack* rack : first->MainTransform()->GetAllInChildren<Rack>())
    {
        _allRacks.push_back(rack);
        // A storage rack has all its shelves in leftShelves, while SavedSideOf picks the list that
        // belongs to a product rack's side; a side without one is left as created. The static
        // casts rely on storage templates holding StorageRack components and the others
        // ProductRack.
        if (isStorage) RestoreShelves(static_cast<StorageRack*>(rack)->GetShelves(), record.leftShelves);
        else if (const ObjectData::Side side = SavedSideOf(*rack))
            RestoreShelves(static_cast<ProductRack*>(rack)->GetShelves(), record.*side);
    }
    return true;
}

void ShopAssetManager::PopulateDefaultWallDecor()
{
    Engine::Log::Info("Default Decor Loading...");
    for (const DefaultWallDecor& entry : kDefaultWallDecors)
    {
        DecorAsset* decor = CreateDecor(entry.decorType);
        if (!decor) continue;
        decor->MainTransform()->SetPose(entry.position, Engine::FromEuler(entry.rotation));
        _allDecors.push_back(decor);
    }
    // Set even if an entry was skipped, so the decor is handed out once and doesn't return after
    // the player has removed it.
    Prefs::SetDefaultWallDecors(true);
}

void ShopAssetManager::PopulateDefaultRacks()
{
    for (const DefaultRack& entry : kDefaultRacks)
    {
        if (entry.rackType == RackType::DryRack && ShopDataManager::Get().economyExperience != EconomyExperience::Experience_v192) continue;
        // This mark is kept apart from the rack file, so a player who starts again without a saved
        // layout doesn't get a second storage rack.
        if (entry.rackType == RackType::Storage && Prefs::StorageRackSpawned() != 0) continue;
        Rack* rack = CreateRack(entry.rackType, entry.variationType, DesignType::Default);
        if (!rack) continue;
        Engine::Log::Info("[Rack Load] Trying to load rack label: {}", rack->MainTransform()->name);
        rack->MainTransform()->SetPose(entry.position, Engine::FromEuler({0, entry.yaw, 0}));
        _allRacks.push_back(rack);
        // Set after the rack has been created and listed; if creation fails, the mark stays unset.
        if (entry.rackType == RackType::Storage) Prefs::SetStorageRackSpawned(1);
    }
}
}
