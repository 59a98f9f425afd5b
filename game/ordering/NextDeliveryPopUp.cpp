/*
 * Builds and animates the HUD element for the delivery that is counting down. OrderSystem's two
 * events move it in and out, while LateUpdate polls the head of the queue for its goods and
 * remaining time. Two movements are independent: the whole grows and shrinks through SetPopIn and
 * Grow, and the body folds through SetBodyOpen. Layout must have run before Awake, which already
 * animates the widgets that Layout stores.
 */
#include "game/ordering/NextDeliveryPopUp.h"
#include "engine/tween/Tween.h"
#include "game/foundation/SceneRef.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/KeyShortcut.h"
#include "game/kit/hands/Hands.h"
#include "game/ordering/DeliveryParts.h"
#include "game/ordering/DeliveryQueuePanelHandler.h"
#include "game/ordering/DeliveryRules.h"
#include "game/ordering/OrderSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kPopUpHeight = -222;
constexpr float kPopUpWidth = 500, kPopUpPad = 18, kPopUpBodyHeight = 80, kScaleAtTill = 0.72f;
constexpr float kPopInSeconds = 0.3f, kFoldSeconds = 0.15f, kUnfoldAfter = 1;
}

Node NextDeliveryPopUp::Layout()
{
    auto timeLine = std::make_unique<Button>(Action(this, &NextDeliveryPopUp::OpenDeliveryPanel));
    timeLine->name = "Deliveries";
    timeLine->SetCatchesTouches(true);
    timeLine->SetArrangement({.flow = Flow::Row, .width = kFill, .gap = 12, .pack = Align::Start});
    timeLine->Put(Made<DeliveryRoad>(220.0f, Surface::Track));
    timeLine->Put(Label{.term = "", .role = TextRole::Hud, .as = &_nextDeliveryTimeTxt});
    timeLine->Add<KeyShortcut>(Key::B, "B");

    Node popUp = At{kTopLeft}(Overlay{.shown = false, .as = &_whole}(
        Column{.look = Surface::Pill, .width = kPopUpWidth, .padX = kPopUpPad, .padY = 12, .align = Align::Stretch}(
            Row{}(std::move(timeLine),
                  PushButton{.term = "", .press = {this, &NextDeliveryPopUp::ArrowClicked}, .look = Surface::Quiet, .icon = "up",
                             .width = 52, .height = 64, .name = "Fold", .as = &_arrow}),
            Overlay{.height = 1, .as = &_deliveryMainPopup}(At{kTop, {0, -6}}(Row{.width = kFill, .gap = 8, .as = &_goods}))),
        At{kTopRight, {16, 18}}(Badge{.as = &_deliveriesInQueueTxt})));
    // Starts at nothing, since Grow scales it up from here. The pivots let the whole grow out of
    // its top left corner and the goods fold towards their top edge.
    popUp->SetLocalScale(0);
    popUp->SetPivot(kTopLeft);
    _goods->SetPivot(kTop);
    return popUp;
}

void NextDeliveryPopUp::Awake()
{
    OrderSystem::Get().OnStartDeliveryProcess.Add(this, &NextDeliveryPopUp::OnStartDeliveryProcess);
    OrderSystem::Get().OnEndDeliveryProcess.Add(this, &NextDeliveryPopUp::OnEndDeliveryProcess);
    SetBodyOpen(false);
    FollowsControls::Awake();
}

void NextDeliveryPopUp::ArrangeFor(ControlScheme)
{
    _whole->SetOffset({0, kPopUpHeight * Scale()});
    if (_isPopIn) Grow();
}

void NextDeliveryPopUp::LateUpdate()
{
    FollowsControls::LateUpdate();
    const OrderSystem& orders = OrderSystem::Get();
    const OrderItemAsync* head = orders.Head();
    if (head && head->id != _shownLineId) ShowGoods(*head); // not when it is announced: the button being pressed would disappear
    if (_whole->IsActive()) _nextDeliveryTimeTxt->SetText(MinutesAndSeconds(head ? orders.SecondsLeft(*head) : 0));
    MakeWayAtTill();
}

/// Folded and scaled down, it fits between the balances and the till's screen.
void NextDeliveryPopUp::MakeWayAtTill()
{
    const bool isAtTill = Hands::anyCounterActivatedByUser;
    // Acts only on a change, so a player who unfolds the body at the till isn't overruled in the
    // next frame.
    if (std::exchange(_isAtTill, isAtTill) == isAtTill) return;
    if (isAtTill) SetBodyOpen(false);
    else OpenDeliveryPop();
    // Grow picks its target from _isAtTill, which is up to date by now: 0.72 at the till,
    // otherwise Scale().
    if (_isPopIn) Grow();
}

void NextDeliveryPopUp::KeepFolded(bool isKept)
{
    if (std::exchange(_isKeptFolded, isKept) == isKept) return;
    if (isKept) SetBodyOpen(false);
    else OpenDeliveryPop();
}

void NextDeliveryPopUp::ShowGoods(const OrderItemAsync& head)
{
    _shownLineId = head.id;
    _goods->Clear();
    _goods->Put(GoodsOfLine(head, 72));
    _goods->Put(Label{.term = BoxesOfLine(head), .role = TextRole::HudSmall});
    _goods->Put(Space{.size = 2});
    _goods->Put(Made<SpeedUpButtons>(head.id, 72.0f))->SetWidth(kFill);
}

void NextDeliveryPopUp::OnStartDeliveryProcess(float deliverytime, int queueCount, const std::vector<OrderItemAsync>&)
{
    Log::Info("Delivery PopUp maxTime: {0} deliverytime: {1} Minutes: {2}, seconds: {3}", Time::Now() + deliverytime, deliverytime,
              int(deliverytime / 60), std::ceil(std::fmod(deliverytime, 60)));
    // OrderSystem passes the number of lines behind the head, so the head is added back: with
    // three waiting it passes 2 and the badge reads 3.
    _deliveriesInQueueTxt->SetText(std::to_string(queueCount + 1));
    SetPopIn(true);
    // The conditions for unfolding are checked when the second is over, so a till used in the
    // meantime keeps the body folded.
    Delay("OpenDeliveryPop", kUnfoldAfter, [this] { OpenDeliveryPop(); });
}

void NextDeliveryPopUp::OnEndDeliveryProcess()
{
    SetPopIn(false);
    SetBodyOpen(false);
}

void NextDeliveryPopUp::SetPopIn(bool isPopIn)
{
    // Announcements repeat when lines are added; the animation starts only with the first.
    if (std::exchange(_isPopIn, isPopIn) == isPopIn) return;
    if (HUDButtonHolder* icons = HUDButtonHolder::Instance()) icons->MakeRoomAboveVerticalGrid(isPopIn);
    // Needed in both directions: it has to be visible while it shrinks, and is turned off only at
    // the end. Touches stop at once.
    _whole->SetActive(true);
    _whole->SetTakesTouches(isPopIn);
    if (isPopIn) return Grow();
    Tween::StopAll(_whole.Get());
    Tween::Scale(_whole.Get(), 0, kPopInSeconds, {.ease = Ease::InQuad}).Then([this] { _whole->SetActive(false); });
}

void NextDeliveryPopUp::Grow()
{
    // A shrink still under way must stop first, as its end would deactivate the pop-up that is
    // growing.
    Tween::StopAll(_whole.Get());
    Tween::Scale(_whole.Get(), _isAtTill ? kScaleAtTill : Scale(), kPopInSeconds, {.ease = Ease::OutBack});
}

void NextDeliveryPopUp::SetBodyOpen(bool open)
{
    _isBodyOpen = open;
    _arrow->Icon()->SetLocalEuler({0, 0, open ? 0 : 180});
    Tween::StopAll(_deliveryMainPopup.Get());
    Tween::StopAll(_goods.Get());
    if (open) _goods->SetActive(true);
    // The width stays at 500 - 2 * 18 = 464; only the height changes, between 80 and 1.
    const glm::vec2 size(kPopUpWidth - 2 * kPopUpPad, open ? kPopUpBodyHeight : 1);
    Tween::Size(_deliveryMainPopup.Get(), size, kFoldSeconds, {.ease = Ease::Linear});
    Tween::Scale(_goods.Get(), open ? 1 : 0, kFoldSeconds, {.ease = Ease::Linear}).Then([this, open] { _goods->SetActive(open); });
}

void NextDeliveryPopUp::OpenDeliveryPop()
{
    const bool makesWay = _isAtTill || _isKeptFolded;
    // These conditions hold for unfolding by itself. ArrowClicked goes past them, so the player
    // can unfold the body at the till too.
    if (_isPopIn && !_isBodyOpen && !makesWay && !SceneRef<DeliveryQueuePanelHandler>()->IsPanelActive()) SetBodyOpen(true);
}

void NextDeliveryPopUp::ArrowClicked() { SetBodyOpen(!_isBodyOpen); }

void NextDeliveryPopUp::OpenDeliveryPanel() { SceneRef<DeliveryQueuePanelHandler>()->Open(); }
}
