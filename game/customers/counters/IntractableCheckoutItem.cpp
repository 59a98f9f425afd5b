/*
 * Takes an item from the basket to the counter and from there into the bag. Initialize detaches
 * the good, adds its collider and outline and lays it out. The outline doubles as the state: Tap
 * accepts only an outlined item and passes it to the counter's ScanItem. CheckOutMove then counts
 * it and sends it off, after which it can't be outlined again.
 */
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "engine/storage/Preferences.h"
#include "engine/visual/ModelBounds.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/CurvedFlight.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/till/ServingLesson.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
namespace
{
constexpr float kLayOutSpeed = 5, kLayOutHeight = 0.6f, kLayOutInterval = 0.06f; // m/s, metres, seconds from one item to the next
constexpr float kSmallestToTap = 0.12f;                                          // metres
constexpr glm::vec3 kBagMouth{0, 0.3f, 0}, kTipIntoBag{0, 0, -24}, kBagBulge{0.08f, -0.07f, 0.08f};
constexpr float kDropSeconds = 0.12f, kBulgeSeconds = 0.22f;

void TeachScanning()
{
    Engine::Preferences::SetInt("SelectItemsMoved", 1);
    if (Engine::Preferences::GetInt("SelectItems") == 0) ServingLesson::ShowCheckOutTutorial(true);
}
}

void IntractableCheckoutItem::Initialize(int itemIndex, const glm::vec3& point, float scaleFactor, CashCounterBase* cashCounter)
{
    _cashCounter = cashCounter;
    _index = itemIndex;
    Engine::Object* good = Owner();
    // A tween still running from the basket would fight with the flight below over the pose or
    // scale.
    Engine::Tween::StopAll(good);
    good->SetParent(nullptr);
    good->SetLocalScale(scaleFactor);
    good->SetActive(true);
    const Engine::Bounds shape = Engine::LocalBoundsOf(*good);
    // Each side is at least 0.12 m, so a flat item of 0.3 by 0.2 by 0.02 gets a box 0.12 deep.
    _collider = good->Add<Engine::BoxCollider>(glm::max(shape.Size(), kSmallestToTap), shape.Centre());
    _outline = good->Add<Engine::Outline>(Hands::Get().righInteractionColor);
    SetIsActive(cashCounter == CashCounterManager::Get().userCashCounter.Get());

    // Its label faces whoever scans it.
    const Engine::Object& counter = *cashCounter->Owner();
    const float yaw = cashCounter->cashCounterType == CashCounterType::Self ? -90 : 90;
    // Items set off one after another: the one with index 5 starts after 0.3 seconds.
    FlyOnCurve(good, counter.ToWorld(point), counter.Rotation() * Engine::FromEuler({0, yaw, 0}),
               {.speed = kLayOutSpeed, .height = kLayOutHeight, .delay = kLayOutInterval * float(itemIndex)})
        .Then(TeachScanning);
}

void IntractableCheckoutItem::CheckOutMove(Engine::Object* target, float curveSpeed, float curveHeight)
{
    using Engine::Tween;
    if (_checkedOut) return;
    SetIsActive(false);
    _checkedOut = true;
    _collider->SetEnabled(false); // the next tap is meant for what lies behind it
    // Counted when it leaves, not when it lands, so the count is right while items are still in
    // the air.
    ++_cashCounter->currentCustomerScannedItemsCount;

    Engine::Object* good = Owner();
    Tween::StopAll(good);
    const glm::vec3 mouth = target->Position() + kBagMouth;
    FlyOnCurve(good, mouth, good->Rotation() * Engine::FromEuler(kTipIntoBag), {.speed = curveSpeed, .height = curveHeight})
        .Then([good, bag = Engine::Ref(target)] {
            // The bag may be gone by the time the item lands, hence the Ref and its check.
            Tween::Scale(good, 0, kDropSeconds);
            if (bag) Tween::PunchScale(bag.Get(), kBagBulge, kBulgeSeconds); });
}

bool IntractableCheckoutItem::Tap()
{
    constexpr int kItemTapped = 2;
    const Hands& hands = Hands::Get();
    if (!IsActive() || hands.IsAnyExtraGUIPanelOn() || !hands.CanInteract()) return false;
    // Only items of the till where the player stands react; an outline alone isn't enough.
    if (CashCounterManager::Get().userCashCounter.Get() != _cashCounter.Get()) return false;
    const bool isScanned = _cashCounter->ScanItem(this, true);
    if (Engine::Preferences::GetInt("SelectItems") < kItemTapped) ServingLesson::CompleteTutorialItem("SelectItems");
    return isScanned;
}

bool IntractableCheckoutItem::IsActive() const { return _outline && _outline->IsActiveAndEnabled(); }

void IntractableCheckoutItem::SetIsActive(bool isActive)
{
    // Needs _outline, so Initialize has to come first. Asking for true has no effect on an item
    // already checked out or at a self checkout.
    _outline->SetEnabled(isActive && !_checkedOut && _cashCounter->cashCounterType != CashCounterType::Self);
}
}
