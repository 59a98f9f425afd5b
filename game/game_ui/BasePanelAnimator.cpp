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
    if (!enable && !animationCompleted) return;
    if (offerBlocked && enable)
    {
        Engine::Log::Error("Trying to show a blocked offer");
        return;
    }
    InteractionSystem* interactions = InteractionSystem::Instance();
    if (interactions) interactions->canInteract = !enable;
    if (enable == isActive) return;

    isActive = enable;
    Owner()->SetActive(true);
    if (Engine::Widget* widget = Engine::WidgetOf(this)) widget->SetTakesTouches(enable);
    if (SoundManager* sounds = playSound ? SoundManager::Instance() : nullptr)
    {
        if (playHaptics) sounds->PlaySound(_openCloseSoundType, _openCloseHapticsType);
        else sounds->PlaySound(_openCloseSoundType);
    }
    if (enable)
    {
        if (interactions) interactions->RackCancelPlaceClicked();
        OnActivation();
        if (AdsCaller* ads = AdsCaller::Instance()) ads->CancelInvokedAutoAd();
        PlayOpenAnimations([this] { animationCompleted = true; }, false);
    }
    else
    {
        OnDeactivation();
        PlayCloseAnimations([this] { animationCompleted = false; }, false);
    }
}
}
