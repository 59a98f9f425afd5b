/*
 * Makes the boxes of the shop, keeps the list of them and lets deliveries fall from above. An
 * order becomes a BoxData record, from which CreateBox copies a loaded template and restores the
 * contents; Deliver lists each box and drops it over whatever is already there. LoadTemplates must
 * have brought in the template first, otherwise no box is made. Boxes for others to place skip the
 * drop, and those from CreateImmediateBox also skip the list. Adding, removing and dropping a box
 * each end in BoxDataChanged.
 */
#include "game/store/BoxDataManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/AssetLoadManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/saves/BoxFile.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/Toasts.h"
#include "game/services/delivery/DeliveryBag.h"
#include "game/store/boxes/BatteryBox.h"
#include "game/store/boxes/BoxTemplates.h"
#include "game/store/boxes/FilmBox.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/racks/Rack.h"
#include "game/store/trolley/TrolleyBatteryTutorial.h"

namespace Marrowby
{
namespace
{
// Metres
constexpr float kDropHeight = 10, kLowDropHeight = 2.5f, kBagDropHeight = 11.2f;
// From the position of the highest box in a column to that of the next.
constexpr float kBetweenDrops = 1.2f;
// Measured on the ground between a box and the drop point; a box nearer than this belongs to the
// column.
constexpr float kColumnRadius = 0.55f;
constexpr float kRepackHeight = 2;

FurnitureType FurnitureOfCounter(CashCounterType type)
{
    return type == CashCounterType::Self ? FurnitureType::SelfCheckout : FurnitureType::CashCounter;
}

// The index tells which rack is inside. The subcategory keeps its default, and that is what
// GetBoxTemplate goes by for furniture.
BoxData RecordOfRack(int rackIndex) { return {.itemIndex = rackIndex, .orderType = OrderType::Furniture}; }

BoxData RecordOfCounter(CashCounterType type)
{
    return {.itemIndex = int32_t(type), .orderType = OrderType::CashCounter, .subCategoryIndex = int32_t(FurnitureOfCounter(type))};
}

BoxData RecordOfFixture(OrderType kind, auto type) { return {.orderType = kind, .subCategoryIndex = int32_t(type)}; }

BoxData RecordOfProduct(ItemType type) { return {.itemIndex = int32_t(type), .orderType = OrderType::Product, .quantity = kFullBox}; }
}

void BoxDataManager::OnAwake()
{
    // Only the place on the ground is kept. The second coordinate is the world's z, and DropAt
    // puts it back there.
    for (const glm::vec3& point : Places::kDeliveryPoints) SpawnPoints.emplace_back(point.x, point.z);
    _copied = CloudFileStorageHandler::onContentWanted.Add([this](FileType type, std::string& content) {
        // Fills in the content for the box file and leaves that of other files as it is.
        if (type == FileType::Box) content = WriteBoxFile(GetBoxDataArrayToSave(true)); });
    if (auto* splash = Engine::World::Current().Find<SplashScreenManager>(true))
        splash->onSplashScreenEnded.Add(this, &BoxDataManager::RestoreAllBoxes);
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add(this, &BoxDataManager::OnCloudConnectionStatusUpdated);
    ShopDataManager::onServicePurchased.Add(this, &BoxDataManager::DeliverTrolleyStand);
}

void BoxDataManager::DeliverTrolleyStand(ServicesType purchased)
{
    if (purchased != ServicesType::Trolley) return;
    SpawnElectronicStandBox(ElectronicEquipmentType::Trolley, 1);
    Toasts::ShowNews(LocalizationType::TrolleyWaits);
}

// The list

void BoxDataManager::AddProductionBox(Box* box)
{
    // Adding a listed box again changes nothing, so callers need not check, and no change is
    // reported.
    if (std::ranges::count(_boxesWeHave, box, &Engine::Ref<Box>::Get) > 0) return;
    // Undoes the mark set by RemoveBox, for a box that comes back to the list.
    box->isDumping = false;
    _boxesWeHave.push_back(box);
    BoxDataChanged();
}

void BoxDataManager::RemoveBox(Box* box)
{
    // A box that was not listed keeps its mark as it is. UnlistBox alone takes a box off the list
    // without marking it as dumped.
    if (UnlistBox(box)) box->isDumping = true;
}

bool BoxDataManager::UnlistBox(Box* box)
{
    if (std::erase(_boxesWeHave, box) == 0) return false;
    BoxDataChanged();
    return true;
}

// Templates

Engine::Task<> BoxDataManager::LoadTemplates()
{
    // The manager may be destroyed during the loading; the templates that arrive after that are
    // dropped.
    const Engine::Ref<BoxDataManager> self = this;
    std::vector<Engine::Task<Engine::Template>> loads;
    // A second call fetches just the templates that are still missing.
    for (std::string& key : BoxTemplateKeys())
        if (!_templates.contains(key)) loads.push_back(AssetLoadManager::Get().FetchAsync(std::move(key)));
    for (const Engine::Task<Engine::Template>& load : loads)
    {
        const Engine::Template loaded = co_await load;
        if (self && loaded) _templates.emplace(loaded.Key(), loaded);
    }
}

// Which number counts depends on the kind of order: products go by the item, decor, films and
// machines by the subcategory, batteries and delivery bags by neither. A template that isn't
// loaded gives an empty one, which CreateBox treats as a failure.
Engine::Template BoxDataManager::GetBoxTemplate(OrderType orderType, int subCategory, int itemindex) const
{
    const ShopDataManager& catalogue = ShopDataManager::Get();
    const auto under = [&](std::string_view key) {
        const auto found = _templates.find(key);
        return found == _templates.end() ? Engine::Template() : found->second; };
    switch (orderType)
    {
    case OrderType::Product:
    {
        const Item& item = catalogue.GetItem(ItemType(itemindex));
        // Seasonal boxes are for items with licence 0. If the current season has no template for
        // this storage type, the plain box is used.
        const Engine::Template seasonal =
            item.License() == 0 ? under(ProductBoxKey(item.storageType, Prefs::CurrentSeasonNameType())) : Engine::Template();
        return seasonal ? seasonal : under(ProductBoxKey(item.storageType));
    }
    case OrderType::Furniture: return under(BoxKey(FurnitureType(subCategory)));
    case OrderType::ElectronicEquipments: return under(BoxKey(ElectronicEquipmentType(subCategory)));
    case OrderType::Battery: return under(kBatteryBoxKey);
    case OrderType::Decor: return under(Engine::NameOf(catalogue.GetDecor(DecorType(subCategory)).decorBoxType));
    case OrderType::ArcadeMachine: return under(BoxKey(ArcadeMachineType(subCategory)));
    case OrderType::Film: return under(BoxKey(FilmType(subCategory)));
    case OrderType::CashCounter:
        if (!Engine::IsDeclared(CashCounterType(subCategory))) break;
        return under(BoxKey(FurnitureOfCounter(CashCounterType(subCategory))));
    case OrderType::DeliveryBag: return under(catalogue.GetDeliveryBags().bagReference);
    // There is no box for supplies, so asking for one ends in the warning of CreateBox.
    case OrderType::Supplies: break;
    }
    return {};
}

Box* BoxDataManager::CreateBox(const BoxData& contents) const
{
    const Engine::Template found = GetBoxTemplate(contents.orderType, contents.subCategoryIndex, contents.itemIndex);
    Box* box = found ? found.Copy()->Get<Box>() : nullptr;
    // A copy that cannot take the contents is destroyed at once, so no half-restored box stays in
    // the world. Callers get null for this as well as for a missing template.
    if (box && box->Restore(contents)) return box;
    if (box) box->Owner()->DestroyImmediate();
    Engine::Log::Warning("There is no box of kind {} for {} and {}", int32_t(contents.orderType), contents.subCategoryIndex,
                         contents.itemIndex);
    return nullptr;
}

Box* BoxDataManager::CreateListedBox(const BoxData& contents)
{
    Box* box = CreateBox(contents);
    if (box) AddProductionBox(box);
    return box;
}

// Deliveries

glm::vec2 BoxDataManager::NextSpawnPoint(int lowestIndex)
{
    // The points are used in turn, so that deliveries spread out. With four points, index 3 is
    // followed by 4, which is past the end and becomes 0.
    _pointIndex = std::max(_pointIndex + 1, lowestIndex);
    if (_pointIndex >= int(SpawnPoints.size())) _pointIndex = 0;
    return SpawnPoints[size_t(_pointIndex)];
}

void BoxDataManager::DropAt(Box& box, const glm::vec2& point) { DropAt(box, point, kDropHeight); }

// The height given is a minimum. If a box in the column is still at 10 m, the next one starts at
// 11.2 m, so boxes delivered together don't start inside each other. One lying at 0.3 m asks for
// only 1.5 m and changes nothing.
void BoxDataManager::DropAt(Box& box, const glm::vec2& point, float height)
{
    for (const Engine::Ref<Box>& other : _boxesWeHave)
    {
        // The box being dropped is usually listed by now and would otherwise raise its own
        // starting height.
        if (!other || other == &box) continue;
        const glm::vec3& place = other->Owner()->Position();
        if (glm::distance(glm::vec2(place.x, place.z), point) < kColumnRadius) height = std::max(height, place.y + kBetweenDrops);
    }
    box.DropFrom({point.x, height, point.y});
    // Reported again after the listing, because the box now has its place.
    BoxDataChanged();
}

Box* BoxDataManager::Deliver(const BoxData& contents, int counts, int index)
{
    return Deliver(contents, counts, index, NextSpawnPoint(), kDropHeight);
}

// Returns the first box dropped, above which the others start, or null if none was made. A
// negative index means that no order is waiting for the boxes, so no arrival is announced.
Box* BoxDataManager::Deliver(const BoxData& contents, int counts, int index, const glm::vec2& point, float height)
{
    Box* lowest = nullptr;
    for (int i = 0; i < counts; ++i)
    {
        Box* box = CreateListedBox(contents);
        // Boxes made before the failure stay where they are.
        if (!box) return lowest; // the order stays open
        DropAt(*box, point, height);
        if (!lowest) lowest = box;
    }
    if (index >= 0) onOrderArrived.Raise(index);
    return lowest;
}

void BoxDataManager::SpawnProductBox(ItemType type, int counts, int index) { Deliver(RecordOfProduct(type), counts, index); }

// The index -1 keeps this box apart from the orders.
ProductBox* BoxDataManager::SpawnSeasonProductBox(ItemType type) { return static_cast<ProductBox*>(Deliver(RecordOfProduct(type), 1, -1)); }

void BoxDataManager::SpawnProductBoxAtPosition(ItemType type, int counts, float xIndex, float zIndex, int index)
{
    // The turn moves on although the place is given, so the next ordinary delivery skips a point.
    NextSpawnPoint();
    Deliver(RecordOfProduct(type), counts, index, {xIndex, zIndex}, kLowDropHeight);
}

void BoxDataManager::SpawnRackBox(int rackIndex, int quantity, int index)
{
    Deliver(RecordOfRack(rackIndex), quantity, index, NextSpawnPoint(1), kDropHeight);
}

void BoxDataManager::SpawnCashCounterBox(CashCounterType cashCounterType, int quantity, int index)
{
    // Returns before Deliver, so the arrival of this order is not announced either.
    if (cashCounterType == CashCounterType::Moveable && !ShopDataManager::Get().mayHaveSecondTill) return;
    Deliver(RecordOfCounter(cashCounterType), quantity, index);
}

void BoxDataManager::SpawnBatteryBox(int counts, int index)
{
    // The tutorial hears of the first box of the delivery, and of nothing if none could be made.
    if (Box* box = Deliver({.orderType = OrderType::Battery, .quantity = kFullBox}, counts, index))
        TrolleyBatteryTutorial::Get().BatteryBoxDelivered(*box);
}

void BoxDataManager::SpawnRackFilmBox(FilmType filmType, int filmIndex, int counts, int index)
{
    // The subcategory chooses the box's template; the film's own index goes along for the
    // contents.
    Deliver({.itemIndex = filmIndex, .orderType = OrderType::Film, .quantity = kFullBox, .subCategoryIndex = int32_t(filmType)}, counts,
            index);
}

void BoxDataManager::SpawnElectronicStandBox(ElectronicEquipmentType type, int quantity)
{
    Deliver(RecordOfFixture(OrderType::ElectronicEquipments, type), quantity, -1);
}

void BoxDataManager::SpawnDecorBox(DecorType type, int quantity) { Deliver(RecordOfFixture(OrderType::Decor, type), quantity, -1); }

void BoxDataManager::SpawnArcadeMachineBox(ArcadeMachineType type, int quantity)
{
    Deliver(RecordOfFixture(OrderType::ArcadeMachine, type), quantity, -1);
}

Engine::Task<> BoxDataManager::SpawnDeliveryBox()
{
    Engine::Log::Info("Delivery Boy: SpawnDeliveryBox");
    // The wait for the data spans frames, in which the manager may be destroyed; the reference
    // tells.
    const Engine::Ref<BoxDataManager> self = this;
    while (self && !StaticDataManager::AllDataLoaded()) co_await Engine::Milliseconds(0);
    // Looked up after the wait, as a bag may have appeared in the meantime. One is enough.
    if (!self || Engine::World::Current().Find<DeliveryBag>(true)) co_return;
    // The bag has a fixed place and leaves the turn of the delivery points alone. It is noted
    // below only once it exists.
    if (!Deliver({.orderType = OrderType::DeliveryBag}, 1, -1, {Places::kBagPoint.x, Places::kBagPoint.z}, kBagDropHeight)) co_return;
    DeliveryDataManager::NoteBagPicked();
}

// Boxes that others place

ProductBox* BoxDataManager::SpawnProductBox(ItemType type) { return static_cast<ProductBox*>(CreateListedBox(RecordOfProduct(type))); }

ProductBox* BoxDataManager::SpawnSingleProductBoxForFreeGoods(ItemType type)
{
    // Neither listed nor visible: the caller decides when it appears.
    ProductBox* box = CreateImmediateBox(type, kFullBox, false);
    if (box) box->Owner()->SetActive(false);
    return box;
}

// The box is not in the list, so a caller who wants it there has to pass it to AddProductionBox.
ProductBox* BoxDataManager::CreateImmediateBox(ItemType type, int counts, bool isOpen)
{
    return static_cast<ProductBox*>(
        CreateBox({.itemIndex = int32_t(type), .orderType = OrderType::Product, .quantity = counts, .isOpen = isOpen}));
}

BatteryBox* BoxDataManager::CreateImmediateBox(int counts, bool isOpen)
{
    return static_cast<BatteryBox*>(CreateBox({.orderType = OrderType::Battery, .quantity = counts, .isOpen = isOpen}));
}

// Fixtures that go back into a box

Box* BoxDataManager::Repack(const BoxData& contents, const glm::vec3& startPos, const glm::vec3& startRot)
{
    // The new box is listed and set 2 m above the place of the fixture, turned as the fixture was.
    // Unlike DropAt, this doesn't look for other boxes there.
    Box* box = CreateListedBox(contents);
    if (box) box->Owner()->SetPose(startPos + glm::vec3(0, kRepackHeight, 0), Engine::FromEuler(startRot));
    return box;
}

Box* BoxDataManager::CreateAndReturnImmediateBox(const Rack& rack, const glm::vec3& startPos, const glm::vec3& startRot)
{
    // Type, variation and design together identify the rack in the catalogue, so the same one
    // comes out when the box is opened.
    const int index = ShopDataManager::Get().GetItemIndex(rack.GetRackType(), rack.GetVariationType(), rack.GetDesignType());
    return Repack(RecordOfRack(index), startPos, startRot);
}

Box* BoxDataManager::CreateAndReturnImmediateBox(ElectronicEquipmentType type, const glm::vec3& startPos, const glm::vec3& startRot)
{
    return Repack(RecordOfFixture(OrderType::ElectronicEquipments, type), startPos, startRot);
}

Box* BoxDataManager::CreateAndReturnImmediateBox(DecorType type, const glm::vec3& startPos, const glm::vec3& startRot)
{
    return Repack(RecordOfFixture(OrderType::Decor, type), startPos, startRot);
}

Box* BoxDataManager::CreateAndReturnImmediateBox(ArcadeMachineType type, const glm::vec3& startPos, const glm::vec3& startRot)
{
    return Repack(RecordOfFixture(OrderType::ArcadeMachine, type), startPos, startRot);
}

Box* BoxDataManager::CreateAndReturnImmediateBox(CashCounterType type, const glm::vec3& startPos, const glm::vec3& startRot)
{
    return Repack(RecordOfCounter(type), startPos, startRot);
}
}
