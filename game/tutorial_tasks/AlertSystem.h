#pragma once
#include "engine/core/Event.h"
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
    // Gates

    bool IsStepCompleted(AlertName name) const { NOT_BUILT("the steps of the guided tutorial"); return true; }
    bool IsActive(AlertName name) const { return activeAlert == name; }
    bool IsActiveAndNotCompleted(AlertName name) const { NOT_BUILT("the steps of the guided tutorial"); return false; }
    bool CanStartInteractions() const { NOT_BUILT("the steps before the player may act"); return true; }
    bool CanStartMoveRacks() const { NOT_BUILT("the steps before the player may move racks"); return true; }
    bool CanShopOpenAlert() const { NOT_BUILT("the step that opens the store"); return false; } ///< that step is over
    bool IsAllStepCompleted_FTUE() const { NOT_BUILT("the end of the tutorial"); return !activeAlert; }
    bool IsEMSAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }
    bool IsVipAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }
    bool IsTipJarAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }
    bool IsDailyTasksAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }
    bool IsDailyTasksClaimAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }
    bool IsLitterAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }
    bool IsSpillAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }
    bool IsOnlineDeliveryAlertsCompleted() const { NOT_BUILT("the side flows"); return true; }

    // What the player has done

    void OnAlertStepCompleted() { NOT_BUILT("the steps of the guided tutorial"); } ///< completes the active step, whichever it is
    /// Completes the step if the tutorial waits for it.
    bool CompleteIfActive(AlertName name)
    {
        if (!IsActiveAndNotCompleted(name)) return false;
        OnAlertStepCompleted();
        return true;
    }
    void MarkCompleted(AlertName name) { NOT_BUILT("the steps of the guided tutorial"); } ///< its work was done before its turn
    void UpdateAlertProgress(float incValue, bool reset) { NOT_BUILT("the steps that count"); }
    void TrackTutorialStep(TutorialStepType step) { NOT_BUILT("the tutorial's reports to analytics"); }

    // The presses within a step

    AlertSubStepName GetCurrentAlertSubStep() const { NOT_BUILT("the tutorial's hands"); return AlertSubStepName::None; }
    void OnAlertSubStepCompleted(AlertSubStepName name) { NOT_BUILT("the tutorial's hands"); } ///< counts when it is the current one
    void ActivateAlertSubStep() { NOT_BUILT("the tutorial's hands"); }
    /// The hand of that press taps on this control from now on, whenever it is the current one and the control is shown.
    void ChangeAlertSubStepReference(AlertSubStepName name, Engine::Widget* control) { NOT_BUILT("the tutorial's hands"); }

    // The beginning: the first step comes when the privacy notice is passed and the language is known

    void SetCanStartAlerts() { NOT_BUILT("the beginning of the tutorial"); }
    void StartCustom() { NOT_BUILT("the beginning of the tutorial"); }
    void SpawnFirstAppleCrateOnIntroCompleted() { NOT_BUILT("the first crate of apples"); }

    // Side flows. Each waits by itself until the game is loaded, and comes only while it has something left to teach.

    void ActivateEmsTutorial() { NOT_BUILT("the side flows"); }
    void ActivateVipTutorial() { NOT_BUILT("the side flows"); }
    void DeactivateVipTutorial() { NOT_BUILT("the side flows"); }
    void StartTipJarAlert() { NOT_BUILT("the side flows"); }
    void StartOnlineDeliveryAlert() { NOT_BUILT("the side flows"); }
    void ActivateLitterTutorial() { NOT_BUILT("the side flows"); }
    void ActivateSpillageTutorial() { NOT_BUILT("the side flows"); }
    void ActivateDailyTasksTutorial() { NOT_BUILT("the side flows"); }
    void ActivateDailyTasksClaimTutorial() { NOT_BUILT("the side flows"); }
    /// Where the mark of a step stands that has no fixed place: at litter, a spill, the courier or his bag.
    void ChangeLookTransformForAlert(AlertName name, const glm::vec3& position) { NOT_BUILT("the side flows"); }

    // Variants of steps; to be called when the experience in question is known

    void UpdatePriceUpgradeFtue() { NOT_BUILT("the variants of steps"); }
    void UpdateEmsFtue() { NOT_BUILT("the variants of steps"); }
    void UpdateCleaningFtue() { NOT_BUILT("the variants of steps"); }
    void UpdateKeyTaskFtue() { NOT_BUILT("the variants of steps"); }

    void PauseAlerts() { NOT_BUILT("the steps of the guided tutorial"); }
    void ResumeActiveAlert() { NOT_BUILT("the steps of the guided tutorial"); }

    // The assistant and the pointers

    void ShowUrgentZadozAlert(LocalizationType type) { NOT_BUILT("the assistant's messages"); } ///< one that is shown already is ignored
    void HideZadozAlert() { NOT_BUILT("the assistant's messages"); }
    void EnableAssistant(bool enable) { NOT_BUILT("the assistant"); }
    bool AssistantCanMove() const { NOT_BUILT("the assistant"); return false; }
    void MoveAssistant(bool up) { NOT_BUILT("the assistant"); }
    void MoveAssistantX(bool inside) { NOT_BUILT("the assistant"); }
    void ActivateControls() { NOT_BUILT("the controls during the tutorial"); } ///< unless the player serves at a till
    void DisableLeaveCheckoutHand() { NOT_BUILT("the tutorial's hands"); }
    void WorldArrowOff() { NOT_BUILT("the tutorial's arrows"); }

    // For developers

    void SkipTutorialStep() { NOT_BUILT("skipping steps"); }
    void SkipAlerts() { NOT_BUILT("skipping steps"); }
    void SkipAlertsExceptEms() { NOT_BUILT("skipping steps"); }

    Engine::Event<> OnAlertStepCompletedEvent; ///< the step is marked, the next one isn't active yet

    static constexpr const char* CanLeaveCheckoutPref = "canleaveCheckout"; ///< 1 while the tutorial waits for that

    std::optional<AlertName> activeAlert; ///< none until the tutorial has found its place
    TutorialOverlay tutorialOverlay;
    Engine::Ref<ScreenArrowHandler> screenArrowHandler;
    bool pauseEmsUpgradeAlert = false; ///< the step about upgrading staff waits until a cashier has served somebody
    float actionTime = 0;              ///< seconds for which the player has done what the step asks for
    bool movementStarted = false;      ///< the step MoveAround is over a second later

protected:
    void OnAwake() override {}
};
}
