/*
 * Decides from the state of the store when each kind of goal unlocks and completes, and which
 * players have it. KindOfKeyTask finds the entry of an id in kKinds, and KeyTask::DueStatus calls
 * its rule once the player's level is reached and until the task is completed. A rule returns the
 * status that is due without storing it; one that has nothing to add returns the stored status.
 * Repeated use waits for the claim of a first task, and later steps of growth for the claim of the
 * step before, so claims drive the chain.
 */
#include "game/guide/tasks/KeyTaskKinds.h"
#include "game/customers/CustomerAIManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLooks.h"
#include "game/guide/tasks/KeyTask.h"
#include "game/kit/tutorial/AlertSystem.h"
#include "game/services/cleaning/CleaningTutorial.h"
#include "game/services/cleaning/TrashManager.h"
#include "game/staff/EMS.h"

namespace Marrowby
{
namespace KeyTaskRules
{
namespace
{
using enum KeyTaskStatus;

KeyTaskStatus CompletedIf(bool isDone) { return isDone ? Completed : Unlocked; }

// Whose game has the task

bool Everybody() { return true; }
// Status is then Locked and DueStatus returns before it reaches the rule.
bool Nobody() { return false; }
bool WithSecondTill() { return SecondTillRules(); }
// The exact opposite of WithSecondTill, so of two kinds that share a rule, such as
// CashCounterLicense and StoreCapacityLicense, a player is offered just one.
bool WithOneTill() { return !SecondTillRules(); }
bool HiringAtTheComputer() { return EMS::Get().HiresCentrally(); }
// Must stay the opposite of HiringAtTheComputer, or a player could get both sets of hiring tasks,
// or neither.
bool HiringInTheStreet() { return !HiringAtTheComputer(); }

// The first use of something

KeyTaskStatus ByReport(const KeyTask& task) { return task.Status(); }

template <ServicesType service> KeyTaskStatus BuyService(const KeyTask&)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // Ownership is asked first, so a service bought before its task ever unlocked completes it at
    // once. An unlocked task locks again if the service is no longer available.
    return economy.SerivcesPurcashed(service) ? Completed : economy.IsServiceAvailableAndNotPurchased(service) ? Unlocked : Locked;
}

/// At the computer it is only sold after the first lessons.
KeyTaskStatus BuyHiring(const KeyTask& task)
{
    const KeyTaskStatus status = BuyService<ServicesType::HiringEmployeeOrCashier>(task);
    // Only Unlocked is held back: a player who already owns the service completes the task even
    // during the lessons.
    return status == Unlocked && !AlertSystem::Get().IsAllStepCompleted_FTUE() ? Locked : status;
}

template <EmployeeType type> KeyTaskStatus Employ(const KeyTask&)
{
    const bool mayHire = ShopDataManager::Get().SerivcesPurcashed(ServicesType::HiringEmployeeOrCashier);
    // Without the hiring service the task is locked, even if such an employee is there.
    return mayHire ? CompletedIf(EMS::Get().IsEmployeeHired(type)) : Locked;
}

/// For players who had the lesson before the task existed. Once unlocked, it waits for its report.
template <bool (*isLearnt)()> KeyTaskStatus Clean(const KeyTask& task)
{
    // The shortcut applies only to a task stored as Locked. In all other cases the stored status
    // is returned, so this rule never unlocks a task itself.
    return task.Status() == Locked && isLearnt() && TrashManager::Get().isCleaningServiceActive() ? Completed : task.Status();
}

// This never gives Completed; that status has to be stored with SetStatus from elsewhere, after
// which DueStatus stops asking.
KeyTaskStatus MeetNeed(const KeyTask&) { return CustomerAIManager::Get().EligibleForProductNotFoundReaction() ? Unlocked : Locked; }
KeyTaskStatus ExpandOnce(const KeyTask&) { return CompletedIf(ShopDataManager::Get().IsShopExpansionPurchased(0)); }

KeyTaskStatus ChangeLook(const KeyTask&)
{
    if (!ShopDataManager::Get().GetCustomizationPurchased()) return Locked;
    // Look 0 counts as unchanged, and one type with another look is enough. What counts is the
    // look selected now, not those that were bought.
    const auto isChanged = [](CustomizationType type) { return SelectedLook(type) != 0; };
    return CompletedIf(std::ranges::any_of(Engine::ValuesOf<CustomizationType>(), isChanged));
}

// Its repeated use

template <KeyTaskId first> KeyTaskStatus Repeat(const KeyTask& task)
{
    // With a target of 20, progress of 19 gives Unlocked and 20 gives Completed. Until the first
    // task is claimed, the stored status stands. A target of 0 completes as soon as that claim is
    // made.
    return KeyTask::IsMechanicClaimed(first) ? CompletedIf(task.Progress() >= task.target) : task.Status();
}

template <KeyTaskId licence, PurchaseRequirementId thing> KeyTaskStatus Acquire(const KeyTask& task)
{
    // Owning the thing completes the task whatever its progress, which covers purchases made
    // before the task was there. The licence task must still be claimed first.
    return KeyTask::IsMechanicClaimed(licence) && IsPurchaseConditionMet(thing) ? Completed : Repeat<licence>(task);
}

/// Looks that were bought before the task existed count as well.
KeyTaskStatus CollectLooks(const KeyTask& task)
{
    constexpr int kOfNewStore = 6;
    // Unlike the other rules, this one writes progress. It is set from the total and not added up,
    // so repeated calls do no harm: 9 looks give 3, and fewer than 6 are clamped to 0. It must
    // come before Repeat, which reads the progress back.
    if (KeyTask::IsMechanicClaimed(KeyTaskId::Customization) && task.Progress() < task.target)
        task.SetProgress(ShopDataManager::Get().GetTotalCustomizationPurchased() - kOfNewStore);
    return Repeat<KeyTaskId::Customization>(task);
}

// Growth: each task of a kind comes when the one before it is claimed

KeyTaskStatus Expand(const KeyTask& task)
{
    constexpr int kStepsWithOneTill = 10;
    const ShopDataManager& economy = ShopDataManager::Get();
    // With one till, targets above 10 also need the expansion at index 10, whatever has been
    // claimed.
    if (task.target > kStepsWithOneTill && WithOneTill() && !economy.IsShopExpansionPurchased(kStepsWithOneTill)) return Locked;
    // Targets count from 1 and purchases from 0, so target 2 checks index 1. Index 0 belongs to
    // ExpandOnce under another id, which is why target 2 asks for that claim and only targets from
    // 3 on can use IsPreviousClaimed. Targets below 2 keep their stored status.
    const bool isNext =
        task.target == 2 ? KeyTask::IsMechanicClaimed(KeyTaskId::PurchaseExpansion1) : task.target > 2 && task.IsPreviousClaimed();
    return isNext ? CompletedIf(economy.IsShopExpansionPurchased(task.target - 1)) : task.Status();
}

template <ServicesType service, bool (ShopDataManager::*isBought)(int) const> KeyTaskStatus BuyStep(const KeyTask& task)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    if (!economy.SerivcesPurcashed(service)) return Locked;
    // The first step needs no claim, only the service. Target 3 waits for the claim of target 2
    // and then checks index 2.
    const bool isNext = task.target == 1 || (task.target > 1 && task.IsPreviousClaimed());
    return isNext ? CompletedIf((economy.*isBought)(task.target - 1)) : task.Status();
}
constexpr auto ExpandStorage = BuyStep<ServicesType::Storage, &ShopDataManager::IsStorageExpansionPurchased>;
// Serves two ids, as the same upgrades go by another name in games with a second till.
constexpr auto UpgradeCounter = BuyStep<ServicesType::CashCounter, &ShopDataManager::IsCashCounterUpgradePurchased>;

KeyTaskStatus BuyLicence(const KeyTask& task)
{
    constexpr int kFirst = 3; // the one before it is bought on the first day
    const ShopDataManager& economy = ShopDataManager::Get();
    // The count is checked first, so a row whose target lies beyond the list of licences reads as
    // not bought instead of indexing past its end.
    const auto isBought = [&](int index) { return index < economy.GetItemLicenseCount() && economy.GetItemLicensePurchased(index); };
    // Here the target is the index itself, without subtracting 1. Target 3 waits until licence 2
    // is bought, since no task stands for that one; target 4 waits for the claim of target 3.
    const bool isNext = task.target == kFirst ? isBought(kFirst - 1) : task.target > kFirst && task.IsPreviousClaimed();
    return isNext ? CompletedIf(isBought(task.target)) : task.Status();
}

using Id = KeyTaskId;
using Owned = PurchaseRequirementId;
using enum KeyTaskKind::Target;

// Entries are filled by position: one that sets its target must spell out Everybody, while shorter
// ones are offered to everybody and have a target that counts.
constexpr KeyTaskKind kKinds[] = {
    {Id::CleaningLitter, "🍌", Clean<CleaningTutorial::IsLitterPick>},
    {Id::CleaningSpills, "💦", Clean<CleaningTutorial::IsSpillClean>},
    {Id::CustomerNeeds, "🙋", MeetNeed},
    {Id::Customization, "🎨", ChangeLook},
    {Id::PurchaseExpansion1, "🏪", ExpandOnce},
    {Id::StorageLicense, "🚪", BuyService<ServicesType::Storage>},
    {Id::CashierLicense, "🧑‍💼", BuyService<ServicesType::HiringEmployeeOrCashier>, HiringInTheStreet},
    {Id::ShopShelverLicense, "📚", BuyService<ServicesType::ShopShelver>, HiringInTheStreet},
    {Id::HiringEMS, "🤝", BuyHiring, HiringAtTheComputer},
    {Id::HireShopShelverEMS, "📚", Employ<EmployeeType::ShopShelver>, HiringAtTheComputer},
    {Id::HireCleanerEMS, "🧑‍🔧", Employ<EmployeeType::Cleaner>, HiringAtTheComputer},
    {Id::CashCounterLicense, "🧾", BuyService<ServicesType::CashCounter>, WithOneTill},
    {Id::StoreCapacityLicense, "👥", BuyService<ServicesType::CashCounter>, WithSecondTill},
    {Id::SecondCashCounterLicense, "🧾", BuyService<ServicesType::NewCashCounter>, WithSecondTill},
    {Id::SelfCheckout, "self checkout", ByReport},
    {Id::HireStorageShelverEMS, "📦", ByReport},
    {Id::Courier, "🛵", ByReport},
    {Id::Coupons, "🎟️", ByReport},
    {Id::VIPCustomer, "👑", ByReport},

    {Id::LitterEngagement, "🗑️", Repeat<Id::CleaningLitter>},
    {Id::SpillsEngagement, "🧽", Repeat<Id::CleaningSpills>},
    {Id::CustomerNeedsEngagement, "🙋", Repeat<Id::CustomerNeeds>},
    {Id::StorageEngagement, "📦", Repeat<Id::StorageLicense>},
    {Id::CustomizationEngagement, "🎨", CollectLooks},
    {Id::SecondCashCounter, "🧾", Acquire<Id::SecondCashCounterLicense, Owned::SecondCashCounter>, WithSecondTill},
    {Id::HireCashier, "🧑‍💼", Acquire<Id::CashierLicense, Owned::Cashier>, HiringInTheStreet, Once},
    {Id::HireShopShelver, "📚", Acquire<Id::ShopShelverLicense, Owned::ShopShelver>, HiringInTheStreet, Once},

    {Id::PurchaseExpansion, "🏪", Expand, Everybody, Numbers},
    {Id::PurchaseStorageExpansion, "🏗️", ExpandStorage, Everybody, Numbers},
    {Id::PurchaseCounterUpgrade, "🧾", UpgradeCounter, WithOneTill, Numbers},
    {Id::PurchaseCapacityUpgrade, "👥", UpgradeCounter, WithSecondTill, Numbers},
    {Id::PurchaseLicense, "📜", BuyLicence, Everybody, Numbers},

    // Rows may name these, and their entries travel with the others, but they never show.
    {Id::UnlockTrashBag, "", ByReport, Nobody},
    {Id::UnlockClaw, "", ByReport, Nobody},
    {Id::UnlockVacuum, "", ByReport, Nobody},
    {Id::MopLevel2, "", ByReport, Nobody},
    {Id::MopLevel3, "", ByReport, Nobody},
    {Id::MopLevel4, "", ByReport, Nobody},
    {Id::UpgradeEmployeeCashier, "", ByReport, Nobody},
    {Id::UpgradeEmployeeShopShelver, "", ByReport, Nobody},
    {Id::UpgradeEmployeeStorageShelver, "", ByReport, Nobody},
    {Id::UpgradeEmployeeCleaner, "", ByReport, Nobody},
};
// One row for each id except None, so a new id without a row doesn't compile. Only the number is
// compared, so no id may appear twice.
static_assert(std::size(kKinds) == Engine::kCountOf<KeyTaskId> - 1);
}
}

const KeyTaskKind* KindOfKeyTask(KeyTaskId id)
{
    // The result points into a constant table, so a KeyTask can hold it for as long as the game
    // runs.
    const KeyTaskKind* kind = std::ranges::find(KeyTaskRules::kKinds, id, &KeyTaskKind::id);
    return kind == std::end(KeyTaskRules::kKinds) ? nullptr : kind;
}
}
