/*
 * Looks up survey questions by identifier and fills the list from a spreadsheet's export.
 */
#include "game/play/survey/NPSDataSO.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "engine/storage/Json.h"

namespace Marrowby
{
namespace
{
struct RawQuestion
{
    std::string question;
    std::vector<std::string> answers;
    ENGINE_FIELDS(question, answers)
};

/// An empty cell may come as "NaN".
bool IsEmptyCell(const std::string& text) { return Engine::Trimmed(text).empty() || Engine::EqualsIgnoringCase(text, "nan"); }
}

// The pointer leads into questionData, so it holds only until that list changes.
const NpsQuestionDatum* NPSDataSO::GetQuestionDatum(NpsQuestionId id) const
{
    const auto found = std::ranges::find(questionData, id, &NpsQuestionDatum::questionId);
    if (found != questionData.end()) return &*found;
    Engine::Log::Error("Could not find question with id: {}", id);
    return nullptr;
}

void PopulateNPSDataSO(NPSDataSO& data, std::string_view json)
{
    std::vector<RawQuestion> raw;
    // Parsed into a separate list first, so a failure leaves the existing questions alone.
    try { raw = Engine::FromJsonText<std::vector<RawQuestion>>(json, "questions"); }
    catch (const Engine::JsonError&) { return Engine::Log::Error("Failed to parse JSON or no questions found."); }

    data.questionData.assign(raw.size(), {});
    // The row's index is its identifier: row 2 becomes NpsQuestionId(2). A blank row keeps its
    // slot, so those after it don't shift.
    for (size_t i = 0; i < raw.size(); ++i)
    {
        if (Engine::Trimmed(raw[i].question).empty()) continue;
        // The remaining answers close up: "Yes", "NaN", "No" becomes "Yes", "No".
        std::erase_if(raw[i].answers, IsEmptyCell);
        data.questionData[i] = {.questionId = NpsQuestionId(i), .questionStatement = raw[i].question, .answers = raw[i].answers};
    }
    Engine::Log::Info("NPS Data populated from raw JSON string.");
}
}
