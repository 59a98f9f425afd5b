// Customers: the tills, the self checkouts, the VIP and the tip jar.
#include "bench/shopkeeper/Chores.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/CustomerBase.h"
#include "game/customers/CustomerFigure.h"
#include "game/customers/CustomerOutline.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/customers/tips/TipJar.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/customers/vip/VipCustomer.h"
#include "game/customers/vip/VipCustomerInteraction.h"
#include "game/customers/vip/VipCustomerManager.h"
#include "game/customers/vip/VipCustomerRewardedVideoPanel.h"
#include "game/foundation/prefs/CustomerPrefs.h"
#include "game/foundation/types/AlertName.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby::Chores
{
namespace
{
// Each chore here first looks at the shop and returns false, with nothing touched, when there is
// nothing to do; otherwise it does one deed and returns true. CountersOfKind sorts the manager's
// counters by their dynamic type, for the tills as for the self checkouts. Serve gets its till
// from TillInNeed, while FinishSale and ClaimTips take the one that Server::Till() names. No chore
// keeps notes between calls: the next call reads the state of the game afresh.
template <class Counter> std::vector<Counter*> CountersOfKind()
{
    std::vector<Counter*> counters;
    for (CashCounterBase* any : CashCounterManager::Get().CashCounters())
        if (auto* counter = dynamic_cast<Counter*>(any)) counters.push_back(counter);
    return counters;
}

/// The one where he stands while anybody waits there, otherwise the one with the longest line.
PlayerCashCounter* TillInNeed()
{
    PlayerCashCounter* neediest = nullptr;
    for (PlayerCashCounter* till : CountersOfKind<PlayerCashCounter>())
    {
        if (!till->HasWaitingCustomersInQueue()) continue;
        // His own till wins over a longer line: with two customers here and five elsewhere he
        // stays. It is returned at once, even if another was already marked as the neediest.
        if (till->IsActivatedByUser()) return till;
        // The comparison is strict, so among equal lines the first till in the manager's order is
        // kept.
        if (till->CanInteract() && (!neediest || till->CustomersCount() > neediest->CustomersCount())) neediest = till;
    }
    return neediest;
}
}

bool Serve(Keeper& keeper)
{
    const PlayerCashCounter* till = TillInNeed();
    if (!till) return false;
    // One step per call: going to the till is a deed of its own, and the sale itself begins with a
    // later call. He leaves his old till first, as he may still stand at another one.
    if (!till->IsActivatedByUser())
    {
        keeper.LeaveTill();
        keeper.server.StepBehindTheTill(*till);
        keeper.Await("his place at the till", [&] { return till->IsActivatedByUser(); }, 0);
    }
    else if (till->NextDeed() == TillDeed::Rouse) keeper.Press(Engine::Key::E);
    else if (keeper.server.WaitForGoods(1)) keeper.server.Serve();
    return true;
}

/// One that a cashier has begun, or in which he stumbled.
bool FinishSale(Keeper& keeper)
{
    const PlayerCashCounter& till = Server::Till();
    if (!till.IsActivatedByUser() || !till.IsSaleUnderWay()) return false;
    // The sale gets a limit of 2 to end by itself, and he serves only if it is still under way
    // then.
    if (!keeper.world.AdvanceUntil([&] { return !till.IsSaleUnderWay(); }, 2)) keeper.server.Serve();
    return true;
}

/// In a cashier's line. Only the first one waits for him; later ones come to an end by themselves.
bool RouseCustomer(Keeper& keeper)
{
    // Once this tutorial is done, nobody in a cashier's line needs him, and the chore stays idle
    // for good.
    if (Prefs::CustomerCallingInteractionTutorial()) return false;
    for (const Engine::Ref<CustomerBase>& customer : CustomerAIManager::Get().CustomersInShop())
    {
        CustomerOutline& outline = customer->Figure().Outline();
        if (!customer->IsCustomerInInteractionState() || !outline.OutlineIsHighlighted()) continue;
        keeper.AimAt(outline);
        keeper.Press(Engine::Key::E);
        return true;
    }
    return false;
}

bool HelpAtSelfCheckout(Keeper& keeper)
{
    for (SelfCashCounter* counter : CountersOfKind<SelfCashCounter>())
    {
        if (!counter->CanAssist()) continue;
        keeper.AimAt(*counter);
        // Asked again after aiming, since the need may have passed meanwhile. The key is held 0.3
        // beyond the threshold, so that the hold surely counts.
        if (counter->CanAssist()) keeper.world.Strike(Engine::Key::E, counter->assistHoldThreshold + 0.3);
        return true;
    }
    return false;
}

/// The first is free. Later ones get an advertisement, or energy that he has no other use for.
bool WelcomeVip(Keeper& keeper)
{
    const VipCustomerManager& visit = VipCustomerManager::Get();
    if (!visit.IsWaitingForWelcome()) return false;
    // Read before the panel opens, because the visit itself may complete this step and the choice
    // of button below depends on it.
    const bool isFree = !AlertSystem::Get().IsStepCompleted(AlertName::InteractVip);
    const bool hasEnergy = IdleEnergy(keeper) >= VipCustomerManager::gemsToActivate;
    if (!isFree && !hasEnergy && !keeper.AsksForAds()) return false;
    keeper.AimAt(visit.vipCustomer->Interaction());
    keeper.Press(Engine::Key::E);
    keeper.Await("the VIP's panel", [&] { return visit.rewardedVideoPanel->IsPanelActive(); }, 1);
    keeper.world.Advance(1);
    if (isFree) keeper.Tap("VipWelcomeFree");
    else keeper.TryAd("WatchAd");
    // Whether the VIP still waits tells if the button before had any effect. If not, he pays with
    // energy or declines, so that the panel doesn't stay open.
    if (visit.IsWaitingForWelcome()) keeper.Tap(hasEnergy ? "SpendEnergy" : "NoThanks");
    keeper.world.Advance(0.5);
    return true;
}

/// All for advertisements, otherwise the half that is free.
bool ClaimTips(Keeper& keeper)
{
    if (!TipJarManager::Get().IsUnlocked() || !TipJarManager::Get().IsTipJarHalfFilled()) return false;
    keeper.AimAt(*Server::Till().tipJar);
    keeper.Press(Engine::Key::E);
    keeper.world.Advance(1);
    // Ends at the cap, at the first advertisement that fails, or once the jar is less than half
    // full. Whatever still fills half of it afterwards is taken for free.
    for (int ads = 0; ads < TipJarManager::Get().tipJarAbTest.rewardedCap && TipJarManager::Get().IsTipJarHalfFilled(); ++ads)
        if (!keeper.TryAd("Claim")) break;
    if (TipJarManager::Get().IsTipJarHalfFilled()) keeper.Tap("TipsForFree");
    keeper.world.Advance(1);
    return true;
}
}
