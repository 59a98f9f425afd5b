/*
 * Turns a box into the one fixture it stands for, and into a saved record and back. Each kind
 * keeps what identifies its fixture; its SetBox looks up the name and icon in the catalogue and
 * passes them to Label, which dresses the box. On opening, the base class gets the fixture from
 * the subclass's CreateFixture, takes the box off the registry, puts the fixture into the hands
 * and destroys the box. Describe writes the identity to a record, and Restore checks it before
 * calling SetBox, so a refused record changes nothing.
 */
#include "game/store/boxes/FixtureBoxes.h"
#include "engine/text/Texts.h"
#include "game/arcade/ArcadeMachineAsset.h"
#include "game/customers/counters/CashCounterBase.h"
#include "game/economy/MoneyRules.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/ArcadeMachineType.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/Toasts.h"
#include "game/kit/hands/Hands.h"
#include "game/models/goods/BoxModel.h"
#include "game/models/goods/DecorModel.h"
#include "game/store/BoxDataManager.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/fixtures/DecorAsset.h"
#include "game/store/fixtures/ElectronicStand.h"
#include "game/store/racks/Rack.h"

namespace Marrowby
{
void FixtureBox::Label(const std::string& name, const std::string& icon, const BoxWrap& wrap, const glm::vec3& size)
{
    // Kept besides being drawn on the box, because ShowContents needs both for its toast.
    _name = name;
    _icon = icon;
    Dress({.name = Engine::LiveTerm(name), .emoji = icon, .category = wrap.AsCategory(), .size = size, .colour = wrap.paper});
}

void FixtureBox::ShowContents() const { Toasts::ShowItemInBoxText(_name, _icon); }

void FixtureBox::ApplyHoldingLayer(int layer) { Box::ApplyHoldingLayer(layer == Engine::kLayerHeld ? layer : Engine::kLayerPlaced); }

void FixtureBox::OnBoxOpenClose()
{
    // Comes first, while nothing has been undone: on null the box is still registered and whole.
    ShopAsset* fixture = CreateFixture();
    if (!fixture) return;
    BoxDataManager& registry = BoxDataManager::Get();
    registry.SetUnpacked(this);
    registry.RemoveBox(this);

    Hands& hands = Hands::Get();
    // The factor (1, 0, 1) drops the height: a box held at (2, 1.4, 5) puts its fixture at (2, 0,
    // 5).
    fixture->MainTransform()->SetPosition(Owner()->Position() * glm::vec3(1, 0, 1));
    // PickUpClicked names no target, so the fixture has to be the thing in view before it is
    // called.
    hands.TriggerInteractionInView(fixture);
    hands.PickUpClicked();
    hands.OnFurnitureBoxOpen();
    // Comes last, because the registry and the position above still need the box and its owner.
    Owner()->Destroy();
}

// Racks

void RackBox::SetBox(VariationType variationType, RackType type, DesignType design)
{
    variation = variationType;
    rackType = type;
    designType = design;
    const ShopDataManager& catalogue = ShopDataManager::Get();
    // A copy, so that the default design's entry can replace it. Only the label is borrowed that
    // way: designType keeps the season, and the resale price still comes from the season's entry.
    Furniture rack = catalogue.GetRack(type, variationType, design);
    if (rack.name.empty()) rack = catalogue.GetRack(type, variationType, DesignType::Default); // a season's racks have no name there
    Label(rack.name, rack.icon, {kFurnitureCardboard, CategoryOf(type).colour}, kLargestBox);
}

LocalizationType RackBox::Hint() const
{
    // An entry that gives no xp gets the hint of an ordinary box.
    return ShopDataManager::Get().GetRack(rackType, variation, designType).xp != 0 ? LocalizationType::PlaceFurniture : Box::Hint();
}

ShopAsset* RackBox::CreateFixture() const
{
    // Storage racks are built in the default design whatever was asked for. The field itself stays
    // as it is, so the price and the saved index still follow it.
    return ShopAssetManager::Get().CreateRack(rackType, variation, rackType == RackType::Storage ? DesignType::Default : designType);
}

float RackBox::ResaleValue() const { return ResalePrice(ShopDataManager::Get().GetRack(rackType, variation, designType).unitPrice); }

void RackBox::Describe(BoxData& record) const
{
    record.orderType = BoxType();
    // One number stands for type, variation and design together, and Restore gets all three back
    // from it. It is a position in the list: putting a rack in front of it in the catalogue would
    // turn saved boxes into other racks.
    record.itemIndex = ShopDataManager::Get().GetItemIndex(rackType, variation, designType);
    record.subCategoryIndex = int32_t(furnitureType);
}

bool RackBox::Restore(const BoxData& record)
{
    const ShopDataManager& catalogue = ShopDataManager::Get();
    // With 40 entries, 0 to 39 pass; -1 and 40 are turned away before GetRack can be asked for
    // them.
    if (record.itemIndex < 0 || size_t(record.itemIndex) >= catalogue.mainShopDataSo.shop.furnitures.size()) return false;
    const Furniture& rack = catalogue.GetRack(record.itemIndex);
    SetBox(rack.variationType, rack.rackType, rack.designType);
    return true;
}

// Counters

void CashCounterBox::SetBox(CashCounterType type)
{
    cashCounterType = type;
    const CashCounterData& counter = ShopDataManager::Get().GetCashCounter(type);
    Label(counter.name, counter.icon, {kFurnitureCardboard, Palette::kTeal}, kLargestBox);
}

ShopAsset* CashCounterBox::CreateFixture() const
{
    CashCounterBase* counter = ShopAssetManager::Get().CreateCashCounter(cashCounterType);
    // The level belongs to the shop and not to the box: with no upgrades bought the counter starts
    // at level 1, with three at level 4, counted at the moment of unpacking.
    if (counter) counter->SetLevel(ShopDataManager::Get().GetTotalCashCounterUpgradePurchased() + 1);
    return counter;
}

LocalizationType CashCounterBox::Hint() const { return LocalizationType::InteractCashCounterBox; }

float CashCounterBox::ResaleValue() const { return ResalePrice(ShopDataManager::Get().GetCashCounter(cashCounterType).unitPrice); }

void CashCounterBox::Describe(BoxData& record) const
{
    record.orderType = BoxType();
    record.itemIndex = int32_t(cashCounterType);
    record.subCategoryIndex = int32_t(furnitureType);
}

bool CashCounterBox::Restore(const BoxData& record)
{
    // A record can hold any number, so it must be a declared type before the catalogue is asked
    // about it.
    if (!Engine::IsDeclared(CashCounterType(record.itemIndex))) return false;
    SetBox(CashCounterType(record.itemIndex));
    return true;
}

// Decorations

void DecorBox::SetBox(DecorType type)
{
    decorType = type;
    const Decor decor = ShopDataManager::Get().GetDecor(type);
    Label(decor.name, decor.icon, _wrap, _size);
}

BuildPanelType DecorBox::PanelType() const
{
    return PlaceOf(decorType) == DecorPlace::Wall ? BuildPanelType::WallDecor : BuildPanelType::GroundDecor;
}

bool DecorBox::IsSellable() const
{
    // Both conditions count: something that stands on the ground is not sellable here, even if the
    // catalogue marks it so.
    return PlaceOf(decorType) == DecorPlace::Wall && ShopDataManager::Get().GetDecor(decorType).isSellable;
}

ShopAsset* DecorBox::CreateFixture() const { return ShopAssetManager::Get().CreateDecor(decorType); }

float DecorBox::ResaleValue() const { return ShopDataManager::Get().GetDecor(decorType).unitPrice; }

void DecorBox::Describe(BoxData& record) const
{
    record.orderType = BoxType();
    record.subCategoryIndex = int32_t(decorType);
}

bool DecorBox::Restore(const BoxData& record)
{
    const auto type = DecorType(record.subCategoryIndex);
    // None is a declared value and would pass the first test, but it only means that no decoration
    // has been set.
    if (!Engine::IsDeclared(type) || type == DecorType::None) return false;
    SetBox(type);
    return true;
}

// Arcade machines

void ArcadeMachineBox::SetBox(ArcadeMachineType type)
{
    _arcadeMachineType = type;
    const ArcadeMachine machine = ShopDataManager::Get().GetArcadeMachine(type);
    Label(machine.name, machine.icon, _wrap, kLargestBox);
}

ShopAsset* ArcadeMachineBox::CreateFixture() const { return ShopAssetManager::Get().CreateArcadeMachine(_arcadeMachineType); }

void ArcadeMachineBox::Describe(BoxData& record) const
{
    record.orderType = BoxType();
    record.subCategoryIndex = int32_t(_arcadeMachineType);
}

bool ArcadeMachineBox::Restore(const BoxData& record)
{
    if (!Engine::IsDeclared(ArcadeMachineType(record.subCategoryIndex))) return false;
    // The record's quantity and open state are not read: the box holds a single fixture and is
    // gone once opened.
    SetBox(ArcadeMachineType(record.subCategoryIndex));
    return true;
}

// Stands

void ElectronicEquipmentsBox::SetBox(ElectronicEquipmentType type)
{
    electronicEquipmentType = type;
    const ElectronicStandFurniture stand = ShopDataManager::Get().GetElectronicStand(type);
    // The wrap is the same for all stands, so it is made here; decorations and arcade machines get
    // theirs through the constructor.
    Label(stand.name, stand.icon, {kEquipmentCardboard, kEquipment.colour}, kLargestBox);
}

ShopAsset* ElectronicEquipmentsBox::CreateFixture() const { return ShopAssetManager::Get().CreateElectronicStand(electronicEquipmentType); }

void ElectronicEquipmentsBox::Describe(BoxData& record) const
{
    record.orderType = BoxType();
    record.subCategoryIndex = int32_t(electronicEquipmentType);
}

bool ElectronicEquipmentsBox::Restore(const BoxData& record)
{
    if (!Engine::IsDeclared(ElectronicEquipmentType(record.subCategoryIndex))) return false;
    SetBox(ElectronicEquipmentType(record.subCategoryIndex));
    return true;
}
}
