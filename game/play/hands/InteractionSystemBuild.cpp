/*
 * Lets the player lift, turn, set down, cancel and sell shop fixtures by hand, and answers where a
 * point lies in the shop. A press on a fixture starts one of two routines: one fills a ring until
 * the fixture is lifted or a self checkout is assisted, the other explains why it must stay. Both
 * look up the aimed fixture again after waiting, since aim, finger and customers may change
 * meanwhile. A lifted fixture stays in interactionPicked, from which placing and selling read it.
 * Both of these save the racks, raise their event and then have the paths scanned again.
 */
#include "engine/time/Time.h"
#include "engine/ui/Image.h"
#include "game/customers/AIManager.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/economy/GoodsPictures.h"
#include "game/economy/MoneyRules.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LocalizationType.h"
#include "game/kit/SoundManager.h"
#include "game/kit/Toasts.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/models/street/StoreParts.h"
#include "game/play/BuildPanel.h"
#include "game/play/UIManager.h"
#include "game/play/hands/InteractionSystem.h"
#include "game/store/ShopAssetManager.h"
#include "game/store/fixtures/AssetInteractArea.h"
#include "game/store/fixtures/FloorPlan.h"
#include "game/store/fixtures/WallDecor.h"
#include "game/store/racks/Rack.h"

namespace Marrowby
{
namespace
{
constexpr float kLiftSeconds = 1.25f;
constexpr float kQuarterTurn = 90;

// Asked at the press and again on each frame of HoldRing, because a customer or shelver may reach
// the fixture while the ring fills. Fixtures that are neither rack nor counter only have to pass
// the first line.
bool MayBeLifted(const ShopAsset& fixture)
{
    if (!fixture.isPickable || fixture.inMovingState) return false;
    if (const auto* rack = dynamic_cast<const Rack*>(&fixture))
        return rack->isAccessible && !rack->IsCustomerOnRack() && !rack->IsShelverPlacing() && AlertSystem::Get().CanStartMoveRacks();
    const auto* counter = dynamic_cast<const CashCounterBase*>(&fixture);
    return !counter || counter->CanPick();
}

// Covers only refusals that have a message. A fixture that is moving, not pickable or held back by
// the tutorial yields None.
LocalizationType ReasonToStay(const ShopAsset& fixture)
{
    if (const auto* rack = dynamic_cast<const Rack*>(&fixture); rack && (rack->IsCustomerOnRack() || rack->IsShelverPlacing()))
        return LocalizationType::FurnitureInUse;
    const auto* counter = dynamic_cast<const CashCounterBase*>(&fixture);
    return counter && !counter->CanPick() ? LocalizationType::MoveAfterClosing : LocalizationType::None;
}

// Gives the counter only if it cannot be picked up and can be assisted. A self checkout that can
// be picked up gives null, so holding it lifts it like other fixtures.
SelfCashCounter* NeedingHelp(ShopAsset& fixture)
{
    auto* counter = dynamic_cast<SelfCashCounter*>(&fixture);
    return counter && !counter->CanPick() && counter->CanAssist() ? counter : nullptr;
}

/// What is aimed at, if it is a side of that fixture.
ShopAsset* AimedSideOf(const Engine::Object* mainTransform)
{
    auto* side = dynamic_cast<ShopAsset*>(InteractionSystem::Get().interactionInView.Get());
    // Sides are matched through their main transform, since the press reports only that and not
    // which side was touched.
    return side && side->MainTransform() == mainTransform ? side : nullptr;
}

/// The fixture's aimed side, as long as a finger stays on it and free hands could lift it.
ShopAsset* PressedSideOf(const Engine::Object* mainTransform)
{
    // Null covers a lifted finger, a changed aim and hands that have filled up. The routines take
    // each of these as the end of the press.
    const Hands& hands = Hands::Get();
    return hands.isMouseOverLookArea && hands.CanInteract() && !hands.interactionPicked ? AimedSideOf(mainTransform) : nullptr;
}

// What one sale needs, for the offer panel as well as for the payment. It holds values and not the
// fixture, so it outlives the fixture's removal.
struct FixtureSale
{
    float price;
    LocalizationType heading;
    std::string icon;
    CashSourceType source;
};

// Looks up the price and picture of the held thing, or returns nothing if it cannot be sold. The
// panel and the sale both call this, so the price shown and the price paid come from the same
// calculation.
std::optional<FixtureSale> SaleOf(const Interactable* held)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    if (const auto* rack = dynamic_cast<const Rack*>(held))
    {
        // Storage racks are looked up without a design type; other racks need all three keys.
        const Furniture record = rack->GetRackType() == RackType::Storage
                                     ? economy.GetRack(RackType::Storage, rack->GetVariationType())
                                     : economy.GetRack(rack->GetRackType(), rack->GetVariationType(), rack->GetDesignType());
        const int index = economy.GetItemIndex(record.rackType, record.variationType, record.designType);
        // A negative index, as for a rack that is not found, is raised to 0, so the picture
        // request stays in range at the lower end.
        return FixtureSale{ResalePrice(record.unitPrice), LocalizationType::SellFurniture, OrderIcon(OrderType::Furniture, std::max(index, 0)),
                           CashSourceType::FurnitureSold};
    }
    if (const auto* decor = dynamic_cast<const WallDecor*>(held))
    {
        const Decor record = economy.GetDecor(decor->decorType);
        return FixtureSale{record.unitPrice, LocalizationType::SellDecor, record.icon, CashSourceType::WallDecorSold}; // its whole price
    }
    if (const auto* counter = dynamic_cast<const CashCounterBase*>(held))
    {
        const CashCounterData& record = economy.GetCashCounter(counter->cashCounterType);
        const bool isSelf = counter->cashCounterType == CashCounterType::Self;
        return FixtureSale{ResalePrice(record.unitPrice), isSelf ? LocalizationType::SellSelfCheckout : LocalizationType::SellCashCounter,
                           OrderIcon(OrderType::CashCounter, int(counter->cashCounterType)), CashSourceType::SelfCheckoutSold};
    }
    return std::nullopt;
}
}

bool InteractionSystem::IsPointWithinShop(const glm::vec3& point) const { return FloorPlan::AreaAt(point) == AssetInteractAreaTypes::Shop; }

bool InteractionSystem::IsPointWithinDoors(const glm::vec3& point) const { return FloorPlan::IsInDoorway(point); }
// The height is added to the random floor point and does not replace its own height: a point at
// 0.2 with yAxis 1 ends up at 1.2.
glm::vec3 InteractionSystem::GetRandomPoint(float yAxis) const { return FloorPlan::RandomPoint() + glm::vec3(0, yAxis, 0); }

void InteractionSystem::ActivateDynamicShopOutsideArea(bool status)
{
    if (const auto* parts = Engine::World::Current().Find<StoreParts>()) parts->forecourtMark->SetActive(status);
}

void InteractionSystem::RackMouseDown(Engine::Object* mainTransform)
{
    if (!CanInteract() || !interactionInView) return;
    if (IsMopInHold() && interactionInView->Owner() == mainTransform) return StartMopping();
    // A blocked rack is answered here because ReasonToStay has no message for it.
    if (const auto* rack = dynamic_cast<const Rack*>(interactionInView.Get()); rack && !rack->isAccessible)
        return Toasts::ShowToast(LocalizationType::FridgeBlock, false);

    ShopAsset* fixture = AimedSideOf(mainTransform);
    if (!fixture || interactionPicked) return;
    // Settled once for the whole press. If help is no longer needed halfway through, the ring ends
    // and does not turn into a lift.
    const bool isAssisting = NeedingHelp(*fixture);
    // An earlier routine may still be running, and two of them would both write to the same ring.
    _holdRing.Stop();
    _holdRing = StartRoutine(isAssisting || MayBeLifted(*fixture) ? HoldRing(mainTransform, isAssisting) : RefuseToLift(mainTransform));
}

/// A short press on a counter means something else.
Engine::Routine InteractionSystem::RefuseToLift(Engine::Ref<Engine::Object> mainTransform)
{
    constexpr float kSurelyHeld = 0.5f; // seconds
    const ShopAsset* fixture = AimedSideOf(mainTransform.Get());
    // On a counter the refusal waits half a second, so a quick tap passes without a message.
    if (dynamic_cast<const CashCounterBase*>(fixture)) co_await Engine::Seconds(kSurelyHeld);
    else co_await Engine::NextFrame(); // until the look area knows of the finger
    // The side is fetched anew after the wait, because the old pointer may be out of date. Null
    // means the press is over, and nothing is said.
    fixture = PressedSideOf(mainTransform.Get());
    if (fixture) Refuse(ReasonToStay(*fixture));
}

Engine::Routine InteractionSystem::HoldRing(Engine::Ref<Engine::Object> mainTransform, bool isAssisting)
{
    for (float held = 0;; held += Engine::Time::Delta())
    {
        co_await Engine::NextFrame(); // first, so that the look area knows of the same finger
        ShopAsset* fixture = PressedSideOf(mainTransform.Get());
        SelfCashCounter* counter = fixture && isAssisting ? NeedingHelp(*fixture) : nullptr;
        // When assisting, only a counter still in need keeps the ring going; otherwise the fixture
        // must still be liftable.
        if (isAssisting ? !counter : !fixture || !MayBeLifted(*fixture))
        {
            // With the finger gone, fixture is null and the ring ends without a message.
            if (fixture && !isAssisting) Refuse(ReasonToStay(*fixture)); // somebody has arrived meanwhile
            break;
        }

        const float seconds = counter ? counter->assistHoldThreshold : kLiftSeconds;
        ShowHoldFill(held / seconds);
        // The action needs more than the full time. With 1.25 seconds and frames of 0.25, the ring
        // shows full at 1.25 but goes on, and the next frame at 1.5 acts.
        if (held <= seconds) continue;
        if (counter) counter->OnActionCircleFillCompleted();
        else PickUpClicked();
        break;
    }
    // Each break leads here, so the ring is emptied after success and failure alike. A routine
    // stopped from outside does not get this far.
    ShowHoldFill(0);
}

void InteractionSystem::ShowHoldFill(float share)
{
    // Without a ring in the interface, holding still works and is just not drawn.
    if (Engine::Image* ring = UIManager::Get().holdFill.Get()) ring->SetFill(share);
}

void InteractionSystem::RackMouseUp()
{
    StopMopping();
    // Stopping the routine skips its own reset, so the ring has to be emptied here.
    ShowHoldFill(0);
    _holdRing.Stop();
}

// Only the signed angle in degrees is sent, positive for left and negative for right; the
// listeners do the turning.
void InteractionSystem::RotateLeftClicked() { onRackRotated.Raise(kQuarterTurn); }

void InteractionSystem::RotateRightClicked() { onRackRotated.Raise(-kQuarterTurn); }

void InteractionSystem::PlaceRackClicked()
{
    const auto* fixture = dynamic_cast<ShopAsset*>(interactionPicked.Get());
    // Ignores the press if no fixture is held or it is still moving.
    if (!fixture || fixture->inMovingState) return;
    if (isRackColliding) return Refuse(fixture->assetInteractArea->Refusal());
    UIManager::Get().CloseStoreBuildPanel(false);
    // The hands are emptied before the events and the save, so none of them still finds the
    // fixture being held.
    interactionPicked = nullptr;
    TriggerInteractionOutView();
    onInteractionDroped.Raise();
    ShopAssetManager::Get().SaveRack();
    // Either may bring up an advertisement, which pauses the game: the fixture has to be in place by then.
    onAssetPlaceClick.Raise();
    AIManager::Get().ScanPath();
}

void InteractionSystem::RackCancelPlaceClicked()
{
    UIManager& ui = UIManager::Get();
    // One cancel button serves both. A box being placed has its own ending, and without an active
    // build panel there is nothing to cancel.
    if (ui.IsBoxBeingPlaced()) return BoxCancelPlaceClicked();
    if (!ui.buildPanel || !ui.buildPanel->IsPanelActive()) return;
    ui.CloseStoreBuildPanel(false);
    onCancelAssetBuild.Raise();
    onAssetPlaceCancel.Raise();
}

void InteractionSystem::DeleteRackShowPanelClicked()
{
    const std::optional<FixtureSale> sale = SaleOf(interactionPicked.Get());
    if (!sale) return;
    UIManager::Get().ShowSellRackPanel(sale->price, sale->heading, sale->icon);
}

void InteractionSystem::OnRackInteractionDeleteClicked()
{
    // Must be read while the fixture is still in the hands, before the event below removes it.
    const std::optional<FixtureSale> sale = SaleOf(interactionPicked.Get());
    if (!sale) return;
    UIManager& ui = UIManager::Get();
    Purse::AddCash(sale->price, sale->source);
    SoundManager::Get().PlaySound(SoundType::StructureSellSound, hapticForce::Medium);
    ui.CloseStoreBuildPanel(false);
    ui.HideSellPanel();
    onRackInteractionDelete.Raise();
    // Saved after the event, so that listeners have dealt with the sold fixture first.
    ShopAssetManager::Get().SaveRack();
    onAssetSellClick.Raise();
    // The fixture no longer stands in the way, so paths are scanned last.
    AIManager::Get().ScanPath();
}
}
