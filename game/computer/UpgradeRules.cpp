/*
 * Decides what an upgrade costs, when it can be bought and what buying it sets off. Licences and
 * steps are read through RecordOfUpgrade, so that offers, XP and payment work alike for them.
 * PurchaseUpgrade is the way in for a purchase: it checks the offer, then the cash, hands over to
 * the function for the kind and starts an upload of the progress. Those functions pay, tell the
 * shop data, and then update the statistics, tutorials and tasks that concern their kind. The
 * functions at the end list the upgrades for the pages.
 */
#include "game/computer/UpgradeRules.h"
#include "game/computer/ShopExperienceManager.h"
#include "game/customers/AIManager.h"
#include "game/customers/counters/NewCashCounterExperience.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/StatsTypes.h"
#include "game/foundation/prefs/DayPrefs.h"
#include "game/foundation/prefs/StatsPrefs.h"
#include "game/foundation/saves/CloudFileStorageHandler.h"
#include "game/foundation/types/AlertName.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/foundation/types/LicenseType.h"
#include "game/foundation/types/TaskReports.h"
#include "game/kit/ShopSubPanelAnimation.h"
#include "game/kit/tutorial/AlertSystem.h"

namespace Marrowby
{
namespace
{
constexpr int kSecondTutorialLicense = 3; // the key tasks begin with this one
constexpr double kRescanAfterUpgrade = 4.1; // seconds

int CountOfUpgrades(UpgradeKind kind)
{
    const ShopData& shop = ShopDataManager::Get().mainShopDataSo.shop;
    switch (kind)
    {
    // Includes index 0, which the lists of licences leave out, so this is a bound for indexes and
    // not the number on offer.
    case UpgradeKind::License: return int(shop.Licenses().size());
    case UpgradeKind::Expansion: return int(shop.expansions.size());
    case UpgradeKind::StorageExpansion: return int(shop.storage.size());
    case UpgradeKind::CashCounter: return int(shop.cashCounter.size());
    }
    return 0;
}

/// What the records of licences and steps have in common.
struct UpgradeRecord
{
    int level;
    bool purchased;
    float price;
    int xp;
};

UpgradeRecord RecordOfUpgrade(UpgradeKind kind, int index)
{
    const ShopDataManager& economy = ShopDataManager::Get();
    // Works for each record type that has these four fields. The result is a copy, so it doesn't
    // follow a purchase made later.
    const auto common = [](const auto& entry) { return UpgradeRecord{entry.level, entry.purchased, entry.price, entry.xp}; };
    switch (kind)
    {
    case UpgradeKind::License: return common(economy.GetProductLicense(index));
    case UpgradeKind::Expansion: return common(economy.GetShopExpansion(index));
    case UpgradeKind::StorageExpansion: return common(economy.GetStorageExpansion(index));
    case UpgradeKind::CashCounter: return common(economy.GetCashCounterUpgrade(index));
    }
    return {};
}

/// "Fruits_License_2" belongs to "Fruits_License".
bool IsOfCategory(LicenseType type, ProductLicenseCategory category) { return Engine::NameOf(type).starts_with(Engine::NameOf(category)); }

// Takes the money without checking that it is there; PurchaseUpgrade has to do that first.
void PayForUpgrade(const Upgrade& upgrade, CashSinkType sink)
{
    const UpgradeRecord record = RecordOfUpgrade(upgrade.kind, upgrade.index);
    Purse::DeductCash(record.price, sink);
    if (record.xp > 0) Purse::AddUpdate_UserXp(record.xp);
    Prefs::AddNonProductPurchased(record.price);
}

void CountUpgrade(DayBasedStatsType ofDay, LevelBasedStatsType ofLevel)
{
    Prefs::AddDayBaseStatsInt(ofDay, 1);
    Prefs::AddLevelBaseStatsInt(ofLevel, 1);
}

void RescanPathLater() { AIManager::Get().Delay("RescanPath", kRescanAfterUpgrade, [] { AIManager::Get().ScanPath(); }); }

/// A player who can't pay must be able to leave.
void EndLicenseSpotlight()
{
    AlertSystem& tutorial = AlertSystem::Get();
    if (tutorial.IsActive(AlertName::NewLicencePurchase) || tutorial.IsActive(AlertName::NewLicence2Purchase))
        tutorial.tutorialOverlay.Hide();
}

void AdvanceLicenseTutorial(int index, ShopExperienceManager& computer)
{
    AlertSystem& tutorial = AlertSystem::Get();
    const bool isOldEconomy = ShopDataManager::Get().economyExperience == EconomyExperience::Experience_v192;
    // Marked whether or not the tutorial has reached this step, so a licence bought on the
    // player's own account counts as well.
    tutorial.MarkCompleted(AlertName::NewLicencePurchase);
    if (isOldEconomy && index == kSecondTutorialLicense) tutorial.MarkCompleted(AlertName::NewLicence2Purchase);

    // At most one of the two steps moves on per purchase. The second one ends with any licence,
    // except in the old economy, where it takes the one with index 3.
    if (tutorial.IsActive(AlertName::NewLicencePurchase)) // on to the new products
    {
        IShopExperience& tabs = computer.GetShopExperience();
        // In the main menu layout the open page is closed before the market opens; other layouts
        // switch straight over.
        if (computer.shopExperienceType == ShopExperienceType::MainMenu) tabs.CloseShopSubPanel();
        tabs.OpenShopSubPanel(ShopPanelType::Market);
        // A layout may have no such header for the market, in which case the choice of its first
        // entry is skipped.
        if (ShopSubHeaderSelection* market = tabs.GetShopSubHeaderSelection(ShopPanelType::Market)) market->OnHeaderClick(0);
        tutorial.tutorialOverlay.Hide();
        tutorial.OnAlertStepCompleted();
    }
    else if (tutorial.IsActive(AlertName::NewLicence2Purchase) && (!isOldEconomy || index == kSecondTutorialLicense))
        tutorial.OnAlertStepCompleted();
}

void PurchaseLicense(const Upgrade& licence, ShopExperienceManager& computer)
{
    PayForUpgrade(licence, CashSinkType::License);
    ShopDataManager::Get().ProductLicensePurchased(licence.index);
    Purse::OnLicensePurchased.Raise();
    // Follows the recording of the licence, because it may open the market, where the new goods
    // are to be found.
    AdvanceLicenseTutorial(licence.index, computer);
    // Licences 1 and 2 don't complete this task.
    if (licence.index >= kSecondTutorialLicense) TaskReports::CompleteTask(KeyTaskType::Progression, KeyTaskId::PurchaseLicense);
}

void PurchaseExpansion(const Upgrade& step, ShopExperienceManager& computer)
{
    PayForUpgrade(step, CashSinkType::Expansion);
    ShopDataManager::Get().ShopExpansionPurchased(step.index);
    computer.visit.shopExpansionPurchased = true;
    CountUpgrade(DayBasedStatsType::ShopExpansionPurchased, LevelBasedStatsType::ShopExpansionPurchased);
    AlertSystem& tutorial = AlertSystem::Get();
    // If the tutorial isn't at this step now, the step is only marked as completed.
    if (!tutorial.CompleteIfActive(AlertName::NewShopSectionPurchase)) tutorial.MarkCompleted(AlertName::NewShopSectionPurchase);
    // The first step has a task of its own, and the later ones share another.
    if (step.index == 0) TaskReports::CompleteTask(KeyTaskType::Mechanic, KeyTaskId::PurchaseExpansion1);
    else TaskReports::CompleteTask(KeyTaskType::Progression, KeyTaskId::PurchaseExpansion);
}

void PurchaseStorageExpansion(const Upgrade& step, ShopExperienceManager& computer)
{
    PayForUpgrade(step, CashSinkType::StorageExpansion);
    ShopDataManager::Get().StorageExpansionPurchased(step.index);
    computer.visit.storageExpansionPurchased = true;
    CountUpgrade(DayBasedStatsType::StorageExpansionPurchased, LevelBasedStatsType::StorageExpansionPurchased);
    RescanPathLater();
    TaskReports::CompleteTask(KeyTaskType::Progression, KeyTaskId::PurchaseStorageExpansion);
}

void PurchaseCashCounterExp(const Upgrade& step, ShopExperienceManager& computer)
{
    PayForUpgrade(step, CashSinkType::CashCounterUpgrade);
    ShopDataManager::Get().CashCounterUpgradePurchased(step.index);
    computer.visit.cashCounterPurchased = true;
    CountUpgrade(DayBasedStatsType::StoreCapacityUpgrade, LevelBasedStatsType::StoreCapacityUpgrade);
    RescanPathLater();
    // The same purchase completes a different task depending on whether the second till's rules
    // apply.
    const KeyTaskId task = SecondTillRules() ? KeyTaskId::PurchaseCapacityUpgrade : KeyTaskId::PurchaseCounterUpgrade;
    TaskReports::CompleteTask(KeyTaskType::Progression, task);
}
}

PurchaseOffer OfferOf(const Upgrade& upgrade)
{
    const UpgradeRecord record = RecordOfUpgrade(upgrade.kind, upgrade.index);
    PurchaseOffer offer = OfferFromLevel(record.level, record.purchased, PurchaseType::Cash, record.price);
    // Locks the offer unless the upgrade of the same kind at the given index is owned. The term
    // and number tell the player which one is needed.
    const auto needs = [&](int index, std::string_view term, int number) {
        offer.LockUnless(RecordOfUpgrade(upgrade.kind, index).purchased, term, number, LicenseUnlockType::PreviousLock); };
    // LicensesOf fills in the previous tier, while UpgradesOf doesn't, so a licence listed by the
    // latter isn't held back by its tier.
    if (const auto& previous = upgrade.previousTier)
        needs(*previous, "UnlockLicenseFirst", ShopDataManager::Get().GetProductLicense(*previous).licenseTier);
    // Steps must be bought in order. The step with index 4 needs index 3, and the number passed is
    // 4, which is how the card of index 3 is titled. Index 0 has nothing before it.
    if (upgrade.kind != UpgradeKind::License && upgrade.index > 0) needs(upgrade.index - 1, "UnlockStepFirst", upgrade.index);
    return offer;
}

int XpOf(const Upgrade& upgrade) { return RecordOfUpgrade(upgrade.kind, upgrade.index).xp; }

bool PurchaseUpgrade(const Upgrade& upgrade, ShopExperienceManager& computer)
{
    // The offer is worked out again instead of being taken from the card, so an upgrade that was
    // bought or locked in the meantime isn't charged.
    const PurchaseOffer offer = OfferOf(upgrade);
    if (!offer.IsAvailable()) return false;
    if (!Purse::HasEnoughCash(offer.price, true))
    {
        // Only a licence purchase can be under the spotlight that has to be lifted here.
        if (upgrade.kind == UpgradeKind::License) EndLicenseSpotlight();
        return false;
    }
    switch (upgrade.kind)
    {
    case UpgradeKind::License: PurchaseLicense(upgrade, computer); break;
    case UpgradeKind::Expansion: PurchaseExpansion(upgrade, computer); break;
    case UpgradeKind::StorageExpansion: PurchaseStorageExpansion(upgrade, computer); break;
    case UpgradeKind::CashCounter: PurchaseCashCounterExp(upgrade, computer); break;
    }
    // Comes after the purchase has made its changes, so that the upload can include them.
    CloudFileStorageHandler::Get().UploadProgressAsync();
    return true;
}

std::vector<Upgrade> UpgradesOf(UpgradeKind kind)
{
    std::vector<Upgrade> upgrades;
    // Licence 0 is left out, while steps begin at 0.
    for (int i = kind == UpgradeKind::License ? 1 : 0; i < CountOfUpgrades(kind); ++i) upgrades.push_back({kind, i});
    // Puts what can be bought first, then what is locked, then the rest, such as what is owned.
    // With step 0 owned, 1 available and 2 locked, the order is 1, 2, 0. The sort is stable, so
    // each group stays in order of index.
    std::ranges::stable_sort(upgrades, {}, [](const Upgrade& upgrade) {
        const PurchaseOffer offer = OfferOf(upgrade);
        return offer.IsAvailable() ? 0 : offer.IsLocked() ? 1 : 2; });
    return upgrades;
}

std::vector<Upgrade> ShopExpansions(bool withLastSteps)
{
    std::vector<Upgrade> steps = UpgradesOf(UpgradeKind::Expansion);
    // Goes by the step's index and not its place in the list, because the list is already sorted
    // by availability.
    if (!withLastSteps) std::erase_if(steps, [](const Upgrade& step) { return step.index >= kSecondTillStep; });
    return steps;
}

std::vector<Upgrade> LicensesOf(ProductLicenseCategory category)
{
    std::vector<Upgrade> licences;
    std::optional<int> previous;
    // Unlike UpgradesOf, this keeps the order of the data, whatever can be bought.
    for (int i = 1; i < CountOfUpgrades(UpgradeKind::License); ++i)
    {
        if (!IsOfCategory(ShopDataManager::Get().GetProductLicense(i).licenseType, category)) continue;
        // The exchange returns the last licence found in this category and remembers the current
        // one. If the category has indexes 2, 5 and 9, their previous tiers are none, 2 and 5. The
        // data must therefore hold the licences of a category from the lowest tier up.
        licences.push_back({UpgradeKind::License, i, std::exchange(previous, i)});
    }
    return licences;
}
}
