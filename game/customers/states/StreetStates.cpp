// Along the street, in at the door and out again.
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerAnimationHandler.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerPopupHandler.h"
#include "game/customers/CustomerShoppingData.h"
#include "game/customers/WaitingPoints.h"
#include "game/customers/states/CustomerState.h"
#include "game/foundation/types/Places.h"
#include "game/kit/SoundManager.h"
#include "game/services/cleaning/TrashManager.h"

namespace Marrowby
{
namespace
{
// The second is the pause before the shelves are looked at for the last time.
constexpr float kDirtComplaintSeconds = 120, kLookRoundSeconds = 3;

// Walks between the store and the far end of the street, with `roamingType` telling which leg is
// under way. `EnteringShop` and `ExitingShop` leave that field alone, so someone who went in from
// here comes out with `TowardsShop` still set, and `Enter` makes it walk away from the store.
class Roaming : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        WalkNextPath();
        customer.Animation().SwitchWalkType(CustomerWalkType::Simple);
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
    }

    void Exit() override
    {
        CustomerAIManager& manager = CustomerAIManager::Get();
        // Read before `WalkNextPath`, which turns `roamingType` round.
        const bool isAtTheStore = customer.roamingType == RoamingType::TowardsShop;
        if (isAtTheStore && manager.NeedBuyers()) return customer.ChangeState(CustomerStateType::EnteringShop);
        WalkNextPath();
        // Only at the far end, and after the new start: by then the customer stands at the head of
        // its next path towards the store.
        if (!isAtTheStore) manager.Pool(customer);
    }

private:
    /// From the store it walks away; from far away it starts again, at a random end of the street.
    void WalkNextPath()
    {
        const bool turnsAway = customer.roamingType == RoamingType::TowardsShop;
        customer.roamingType = turnsAway ? RoamingType::AwayFromShop : RoamingType::TowardsShop;
        customer.roamingDirection = turnsAway ? DirectionAwayFrom(customer.roamingDirection) : AnyRoamingDirection();
        const RoamingPath path = GetNextRoamingPath(customer.roamingDirection, customer.roamingType);
        // Starting again means a jump to the head of the new path; without it the customer would
        // set out from where the last one ended. The path needs at least one point.
        if (!turnsAway)
        {
            customer.Figure().DisableAllProps();
            customer.Owner()->SetPosition(path.front());
        }
        customer.WalkAlong(path);
    }
};

// Walks in at the door and decides there what the visit will be. With bare shelves it looks round
// within the same state, so `Exit` and `OnUnreachable` serve two different walks, and
// `_isLookingRound` tells them apart.
class EnteringShop : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        _isLookingRound = false;
        // Done at the start of the walk in, not on arrival, so the customer belongs to the shop
        // while it is still on its way to the door.
        CustomerAIManager::Get().AddCustomerInShop(customer);
        customer.SetMovement(CustomerMovementType::AStar);
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
        customer.ChangeDestination({.place = Places::kShopEntryPoint});
    }

    void Exit() override
    {
        // Clearing the mark is what `LookRound` waits for; it carries on from there.
        if (std::exchange(_isLookingRound, false)) return;
        CustomerShoppingData& shopping = customer.ShoppingData();
        shopping.ResetData();
        // Goods to buy mean shopping, perhaps after a complaint about dirt. None to buy but one to
        // miss means shopping as well, to go and look for it. Neither means looking round.
        if (shopping.SetupDataAccordingToShop()) ComplainOfDirt();
        else if (!shopping.IsLookingForMissingProduct()) return (void)customer.AddDelayedStep(customer.StartRoutine(LookRound()));
        BeginShopping();
    }

    bool OnUnreachable(float distance) override
    {
        // The door can't be swapped for another place, so on the way there the customer has to
        // keep trying.
        if (!_isLookingRound) return false;
        Exit(); // one place is as good as another
        return true;
    }

private:
    void BeginShopping()
    {
        SoundManager::Get().PlaySoundAt(customer.Owner()->Position(), SoundType::CustomerShopEnter);
        customer.Animation().SwitchWalkType(CustomerWalkType::WithBasket);
        customer.Figure().ShowBasket(false);
        customer.ChangeState(CustomerStateType::Browsing);
    }

    /// The shelves are bare. If that has changed by the time it has looked round, it goes shopping.
    Engine::Routine LookRound()
    {
        co_await GetRandomPointInShop(&customer);
        if (customer.roamingPoint)
        {
            // Set before the walk. If that ended at once without the mark, `Exit` would take it
            // for the door and begin the visit anew.
            _isLookingRound = true;
            customer.ChangeDestination(*customer.roamingPoint);
            co_await Engine::Until([this] { return !_isLookingRound; });
        }
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Idle);
        co_await Engine::Seconds(kLookRoundSeconds);
        customer.roamingPoint.reset();
        if (customer.ShoppingData().SetupDataAccordingToShop()) BeginShopping();
        else LeaveEmptyHanded(customer);
    }

    /// One complaint per visit is enough: after this one it won't miss a product.
    void ComplainOfDirt()
    {
        if (!TrashManager::Get().CanReactOnShopUnClean()) return;
        // With no popup shown nothing has been said, so a missing product may still be complained
        // of later.
        if (!customer.Popups().ShowAndHidePopup(CustomerPopupType::UncleanedStore, kDirtComplaintSeconds)) return;
        customer.ShoppingData().isReacted = true;
        customer.ShoppingData().ResetProductNotFoundReaction();
    }

    bool _isLookingRound = false;
};

// Takes the customer off the shop's list as soon as it turns to go, and clears up the visit only
// at the exit point.
class ExitingShop : public CustomerState
{
public:
    using CustomerState::CustomerState;

    void Enter() override
    {
        CustomerAIManager::Get().RemoveCustomerFromShop(customer);
        customer.roamingPoint.reset();
        customer.Popups().HidePopup();
        // Stays in the hand for the walk away; `Roaming` turns off all props when it starts again
        // at the far end.
        if (customer.genderType == GenderType::Female && customer.Figure().SelectedSkin().skinType == CustomerSkinType::SkinD)
            customer.Figure().TogglePropInHand(true);
        customer.SetMovement(CustomerMovementType::AStar);
        customer.Animation().SwitchToAnimation(CustomerAnimationType::Walk);
        customer.ChangeDestination({.place = Places::kShopExitPoint});
    }

    void Exit() override
    {
        // This object outlives the change of state, so the visit can still be cleared up
        // afterwards. `Roaming` reads none of what is cleared here.
        customer.ChangeState(CustomerStateType::Roaming);
        customer.Figure().PutBasketAway();
        customer.ShoppingData().ResetData();
        customer.cashCounter = nullptr;
    }
};
}

std::unique_ptr<CustomerState> MakeStreetState(CustomerStateType type, CustomerBase& customer)
{
    if (type == CustomerStateType::Roaming) return std::make_unique<Roaming>(customer);
    if (type == CustomerStateType::EnteringShop) return std::make_unique<EnteringShop>(customer);
    if (type == CustomerStateType::ExitingShop) return std::make_unique<ExitingShop>(customer);
    return nullptr;
}
}
