#pragma once
#include "game/foundation/types/SeasonNameType.h"
#include "game/kit/ShopSubPanelAnimation.h"

namespace Marrowby
{
class MarketCSVReader;
class ShopMarketCart;

/// The tab for ordering: cards of products and furniture, and the cart.
class ShopMarketPanel : public ShopSubHeaderSelection
{
public:
    ShopMarketPanel() : ShopSubHeaderSelection(ShopPanelType::Market) {}
    Engine::Node Layout();

    void OpenShopPanel(bool skipAnimation) override;
    void OpenHeader(int index) override;
    void CloseShopSubPanel() override;

    void MakeCards(); ///< of all that is ever for sale

    /// Puts that season's products into the catalogue and on the cards; call it before saved stock of them is restored.
    void SetSeasonProductHandler(SeasonNameType seasonName);
    void ShowSeasonProducts(); ///< after the catalogue's have changed
    void OnSeasonStatusChanged(bool status);

private:
    Engine::Node FilterButton(size_t index);
    void ToggleFilter();
    void ChangeFilter(size_t index);
    void ShowFilter();

    Engine::Ref<ShopMarketCart> _cart;
    Engine::Ref<MarketCSVReader> _cards;
    Engine::Ref<Engine::Button> _filterButton;
    Engine::Ref<Engine::Widget> _productFilterPanel;
    std::vector<Engine::Ref<Engine::Button>> _productFilters;
    size_t _currentFilterIndex = 0;
    bool _isFilterOpen = false;
};
}
