/*
 * A card moves from Waiting through Head and SlidingOut to Gone, and never back. The panel that
 * owns the list calls ShowAsHead when the card's turn comes, while LateUpdate looks its line up by
 * id every frame and starts SlideOut once the order system no longer has it. _room stays for the
 * card's whole life; only the face inside it is exchanged, and _timeRemainingText points into the
 * current face.
 */
#include "game/ordering/DeliveryCard.h"
#include "engine/tween/Tween.h"
#include "game/economy/GoodsPictures.h"
#include "game/ordering/DeliveryParts.h"
#include "game/ordering/DeliveryRules.h"
#include "game/ordering/OrderSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr float kWaitingCardHeight = 126, kHeadCardHeight = 226, kAroundDeliveryCard = 7;
constexpr float kCardSlideDistance = 1200, kCardSlideSeconds = 0.75f;

Node SpeedUpOfCard(int lineId, float height)
{
    Node buttons = Made<SpeedUpButtons>(lineId, height);
    buttons->SetWidth(380);
    return buttons;
}
}

Node DeliveryCard::Layout()
{
    return Overlay{.width = kFill, .height = kWaitingCardHeight, .padY = kAroundDeliveryCard, .as = &_room}(WaitingFace());
}

Node DeliveryCard::Title(TextRole role) const
{
    return Row{.width = kFill, .gap = 12, .pack = Align::Start}(
        Label{.term = OrderName(_order.type, _order.index), .role = role}, Label{.term = BoxesOfLine(_order), .role = TextRole::Label});
}

Node DeliveryCard::WaitingFace()
{
    // When any delivery may be skipped, the buttons take the place of the waiting label, so a card
    // can also leave straight from Waiting without ever having been the head.
    const bool canBeHurried = OrderSystem::Get().deliverySystemConfig.skipAnyDelivery;
    return Row{.look = Surface::Well, .width = kFill, .height = kFill, .gap = 22, .padX = 26}(
        GoodsOfLine(_order, 90), Title(TextRole::Body),
        Label{.term = "WaitingForDelivery", .role = TextRole::Label, .shown = !canBeHurried},
        Label{.term = MinutesAndSeconds(_order.timer), .as = &_timeRemainingText},
        canBeHurried ? SpeedUpOfCard(_order.id, 84) : Node());
}

Node DeliveryCard::HeadFace()
{
    return Row{.look = Surface::Offer, .width = kFill, .height = kFill, .gap = 26, .padX = 26}(
        GoodsOfLine(_order, 160),
        Column{.width = kFill, .gap = 14, .align = Align::Start}(Title(TextRole::Heading), Made<DeliveryRoad>(420.0f, Surface::TrackLight)),
        Column{.gap = 6}(Label{.term = "", .role = TextRole::Figure, .as = &_timeRemainingText}, SpeedUpOfCard(_order.id, 88)));
}

void DeliveryCard::ShowAsHead(bool atOnce)
{
    // The panel calls this every frame for its topmost card, so all calls after the first must do
    // nothing. A card that is already sliding out keeps its face too.
    if (_state != State::Waiting) return;
    _state = State::Head;
    _room->Clear();
    // HeadFace binds _timeRemainingText to the new label, replacing the one that went with the old
    // face. Its text is empty until the next LateUpdate.
    Widget* face = _room->Put(HeadFace());
    // Used when the panel has just opened and nothing should be seen growing; otherwise height and
    // opacity take 0.75 / 3 = 0.25 seconds.
    if (atOnce) return _room->SetHeight(kHeadCardHeight);
    Tween::Size(_room.Get(), {kFill, kHeadCardHeight}, kCardSlideSeconds / 3);
    face->SetAlpha(0);
    Tween::Alpha(face, 1, kCardSlideSeconds / 3, {.ease = Ease::InQuad});
}

void DeliveryCard::LateUpdate()
{
    // Without this, every frame of the slide would start another SlideOut, and after it the label
    // would be used although its face has been cleared.
    if (_state == State::SlidingOut || _state == State::Gone) return;
    const OrderSystem& orders = OrderSystem::Get();
    const OrderItemAsync* line = orders.WaitingLine(_order.id);
    if (line) _timeRemainingText->SetText(MinutesAndSeconds(orders.SecondsLeft(*line)));
    else StartRoutine(SlideOut());
}

Routine DeliveryCard::SlideOut()
{
    _state = State::SlidingOut;
    // The line no longer exists, so its seconds can't be asked for; the last text might still read
    // 00:01.
    _timeRemainingText->SetText(MinutesAndSeconds(0));
    if (auto* road = Owner()->GetInChildren<DeliveryRoad>()) road->SetEnabled(false); // otherwise it would show the next line's progress
    co_await Tween::Offset(_room.Get(), Axis::X, -kCardSlideDistance, kCardSlideSeconds, {.ease = Ease::InQuad});
    // Set before the gap closes, so the next card can become the head and grow while this one
    // shrinks.
    _state = State::Gone;
    _room->Clear();
    co_await Tween::Size(_room.Get(), {kFill, 1}, kCardSlideSeconds); // 0 would mean as high as its content
    Owner()->Destroy();
}
}
