#pragma once
#include "engine/storage/SaveFile.h"
#include "game/customers/CustomerData.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/BinomialProbability.h"
#include "game/foundation/saves/FileType.h"
#include "game/foundation/types/CustomerTypes.h"
#include "game/foundation/types/ItemType.h"
#include <array>
#include <deque>
#include <optional>

namespace Marrowby
{
class CustomerBase;
class NormalCustomer;
struct CouponData;

/// The street's people: brings them on, counts those in the store, decides whether it wants more, and saves who carries goods.
class CustomerAIManager : public AbstractSingleton<CustomerAIManager>
{
public:
    int maxPopulation = 18; ///< people who come onto the street after the start
    std::array<int, 5> sameItemSetsWithProb{1, 1, 2, 2, 3}; ///< units taken of one product: one of these, by chance
    int userSeasonPassXpPerCustomer = 10;
    int maxIdleExploringRacks = 4;       ///< visits after which a customer has seen enough
    int productNotFoundProbability = 30; ///< percent: the chance to look for a missing product, and the share of the store who may
    int startDayProdNotFound = 2;
    bool enableInteractions = true;      ///< calls and naps in the line
    int interactionsProbability = 10;    ///< percent
    int startDayInteractions = 4;        ///< unless a level unlocks them

    bool NeedBuyers() const;       ///< who stands before the door comes in
    bool CanCustomerReact() const; ///< by chance: one more may look for a missing product
    std::optional<CustomerStateType> CanShowInteractions() const; ///< by chance: `Calling` or `Sleeping`
    bool EligibleForProductNotFoundReaction() const;
    bool IsAwaited(ItemType product) const; ///< somebody has stepped aside for it

    // How they pay, by chance. Each is the chance of what its name begins with.
    BinomialProbability cashToCardPaymentProbability{50}, exceededToExactCashProbability{50};
    BinomialProbability normalToCouponPaymentProbability{50}, validToInvalidCouponProbability{50};
    int couponUnlockLev = 4;
    PaymentMethods PickPaymentMethod(bool couponAllowed) const;
    bool IsExactReceivingCashValueType() const { return exceededToExactCashProbability.IsSecondCaseTrue(); }
    CouponData GetCouponData(const CustomerBase& customer) const; ///< for its `totalBill`

    /// From the first step towards the door until the first step back to it. The VIP customer is never among them.
    const std::vector<Engine::Ref<CustomerBase>>& CustomersInShop() const { return _customerInShopList; }
    void AddCustomerInShop(CustomerBase& customer);
    void RemoveCustomerFromShop(CustomerBase& customer);
    bool HaveCustomersInShop() const;              ///< the VIP customer counts
    CustomerBase* FirstCustomerBase() const;       ///< of those who are checking out
    CustomerBase* InteractiveCustomerBase() const; ///< the first who sleeps or telephones

    const std::vector<Engine::Ref<CustomerBase>>& Customers() const { return _customers; } ///< wherever they are
    NormalCustomer& SpawnCustomer(CustomerStateType stateType, const CustomerStateData& stateData, const glm::vec3& position);
    NormalCustomer* SpawnRoamingCustomer(); ///< none when all of the street's people are about
    /// Puts somebody at the entrance who carries these goods and looks for a counter.
    NormalCustomer& SpawnSavedCustomer(const CustomerStateData& saved);
    void Pool(CustomerBase& customer); ///< who has left the street waits, unseen, for its turn to come again
    void SendCustomerImmediately();    ///< one from the street stands at the entrance

    /// Call it in the frame in which what a customer carries has changed, the VIP customer too.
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
    std::vector<int> _skinIndexes; // of those who aren't about yet
    float _respawnDelay = 5;       // seconds
    bool _isRestored = false;
    Engine::Subscription _copied;
    Engine::SaveFile::Source _file{kCustomersFile, [this] { return SaveCustomerData(); }};
};
}
