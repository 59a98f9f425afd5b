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
constexpr float kHighestDeliveryList = 780; // five cards, and enough of the sixth to show that there are more
}

Node DeliveryQueuePanelHandler::Layout()
{
    return Overlay{.width = kFill, .height = kFill}(
        At{kTopLeft}(Counter{.icon = "⚡", .as = &_energyTxt}), // the HUD is hidden
        At{kMiddle, {0, -20}}(Card{.title = "OnItsWay", .icon = "🚚", .close = {this, &DeliveryQueuePanelHandler::Close}, .width = 1180}(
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
    if (std::ranges::none_of(_deliveryCards, [](const Ref<DeliveryCard>& card) { return card->IsAboveTheRest(); })) ClosePanel();
}

void DeliveryQueuePanelHandler::UpdateDeliveryCards(bool atOnce)
{
    std::erase(_deliveryCards, nullptr);
    const OrderSystem& orders = OrderSystem::Get();
    for (const OrderItemAsync& line : orders.Lines())
    {
        const bool isNew = _deliveryCards.empty() || line.id > _deliveryCards.back()->LineId();
        if (!isNew || line.deliveryInitiated) continue;
        _deliveryCards.push_back(_deliveryCardsParent->Put(Made<DeliveryCard>(line))->Get<DeliveryCard>());
    }
    const auto first = std::ranges::find_if(_deliveryCards, [](const Ref<DeliveryCard>& card) { return card->IsAboveTheRest(); });
    if (first != _deliveryCards.end()) (*first)->ShowAsHead(atOnce);

    float height = 0;
    for (const Ref<DeliveryCard>& card : _deliveryCards) height += card->Height();
    _deliveryCardScroll->SetHeight(std::min(height, kHighestDeliveryList));
    _energyTxt->SetText(Amount(float(Prefs::UserEnergy())));
}
}
