#pragma once
#include "engine/services/Analytics.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/DecorType.h"
#include "game/foundation/saves/NpsPlayerData.h"
#include "game/foundation/types/AnalyticsTypes.h"
#include "game/foundation/types/RollingOffersType.h"
#include "game/foundation/types/SeasonNameType.h"
#include "game/foundation/types/SeasonRewardTypes.h"
#include "game/kit/tutorial/TutorialSequence.h"
#include <span>

namespace Marrowby
{
ENGINE_ENUM(TipClaimType, None, RV, Energy, Free);

/// All reports of what the player does go through here. Each event goes to those of three services that the caller, the settings and the
/// service's own state allow. Survives reloads of the scene.
///
///     EventsTracker::Get().TrackEvent("recycled", {{"boxes", 3}, {"kind", "paper"}}, SDKType::All, false);
class EventsTracker : public AbstractSingleton<EventsTracker>
{
public:
    /// Suspicious installations send nothing, unless `sendModUserData`.
    void TrackEvent(std::string_view eventName, const Engine::EventData& parameters, SDKType sdkType, bool sendModUserData);
    void TrackEvent(std::string_view eventName, SDKType sdkType, bool sendModUserData)
    {
        TrackEvent(eventName, {}, sdkType, sendModUserData);
    }
    void SetUserProperty(std::string_view key, const std::string& value, SDKType sdkType, bool sendModUserData);
    void SetSettings(SDKType eventsSdkType, bool showLogsOnEditor, bool showLogsOnDevice, bool showLogsOnAndroidToast);

    void TrackTutorialStepStatus(TutorialStepType tutorialStepType);
    /// For a variant of the tutorial that has another step in the same place.
    void ReplaceTutorialSequenceStep(TutorialStepType currentStep, TutorialStepType newStep);
    void TrackTipJarEvents(bool isOpen, TipClaimType tipClaimType, float claimAmount, float fillPercentage);
    void TrackNpsSubmission(std::span<const NpsPlayerQuestionInfo> questionsInfo);
    void TrackMSPEvent(const std::string& action, const std::string& claimingTier, int cashClaimed, int energyClaimed,
                       DecorType decorClaimed);
    void TrackRollingOffersEvent(const std::string& action, RollingOffersType offerType, int stepIndex, int totalSteps,
                                 const std::string& stepType);
    void SeasonPassRewClaimed(SeasonNameType seasonNameType, int tier, SeasonRewardCategory rewCategory, SeasonRewardType rewardType,
                              int rewardId);

    void LogDayCompletedEvents();                             ///< sums up the day and starts counting anew
    void TrackCurrentLevelProgressionStarted(int levelNumber); ///< the same for the level that was completed
    void TrackMilestone(std::string_view eventName);          ///< with the total that advertisements have earned

    Engine::ResultEvent<std::string> onStaffLevelsAsked; ///< the staff answers
    int totalPlayTime = 0; ///< seconds, over all launches
    int sessionCount = 0;  ///< launches, including this one
    int GetSessionAverageFPS() const;
    bool IsSuspiciousUserInProduction() const;

protected:
    void OnAwake() override;
    void Start() override;
    void Update() override;
    void OnApplicationPause(bool paused) override;
    void OnDestroy() override;

private:
    Engine::Routine AwaitServices();
    void TrackFirstLaunchEvents();
    UserInstallSourceType GetInstallSource();
    static Engine::Task<> SetUserTierProperty();
    void FirePerformanceStats();
    void SaveCounters() const;

    void DebugLog(std::string_view message) const;
    void DebugLogError(std::string_view error) const;
    void DebugLogEvent(SDKType service, std::string_view eventName, const Engine::EventData& parameters) const;
    void Print(Engine::LogLevel level, const std::string& line, bool onToast = true) const;

    SDKType _sdkType = SDKType::None; // services that may be reached at all
    bool _showLogsOnEditor = false, _showLogsOnDevice = false, _showLogsOnAndroidToast = false;
    TutorialSequence _tutorialSequence;

    // Of this launch
    int64_t _accumulativeFrames = 0;
    int _sessionPlayTime = 0;             // seconds
    int _performanceStatsEventTimer = 0;  // seconds since the last report
    float _oneSecondTimer = 1;            // to the next counted second
};
}
