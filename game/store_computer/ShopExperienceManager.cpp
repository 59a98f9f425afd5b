/*
 * Settles a visit to the store's computer once it ends. Purchases are noted as flags in visit, and
 * EndVisit turns them into built expansions, staff licences and queued tutorial cards before it
 * clears them. Calls that concern the screen go on to the ShopSideMenu on the same owner.
 */
#include "game/store_computer/ShopExperienceManager.h"
#include "game/customers/AIManager.h"
#include "game/foundation/Prefs.h"
#include "game/game_ui/ShopManager.h"
#include "game/game_ui/TutorialPanelManager.h"
#include "game/player/InteractionSystem.h"
#include "game/staff/EMS.h"
#include "game/store_computer/ShopSideMenu.h"
#include "game/store_computer/StoreName.h"

namespace Marrowby
{
namespace
{
constexpr double kRescanSeconds = 1.9; // the walls have sunk by then

struct ServiceWelcome
{
    // A pointer to a member names which flag of a Visit to read, so one loop can serve all the
    // services.
    bool ShopExperienceManager::Visit::*purchased;
    TutorialPanelType card;
    // Stays empty for a service that brings no kind of employee.
    std::optional<EmployeeType> unlocks = {};
};

// Cards are queued in the order of these rows. A visit with cashierServicePurchased and
// storageServicePurchased set queues CashierUnlocked first, then StorageUnlocked, and licenses
// only the cashier.
constexpr ServiceWelcome kServiceWelcomes[] = {
    {&ShopExperienceManager::Visit::cashierServicePurchased, TutorialPanelType::CashierUnlocked, EmployeeType::Cashier},
    {&ShopExperienceManager::Visit::emsCenteralSliderServicePurchased, TutorialPanelType::EMSIntro_Slider},
    {&ShopExperienceManager::Visit::storageServicePurchased, TutorialPanelType::StorageUnlocked},
    {&ShopExperienceManager::Visit::cashCounterUpgradeServicePurchased, TutorialPanelType::CheckoutCounterUpgrades},
    {&ShopExperienceManager::Visit::customizationServicePurchased, TutorialPanelType::StoreCustomizationUnlocked},
    {&ShopExperienceManager::Visit::newRackServicesPurchased, TutorialPanelType::RackCustomization},
    {&ShopExperienceManager::Visit::shelverServicesPurchased, TutorialPanelType::ShelverUnlocked, EmployeeType::ShopShelver},
    {&ShopExperienceManager::Visit::storageShelverServicesPurchased, TutorialPanelType::StorageShelverUnlocked,
     EmployeeType::StorageShelver},
    {&ShopExperienceManager::Visit::cleanerServicesPurchased, TutorialPanelType::CleanerUnlocked, EmployeeType::Cleaner},
};
}

// Needs a ShopSideMenu on the same owner, whereas the two methods below do nothing without one.
IShopExperience& ShopExperienceManager::GetShopExperience() const { return *Owner()->Get<ShopSideMenu>(); }

void ShopExperienceManager::CheckSideButtons()
{
    if (auto* menu = Owner()->Get<ShopSideMenu>()) menu->CheckSideButtons();
}

void ShopExperienceManager::ShowUpgradeIcon()
{
    if (auto* menu = Owner()->Get<ShopSideMenu>()) menu->ShowUpgradeIcon();
}

void ShopExperienceManager::ShowImprovedCashierTut()
{
    TutorialPanelManager& cards = TutorialPanelManager::Get();
    cards.EnqueueToOpenTutorialPanel(TutorialPanelType::CashierUnlocked);
    cards.InitiateEnqueuedPanelsOpening();
}

void ShopExperienceManager::EndVisit(bool fromExitButton)
{
    // Closed in another way, the visit keeps its flags, and they wait for the next end by the exit
    // button.
    if (fromExitButton)
    {
        CheckExpansionPurchasedOnShopExit();
        CheckServicesPurchasedOnShopExit();
        // Cleared after both checks have read it, so that nothing bought is applied a second time.
        visit = {};
    }
    CustomizationClicked();
    // Comes last, so that cards queued by the services check open too.
    TutorialPanelManager::Get().InitiateEnqueuedPanelsOpening();
}

void ShopExperienceManager::CheckExpansionPurchasedOnShopExit()
{
    ShopManager& shop = ShopManager::Get();
    if (visit.storageExpansionPurchased) shop.ExpandShopStorageArea();
    if (visit.shopExpansionPurchased) shop.ExpandShopArea();
    if (visit.cashCounterPurchased) shop.UpgradeCashAndComputerTable();
    // A new cash counter alone changes no floor, so it causes neither a rescan nor the event.
    if (!visit.storageExpansionPurchased && !visit.shopExpansionPurchased) return;
    RescanPathSoon();
    InteractionSystem::Get().onExpansionPurchased.Raise();
}

void ShopExperienceManager::CheckServicesPurchasedOnShopExit()
{
    if (visit.storageServicePurchased) RescanPathSoon();
    for (const ServiceWelcome& welcome : kServiceWelcomes)
    {
        if (!(visit.*welcome.purchased)) continue;
        TutorialPanelManager::Get().EnqueueToOpenTutorialPanel(welcome.card);
        if (welcome.unlocks) EMS::Get().SetEmployeeLicenseStatus(*welcome.unlocks, true, true);
    }
}

// The mark is reset in the same step as it is read, so a rename is reported for one visit only.
void ShopExperienceManager::CustomizationClicked() { EndRenamingVisit(std::exchange(_isNameEdited, false)); }

void ShopExperienceManager::RescanPathSoon()
{
    Delay("RescanPath", kRescanSeconds, [] { AIManager::Get().ScanPath(); });
}
}
