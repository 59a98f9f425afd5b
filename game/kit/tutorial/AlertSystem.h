#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/kit/tutorial/TutorialOverlay.h"
#include <map>

namespace Marrowby
{
class AlertList;
class ScreenArrowHandler;
struct AlertStep;
enum class AlertName : int32_t;
enum class LocalizationType : int32_t;
enum class SideFlow : int32_t;
enum class TutorialStepType : int32_t;
enum class VariantSet : int32_t;

/// Leads new players through the steps of content/tutorial.json, and speaks up when something is urgent.
///
/// It only knows where the player is in the list. StoreTutorial, which is the live one, answers its questions about the store. The classes
/// in guide/ work out in every frame what is shown.
class AlertSystem : public AbstractSingleton<AlertSystem>
{
public:
    AlertSystem();
    ~AlertSystem() override;

    // Gates: AlertSystemGates.cpp

    bool IsStepCompleted(AlertName name) const;
    bool IsActive(AlertName name) const { return activeAlert == name; }
    bool IsActiveAndNotCompleted(AlertName name) const;
    bool CanStartInteractions() const;
    bool CanUseGate() const;
    bool CanShopOpenAlert() const; ///< the step that opens the store is over
    bool CanUseLaptop() const;
    bool CanStartShowingShopBtn() const;
    bool CanStartMoveRacks() const;
    /// The first step of the main list that isn't done; none if all are. Side flows that come up later don't count.
    const AlertStep* NextLesson() const;
    bool IsAllStepCompleted_FTUE() const { return !NextLesson(); }
    bool IsEMSAlertsCompleted() const;
    bool IsVipAlertsCompleted() const;
    bool IsTipJarAlertsCompleted() const;
    bool IsDailyTasksAlertsCompleted() const;
    bool IsDailyTasksClaimAlertsCompleted() const;
    bool IsLitterAlertsCompleted() const;
    bool IsSpillAlertsCompleted() const;
    bool IsOnlineDeliveryAlertsCompleted() const;

    // What the player has done

    void OnAlertStepCompleted();           ///< completes the active step, whichever it is
    bool CompleteIfActive(AlertName name); ///< if the tutorial waits for it
    void MarkCompleted(AlertName name);    ///< its work was done before its turn
    void UpdateAlertProgress(float incValue, bool reset);
    void TrackTutorialStep(TutorialStepType step);
    void LookedAround(); ///< in this frame
    void MovedAround();

    // The presses within a step

    AlertSubStepName GetCurrentAlertSubStep() const;
    void OnAlertSubStepCompleted(AlertSubStepName name); ///< counts when it is the current one, or `None`
    /// From now on, the hand for that press taps on this control whenever it is due and the control is shown.
    void ChangeAlertSubStepReference(AlertSubStepName name, Engine::Widget* control) { tutorialOverlay.controls[name] = control; }

    // The beginning: the first step comes once the privacy notice is passed and the language is known

    void SetCanStartAlerts() { _canStartAlerts = true; }
    void StartCustom();
    virtual void SpawnFirstAppleCrateOnIntroCompleted() = 0;

    // Side flows: AlertSystemFlows.cpp. Each waits by itself until the game is loaded, and comes only while it has something to teach.

    void ActivateEmsTutorial();
    void ActivateVipTutorial();
    void DeactivateVipTutorial();
    void StartTipJarAlert();
    void StartOnlineDeliveryAlert();
    void ActivateLitterTutorial();
    void ActivateSpillageTutorial();
    void ActivateDailyTasksTutorial();
    void ActivateDailyTasksClaimTutorial();
    /// Where the mark goes for a step without a target of its own: at litter or a spill.
    void ChangeLookTransformForAlert(AlertName name, const glm::vec3& position) { _givenPlaces[name] = position; }

    // Variants of steps; call these when the experience in question is known

    void UpdatePriceUpgradeFtue();
    void UpdateEmsFtue();
    void UpdateCleaningFtue();
    void UpdateKeyTaskFtue();

    void PauseAlerts();       ///< nothing is shown until it resumes, or until no employee is on strike
    void ResumeActiveAlert(); ///< goes to the first step that isn't done

    // The assistant

    void ShowUrgentZadozAlert(LocalizationType type); ///< instead of the steps, until it is hidden
    void HideZadozAlert();
    void EnableAssistant(bool enable) { _isAssistantEnabled = enable; }
    void ActivateControls(); ///< unless the player serves at a till

    // For what shows the tutorial

    const AlertStep* ShownStep() const; ///< none between two steps, while the active one is held and during an urgent message
    bool WaitsForIcons() const { return _waitsForIcons; } ///< the active step is about a button that has slid off the screen
    LocalizationType UrgentMessage() const; ///< one about the closed store waits while a side flow is taught
    bool IsAssistantEnabled() const { return _isAssistantEnabled; }
    std::optional<glm::vec3> GivenPlace(AlertName name) const;

    // For developers

    void SkipTutorialStep();
    void SkipAlerts();
    void SkipAlertsExceptEms();

    Engine::Event<> OnAlertStepCompletedEvent; ///< the step is marked, the next one isn't active yet

    static constexpr const char* CanLeaveCheckoutPref = "canleaveCheckout"; ///< 1 while the tutorial waits for that

    std::optional<AlertName> activeAlert; ///< none until the tutorial has begun, and while no step is left
    TutorialOverlay tutorialOverlay;
    Engine::Ref<ScreenArrowHandler> screenArrowHandler;
    bool pauseEmsUpgradeAlert = false; ///< the step about upgrading staff waits until a cashier has served somebody

protected:
    void OnAwake() override;
    void Update() override;

    virtual bool IsWorkDone(AlertName name) const = 0; ///< the store shows that there is nothing left to do in that step
    virtual void HelpOut() = 0;                        ///< gives goods to a player who has nothing to sell and can't order any
    virtual void MarkFirstDayAsDone() = 0;
    virtual bool IsAtComputer() const = 0;
    virtual bool IsStaffOnStrike() const = 0;
    virtual bool IsCourierThere() const = 0;
    virtual bool PrepareFlow(SideFlow flow) = 0; ///< false: there is nothing to teach
    virtual bool IsSecondExperience(VariantSet set) const = 0;

private:
    void Choose(VariantSet set);
    const AlertStep* ActiveStep() const;
    void ShowPrivacyPanelPolicy();
    void Begin();
    bool HasReachedEnd() const;
    void FindFirstPendingStep();
    void Activate(const AlertStep* step, double delay);
    void Advance(bool isReported);
    void Achieve(AlertName name);
    void UpdateHolds();
    bool IsHeld() const;
    void WatchActiveStep();
    bool HasReached(AlertName name, AlertName before) const;

    // AlertSystemFlows.cpp
    Engine::Routine AddFlow(SideFlow flow);
    bool IsFlowCompleted(SideFlow flow) const;

    const std::unique_ptr<AlertList> _list;
    std::map<AlertName, glm::vec3> _givenPlaces;
    size_t _alertSubStepIndex = 0;
    double _showsAt = 0, _nextWatch = 0;
    float _lookedFor = 0; // seconds
    LocalizationType _urgentMessage{};
    bool _canStartAlerts = false, _isLanguageSelected = false, _hasBegun = false;
    bool _isAssistantEnabled = true;
    bool _pauseAlert = false; // reports don't count
    bool _isPaused = false, _waitsForCourier = false, _waitsForIcons = false;
};
}
