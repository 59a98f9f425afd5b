/*
 * Makes the store catch up with what was bought at the computer. Purchases set flags in visit, and
 * EndVisit works through them when the player leaves by the exit button: expansions first, then
 * services and staff, then the flags are cleared. Tutorial cards are only queued along the way;
 * their opening starts at the end, however the computer was closed.
 */
#include "game/computer/ShopExperienceManager.h"
#include "engine/tween/Tween.h"
#include "game/computer/ShopSideMenu.h"
#include "game/customers/AIManager.h"
#include "game/economy/ShopDataManager.h"
#include "game/foundation/SceneRef.h"
#include "game/foundation/types/Places.h"
#include "game/foundation/types/StaffKind.h"
#include "game/foundation/types/StoreName.h"
#include "game/kit/TutorialPanelManager.h"
#include "game/kit/hands/FirstPersonController.h"
#include "game/kit/hands/Hands.h"
#include "game/staff/EMS.h"
#include "game/store/ShopManager.h"

namespace Marrowby
{
namespace
{
constexpr double kRescanSeconds = 1.9; // the walls have sunk by then

// Pairs a flag of the visit, held as a pointer to member, with the card it brings up, so another
// welcome takes just one more row.
struct ServiceWelcome
{
    bool ShopExperienceManager::Visit::*purchased;
    TutorialPanelType card;
};

// After a visit with several purchases the cards are queued in this order.
constexpr ServiceWelcome kServiceWelcomes[] = {
    {&ShopExperienceManager::Visit::emsCenteralSliderServicePurchased, TutorialPanelType::EMSIntro_Slider},
    {&ShopExperienceManager::Visit::storageServicePurchased, TutorialPanelType::StorageUnlocked},
    {&ShopExperienceManager::Visit::cashCounterUpgradeServicePurchased, TutorialPanelType::CheckoutCounterUpgrades},
    {&ShopExperienceManager::Visit::customizationServicePurchased, TutorialPanelType::StoreCustomizationUnlocked},
    {&ShopExperienceManager::Visit::newRackServicesPurchased, TutorialPanelType::RackCustomization},
};

/// The middle of the wall that the latest expansion takes away.
glm::vec3 LastShopWall()
{
    // The clamp keeps the index in range: no expansion counts as the first, and a number above
    // kShopExpansions as the last. Two bought expansions give the strip at index 1.
    const int bought = std::clamp(ShopDataManager::Get().GetTotalShopExpansionPurchased(), 1, Places::kShopExpansions);
    return {Places::kShopStrips[size_t(bought - 1)].wall, 0, Places::kSalesFloor.Centre().z};
}

/// At the laptop the player faces away from the store and would miss its growth.
void TurnPlayerTo(const glm::vec3& place)
{
    constexpr float kSeconds = 0.5f;
    FirstPersonController* controller = ShopManager::Get().playerController.Get();
    if (!controller) return;
    Engine::Object* player = controller->Owner();
    const glm::vec3 way = place - player->Position();
    const Engine::TweenSettings gently{.ease = Engine::Ease::InOutSine};
    // With x as the first argument the angle is measured from the z axis: a way along z gives 0,
    // one along x gives 90 degrees.
    Engine::Tween::Rotation(player, glm::angleAxis(std::atan2(way.x, way.z), glm::vec3(0, 1, 0)), kSeconds, gently);
    // Folds the angle into -180 to 180, so 350 becomes -10 and the view levels by the short way
    // instead of nearly a full turn.
    const float pitch = std::remainder(controller->CameraTarget->LocalEuler().x, 360.f);
    Engine::Tween::Value(controller, pitch, 0, kSeconds, [controller](float now) { controller->SetLookPitch(now); }, gently);
}
}

ShopExperienceManager& ShopExperienceManager::OfScene() { return *SceneRef<ShopExperienceManager>(); }
// The result is dereferenced, so a ComputerCase must sit on the same object.
IShopExperience& ShopExperienceManager::GetShopExperience() const { return *Owner()->Get<ComputerCase>(); }

void ShopExperienceManager::CheckSideButtons()
{
    if (auto* menu = Owner()->Get<ShopSideMenu>()) menu->CheckSideButtons();
}

void ShopExperienceManager::ShowImprovedCashierTut()
{
    TutorialPanelManager& cards = TutorialPanelManager::Get();
    cards.EnqueueToOpenTutorialPanel(TutorialPanelType::CashierUnlocked);
    cards.InitiateEnqueuedPanelsOpening();
}

void ShopExperienceManager::EndVisit(bool fromExitButton)
{
    if (fromExitButton)
    {
        CheckExpansionPurchasedOnShopExit();
        CheckServicesPurchasedOnShopExit();
        // Cleared after both checks have read the flags; if they stayed set, the next exit would
        // expand the store again.
        visit = {};
        CustomizationClicked();
    }
    TutorialPanelManager::Get().InitiateEnqueuedPanelsOpening();
}

void ShopExperienceManager::CheckExpansionPurchasedOnShopExit()
{
    ShopManager& shop = ShopManager::Get();
    if (visit.storageExpansionPurchased) shop.ExpandShopStorageArea();
    if (visit.shopExpansionPurchased) shop.ExpandShopArea();
    if (visit.cashCounterPurchased) shop.UpgradeCashAndComputerTable();
    // A new counter alone needs neither a rescan nor a turn of the player.
    if (!visit.storageExpansionPurchased && !visit.shopExpansionPurchased) return;
    RescanPathSoon();
    // If both areas grew, the sales floor wins.
    TurnPlayerTo(visit.shopExpansionPurchased ? LastShopWall() : Places::kStorageDoorway.Centre());
    Hands::Get().onExpansionPurchased.Raise();
}

void ShopExperienceManager::CheckServicesPurchasedOnShopExit()
{
    if (visit.storageServicePurchased) RescanPathSoon();
    if (!EMS::Get().HiresCentrally()) LetCandidatesCome();
    for (const ServiceWelcome& welcome : kServiceWelcomes)
        if (visit.*welcome.purchased) TutorialPanelManager::Get().EnqueueToOpenTutorialPanel(welcome.card);
}

void ShopExperienceManager::LetCandidatesCome()
{
    EMS& staff = EMS::Get();
    for (const StaffKind& kind : kStaffKinds)
    {
        // Skipping kinds that already hold a licence keeps a later exit from queuing their card
        // again.
        if (staff.GetEmployeeLicenseStatus(kind.type) || !ShopDataManager::Get().SerivcesPurcashed(kind.hiringService)) continue;
        staff.SetEmployeeLicenseStatus(kind.type, true, true);
        TutorialPanelManager::Get().EnqueueToOpenTutorialPanel(kind.card);
    }
}

// Resets the flag while handing on its old value, so one edit is reported once.
void ShopExperienceManager::CustomizationClicked() { EndRenamingVisit(std::exchange(_isNameEdited, false)); }

void ShopExperienceManager::RescanPathSoon()
{
    Delay("RescanPath", kRescanSeconds, [] { AIManager::Get().ScanPath(); });
}
}
