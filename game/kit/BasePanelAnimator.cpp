/*
 * Opens and closes a panel through one method, TogglePanel, which sets it up on first use, holds
 * back the player's interaction with the store and starts the animations. isActive changes as soon
 * as a change begins, animationCompleted only when its animation ends.
 */
#include "game/kit/BasePanelAnimator.h"
#include "engine/ui/Panel.h"
#include "game/kit/SoundManager.h"
#include "game/kit/ads/AdsCaller.h"
#include "game/kit/hands/Hands.h"

namespace Marrowby
{
void BasePanelAnimator::TogglePanel(bool enable, bool playSound, bool playHaptics)
{
    if (!std::exchange(_isInitialized, true)) Initialize();
    // A close during the opening is dropped here, before the block on interaction is touched, so
    // that stays in force.
    if (!enable && !animationCompleted) return;
    if (offerBlocked && enable)
    {
        Engine::Log::Error("Trying to show a blocked offer");
        return;
    }
    Hands& hands = Hands::Get();
    // Closing assigns an empty subscription, which lets go of the block.
    _storeBlock = enable ? hands.BlockInteraction() : Engine::Subscription();
    if (enable == isActive) return;

    isActive = enable;
    Owner()->SetActive(true);
    SetWithinReach(enable);
    if (playSound)
    {
        if (playHaptics) SoundManager::Get().PlaySound(_openCloseSoundType, _openCloseHapticsType);
        else SoundManager::Get().PlaySound(_openCloseSoundType);
    }
    if (enable)
    {
        hands.RackCancelPlaceClicked();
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
