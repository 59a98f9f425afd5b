// The player steps behind a till, and away from it.
#include "engine/visual/Screen.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/IntractableCheckoutItem.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/MonetizationExtensions.h"
#include "game/kit/ControlsPanelManager.h"
#include "game/kit/Panels.h"
#include "game/kit/hands/CameraManager.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/models/people/InFrontOfPeople.h"

namespace Marrowby
{
namespace
{
// The arrival delay of 1 s outlasts the camera blend of 0.75 s, so the player's body is moved only
// after the blend has had time to finish.
constexpr float kCamBlendTime = 0.75f, kArrivalSeconds = 1;
constexpr float kLeavePitch = 12;      // degrees
constexpr float kSmallDeviceMemory = 4; // gigabytes; such a device draws every second frame at the till
constexpr const char* kArriving = "arriving";

FirstPersonController& PlayerBody() { return *Hands::Get().PlayerTransform()->Get<FirstPersonController>(); }

// Walking, the till camera and the controls switch together in both directions, so arriving and
// leaving can't get out of step.
void SetPlayerAtTill(bool isAtTill)
{
    PlayerBody().canMove = !isAtTill;
    CameraManager::Get().EnablePlayerCashCounterCam(isAtTill, kCamBlendTime, 0);
    SceneRef<ControlsPanelManager>()->ControlsStatusChange(!isAtTill);
    Panels::KeepBannerOffWhatIsPressed();
}
}

// Does nothing when the player already stands here, when `CanInteract` refuses or when a
// full-screen panel is visible. `LeaveCounter` is the counterpart: a lasting switch that is added
// here has to be turned back there.
void PlayerCashCounter::Activate()
{
    if (IsActivatedByUser() || !CanInteract() || Panels::FullScreenVisible()) return;
    processingCustomer = false;
    Hands::Get().ClearInteractionTrriger();
    SetIntractableColliders(false);
    if (!IsSaleUnderWay()) ActivatePanel(CheckoutMonitorPanelType::ScannedDetails); // else the player goes on with a cashier's bill
    SetIsActivatedByUser(true);
    PlaceCamera();
    // The field of view depends on the aspect ratio, so the camera is placed again after each
    // resize, until `LeaveCounter` ends the subscription.
    _screenResized = Engine::Screen::OnResized().Add([this] { PlaceCamera(); });
    SetPlayerAtTill(true);
    // `CanLeave` is false while this delay is pending. Otherwise a quick exit would reset the
    // frame interval to 1, and `CamMovementCompleted` could still set it to 2 for a player who has
    // gone.
    Delay(kArriving, kArrivalSeconds, [this] { CamMovementCompleted(); });
}

// Reports only the arrival to the manager; `LeaveCounter` reports the departure itself.
void PlayerCashCounter::SetIsActivatedByUser(bool isActivated)
{
    CashCounterBase::SetIsActivatedByUser(isActivated);
    _screen->SetEnabled(isActivated);
    if (isActivated) CashCounterManager::Get().CashCounterActivatedByUser(this);
}

void PlayerCashCounter::PlaceCamera()
{
    Engine::VirtualCamera& camera = *CameraManager::Get().playerCashCounterCam;
    camera.Owner()->SetPose(Owner()->ToWorld(TillPlaces::kEye), Owner()->Rotation() * Engine::FromEuler(TillPlaces::kEyeTurn));
    camera.SetFieldOfView(TillPlaces::EyeField(Engine::Screen::Aspect()));
}

void PlayerCashCounter::CamMovementCompleted()
{
    // The limit is inclusive: a device that reports exactly 4 counts as small.
    if (Monetization::RamSize() <= kSmallDeviceMemory) Engine::Screen::SetRenderFrameInterval(2);
    // The yaw adds the eye's turn to the till's own rotation, so the body faces the same way as
    // the till camera however the till has been placed.
    PlayerBody().StandAt(Owner()->ToWorld(TillPlaces::kCashier), Owner()->Euler().y + TillPlaces::kEyeTurn.y, kLeavePitch);
}

// A single scanned item is enough to keep the player here, until the count is back at zero.
bool PlayerCashCounter::CanLeave() const { return IsActivatedByUser() && !IsDelayed(kArriving) && !IsSaleUnderWay(); }

void PlayerCashCounter::LeaveCounter()
{
    if (!CanLeave()) return;
    Engine::Screen::SetRenderFrameInterval(1);
    processingCustomer = false;
    _screenResized.End();
    SetIntractableColliders(true);
    ActivatePanel(CheckoutMonitorPanelType::None);
    SetIsActivatedByUser(false);
    CashCounterManager::Get().CashCounterDeactivatedByUser();
    SetPlayerAtTill(false);
}

void PlayerCashCounter::OnDestroy()
{
    CashCounterBase::OnDestroy();
    // The frame interval belongs to the screen and not to this till, so it would outlast the scene
    // without this reset.
    if (IsActivatedByUser()) Engine::Screen::SetRenderFrameInterval(1); // the scene ends
}

// One key for all

TillDeed PlayerCashCounter::NextDeed() const
{
    // The order sets the priority: a payment that is held out comes before goods to scan, and
    // rousing somebody comes last.
    if (OfferedProp()) return TillDeed::TakePayment;
    if (HasItems()) return TillDeed::Scan;
    return OneWhoHoldsUpTheLine() ? TillDeed::Rouse : TillDeed::None;
}

void PlayerCashCounter::DoNextDeed()
{
    switch (NextDeed())
    {
    case TillDeed::Scan: generatedIntractableItems.front()->Tap(); break;
    case TillDeed::TakePayment: OfferedProp()->Tap(); break;
    case TillDeed::Rouse: OneWhoHoldsUpTheLine()->Figure().Outline().CustomerClicked(); break;
    case TillDeed::None: break;
    }
}

PaymentPropInteraction* PlayerCashCounter::OfferedProp() const
{
    if (const CustomerBase* customer = FirstCustomer())
        for (const auto& prop : customer->paymentMethodWiseProps)
            if (prop->IsActive()) return prop.Get();
    return nullptr;
}

CustomerBase* PlayerCashCounter::OneWhoHoldsUpTheLine() const
{
    // Picks the first match in the shop's list of customers, which need not be the one nearest to
    // the till.
    for (const auto& customer : CustomerAIManager::Get().CustomersInShop())
        if (customer && customer->cashCounter == this && customer->IsCustomerInInteractionState()) return customer.Get();
    return nullptr;
}
}
