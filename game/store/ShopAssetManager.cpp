/*
 * Creates the store's fixtures from templates, keeps the lists of those that stand in it and marks
 * the layout for saving as racks come and go. LoadTemplates has to finish before racks, decor and
 * arcade machines can be created. A Create method puts a copy into the scene but not into a list;
 * the Add methods do that, and the Delete methods take it off again. Product racks with stock are
 * in a second list besides the one of all racks, so removing a rack has to deal with both.
 */
#include "game/store/ShopAssetManager.h"
#include "engine/tween/Tween.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/AssetLoadManager.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/ItemType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Toasts.h"
#include "game/store/BoxDataManager.h"
#include "game/store/boxes/ProductBox.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/fixtures/ElectronicStand.h"
#include "game/store/racks/ProductRack.h"
#include "game/store/racks/ProductShelf.h"
#include "game/store/racks/StorageRack.h"
#include "game/store/racks/StorageShelf.h"

namespace Marrowby
{
namespace
{
/// The first component of that kind in a new copy. A copy without one never enters the scene.
template <class T> T* InstantiateTemplate(const Engine::Template& kind, std::string_view description)
{
    Engine::Tree copy = kind.Build();
    T* component = copy->GetInChildren<T>();
    // The pointer found above leads into the copy and is returned after the move, so Attach takes
    // over the same objects. Without a component the copy is still held here and goes away on
    // return.
    if (component) Engine::World::Current().Attach(std::move(copy));
    else Engine::Log::Warning("Failed to instantiate {}: the template is missing", description);
    return component;
}

/// False when it was already listed.
template <class T> bool Enlist(std::vector<Engine::Ref<T>>& list, T* entry)
{
    // The first entry keeps its position, which matters because queries let the oldest match
    // count.
    if (std::ranges::count(list, Engine::Ref(entry)) > 0) return false;
    list.push_back(entry);
    return true;
}

// Null counts as nothing removed, so callers can pass the result of a failed dynamic_cast as it
// is.
template <class T> bool Unlist(std::vector<Engine::Ref<T>>& list, T* entry) { return entry && std::erase(list, Engine::Ref(entry)) > 0; }

template <class T> void AddSpecialFurniture(std::vector<Engine::Ref<T>>& list, T* fixture)
{
    if (!fixture) Engine::Log::Warning("Cannot add null special furniture.");
    else if (Enlist(list, fixture)) Engine::Log::Info("Special furniture added: {}", fixture->Owner()->name);
    else Engine::Log::Warning("Special furniture {} is already in the list.", fixture->Owner()->name);
}

/// False when it took none.
bool FillWithUnits(ProductShelf& shelf, ItemType type)
{
    // tookOne is set by the loop's step, which runs after a success. A shelf with room for 3 units
    // refuses the 4th and gives true; one that refuses the first gives false.
    for (bool tookOne = false;; tookOne = true)
    {
        Engine::Object* unit = ShopDataManager::Get().GetItemTransform(type);
        if (shelf.PlaceItem(type, unit, ShelfProdPlacingType::ByPlayer) == PlacementResult::Success) continue;
        // The refused unit is on no shelf, so without this each filled shelf would leave a stray
        // one behind.
        unit->DestroyImmediate();
        return tookOne;
    }
}

void FillWithBoxes(StorageShelf& shelf, ItemType type)
{
    // Ends when no box can be created or when the shelf refuses one. Each box is asked for with
    // the product's full unitCount, and the refused one is destroyed because nothing else holds
    // it.
    while (ProductBox* box = BoxDataManager::Get().CreateImmediateBox(type, ShopDataManager::Get().GetItem(type).unitCount, false))
    {
        if (shelf.PlaceItem(*box) == PlacementResult::Success) continue;
        Engine::Log::Info("UNSUCCESSFUL.");
        return box->Owner()->DestroyImmediate();
    }
}
}

void ShopAssetManager::OnAwake()
{
    // Content is filled in for the rack file alone; a request for another type passes through with
    // its string untouched.
    _copied = CloudFileStorageHandler::onContentWanted.Add([this](FileType type, std::string& content) {
        if (type == FileType::Rack) content = GetDataJsonStringToSave(); });
    // The layout is restored in answer to this event, and the handler takes itself off the event
    // when first called.
    CloudFileStorageHandler::Get().OnCloudConnectionStatusUpdated.Add(this, &ShopAssetManager::OnCloudConnectionStatusUpdated);
}

// Making fixtures

Engine::Routine ShopAssetManager::LoadTemplates()
{
    AssetLoadManager& assets = AssetLoadManager::Get();
    ShopDataManager& economy = ShopDataManager::Get();
    _rackTemplates = RackTemplateEntries(economy.mainShopDataSo.shop.furnitures);
    // Decors and machines are copied, so the fetched templates land in the copies first and reach
    // the economy through the setters at the end.
    std::vector<Decor> decors = economy.mainShopDataSo.shop.decors;
    std::vector<ArcadeMachine> machines = economy.mainShopDataSo.shop.arcadeMachines;

    // All are requested before the first is awaited, because each answer takes a frame.
    std::vector<std::pair<Engine::Template*, Engine::Task<Engine::Template>>> loads;
    // The loads keep the addresses of vector elements across the awaits. _rackTemplates, decors
    // and machines must therefore not grow or be refilled until the last template has been
    // written, or the pointers would dangle.
    for (RacksData& entry : _rackTemplates) loads.emplace_back(&entry.rack, assets.FetchAsync(entry.reference));
    for (Decor& decor : decors) loads.emplace_back(&decor.decorAsset, assets.FetchAsync(std::string(Engine::NameOf(decor.decorType))));
    for (ArcadeMachine& machine : machines) loads.emplace_back(&machine.arcadeMachineAsset, assets.FetchAsync(machine.reference));
    co_await BoxDataManager::Get().LoadTemplates(); // for the storage shelves
    for (const auto& [place, load] : loads) *place = co_await load;

    // Handed over after the last await, when each copy has its template.
    for (const Decor& decor : decors) economy.SetDecorModel(decor.decorType, decor);
    for (const ArcadeMachine& machine : machines) economy.SetArcadeMachineModel(machine.arcadeMachineType, machine);
}

const RacksData* ShopAssetManager::EntryOf(RackType rackType, VariationType variationType, DesignType designType) const
{
    const auto found = std::ranges::find_if(_rackTemplates, [&](const RacksData& entry) {
        return entry.rackType == rackType && entry.variationType == variationType && entry.designType == designType; });
    // The pointer leads into _rackTemplates, so it is good until that vector is next filled or
    // resized.
    return found == _rackTemplates.end() ? nullptr : &*found;
}

Engine::Template ShopAssetManager::GetFilmedRackTemplate(RackType rackType, VariationType variationType, DesignType designType) const
{
    const RacksData* entry = EntryOf(rackType, variationType, designType);
    // An unknown combination gives an empty template instead of an error; CreateRack then ends
    // with a warning and null.
    return entry ? entry->rack : Engine::Template();
}

Rack* ShopAssetManager::CreateRack(RackType rackType, VariationType variationType, DesignType designType)
{
    if (rackType == RackType::Storage) designType = DesignType::Default; // they come in one look
    return InstantiateTemplate<Rack>(GetFilmedRackTemplate(rackType, variationType, designType),
                                     fmt::format("rack {} {} {}", rackType, variationType, designType));
}

DecorAsset* ShopAssetManager::CreateDecor(DecorType decorType)
{
    return InstantiateTemplate<DecorAsset>(ShopDataManager::Get().GetDecor(decorType).decorAsset, fmt::format("Decor {}", decorType));
}

ArcadeMachineAsset* ShopAssetManager::CreateArcadeMachine(ArcadeMachineType arcadeMachineType)
{
    return InstantiateTemplate<ArcadeMachineAsset>(ShopDataManager::Get().GetArcadeMachine(arcadeMachineType).arcadeMachineAsset,
                                                   fmt::format("ArcadeMachine {}", arcadeMachineType));
}

ElectronicStand* ShopAssetManager::CreateElectronicStand(ElectronicEquipmentType type)
{
    return InstantiateTemplate<ElectronicStand>(ShopDataManager::Get().GetElectronicStand(type).electronicStandModel,
                                                fmt::format("Electronic Stand {}", type));
}

CashCounterBase* ShopAssetManager::CreateCashCounter(CashCounterType type)
{
    return InstantiateTemplate<CashCounterBase>(ShopDataManager::Get().GetCashCounter(type).model, fmt::format("cash counter {}", type));
}

bool ShopAssetManager::ReplaceRack(Rack& existingRack, RackType newRackType, VariationType newVariationType, DesignType newDesignType)
{
    // Created before the old rack is touched, so that a missing template can still end the call
    // without a change to the store.
    Rack* newRack = CreateRack(newRackType, newVariationType, newDesignType);
    if (!newRack)
    {
        Engine::Log::Error("{} can't be replaced", existingRack.MainTransform()->name);
        return false;
    }
    Engine::Object *old = existingRack.MainTransform(), *fresh = newRack->MainTransform();
    const Engine::Pose pose = existingRack.SavedPose();
    fresh->SetPose(pose.position, pose.rotation);

    // Sides are paired by their order in the hierarchy, side 0 with side 0 and side 1 with side 1,
    // so both lists are gathered in the same way. The comparison of sizes keeps the index within
    // newSides.
    const std::vector<ProductRack*> oldSides = old->GetAllInChildren<ProductRack>(true);
    const std::vector<ProductRack*> newSides = fresh->GetAllInChildren<ProductRack>(true);
    if (oldSides.size() == newSides.size())
        for (size_t i = 0; i < oldSides.size(); ++i) oldSides[i]->CopyTo(*newSides[i]);

    // The old rack leaves the lists before it is destroyed, because DeleteRackData finds its sides
    // by walking the children.
    DeleteRackData(old);
    old->Destroy();
    newRack->AddData();
    Engine::Tween::PunchScale(fresh, glm::vec3(1), 0.15f, {.frequency = 0.2f});
    return true;
}

// The lists

void ShopAssetManager::LayoutChanged()
{
    // Marked for the local save first, so the change is already pending when the upload is
    // started.
    SaveDataToLocal();
    CloudFileStorageHandler::Get().UploadProgressAsync();
}

void ShopAssetManager::AddRackData(Engine::Object* mainTransform)
{
    // Each side of a compound rack is a Rack of its own, so one with two sides adds two entries.
    // Sides already listed are passed over, and a repeated call adds nothing.
    for (Rack* rack : mainTransform->GetAllInChildren<Rack>(true)) Enlist(_allRacks, rack);
    LayoutChanged();
    Engine::Log::Info("Rack Added: {0}", mainTransform->name);
}

// These three just enter the fixture in its list. Unlike AddRackData they don't call
// LayoutChanged, so a caller that needs the change saved has to see to it.
void ShopAssetManager::AddElectronicStand(ElectronicStand* electronicStand) { AddSpecialFurniture(_allElectronicStands, electronicStand); }
void ShopAssetManager::AddDecor(DecorAsset* decor) { AddSpecialFurniture(_allDecors, decor); }
void ShopAssetManager::AddArcadeMachine(ArcadeMachineAsset* arcadeMachine) { AddSpecialFurniture(_allArcadeMachine, arcadeMachine); }

void ShopAssetManager::AddCashCounterData(CashCounterBase* cashCounter, bool save)
{
    if (!cashCounter) return Engine::Log::Warning("Cannot add a null cash counter.");
    const std::string& name = cashCounter->Owner()->name;
    // Returns before CashCounterManager hears of the counter, so one that is listed isn't
    // registered there a second time.
    if (!Enlist(_allCashCounters, cashCounter)) return Engine::Log::Warning("Cash counter {} is already in the list.", name);
    CashCounterManager::Get().AddCashCounter(cashCounter);
    Engine::Log::Info("Cash counter added: {}", name);
    if (save) SaveDataToLocal();
}

void ShopAssetManager::DeleteRackData(Engine::Object* mainTransform)
{
    for (Rack* rack : mainTransform->GetAllInChildren<Rack>(true))
    {
        Unlist(_allRacks, rack);
        // A stocked product rack is in both lists. A storage rack fails the cast, and Unlist
        // ignores the null.
        Unlist(_availableRacks, dynamic_cast<ProductRack*>(rack));
    }
    // Raised once for the whole fixture, after all its sides are off the lists, so a listener that
    // asks for the racks no longer finds it.
    OnRackDeleted.Raise();
    LayoutChanged();
}

void ShopAssetManager::DeleteCashCounterData(Engine::Object* mainTransform)
{
    Unlist(_allCashCounters, mainTransform->Get<CashCounterBase>());
    LayoutChanged();
}

void ShopAssetManager::DeleteFurnitureData(ShopAsset* shopAsset)
{
    // Racks need the walk over all their sides, and DeleteRackData calls LayoutChanged itself. For
    // other kinds the casts below that fail give null, which Unlist ignores, so the kind needn't
    // be asked first.
    if (dynamic_cast<Rack*>(shopAsset)) return DeleteRackData(shopAsset->MainTransform());
    Unlist(_allCashCounters, dynamic_cast<CashCounterBase*>(shopAsset));
    Unlist(_allDecors, dynamic_cast<DecorAsset*>(shopAsset));
    Unlist(_allArcadeMachine, dynamic_cast<ArcadeMachineAsset*>(shopAsset));
    Unlist(_allElectronicStands, dynamic_cast<ElectronicStand*>(shopAsset));
    LayoutChanged();
}

void ShopAssetManager::AddProductRack(ProductRack* rack)
{
    if (Enlist(_availableRacks, rack)) Engine::Log::Info("RackProduction added: {0}", rack->Owner()->name);
}

void ShopAssetManager::RemoveProductRack(ProductRack* rack)
{
    if (Unlist(_availableRacks, rack)) Engine::Log::Info("RackProduction removed: {0}", rack->Owner()->name);
    else Engine::Log::Warning("Attempted to remove RackProduction that does not exist: {0}", rack->Owner()->name);
}

// For testers

void ShopAssetManager::FillRackProduction(ItemType typeOfItem, bool fillOnlyOneShelf)
{
    // Called up front because the one-shelf case returns from inside the loop. It marks the layout
    // for the next save, so units placed after it are still included.
    SaveDataToLocal();
    // GetProductionRacks returns a vector of its own, so a rack that enters _availableRacks when
    // it gets stock doesn't disturb this loop.
    for (const ProductRack* rack : GetProductionRacks())
    {
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves())
        {
            // With None a product is drawn anew for each shelf, to suit the rack's type, so one
            // rack can end up with several. If the draw gives None too, the shelf is skipped.
            const ItemType type = typeOfItem != ItemType::None ? typeOfItem : ShopDataManager::Get().GetRandomItemType(rack->GetRackType());
            // A shelf that takes nothing doesn't count as the one shelf: the search goes on until
            // one accepts a unit.
            if (type != ItemType::None && FillWithUnits(*shelf, type) && fillOnlyOneShelf) return;
        }
    }
    Engine::Log::Info("All racks have been filled with items.");
}

void ShopAssetManager::FillRackStorage(ItemType typeOfItem)
{
    if (!ShopDataManager::Get().SerivcesPurcashed(ServicesType::Storage))
    {
        Toasts::SetToastText(LocalizationType::NoSpace);
        return Toasts::PopInToastMsg(false);
    }
    for (const StorageRack* rack : StorageRacks())
    {
        for (const Engine::Ref<StorageShelf>& shelf : rack->GetShelves())
        {
            // Drawn from the whole enum and not by rack type, as for product racks; a draw of None
            // leaves the shelf as it is.
            const ItemType type = typeOfItem != ItemType::None ? typeOfItem : GetRandomEnumValue<ItemType>();
            if (type != ItemType::None) FillWithBoxes(*shelf, type);
        }
    }
    SaveDataToLocal();
    Engine::Log::Info("All storage racks have been filled with items.");
}

void ShopAssetManager::ClearAllRacksItem()
{
    // Boxes on storage racks stay, as those racks aren't among the production racks.
    for (const ProductRack* rack : GetProductionRacks())
        for (const Engine::Ref<ProductShelf>& shelf : rack->GetShelves()) shelf->ClearAllItems();
    SaveDataToLocal();
}
}
