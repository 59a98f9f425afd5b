#pragma once
#include "engine/storage/SaveFile.h"
#include "game/customers/CustomerData.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/BinomialProbability.h"
#include "game/foundation/saves/FileType.h"
#include "game/foundation/types/CustomerTypes.h"
#include <array>
#include <deque>
#include <optional>

namespace Marrowby
{
class CustomerBase;
class NormalCustomer;
struct CouponData;
enum class ItemType : int32_t;

/// The people of the street: spawns them, counts those in the store, decides whether it needs more, and saves those carrying goods.
class CustomerAIManager : public AbstractSingleton<CustomerAIManager>
{
public:
    int maxPopulation = 24; ///< people who come onto the street after the start
    std::array<int, 5> sameItemSetsWithProb{1, 1, 2, 2, 3}; ///< units to take of one product: one of these at random
    int userSeasonPassXpPerCustomer = 10;
    int maxIdleExploringRacks = 4;       ///< rack visits after which a customer has seen enough
    int productNotFoundProbability = 30; ///< percent: the chance to want a missing product, and the share of the store's capacity that may
    int startDayProdNotFound = 2;
    bool enableInteractions = true;      ///< calls and naps in the line
    int interactionsProbability = 10;    ///< percent
    int startDayInteractions = 4;        ///< unless a level unlocks them

    bool NeedBuyers() const;       ///< whoever is at the door should come in
    bool CanCustomerReact() const; ///< random: whether one more may look for a missing product
    std::optional<CustomerStateType> CanShowInteractions() const; ///< random: `Calling`, `Sleeping` or none
    bool EligibleForProductNotFoundReaction() const;
    bool IsAwaited(ItemType product) const; ///< somebody has stepped aside to wait for it

    // How customers pay, at random. Each percentage is for the first option in the name.
    BinomialProbability cashToCardPaymentProbability{50}, exceededToExactCashProbability{75};
    BinomialProbability normalToCouponPaymentProbability{83}, validToInvalidCouponProbability{50};
    int couponUnlockLev = 4;
    PaymentMethods PickPaymentMethod(bool couponAllowed) const;
    bool IsExactReceivingCashValueType() const { return exceededToExactCashProbability.IsSecondCaseTrue(); }
    CouponData GetCouponData(const CustomerBase& customer) const; ///< for the customer's `totalBill`

    /// From their first step towards the door until their first step back to it. Never includes the VIP customer.
    const std::vector<Engine::Ref<CustomerBase>>& CustomersInShop() const { return _customerInShopList; }
    void AddCustomerInShop(CustomerBase& customer);
    void RemoveCustomerFromShop(CustomerBase& customer);
    bool HaveCustomersInShop() const;              ///< including the VIP customer
    CustomerBase* FirstCustomerBase() const;       ///< of those who are checking out
    CustomerBase* InteractiveCustomerBase() const; ///< the first one asleep or on the phone

    const std::vector<Engine::Ref<CustomerBase>>& Customers() const { return _customers; } ///< wherever they are
    NormalCustomer& SpawnCustomer(CustomerStateType stateType, const CustomerStateData& stateData, const glm::vec3& position);
    NormalCustomer* SpawnRoamingCustomer(); ///< none when everybody is already out
    /// Puts a customer at the entrance who carries these goods and is looking for a counter.
    NormalCustomer& SpawnSavedCustomer(const CustomerStateData& saved);
    void Pool(CustomerBase& customer); ///< hides a customer who has left the street until its next turn
    void SendCustomerImmediately();    ///< moves somebody from the street to the entrance

    /// Call in the same frame as any change to what a customer carries, including the VIP.
    void CustomersChanged() { _file.MarkChanged(); }

protected:
    void OnAwake() override;
    void Start() override;
    void Update() override;
    void OnApplicationPause(bool paused) override;

private:
    Engine::Routine Populate();
    void RestoreCustomers(const CustomerData& saved);
    Engine::SaveFile::Snapshot SaveCustomerData() const;

    std::vector<Engine::Ref<CustomerBase>> _customers, _customerInShopList;
    std::deque<Engine::Ref<CustomerBase>> _pooledCustomers;
    std::vector<int> _skinIndexes; // of people who haven't been spawned yet
    float _respawnDelay = 5;       // seconds
    bool _isRestored = false;
    Engine::Subscription _copied;
    Engine::SaveFile::Source _file{kCustomersFile, [this] { return SaveCustomerData(); }};
};
}
