/*
 * Declares a purchase card tied to one service by an index that stays fixed for the card's life.
 * Its overrides supply the offer, the purchase and the burst to the base class.
 */
#pragma once
#include "game/computer/PurchaseCard.h"

namespace Marrowby
{
class ShopExperienceManager;

/// The card of a service. For a cleaning tool it shows the next stage.
class ServiceCard : public PurchaseCard
{
public:
    static constexpr float kLeastWidth = 700;

    ServiceCard(int serviceIndex, ShopExperienceManager& computer);
    Engine::Node Layout();

protected:
    PurchaseOffer Offer() const override;
    bool Buy() override;
    // Reads the icon at the moment of the burst, so Layout must have set it.
    std::vector<std::string> BurstPictures() const override { return {_serviceIcon->PictureName(), "✨", "⭐"}; }
    void Show(const PurchaseOffer& offer) override;

private:
    const int _serviceIndex;
    Engine::Ref<ShopExperienceManager> _computer;
    Engine::Ref<Engine::Image> _serviceIcon;
    Engine::Ref<Engine::Text> _description, _stageText;
};
}
