#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/Static.h"
#include "game/foundation/types/FixtureTypes.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
class CashCounterBase;
class NewCashCounterExperience;
class PlayerCashCounter;
class SelfCashCounter;
class ShopLaptop;

/// All counters of the store, in the order they were added, and who goes to which.
class CashCounterManager : public AbstractSingleton<CashCounterManager>
{
public:
    void AddCashCounter(CashCounterBase* counter);
    void RemoveCashCounter(CashCounterBase* counter);
    std::vector<CashCounterBase*> CashCounters() const;
    void SetLevel(int level); ///< also of the laptop's table
    void ActivatreDefaultCashCounterToPickable();

    // For customers. None: there isn't one, or none has room. After closing time all go to the tills, which are quicker.
    CashCounterBase* GetCashCounterForNextCustomer() const;
    CashCounterBase* GetCashCounterForVipCustomer() const { return GetCashCounter(CashCounterType::Fixed); }
    CashCounterBase* GetCashCounter(CashCounterType type) const; ///< the first of its kind
    int MaxCustomerCapacity() const;                             ///< of the whole store
    int MaxItemsPurchasingLimit() const;
    bool AnyCustomerInAnyCounterQueue() const;
    CashCounterBase* CounterThatNeedsPlayer() const; ///< the one where the player is, if it does; may be none
    bool IsPointWithinAnySafeArea(const glm::vec3& point) const;

    // For the staff
    CashCounterBase* GetCashCounter() const; ///< for a cashier to work at
    /// A till with a waiting customer who can be served.
    CashCounterBase* IsAnyOtherCashCounterAvailable(const CashCounterBase* cashCounter) const;
    SelfCashCounter* GetAvailableSelfCheckout() const;

    // The player at a till
    void CashCounterActivatedByUser(PlayerCashCounter* counter);
    void CashCounterDeactivatedByUser();
    void SetCashCountersPosDisplayText(const std::string& text);

    static inline Static<bool>& anyCounterActivatedByUser = Hands::anyCounterActivatedByUser; ///< the player serves at one
    Engine::Ref<PlayerCashCounter> userCashCounter;       ///< that one

protected:
    void OnAwake() override;
    void Start() override;
    void LateUpdate() override;

private:
    CashCounterBase* GetTillForNextCustomer() const;
    void ChangeDefaultCashCounterPositionAndRotation();

    std::vector<Engine::Ref<CashCounterBase>> _cashCounters;
    SceneRef<ShopLaptop> _laptopTable;
    SceneRef<NewCashCounterExperience> _secondCashCounterExperience;
    Engine::Subscription _splashEnded;
    int _level = 1;
    uint32_t _fittedGround = 0; // the version of the ground for which the lines are laid out
};
}
