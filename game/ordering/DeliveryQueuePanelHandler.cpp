/*
 * The list is built from nothing in Open and then follows the order queue on each Update: new
 * lines get a card at the bottom, the topmost card that has not slid out becomes the head, and the
 * frame is fitted to the total height. Cards remove themselves when their goods have arrived. The
 * panel closes when none is left above the rest, which is also how it ends if it was opened on an
 * empty queue.
 */
#include "game/ordering/DeliveryQueuePanelHandler.h"
#include "game/foundation/Amounts.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/ordering/DeliveryCard.h"
#include "game/ordering/OrderSystem.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
// A head of 226 and four waiting cards of 126 make 730, which leaves 50 for the sixth.
constexpr float kHighestDeliveryList = 780; // five cards, and enough of the sixth to show that there are more
constexpr float kBelowMiddle = 20;          // of the screen
}

Node DeliveryQueuePanelHandler::Layout()
{
    return Overlay{.width = kFill, .height = kFill}(
        At{kTopLeft}(Counter{.icon = "⚡", .as = &_energyTxt}), // the HUD is hidden
        At{kMiddle}(Card{.title = "OnItsWay", .icon = "🚚", .close = {this, &DeliveryQueuePanelHandler::Close}, .width = 1180, .as = &_card}(
            ScrollColumn{.gap = 0, .as = &_deliveryCardsParent, .view = &_deliveryCardScroll})));
}

void DeliveryQueuePanelHandler::Open()
{
    if (IsPanelActive()) return;
    _deliveryCardsParent->Clear();
    _deliveryCardScroll->SetDistance(0);
    UpdateDeliveryCards(true);
    OpenPanel();
}

void DeliveryQueuePanelHandler::Close()
{
    if (!IsPanelActive()) return;
    ClosePanel();
}

void DeliveryQueuePanelHandler::Update()
{
    if (!IsPanelActive()) return;
    UpdateDeliveryCards(false);
    // A card that is still closing its gap no longer counts, so the panel doesn't wait for the
    // last one to shrink.
    if (std::ranges::none_of(_deliveryCards, [](const Ref<DeliveryCard>& card) { return card->IsAboveTheRest(); })) ClosePanel();
}

void DeliveryQueuePanelHandler::UpdateDeliveryCards(bool atOnce)
{
    // Cards that destroyed themselves leave null references, which have to go before anything
    // below dereferences the list.
    std::erase(_deliveryCards, nullptr);
    const size_t before = _deliveryCards.size();
    for (const OrderItemAsync& line : OrderSystem::Get().Lines())
    {
        const bool isNew = _deliveryCards.empty() || line.id > _deliveryCards.back()->LineId();
        if (!isNew || line.deliveryInitiated) continue;
        _deliveryCards.push_back(_deliveryCardsParent->Put(Made<DeliveryCard>(line))->Get<DeliveryCard>());
    }
    const auto first = std::ranges::find_if(_deliveryCards, [](const Ref<DeliveryCard>& card) { return card->IsAboveTheRest(); });
    if (first != _deliveryCards.end()) (*first)->ShowAsHead(atOnce);

    float height = 0;
    for (const Ref<DeliveryCard>& card : _deliveryCards) height += card->Height();
    height = std::min(height, kHighestDeliveryList);
    _deliveryCardScroll->SetHeight(height);
    // The list only shrinks from below, so that the button for the next delivery comes to lie under the pointer.
    if (_deliveryCards.size() > before) _fullHeight = height;
    // A centred frame loses half its height at the top. If the list shrinks from 478 to 352, the
    // offset rises by 63 and the top edge stays where it was.
    _card->SetOffset({0, (_fullHeight - height) / 2 - kBelowMiddle});
    _energyTxt->SetText(Amount(float(Prefs::UserEnergy())));
}
}
