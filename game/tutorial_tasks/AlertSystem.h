#pragma once
#include "engine/core/NotBuilt.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/game_ui/LocalizationType.h"
#include "game/tutorial_tasks/AlertName.h"
#include "game/tutorial_tasks/TutorialOverlay.h"

namespace Marrowby
{
class ScreenArrowHandler;
enum class TutorialStepType : int32_t;

/// Guides new players step by step, and speaks up when something is urgent.
class AlertSystem : public AbstractSingleton<AlertSystem>
{
public:
    bool IsActiveAndNotCompleted(AlertName name) const { NOT_BUILT("the steps of the guided tutorial"); return false; }
    void OnAlertStepCompleted() { NOT_BUILT("the steps of the guided tutorial"); } ///< completes the active step
    bool IsStepCompleted(AlertName name) const { NOT_BUILT("the steps of the guided tutorial"); return true; }
    bool IsActive(AlertName name) const { return activeAlert == name; }
    /// Completes the step if the tutorial waits for it.
    bool CompleteIfActive(AlertName name)
    {
        if (!IsActiveAndNotCompleted(name)) return false;
        OnAlertStepCompleted();
        return true;
    }
    std::optional<AlertName> activeAlert; ///< none while no tutorial runs
    void MarkCompleted(AlertName name) { NOT_BUILT("the steps of the guided tutorial"); } ///< its work was done before its turn
    void UpdateAlertProgress(float incValue, bool reset) { NOT_BUILT("the steps that count"); }
    void TrackTutorialStep(TutorialStepType step) { NOT_BUILT("the tutorial's reports to analytics"); }
    void OnAlertSubStepCompleted(AlertSubStepName name) { NOT_BUILT("the tutorial's hands"); } ///< counts when it is the current one
    AlertSubStepName GetCurrentAlertSubStep() const { NOT_BUILT("the tutorial's hands"); return AlertSubStepName::None; }
    TutorialOverlay tutorialOverlay;
    static constexpr const char* CanLeaveCheckoutPref = "canleaveCheckout"; ///< 1 while the tutorial waits for that
    bool pauseEmsUpgradeAlert = false;
    float actionTime = 0;         ///< seconds for which the player has done what the step asks for
    bool movementStarted = false; ///< the step MoveAround is over a second later

    bool CanShopOpenAlert() const { NOT_BUILT("the step that opens the store"); return false; } ///< that step is over
    void ShowUrgentZadozAlert(LocalizationType type) { NOT_BUILT("the assistant's messages"); } ///< one that is shown already is ignored
    void HideZadozAlert() { NOT_BUILT("the assistant's messages"); }
    void EnableAssistant(bool enable) { NOT_BUILT("the assistant"); }
    bool AssistantCanMove() const { NOT_BUILT("the assistant"); return false; }
    void MoveAssistant(bool up) { NOT_BUILT("the assistant"); }
    void MoveAssistantX(bool inside) { NOT_BUILT("the assistant"); }
    bool CanStartInteractions() const { NOT_BUILT("the steps before the player may act"); return true; }
    bool CanStartMoveRacks() const { NOT_BUILT("the steps before the player may move racks"); return true; }
    void ActivateAlertSubStep() { NOT_BUILT("the tutorial's hands"); }
    void DisableLeaveCheckoutHand() { NOT_BUILT("the tutorial's hands"); }
    void WorldArrowOff() { NOT_BUILT("the tutorial's arrows"); }
    Engine::Ref<ScreenArrowHandler> screenArrowHandler;

    void StartCustom() { NOT_BUILT("the steps of the guided tutorial"); } ///< the language is known
    void SpawnFirstAppleCrateOnIntroCompleted() { NOT_BUILT("the first crate"); }
    void ActivateEmsTutorial() { NOT_BUILT("the tutorial's steps about staff"); }
    void ActivateVipTutorial() { NOT_BUILT("the tutorial's step about the VIP customer"); }
    void DeactivateVipTutorial() { NOT_BUILT("the tutorial's step about the VIP customer"); }
    void StartTipJarAlert() { NOT_BUILT("the tutorial's step about tips"); }
    void UpdatePriceUpgradeFtue() { NOT_BUILT("the tutorial's step about prices"); }
    bool IsAllStepCompleted_FTUE() const { NOT_BUILT("the end of the tutorial"); return false; }

protected:
    void OnAwake() override {}
};
}
