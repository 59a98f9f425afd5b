// Presses on things that belong to other parts of the game: whether they count, and who takes them over.
#include "game/foundation/Prefs.h"
#include "game/game_ui/Gate.h"
#include "game/game_ui/Kitten.h"
#include "game/game_ui/UIManager.h"
#include "game/player/InteractionSystem.h"
#include "game/store_computer/ShopExperienceManager.h"
#include "game/store_services/TrashManager.h"
#include "game/tutorial_tasks/AlertSystem.h"

namespace Marrowby
{
namespace
{
/// Completes a step of the tutorial that waits for this press.
bool CompleteStep(AlertName step)
{
    // Returns true only for the press that completes the step, so callers can tie one-time work to
    // it.
    AlertSystem& tutorial = AlertSystem::Get();
    if (!tutorial.IsActiveAndNotCompleted(step)) return false;
    tutorial.OnAlertStepCompleted();
    return true;
}

/// A store that was closed as dirty stays closed until it is clean.
bool IsTooDirtyToOpen()
{
    // Asking can change the answer for later: once the store is found clean the flag is cleared,
    // and new litter alone doesn't bring it back.
    if (Prefs::ShopUnCleanForOpen() != 1) return false;
    if (!TrashManager::Get().ShopIsCleaned()) return true;
    Prefs::SetShopUnCleanForOpen(0);
    return false;
}
}

bool InteractionSystem::IsAnyExtraGUIPanelOn() const
{
    return UIManager::Get().hasSettingsOpened;
}

bool InteractionSystem::MayPress(const Interactable* pressed, bool checkUI) const
{
    // Null for `pressed` leaves out the test of what is in view. The pointer over a button matters
    // only to callers that pass `checkUI`.
    return canInteract && !IsAnyExtraGUIPanelOn() && !(checkUI && isMouseOverButton) && (!pressed || interactionInView == pressed);
}

void InteractionSystem::ShowActionHandFor(AlertName step) const
{
    // The hand appears only while its step is waiting, whereas hiding it needs no step, so any
    // press may do that.
    if (actionTutorialHand && AlertSystem::Get().IsActiveAndNotCompleted(step)) actionTutorialHand->SetActive(true);
}

void InteractionSystem::HideActionHand() const
{
    if (actionTutorialHand) actionTutorialHand->SetActive(false);
}

void InteractionSystem::ShopOpenCloseClicked(Interactable* gate, bool checkUI)
{
    // Null is passed because the dirty store answers first, with its message; whether the gate is
    // in view is tested after that.
    if (!MayPress(nullptr, checkUI)) return;
    if (IsTooDirtyToOpen())
    {
        UIManager::Get().SetToastText(LocalizationType::ShopUncleand);
        UIManager::Get().PopInToastMsg(false);
        return;
    }
    if (interactionInView != gate) return;
    // The preference is written only by the press that completes the step, not by each later
    // opening.
    if (CompleteStep(AlertName::StoreOpen)) Engine::Preferences::SetInt("StoreOpen", 1);
    if (Prefs::ShopDayEnd())
    {
        // The event comes before the resets, so listeners can still read the finished day's count
        // of couriers. Clearing the flag keeps the next press from ending the day again.
        shopDayEnd.Raise();
        Prefs::SetTotalDeliveryBoyInADay(0);
        Prefs::SetShopDayEnd(false);
    }
    static_cast<Gate*>(gate)->ShopOpenCloseClicked();
    HideActionHand();
}

void InteractionSystem::StoreLaptopClicked(Interactable* laptop, bool checkUI)
{
    if (!MayPress(laptop, checkUI)) return;
    if (const auto& computer = UIManager::Get().shopExperienceManager) computer->OpenShopPanel(ShopPanelType::MainMenu);
    // The hand and the step are settled even when there is no computer panel to open.
    HideActionHand();
    CompleteStep(AlertName::LaptopInteractToOpenShop);
}

void InteractionSystem::KittenClicked(Interactable* kitten, bool checkUI)
{
    if (MayPress(kitten, checkUI)) static_cast<Kitten*>(kitten)->Pet(true);
}
}
