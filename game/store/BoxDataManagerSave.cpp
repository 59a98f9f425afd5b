#include "engine/physics/RigidBody.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/StaticDataManager.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/saves/BoxFile.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/Places.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/FixtureBoxes.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/boxes/StackHandler.h"
#include "game/store/trolley/Trolley.h"

namespace Marrowby
{
namespace
{
constexpr int kMostSurplus = 200;        // units; no shelf has ever held more, so the file is damaged
constexpr double kBoxesLoadAfter = 1;    // seconds after the signal
constexpr double kBoxesReleaseAfter = 1; // seconds after the splash
constexpr float kHeldBoxHeight = 1.5f;   // metres from which it falls where the player stood: below the ceiling and lintels

BoxData RecordOf(const Box& box)
{
    BoxData record{.position = box.Owner()->Position(), .rotation = box.Owner()->Rotation(), .orderType = box.BoxType()};
    box.Describe(record);
    if (const int index = box.trolley ? box.trolley->GetTrolleyBoxIndex(&box) : -1; index >= 0)
    {
        record.isOnTrolley = true;
        record.trolleyBoxIndex = index;
    }
    return record;
}

/// Of a kind that this version doesn't have yet. The player has gone back to this one, and will want the box again after the next update.
bool IsOfLaterVersion(const BoxData& record)
{
    switch (record.orderType)
    {
    case OrderType::Product: return record.itemIndex >= Engine::kCountOf<ItemType> && record.quantity > 0;
    case OrderType::Furniture: return record.itemIndex >= int(ShopDataManager::Get().mainShopDataSo.shop.furnitures.size());
    case OrderType::Decor: return record.subCategoryIndex >= Engine::kCountOf<DecorType>;
    case OrderType::ArcadeMachine: return record.subCategoryIndex >= Engine::kCountOf<ArcadeMachineType>;
    case OrderType::Film: return record.itemIndex >= ShopDataManager::Get().GetRackFilmCount();
    case OrderType::CashCounter:
    case OrderType::ElectronicEquipments:
    case OrderType::Battery:
    case OrderType::DeliveryBag:
    case OrderType::Supplies: break;
    }
    return false;
}

/// What the player holds may reach into a wall; where he stands there is room.
void PutAbovePlayer(BoxData& record)
{
    const auto* player = Engine::World::Current().Find<FirstPersonController>(true);
    if (!player) return;
    record.position = {player->Owner()->Position().x, kHeldBoxHeight, player->Owner()->Position().z};
    record.rotation = {1, 0, 0, 0};
}

/// After loading, the staff are at their idle spots, so what they carry is saved where they will fetch it again: in a row along the
/// deliveries. So is the player's pile, for which there is no room above his head.
void PutBesideDeliveries(BoxData& record, int placeInRow)
{
    constexpr float kPlaceWidth = 0.7f, kFromEdge = 0.35f; // metres
    const Places::Area& area = Places::kDeliveryPlace;
    record.position = {area.left + kFromEdge + kPlaceWidth * float(placeInRow), kHeldBoxHeight, area.back - kFromEdge};
    record.rotation = {1, 0, 0, 0};
}
}

void BoxDataManager::BoxDataChanged() { _file.MarkChanged(); }

void BoxDataManager::SaveData()
{
    _file.MarkChanged();
    CloudFileStorageHandler::onPrefsWanted.Raise(); // what is still on its way must match what has arrived
}

void BoxDataManager::SetUnpacked(const FixtureBox* box)
{
    _unpacked = box ? std::optional(RecordOf(*box)) : std::nullopt;
    if (_unpacked) PutAbovePlayer(*_unpacked);
    BoxDataChanged();
}

std::vector<BoxData> BoxDataManager::GetBoxDataArrayToSave(bool forCloud)
{
    if (const size_t gone = std::erase(_boxesWeHave, nullptr)) Engine::Log::Error("{} boxes were destroyed while they were listed", gone);

    const Hands& hands = Hands::Get();
    const Interactable* held = hands.IsBoxInHold() ? hands.interactionPicked.Get() : nullptr;
    std::vector<BoxData> records;
    int carried = 0;
    for (const Engine::Ref<Box>& box : _boxesWeHave)
    {
        if (forCloud && box->BoxType() == OrderType::DeliveryBag) continue;
        records.push_back(RecordOf(*box));
        if (held == box.Get()) PutAbovePlayer(records.back());
        const bool isBelowHeld = held && held != box.Get() && box->Owner()->IsIn(hands.PlayerTransform());
        if (!isBelowHeld && !box->Owner()->GetInParents<StackHandler>()) continue;
        if (records.back().quantity == 0) records.pop_back(); // on its way to the bin
        else PutBesideDeliveries(records.back(), carried++);
    }
    if (_unpacked) records.push_back(*_unpacked);
    records.insert(records.end(), _ofLaterVersions.begin(), _ofLaterVersions.end());
    return records;
}

Engine::SaveFile::Snapshot BoxDataManager::FileContent()
{
    return [boxes = GetBoxDataArrayToSave(false)] { return WriteBoxFile(boxes); };
}

void BoxDataManager::OnCloudConnectionStatusUpdated()
{
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Remove(this, &BoxDataManager::OnCloudConnectionStatusUpdated);
    StartRoutine(LoadBoxes());
}

Engine::Routine BoxDataManager::LoadBoxes()
{
    const Engine::Task<> templates = LoadTemplates();
    co_await Engine::RealSeconds(kBoxesLoadAfter);
    const std::optional<std::vector<BoxData>> saved = co_await _file.Load(ReadBoxFile);
    co_await templates;
    PopulateData(saved.value_or(std::vector<BoxData>()));
}

void BoxDataManager::PopulateData(const std::vector<BoxData>& boxes)
{
    ShopDataManager::Get().TakeSeasonProducts(Prefs::CurrentSeasonNameType());

    std::vector<Box*> onTrolley;
    for (const BoxData& record : boxes)
    {
        Box* box = nullptr;
        Engine::Guard("Restoring a box", [&] { box = RestoreBox(record); });
        if (!box && IsOfLaterVersion(record)) _ofLaterVersions.push_back(record);
        else if (!box)
            ProgressFile::ReportLost(fmt::format("A box ({} {}, {})", record.orderType, record.subCategoryIndex, record.itemIndex));
        else if (record.isOnTrolley) onTrolley.push_back(box);
    }
    TrolleyBoxSpawned.Raise(onTrolley);
    StaticDataManager::boxDataLoaded = true;
    Engine::Log::Info("Box Data Loaded: {0}", true);
    StartRoutine(_file.KeepSaved());
}

Box* BoxDataManager::RestoreBox(const BoxData& record)
{
    Box* box = CreateBox(record);
    if (!box) return nullptr;
    box->Rigidbody()->SetKinematic(true); // the floor below it may not be there yet
    box->trolleyStackIndex = record.trolleyBoxIndex;
    box->Owner()->SetPose(record.position, record.rotation);
    _boxesWeHave.push_back(box);
    if (record.orderType == OrderType::Product && record.quantity != kFullBox)
        DeliverSurplus(ItemType(record.itemIndex), record.quantity - static_cast<ProductBox*>(box)->ItemsCount());
    return box;
}

bool BoxDataManager::DeliverSurplus(ItemType type, int units)
{
    if (units > kMostSurplus) return false;
    BoxData contents{.itemIndex = int32_t(type), .orderType = OrderType::Product};
    for (; units > 0; units -= contents.quantity)
    {
        contents.quantity = units;
        auto* box = static_cast<ProductBox*>(CreateBox(contents));
        if (!box && IsOfLaterVersion(contents))
        {
            const glm::vec2 point = NextSpawnPoint();
            contents.position = {point.x, kHeldBoxHeight, point.y};
            _ofLaterVersions.push_back(contents);
        }
        else if (!box) return false;
        else
        {
            contents.quantity = box->ItemsCount();
            AddToDeliveries(box);
        }
    }
    return true;
}

bool BoxDataManager::AddToDeliveries(Box* box)
{
    if (!box) return false;
    AddProductionBox(box);
    DropAt(*box, NextSpawnPoint());
    box->Rigidbody()->SetKinematic(true); // until all are released
    return true;
}

void BoxDataManager::RestoreAllBoxes()
{
    Delay("RestoreBoxesWithDelay", kBoxesReleaseAfter, [this] {
        // Not those that are in the hands or on the trolley by now.
        for (const Engine::Ref<Box>& box : _boxesWeHave)
            if (box && !box->trolley && !box->Owner()->Parent()) box->Rigidbody()->SetKinematic(false); });
}
}
