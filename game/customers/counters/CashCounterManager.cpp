/*
 * Keeps the list of counters and picks one for whoever asks: customers, staff or the player. The
 * list holds refs that can run empty, so questions go through `CashCounters()`, which leaves those
 * out. A customer is first matched with the best till and then, by a random draw, perhaps with a
 * self checkout instead. Whenever the walking ground changes, the lines are fitted to it one after
 * another in the order of the list, so earlier counters get the better places.
 */
#include "game/customers/counters/CashCounterManager.h"
#include "engine/core/Random.h"
#include "engine/walking/WalkingGround.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/customers/counters/PlayerCashCounter.h"
#include "game/customers/counters/QueueManager.h"
#include "game/customers/counters/SelfCashCounter.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/StoreDay.h"
#include "game/kit/HUDButtonHolder.h"
#include "game/kit/SplashScreenManager.h"
#include "game/store/ShopLaptop.h"
#include "game/store/fixtures/AssetInteractArea.h"

namespace Marrowby
{
namespace
{
constexpr float kCustomerSelfCheckoutProb = 0.4f; // of preferring a self checkout whose line is empty or shorter

using Counters = std::vector<CashCounterBase*>;

bool IsSelfCheckout(const CashCounterBase* counter) { return counter->cashCounterType == CashCounterType::Self; }
bool IsFirstTill(const CashCounterBase* counter) { return counter->cashCounterType == CashCounterType::Fixed; }
// Only the player counts here: a till with a cashier still passes.
bool IsTillWithoutPlayer(const CashCounterBase* counter) { return !IsSelfCheckout(counter) && !counter->IsActivatedByUser(); }

// Null if no counter fits; otherwise the one that was added first.
CashCounterBase* FirstCounterThat(const Counters& counters, const auto& fits)
{
    const auto found = std::ranges::find_if(counters, fits);
    return found == counters.end() ? nullptr : *found;
}

/// Among those with room; the first one in a tie.
CashCounterBase* WithShortestLine(Counters counters, const auto& fits)
{
    // The list is a copy, so erasing leaves the caller's alone. `CanHaveCustomer` counts customers
    // on their way, while the comparison below looks only at those already in line. `min` needs at
    // least one element, hence the test for an empty list.
    std::erase_if(counters, [&](const CashCounterBase* counter) { return !fits(counter) || !counter->CanHaveCustomer(); });
    return counters.empty() ? nullptr : std::ranges::min(counters, {}, &CashCounterBase::CustomersCount);
}

/// Including those on their way, who get there before anyone setting off now.
int LineAhead(const CashCounterBase& counter) { return counter.CustomersCount() + counter.GoingToCashCounterCustomersCount(); }

void MoveHudIconsInside(bool isInside)
{
    if (HUDButtonHolder* icons = HUDButtonHolder::Instance())
    {
        icons->MoveVerticalHolderInsideCanvas(isInside);
        icons->MoveHorizontalHolderInsideCanvas(isInside);
    }
}
}

void CashCounterManager::OnAwake() { anyCounterActivatedByUser = false; }

void CashCounterManager::Start()
{
    if (auto* first = Owner()->GetInChildren<CashCounterBase>(true)) AddCashCounter(first);
    // Without a splash screen there is nothing to wait for, and the pose from the till's `Awake`
    // stays.
    if (SplashScreenManager* splash = SplashScreenManager::Instance())
        _splashEnded = splash->onSplashScreenEnded.Add([this] { ChangeDefaultCashCounterPositionAndRotation(); });
}

/// A copy from the cloud may have brought another position since the till's `Awake`.
void CashCounterManager::ChangeDefaultCashCounterPositionAndRotation()
{
    // Ends the subscription, so the pose is taken once and a later signal can't move the till
    // back.
    _splashEnded.End();
    if (CashCounterBase* till = GetCashCounter(CashCounterType::Fixed)) till->TakeSavedPose();
}

// The list

void CashCounterManager::AddCashCounter(CashCounterBase* counter)
{
    std::erase_if(_cashCounters, [](const auto& listed) { return !listed; }); // packed into their boxes
    // Adding a counter twice changes nothing, so its tip jar isn't registered a second time
    // either.
    if (std::ranges::find(_cashCounters, Engine::Ref(counter)) != _cashCounters.end()) return;
    _cashCounters.push_back(counter);
    if (counter->tipJar) TipJarManager::Get().AddTipJar(counter->tipJar.Get());
    counter->MainTransform()->SetParent(Owner());
    counter->SetLevel(_level);
    // Makes `LateUpdate` lay out the lines again for the new counter, even if the ground keeps its
    // version.
    _fittedGround = 0;
}

void CashCounterManager::RemoveCashCounter(CashCounterBase* counter)
{
    // The jar is taken out only if the counter was really listed, which mirrors `AddCashCounter`.
    if (std::erase(_cashCounters, Engine::Ref(counter)) > 0 && counter->tipJar) TipJarManager::Get().RemoveTipJar(counter->tipJar.Get());
}

std::vector<CashCounterBase*> CashCounterManager::CashCounters() const
{
    Counters counters;
    for (const auto& counter : _cashCounters)
        if (counter) counters.push_back(counter.Get());
    return counters;
}

void CashCounterManager::SetLevel(int level)
{
    // Remembered for counters that are added later, which get it in `AddCashCounter`.
    _level = level;
    for (CashCounterBase* counter : CashCounters()) counter->SetLevel(level);
    if (_laptopTable) _laptopTable->SetLevel(level);
}

void CashCounterManager::ActivatreDefaultCashCounterToPickable()
{
    if (CashCounterBase* till = GetCashCounter(CashCounterType::Fixed)) till->isPickable = true;
}

/// Lays out the lines again when the ground has changed. Older counters come first.
void CashCounterManager::LateUpdate()
{
    const Engine::WalkingGround* ground = Engine::WalkingGround::Current();
    if (!ground || ground->Version() == _fittedGround) return;
    const Counters counters = CashCounters();
    const auto isOnItsWay = [](const CashCounterBase* counter) { return counter->IsHeld() || counter->assetInteractArea->stoodAt; };
    // The version is noted only below this line, so while a counter is being moved each frame asks
    // again, and the lines are laid once it has settled.
    if (std::ranges::any_of(counters, isOnItsWay)) return;
    _fittedGround = ground->Version();

    // Where customers pay and cashiers stand is collected for all counters before the first line
    // is laid, so that no line is led across another counter's places.
    std::vector<glm::vec3> taken;
    for (const CashCounterBase* counter : counters)
        taken.push_back(counter->Owner()->ToWorld(IsSelfCheckout(counter) ? SelfCheckoutPlaces::kCustomer : TillPlaces::kCustomer));
    for (const CashCounterBase* counter : counters)
        if (!IsSelfCheckout(counter)) taken.push_back(counter->Owner()->ToWorld(TillPlaces::kCashier));
    for (CashCounterBase* counter : counters)
    {
        counter->LayOutQueue(*ground, taken);
        // Added after each layout, so the next counter's line keeps off this one. With two
        // counters, the second has to go round the first.
        for (int i = 0; i < counter->MaxCustomerCapacity(); ++i) taken.push_back(counter->Queue().QueuePoint(i).Position());
    }
}

// For customers

/// Customers don't wait at an unstaffed till while somebody serves at another, unless the line there is long.
CashCounterBase* CashCounterManager::GetTillForNextCustomer() const
{
    constexpr int kLongLine = 3;
    const Counters counters = CashCounters();
    const bool hasSecond = SecondTillRules();
    // Without the rules for a second till only the `Fixed` one counts, even if others are listed.
    const auto isTill = [hasSecond](const CashCounterBase* counter) { return hasSecond ? !IsSelfCheckout(counter) : IsFirstTill(counter); };
    CashCounterBase* staffed = WithShortestLine(counters, [&](const CashCounterBase* c) { return isTill(c) && c->HasStaff(); });
    // A staffed till with two in line is taken at once. With three there, all tills with room are
    // compared: one without staff and with a single customer wins, but against four the staffed
    // one is chosen after all.
    return staffed && staffed->CustomersCount() < kLongLine ? staffed : WithShortestLine(counters, isTill);
}

CashCounterBase* CashCounterManager::GetCashCounterForNextCustomer() const
{
    const Counters counters = CashCounters();
    CashCounterBase* till = GetTillForNextCustomer();
    // Once the day has ended, and in about 60 % of the other cases, the customer keeps to the
    // tills. The result may be null if none has room.
    if (StoreDay::dayEnded || Engine::Random::Float(0, 1) >= kCustomerSelfCheckoutProb) return till;
    CashCounterBase* selfCheckout = WithShortestLine(counters, IsSelfCheckout);
    // The self checkout wins if no till has room, if nobody is ahead there, or if fewer are ahead
    // than at the till. With 2 against 3 he goes to the self checkout; with 2 against 2 he goes to
    // the till.
    return selfCheckout && (!till || LineAhead(*selfCheckout) == 0 || LineAhead(*selfCheckout) < LineAhead(*till)) ? selfCheckout : till;
}

CashCounterBase* CashCounterManager::GetCashCounter(CashCounterType type) const
{
    return FirstCounterThat(CashCounters(), [&](const CashCounterBase* counter) { return counter->cashCounterType == type; });
}

int CashCounterManager::MaxCustomerCapacity() const
{
    // Self checkouts count as well. Three counters with a limit of 4 and an additional 5 would
    // give 3 * 4 + 5 = 17.
    return int(CashCounters().size()) * _secondCashCounterExperience->GetCashCounterCustomerQueueLimit() +
           _secondCashCounterExperience->GetAdditionalCustomerQueueLimit();
}

int CashCounterManager::MaxItemsPurchasingLimit() const { return TillPlaces::kItemPoints; }

bool CashCounterManager::AnyCustomerInAnyCounterQueue() const
{
    return std::ranges::any_of(CashCounters(), &CashCounterBase::HasWaitingCustomersInQueue);
}

CashCounterBase* CashCounterManager::CounterThatNeedsPlayer() const
{
    // The player's own counter comes first, so he isn't called to another one while somebody needs
    // him where he stands.
    if (userCashCounter && userCashCounter->NeedsPlayer()) return userCashCounter.Get();
    return FirstCounterThat(CashCounters(), [](const CashCounterBase* counter) { return counter->NeedsPlayer(); });
}

bool CashCounterManager::IsPointWithinAnySafeArea(const glm::vec3& point) const
{
    return std::ranges::any_of(CashCounters(), [&](const CashCounterBase* counter) { return counter->IsPointWithinSafeArea(point); });
}

// For the staff

CashCounterBase* CashCounterManager::GetCashCounter() const
{
    // If the player stands at each till, or there are no rules for a second one, the answer falls
    // back to the `Fixed` till, even when the player is there.
    CashCounterBase* free = SecondTillRules() ? FirstCounterThat(CashCounters(), IsTillWithoutPlayer) : nullptr;
    return free ? free : GetCashCounter(CashCounterType::Fixed);
}

CashCounterBase* CashCounterManager::IsAnyOtherCashCounterAvailable(const CashCounterBase* cashCounter) const
{
    if (!SecondTillRules()) return nullptr;
    return FirstCounterThat(CashCounters(), [&](const CashCounterBase* other) {
        // The test for waiting customers has to come before `FirstEntity()` is used, as there may
        // be nobody in line. A first customer who can't move rules the till out.
        return other != cashCounter && IsTillWithoutPlayer(other) && other->HasWaitingCustomersInQueue() &&
               other->Queue().FirstEntity()->CanMove(); });
}

SelfCashCounter* CashCounterManager::GetAvailableSelfCheckout() const
{
    // A self checkout that is being carried is skipped; if no other is left the result is null.
    const auto isAvailable = [](const CashCounterBase* counter) { return IsSelfCheckout(counter) && !counter->IsHeld(); };
    return dynamic_cast<SelfCashCounter*>(FirstCounterThat(CashCounters(), isAvailable));
}

// The player at a till

void CashCounterManager::CashCounterActivatedByUser(PlayerCashCounter* counter)
{
    userCashCounter = counter;
    anyCounterActivatedByUser = true;
    MoveHudIconsInside(false);
    // While the player serves, only the goods at his own counter are outlined.
    // `CashCounterDeactivatedByUser` turns the outlines on again everywhere.
    for (CashCounterBase* other : CashCounters()) other->SetActivateItemsOutline(other == counter);
}

void CashCounterManager::CashCounterDeactivatedByUser()
{
    userCashCounter = nullptr;
    anyCounterActivatedByUser = false;
    MoveHudIconsInside(true);
    for (CashCounterBase* counter : CashCounters()) counter->SetActivateItemsOutline(true);
}

void CashCounterManager::SetCashCountersPosDisplayText(const std::string& text)
{
    // Each till gets the text, not just the player's; self checkouts keep their own.
    for (CashCounterBase* counter : CashCounters())
        if (!IsSelfCheckout(counter)) counter->SetCounterPosDisplayText(text);
}
}
