#pragma once
#include "game/customers/PurchasedItem.h"
#include "game/customers/counters/QueueManager.h"
#include "game/foundation/types/CustomerCashCounterReactionType.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/models/goods/CounterModel.h"
#include "game/store/fixtures/ShopAsset.h"
#include <span>

namespace Engine
{
class WalkingGround;
}

namespace Marrowby
{
class CustomerBase;
class IntractableCheckoutItem;
class TipJar;

ENGINE_ENUM(CheckoutMonitorPanelType, ScannedDetails, CashPayment, CardPayment, CouponPayment, None);

/// Base of the counters at which customers pay. Each has a line, room for the first customer's goods, a bag, a screen and a tip jar.
///
/// A sale: `ReadyToBeProcessed`, `ScanItem` for each item, the payment (which differs by kind), `ProcessCustomer`.
class CashCounterBase : public FurnitureAsset
{
public:
    explicit CashCounterBase(CashCounterType cashCounterType);

    // The line
    QueueManager& Queue() const { return *_queueManager; }
    CustomerBase* FirstCustomer() const;
    int CustomersCount() const;
    int MaxCustomerCapacity() const;
    bool HasWaitingCustomersInQueue() const { return CustomersCount() > 0; }
    bool CanHaveCustomer() const; ///< there is room, counting those on their way, and it isn't being moved
    int GoingToCashCounterCustomersCount() const { return _goingToCashCounterCustomerCount; }
    void SetGoingToCashCounterCustomersCount(int count) { _goingToCashCounterCustomerCount = std::max(count, 0); }

    // A sale
    virtual void ReadyToBeProcessed(); ///< the first customer has arrived: lays the goods out
    virtual bool ScanItem(IntractableCheckoutItem* item, bool byUserTap); ///< false: refused, and the item stays where it is
    virtual void TriggerProcessingCustomerReaction(CustomerCashCounterReactionType type, bool perfectCheckout);
    virtual void ProcessCustomer(); ///< credits the bill and sends the customer away
    float TotalBillAmount() const { return totalBillAmount; }
    void SetTotalBillAmount(float amount); ///< to the cent
    bool HasItems() const { return !generatedIntractableItems.empty(); } ///< not scanned yet
    Engine::Object* FirstItem() const;
    int MaxItemsPurchasingLimit() const { return TillPlaces::kItemPoints; }
    void SetActivateItemsOutline(bool isActive);

    // The screen
    struct ScreenRows { std::vector<ScreenValue> above, below; };
    virtual ScreenRows DescribeScreen() const;                      ///< what the active panel shows
    virtual void ActivatePanel(CheckoutMonitorPanelType panelType); ///< `ScannedDetails` begins a new bill
    void SetCounterPosDisplayText(std::string text);                ///< what is typed into the card reader

    // The player
    virtual bool CanInteract() const;
    virtual bool NeedsPlayer() const { return HasWaitingCustomersInQueue(); } ///< somebody there can't go on without the player
    virtual bool HasStaff() const { return _isActivatedByUser; } ///< the player or a cashier serves there
    virtual bool CanPick() const; ///< may be moved now
    virtual void Activate() {}    ///< the player steps behind it
    bool IsActivatedByUser() const { return _isActivatedByUser; }
    virtual void SetIsActivatedByUser(bool isActivated) { _isActivatedByUser = isActivated; }

    // As a fixture
    void SetLevel(int level); ///< from 1; a star for each upgrade. Also updates the length of its line
    void TakeSavedPose();     ///< of the first till, which isn't part of the saved layout
    void LayOutQueue(const Engine::WalkingGround& ground, std::span<const glm::vec3> taken); ///< where there is room, see `FitLine`
    bool IsPointWithinSafeArea(const glm::vec3& point) const; ///< the floor that it needs for itself and its line
    using FurnitureAsset::BaseInteract;
    void BaseInteract(bool status) override;
    ActionVerb Verb() const override;
    std::optional<float> FrontYaw() const override { return 90; }
    void PickAsset() override;
    Box* CancelAsset(bool isNewAsset, const glm::vec3& startPos, const glm::vec3& startRot) override;
    void OnBuildAssetDropped() override;
    void ApplyHoldingLayer(int layer) override;
    void AddData() override;

    const CashCounterType cashCounterType;
    Engine::Ref<TipJar> tipJar;                      ///< may be none
    int currentCustomerScannedItemsCount = 0;        ///< of goods that have set off for the bag
    bool isMachineBuilding = false;                  ///< the press that set it down hasn't ended yet

protected:
    void Awake() override;
    void LateUpdate() override;
    LocalizationType Hint() const override;
    void OnPointerDown(const Engine::Pointer& pointer) override;
    void OnPointerClick(const Engine::Pointer& pointer) override;
    virtual void OnTap();

    bool IsLastItemScanned() const;
    void MarkScanned(IntractableCheckoutItem* item);       ///< it no longer counts as lying there
    void AddToBill(const IntractableCheckoutItem& item);   ///< the screen shows it and the scanner flashes
    void PlayReactionSoundAndHaptics();
    void SetBagVisibility(bool isVisible);
    void SetIntractableColliders(bool areEnabled);

    CheckoutMonitorPanelType ActivePanel() const { return _panel; }
    void RefreshScreen() { _paintedTexts.reset(); } ///< what `DescribeScreen` returns has changed

    std::vector<Engine::Ref<IntractableCheckoutItem>> generatedIntractableItems; ///< laid out and not scanned yet
    Engine::Ref<Engine::Object> bagArt;
    float totalBillAmount = 0;
    bool canCollectTip = false;

private:
    void GenerateInteractionItems(CustomerBase& customer);
    glm::vec3 ItemPoint(int index) const;
    void ClearScannedItemsList();

    Engine::Ref<QueueManager> _queueManager;
    std::vector<Engine::Ref<Engine::Object>> _scannedItems;
    PurchasedItem _currentScannedItem;
    std::string _counterPosDisplayText;
    std::optional<int> _paintedTexts; // the version of the texts on the screen; none while that is out of date
    CheckoutMonitorPanelType _panel = CheckoutMonitorPanelType::None;
    CustomerCashCounterReactionType _lastCashCounterReactionType = CustomerCashCounterReactionType::Normal;
    int _goingToCashCounterCustomerCount = 0;
    bool _isActivatedByUser = false;
};
}
