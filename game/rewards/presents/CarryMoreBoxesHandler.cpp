/*
 * Lets the player carry more boxes for a while after an advertisement. OnAdWatched() adds time and
 * switches the larger stack on; Update() counts the time down and switches it off. The icon
 * follows both the offer and the timer.
 */
#include "game/rewards/presents/CarryMoreBoxesHandler.h"
#include "engine/time/Time.h"
#include "game/foundation/prefs/PlayerPrefs.h"
#include "game/foundation/types/ABTestData.h"
#include "game/kit/ads/AdsManager.h"
#include "game/kit/hands/Hands.h"
#include "game/rewards/presents/CarryMoreBoxesPanel.h"
#include "game/rewards/presents/PresentRules.h"
#include "game/rewards/presents/RVHUDIcon.h"
#include "game/store/boxes/PlayerBoxHoldingStack.h"

namespace Marrowby
{
using namespace Engine;

void CarryMoreBoxesHandler::Update()
{
    UpdateTheCarryMoreBoxesStatus();
    if (!IsRunning()) return;
    _remainingTime = std::max(_remainingTime - Time::Delta(), 0.0f);
    // Rounded up, so 0.2 seconds still show as 1.
    openPanelButton->UpdateRvTimer(std::ceil(_remainingTime));
    // Asked again after the subtraction, so the stack shrinks once, in the frame in which the time
    // runs out.
    if (!IsRunning()) PickUpMultiple(false);
}

void CarryMoreBoxesHandler::UpdateTheCarryMoreBoxesStatus()
{
    constexpr int kFirstLevel = 3;
    const bool isOffered = Prefs::UserLevel() >= kFirstLevel && ABTestData::GetABTestBoolValue(ABTestType::CarryMoreBoxes);
    // Stores the new value and goes on only when it differs from the old one, so icon and panel
    // are not touched every frame.
    if (std::exchange(_isOffered, isOffered) == isOffered) return;
    ShowIcon();
    if (!isOffered) carryMoreBoxesBasePanel->Close();
}

void CarryMoreBoxesHandler::ShowIcon()
{
    if (_isOffered) openPanelButton->ActivateIcon({.hasTimer = IsRunning()});
    else openPanelButton->DeactivateIcon();
}

void CarryMoreBoxesHandler::SetupCarryMoreBoxes()
{
    AdsManager::Get().PlayRewardedAd(AdCallLocation::MultiplePickupRV, {this, &CarryMoreBoxesHandler::OnAdWatched});
}

void CarryMoreBoxesHandler::OnAdWatched(bool success)
{
    if (!success) return;
    const bool wasRunning = IsRunning();
    // Time adds up if another advertisement is watched while the timer runs; the stack is already
    // large then.
    _remainingTime += float(PresentRules::Get().carryMoreSeconds);
    if (!wasRunning) PickUpMultiple(true);
    carryMoreBoxesBasePanel->Close();
}

void CarryMoreBoxesHandler::PickUpMultiple(bool isActive)
{
    Log::Info("PickUpMultiple called with: {}", isActive);
    Hands::Get().PlayerTransform()->Get<PlayerBoxHoldingStack>()->SetLeastStackSize(isActive ? PresentRules::Get().carryMoreBoxes : 1);
    ShowIcon();
}
}
