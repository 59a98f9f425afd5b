#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
class PriceTag;
enum class ItemType : int32_t;

/// Sells packs of refills for an empty shelf. Its buttons act once it has slid in.
class AutoRefillPanelHandler : public UIPanelBaseHandler
{
public:
    AutoRefillPanelHandler() : UIPanelBaseHandler(FullScreenType::ControlsUIDisable) {}
    Engine::Node Layout();

    void OpenPanel(PriceTag* priceTag);
    void PurchaseRefill(int i);
    void CloseClicked();

    float energyMultiplier = 1; ///< energy for each refill

private:
    struct AutoRefillPacks
    {
        uint8_t totalCount; // refills
        Engine::Ref<Engine::Image> productIcon = {};
        Engine::Ref<Engine::Text> itemName = {}, orderCount = {}, orderPrice = {}, orderEnergy = {};
        Engine::Ref<Engine::Button> buyButton = {};
        float currentPrice = 0, currentEnergy = 0;
    };
    using UIPanelBaseHandler::OpenPanel;
    Engine::Node PackCard(int i);
    void InitializePanelContent();
    void OnOpened() { _hasOpened = true; }

    std::vector<AutoRefillPacks> _autoRefillPacks{{1}, {3}, {5}};
    Engine::Ref<Engine::Widget> _card;
    Engine::Ref<PriceTag> _currentPriceTag;
    ItemType _currentItem{}; // that the prices are for
    bool _hasOpened = false;
};
}
