#pragma once
#include "engine/core/Event.h"
#include "game/customers/Destination.h"
#include "game/customers/PurchasedItem.h"
#include "game/foundation/types/CustomerTypes.h"
#include <functional>

namespace Marrowby
{
class CustomerBase;
class ProductRack;
class ProductShelf;

enum class RackChoice { Chosen, ShelverPlacingProduct, Nothing };

/// One visit to the store: what the customer wants, which rack comes next, what it has taken and at which prices.
///
/// A unit is in `purchasedItems` from the moment it is chosen, although it stays visible on its shelf until the hand reaches for it.
class CustomerShoppingData
{
public:
    explicit CustomerShoppingData(CustomerBase& customer);
    ~CustomerShoppingData();

    void ResetData(); ///< also leaves the rack

    // At the entrance. False: no rack is stocked.
    bool SetupDataAccordingToShop();
    bool SetupDataAccordingToShopForVip(int maxProducts);

    bool ItemsCompleted() const { return int(purchasedItems.size()) >= itemCountToBuy; }
    bool AnyProductPurchased() const { return !purchasedItems.empty(); }
    bool IdleExploredRacksLimitReached() const;

    bool IsLookingForMissingProduct() const;
    ItemType GetNotAvailableProduct() const; ///< a random one that the store could sell; `None` when nothing is missing
    bool CheckMissingProductPlaced(ItemType productType);
    void ResetProductNotFoundReaction();

    // A place at a rack. Getting a new one gives back the old one; `isWaitingOnRack` says which kind it is.
    std::optional<Destination> DecideNextRack(); ///< none after two rounds through the store
    std::optional<Destination> DecideNextRackForVip(bool isActivated);
    std::optional<Destination> TryGetProductRack(ItemType productType); ///< where it is in stock, or else where it would belong
    std::optional<Destination> GetRackFrontStandPoint();                ///< for a waiting customer; none while all are taken
    bool IsTargetRackAvailable() const;                                 ///< it still stands where it stood, and is accessible
    /// Leaves the rack; may be called at any time, any number of times. Chosen units that aren't in the basket yet are put there.
    void ReturnRackStandPoint();

    // At the rack. `None`: any product.
    RackChoice DecideProductsOnVisitingRack(ItemType productType);
    RackChoice DecideProductsOnVisitingRackForVip(ItemType productType);
    /// Moves on to the chosen units on the next shelf and says how to reach for them. None: that was all, and the rack is left.
    std::optional<ShelfLevelType> PickProducts();
    void PickItemInHand(Engine::Object* handPoint);
    void DropItemInBag();

    int itemCountToBuy = 0;
    std::vector<ItemType> itemTypesPurchased;
    std::vector<PurchasedItem> purchasedItems;
    ItemType itemToFound{};
    PaymentMethods paymentMethod = PaymentMethods::Cash;
    float totalBill = 0;
    bool isSatisfied = true;           ///< the day's summary counts it at the end of the visit
    bool isReacted = false;            ///< has complained in this visit
    bool isReceivedAssistance = false; ///< at a self checkout
    bool isWaitingOnRack = false;

private:
    struct ExploredRackItem
    {
        int shelfIndex;
        Engine::Ref<Engine::Object> itemTrans;
    };
    struct Reservation;

    bool BeginVisit();
    void RefreshRacks();
    ProductRack* FindStockedRack(ItemType productType);
    void OnRackDeleted();
    Destination ReservePlaceAt(ProductRack& rack);
    RackChoice ChooseUnits(ItemType productType, const std::function<int(ItemType)>& unitsWanted);
    void TakeUnit(ProductShelf& shelf);
    void EndRackVisit();
    void OnItemsCompleted();
    void PutInBasket(Engine::Object* unit) const;
    void GenerateTrash();

    CustomerBase& _customer;
    std::vector<Engine::Ref<ProductRack>> _productContainingRacks;
    Engine::Ref<ProductRack> _currentProductRack;
    std::unique_ptr<Reservation> _currentRackStandPoint;
    std::vector<ExploredRackItem> _currentRackExploredItems;       // chosen, but still visible on the shelves
    std::vector<Engine::Ref<Engine::Object>> _currentPickingItems; // on their way into the basket
    size_t _visitedRacks = 0;                                      // index of the next one in the list
    int _storeRound = 0, _idleExploredRacks = 0;
    bool _willLookForMissingProduct = false;
    bool _hasLittered = false, _hasSpilled = false;
    Engine::Subscription _rackDeleted;
};
}
