#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class DeliveryCard;

/// Lists what is on its way, and follows the queue while it is open. It closes after the last delivery.
class DeliveryQueuePanelHandler : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Open();

protected:
    void Update() override;

private:
    void UpdateDeliveryCards(bool atOnce);
    void Close();

    std::vector<Engine::Ref<DeliveryCard>> _deliveryCards; // from the top
    Engine::Ref<Engine::Widget> _card, _deliveryCardsParent;
    Engine::Ref<Engine::ScrollView> _deliveryCardScroll;
    Engine::Ref<Engine::Text> _energyTxt;
    float _fullHeight = 0; // of the list when its last line joined
};
}
