#pragma once
#include "game/foundation/saves/NpsPlayerData.h"

namespace Marrowby
{
ENGINE_ENUM(NpsQuestionType, Mcq, RatingScale);

/// Its texts are for those who write the survey. Players read the terms "NPS_Q3" and "NPS_Q3_Ans2", both counted from 1; a rating has
/// only its two ends, "_Ans1" and "_Ans5".
struct NpsQuestionDatum
{
    NpsQuestionId questionId = NpsQuestionId::CameraControls;
    NpsQuestionType questionType = NpsQuestionType::Mcq;
    std::string questionStatement;
    std::vector<std::string> answers;
    bool canSelectMultiple = false;
    ENGINE_FIELDS(questionId, questionType, questionStatement, answers, canSelectMultiple)
};

/// All questions that a survey may ask: `survey.json` in the folder `content`.
struct NPSDataSO
{
    std::vector<NpsQuestionDatum> questionData;
    ENGINE_FIELDS(questionData)

    const NpsQuestionDatum* GetQuestionDatum(NpsQuestionId id) const; ///< none, with an error, when it is missing
};

/// For those who write the survey: takes the questions from a spreadsheet's export, `[{"question": "", "answers": [""]}]`, in the order
/// of their identifiers. Ratings and multiple choices are marked by hand afterwards. A text that can't be read changes nothing.
void PopulateNPSDataSO(NPSDataSO& data, std::string_view json);
}
