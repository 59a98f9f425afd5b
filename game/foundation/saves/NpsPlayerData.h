#pragma once
#include "engine/core/Enum.h"
#include "engine/storage/GraphRecord.h"
#include <algorithm>
#include <string>

namespace Marrowby
{
ENGINE_ENUM(NpsQuestionId,
            CameraControls, TutorialEngagement, ProductDeliveryTime, CashCounterExperience, StockingTasks, UnlockLicenses,
            FurniturePlacement, StoreExpansion, StorageHelpfulness, ProgressionSpeed, CustomizationOptions, CleaningFeature,
            EmployeeManagement, TechnicalPerformance, MonetizationFairness, CompetitiveElements, VisualStyle, RecommendationLikelihood,
            ScoreReason, AreaImprovement);
constexpr std::string_view GraphNameOf(NpsQuestionId) { return "Marrowby.NPS.Data.NpsQuestionId"; }

struct NpsPlayerQuestionInfo
{
    NpsQuestionId questionId = NpsQuestionId::CameraControls;
    Engine::GraphList<int32_t> answers; ///< indices of the chosen ones, in the order they were chosen

    ENGINE_FIELDS(questionId, answers)
    static constexpr auto kGraph = Engine::ValueRecord("Marrowby.NPS.Data.NpsPlayerQuestionInfo");
};

/// The player's answers to the survey of one version of the game. Shared by the survey and the economy's save.
struct NpsPlayerData
{
    std::string version;
    bool isSubmitted = false;
    Engine::GraphList<NpsPlayerQuestionInfo> questionsInfo; ///< in the order in which they were first answered

    /// Adds one without answers if there is none.
    NpsPlayerQuestionInfo& GetQuestionInfo(NpsQuestionId id)
    {
        const auto found = std::ranges::find(questionsInfo, id, &NpsPlayerQuestionInfo::questionId);
        return found != questionsInfo.end() ? *found : questionsInfo.emplace_back(NpsPlayerQuestionInfo{.questionId = id});
    }

    ENGINE_FIELDS(version, isSubmitted, questionsInfo)
    static constexpr auto kGraph = Engine::ClassRecord("Marrowby.NPS.Data.NpsPlayerData");
};
}
