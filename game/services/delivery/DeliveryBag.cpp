/*
 * A box that is filled with the goods of an online order. The order itself lives in
 * DeliveryDataManager, and _deliveryOrder is a copy that OnOrderChanged() renews. PlaceItem()
 * therefore writes to the record, not to the copy, and the goods inside are drawn from the copy's
 * numbers instead of being kept as objects. Picking the bag up shows the order card; dropping it
 * or starting to place it hides the card.
 */
#include "game/services/delivery/DeliveryBag.h"
#include "engine/tween/Tween.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreDay.h"
#include "game/foundation/Extensions.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/models/services/DeliveryBagModel.h"
#include "game/services/delivery/DeliveryOrderRules.h"
#include "game/services/delivery/DeliveryTutorial.h"
#include "game/services/delivery/panels/DeliveryOrderUI.h"
#include "game/store/ArcFlight.h"
#include "game/store/BoxDataManager.h"

namespace Marrowby
{
namespace
{
constexpr float kBagLidSeconds = 0.4f;
constexpr float kSwallowedScale = 0.6f; // of a unit at the end of its flight

void ShowOrderCard(bool isShown)
{
    if (DeliveryOrderUI* card = DeliveryOrderUI::Instance()) card->ActivateUI(isShown);
}
}

DeliveryBag::DeliveryBag() : Box(OrderType::DeliveryBag) { canDump = false; }

void DeliveryBag::Awake()
{
    Box::Awake();
    _body = Place(*Owner(), BuildDeliveryBag(), {}, 180); // the goods face whoever carries it
    Collider()->SetBox(kDeliveryBagSize, {0, kDeliveryBagSize.y / 2, 0});
    DeliveryDataManager::onChanged.Add(this, &DeliveryBag::OnOrderChanged);
}

bool DeliveryBag::Restore(const BoxData& record)
{
    Engine::Log::Info("Delivery Boy: Setting Bag");
    _isOpen = record.isOpen;
    SetLid(_isOpen ? 1 : 0);
    // The glow hangs in the world instead of under the bag, so LateUpdate() has to move it and
    // OnDestroy() has to remove it.
    _glowParticle = Engine::World::Current().Attach(BuildBagGlow());
    OnOrderChanged();
    return true;
}

void DeliveryBag::LateUpdate()
{
    if (!_glowParticle) return;
    const bool liesAbout = !Owner()->Parent();
    _glowParticle->SetActive(liesAbout);
    if (!liesAbout) return;
    const Engine::Bounds bounds = Collider()->WorldBounds();
    // The height is the lowest point of the world bounds, so the glow stays beneath the bag
    // however it is turned.
    _glowParticle->SetPosition({bounds.Centre().x, bounds.low.y, bounds.Centre().z});
}

void DeliveryBag::OnDestroy()
{
    if (_glowParticle) _glowParticle->Destroy();
}

// In view and in the hands

LocalizationType DeliveryBag::Hint() const
{
    // The sequence decides: an empty order comes first, and the end of the day outranks a complete
    // order.
    if (_deliveryOrder.empty()) return LocalizationType::DeliveryBagWaits;
    if (StoreDay::dayEnded) return LocalizationType::DeliveryBagTomorrow;
    return IsOnlineOrderDemandCompleted() ? LocalizationType::DeliveryBoyWithBag : LocalizationType::DeliveryBag;
}

// An empty order wants nothing either, so Hint() answers for it as well as for a full bag.
LocalizationType DeliveryBag::HintAtRack() const { return WantsNothing() ? Hint() : LocalizationType::DeliveryBagRightShelf; }

void DeliveryBag::ShowContents() const
{
    const DeliveryBags& record = ShopDataManager::Get().GetDeliveryBags();
    Toasts::ShowItemInBoxText(record.name, record.icon);
}

void DeliveryBag::OnBoxPicked(bool isShelverPicking)
{
    Box::OnBoxPicked(isShelverPicking);
    DeliveryDataManager::NoteBagPicked();
    ShowOrderCard(true);
    DeliveryTutorial::BagPicked();
}

void DeliveryBag::OnBoxDroped(const glm::vec3& throwForce)
{
    Box::OnBoxDroped(throwForce);
    ApplyHoldingLayer(Engine::kLayerProductBox);
    ShowOrderCard(false);
}

void DeliveryBag::OnBoxPlacement(bool placing)
{
    Box::OnBoxPlacement(placing);
    ShowOrderCard(!placing); // back in the hands, unless it is about to be let go
}

void DeliveryBag::SetOpen(bool isOpen)
{
    // Asking for the present state ends here, before the registry is told of a change.
    if (std::exchange(_isOpen, isOpen) == isOpen) return;
    BoxDataManager& registry = BoxDataManager::Get();
    registry.BoxDataChanged();
    Engine::Tween::StopAll(this);
    // Starts from where the lid is, so turning back halfway makes no jump. It takes the full time
    // all the same: 0.4 seconds at a multiplier of 1, 0.2 at 2.
    Engine::Tween::Value(this, _lid, isOpen ? 1 : 0, kBagLidSeconds / registry.animMultiplier, [this](float share) { SetLid(share); });
}

void DeliveryBag::SetLid(float share)
{
    _lid = share;
    OpenDeliveryBag(*_body, share);
}

// The order

bool DeliveryBag::IsValidDeliveryOrder(ItemType type) const
{
    return std::ranges::any_of(_deliveryOrder, [type](const DeliveryOrder& line) { return line.type == type && !line.IsFull(); });
}

// True if a line asks for this type, even when that line is already full.
bool DeliveryBag::IsInValidItemType(ItemType type) const { return std::ranges::count(_deliveryOrder, type, &DeliveryOrder::type) > 0; }

bool DeliveryBag::ContainAnyItem() const
{
    return std::ranges::any_of(_deliveryOrder, [](const DeliveryOrder& line) { return line.purchased > 0; });
}

bool DeliveryBag::IsOnlineOrderDemandCompleted() const { return IsComplete(_deliveryOrder); }

bool DeliveryBag::WantsNothing() const { return std::ranges::all_of(_deliveryOrder, &DeliveryOrder::IsFull); }

PlacementResult DeliveryBag::PlaceItem(ItemType type, Engine::Object* unit)
{
    if (!IsValidDeliveryOrder(type)) return PlacementResult::ProductNotSame;
    Engine::Tween::StopAll(unit);
    unit->SetParent(GetRandomElement(ItemPointsOf(*_body)));
    ApplyHoldingLayer(Owner()->Layer());
    StartRoutine(Swallow(unit));

    DeliveryData record = DeliveryDataManager::DeliveryData().value();
    // The search succeeds because IsValidDeliveryOrder() has just found such a line in the copy,
    // which has to match the record.
    DeliveryOrder& line = *std::ranges::find(record.deliveryOrder, type, &DeliveryOrder::type);
    ++line.purchased;
    // There is one entry for each unit, with the price at the moment it goes in.
    line.itemPrice.push_back(ShopDataManager::Get().GetCurrentSalePrice(type));
    record.hasBag = false; // even when the player was holding it before the courier set out
    DeliveryDataManager::SetDeliveryData(record);
    // This reads the copy, so it counts the new unit only if OnOrderChanged() has run for the
    // record set above.
    if (IsOnlineOrderDemandCompleted()) DeliveryTutorial::BagFilled();
    return PlacementResult::Success;
}

Engine::Routine DeliveryBag::Swallow(Engine::Ref<Engine::Object> unit)
{
    co_await MoveObjectOnCurve(unit, {.scale = glm::vec3(kSwallowedScale)});
    // The unit is gone after its flight; what is seen in the bag comes from UpdateFilledItems().
    if (unit) unit->Destroy();
    SoundManager::Get().PlaySound(SoundType::ItemPlacement, hapticForce::Light);
}

void DeliveryBag::OnOrderChanged()
{
    _deliveryOrder = DeliveryDataManager::Order();
    Engine::Log::Info("Delivery Boy: Demand Updated");
    UpdateFilledItems();
    // Restore() comes through here too, so a bag with a complete order is closed even if it was
    // saved open.
    if (IsOnlineOrderDemandCompleted()) CloseBox();
}

void DeliveryBag::UpdateFilledItems()
{
    std::vector<Solids> packed;
    int wanted = 0;
    for (const DeliveryOrder& line : _deliveryOrder)
    {
        const Engine::Tree unit = ShopDataManager::Get().GetItem(line.type).model.Build();
        // A unit is built only to read its solids and is dropped at the end of the turn, so packed
        // gets copies, one for each unit purchased. Lines with 2 of 3 and 1 of 2 give 3 packed and
        // 5 wanted.
        packed.insert(packed.end(), size_t(line.purchased), unit->Get<Engine::Model>()->Solids());
        wanted += line.quantity;
    }
    FillDeliveryBag(*_body, packed, wanted);
}
}
