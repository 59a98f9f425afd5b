/*
 * Decides on which days a prompt may come, and opens it with its main button locked until the
 * opening ends.
 */
#include "game/rewards/offers/OfferPanel.h"
#include "game/kit/HapticsManager.h"
#include "game/kit/SoundManager.h"

namespace Marrowby
{
bool OfferSchedule::VisibilityEligibilityOnDay(int day) const
{
    if (everyDay) return true;
    if (day < startingFromDay || day > endingOnDay) return false;
    // From day 3 to 8 with a step of 2, days 3, 5 and 7 match; with a step of 0, days 3 and 8.
    return afterEveryNDay > 0 ? (day - startingFromDay) % afterEveryNDay == 0 : day == startingFromDay || day == endingOnDay;
}

void OfferPanel::Show()
{
    if (IsPanelActive()) return;
    if (IsOfferBlocked()) return Engine::Log::Error("Trying to show a blocked offer");
    HapticsManager::Get().PlayHaptics(hapticForce::Light);
    _mainActionButton->SetInteractable(false);
    OnActivation();
    Interrupt([this] { _mainActionButton->SetInteractable(true); });
}

// The main button's lock also holds back closing while the panel opens.
void OfferPanel::CloseButtonClicked() { if (_mainActionButton->IsInteractable()) ClosePanel(); }
}
