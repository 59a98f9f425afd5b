#pragma once
#include "engine/ui/Panel.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/ordering/OrderData.h"
#include <optional>

namespace Marrowby
{
class MarketItem;
class ShopMarketCart;
enum class ItemType : int32_t;

/// The market's two lists of cards, made from the economy's tables. Every card is built once, while the game loads; opening and
/// filtering only choose which are shown.
class MarketCSVReader : public Engine::Component
{
public:
    explicit MarketCSVReader(ShopMarketCart* cart);
    // For the market's `Layout()`
    Engine::Node ProductList();
    Engine::Node FurnitureList();

    // The tables have changed.
    void AddInCanvas();          ///< products
    void AddFurnitureInCanvas(); ///< racks and counters
    void UpdateShopRackContainer(); ///< their prices
    void UpdateNewSeasonItemsDataInCanvas();
    void RefreshItemUpgrades(ItemType itemType);

    void ShowWhatIsForSale();
    void Reveal(const OrderItem& product); ///< despite the filter, until that is chosen again
    void FilterProduct(std::optional<RackType> rackType); ///< none: all
    void SetFurnitureCardForTutorial(bool enable);        ///< keeps the list at the free shelf, and points at it

protected:
    void Awake() override;
    void OnEnable() override;

private:
    struct List
    {
        Engine::Ref<Engine::Widget> grid;
        Engine::Ref<Engine::ScrollView> view;
        std::vector<Engine::Ref<MarketItem>> cards;
        std::vector<Engine::Ref<Engine::Widget>> teasers;
    };

    Engine::Ref<MarketItem> AddCard(List& list, OrderType orderType, int index);
    static MarketItem* CardOf(const List& list, const OrderItem& goods);
    void ShowProducts();
    void ShowFurniture();
    void RefreshShownCards();
    Engine::Routine FollowTheStore();

    const Engine::Ref<ShopMarketCart> _cart;
    List _products, _furniture;
    std::optional<RackType> _filter;
};
}
