/*
 * Opens and closes a panel, and stops the player from interacting with the world while it is open.
 * The first call also runs Initialize. The flag animationCompleted turns true when the opening
 * animation ends and false when the closing one does.
 */
#include "game/game_ui/BasePanelAnimator.h"
#include "engine/ui/Panel.h"
#include "game/ads_analytics/AdsCaller.h"
#include "game/game_ui/SoundManager.h"
#include "game/player/InteractionSystem.h"

namespace Marrowby
{
void BasePanelAnimator::TogglePanel(bool enable, bool playSound, bool playHaptics)
{
    if (!std::exchange(_isInitialized, true)) Initialize();
    // A panel that is still opening can't be closed: the request is dropped, not kept for later.
    if (!enable && !animationCompleted) return;
    if (offerBlocked && enable)
    {
        Engine::Log::Error("Trying to show a blocked offer");
        return;
    }
    InteractionSystem& interactions = InteractionSystem::Get();
    // Set before the check for a repeated call, so that even a call that changes nothing else
    // brings this flag into line.
    interactions.canInteract = !enable;
    if (enable == isActive) return;

    isActive = enable;
    Owner()->SetActive(true);
    if (Engine::Widget* widget = Engine::WidgetOf(this)) widget->SetTakesTouches(enable);
    if (playSound)
    {
        if (playHaptics) SoundManager::Get().PlaySound(_openCloseSoundType, _openCloseHapticsType);
        else SoundManager::Get().PlaySound(_openCloseSoundType);
    }
    if (enable)
    {
        interactions.RackCancelPlaceClicked();
        OnActivation();
        AdsCaller::Get().CancelInvokedAutoAd();
        PlayOpenAnimations([this] { animationCompleted = true; }, false);
    }
    else
    {
        OnDeactivation();
        PlayCloseAnimations([this] { animationCompleted = false; }, false);
    }
}
}
