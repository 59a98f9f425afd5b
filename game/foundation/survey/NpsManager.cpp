/*
 * Runs a survey that can follow a level-up, keeps the answers and pays a reward once. A level-up
 * leads to OnPlayerLevelUp, which after a pause calls ShowOfferPanel, and that opens the panel
 * only if IsOffered agrees. AnswerClicked and SubmitAnswers change the shared record
 * _npsPlayerData and hand it to ShopDataManager for saving. FetchSavedNPSData must supply that
 * record before answers are read or clicked.
 */
#include "game/foundation/survey/NpsManager.h"
#include "engine/storage/Json.h"
#include "game/ads_analytics/EventsTracker.h"
#include "game/customers/counters/CashCounterManager.h"
#include "game/foundation/Version.h"
#include "game/foundation/economy/ShopDataManager.h"
#include "game/foundation/survey/NpsPanels.h"
#include "game/game_ui/LevelUpPanelHandler.h"
#include "game/game_ui/UIManager.h"
#include "game/remote_config/JsonABTestManager.h"

namespace Marrowby
{
void NpsManager::OnAwake()
{
    LevelUpPanelHandler::PlayerLevelUp.Add(this, &NpsManager::OnPlayerLevelUp);
    // If loading throws a JsonError, the assignment does not happen and the game goes on with
    // _npsDataSo as it was.
    try { _npsDataSo = Engine::LoadContent<NPSDataSO>("survey.json"); }
    catch (const Engine::JsonError& e) { Engine::Log::Error("There is no survey: {}", e.what()); }
}

// A null record or one of another version is replaced by an empty one, so its answers and its
// submitted flag no longer count.
void NpsManager::FetchSavedNPSData(std::shared_ptr<NpsPlayerData> data)
{
    const bool isOfThisVersion = data && data->version == kVersion;
    _npsPlayerData = isOfThisVersion ? std::move(data) : std::make_shared<NpsPlayerData>(NpsPlayerData{.version = std::string(kVersion)});
}

const NpsAbTest* NpsManager::Test() { return JsonABTestManager::Get().GetFetchedTest<NpsAbTest>(); }

bool NpsManager::IsOffered() const
{
    const NpsAbTest* test = Test();
    // This must come before the next line, because Questions() dereferences Test().
    if (!test || test->experienceType == NpsExperienceType::none || !test->IsLevelReached()) return false;
    return _npsPlayerData && !_npsPlayerData->isSubmitted && !Questions().empty();
}

void NpsManager::OnPlayerLevelUp()
{
    constexpr double kPause = 1.5; // seconds after the level-up panel
    // The offer is judged when the pause ends, not now, so a panel opened meanwhile still blocks
    // it.
    if (Test() && Test()->experienceType == NpsExperienceType::afterLevelAndSettings)
        Delay("CheckOpeningPanel", kPause, [this] { ShowOfferPanel(); });
}

void NpsManager::ShowOfferPanel()
{
    if (IsOffered() && !UIManager::Get().IsAnyPanelActive() && !CashCounterManager::anyCounterActivatedByUser) _offerPanel->Open();
}

// Needs a fetched test, as Test() is dereferenced unchecked. A negative reward counts as 0.
int NpsManager::CashReward() const { return std::max(Test()->cashReward, 0); }
int NpsManager::EnergyReward() const { return std::max(Test()->gemsReward, 0); }

std::string NpsManager::RewardLabel() const
{
    if (EnergyReward() > 0) return fmt::format("<sprite index=\"0\">{0}", EnergyReward());
    return CashReward() > 0 ? fmt::format("<sprite index=\"1\">{0}", CashReward()) : "";
}

// Answered questions come first, then those of the test, without repeats or unknown ids. With 3
// answered and a test of 1, 3, 5, the order is 3, 1, 5.
std::vector<const NpsQuestionDatum*> NpsManager::Questions() const
{
    std::vector<const NpsQuestionDatum*> questions;
    const auto add = [&](NpsQuestionId id) {
        const NpsQuestionDatum* question = _npsDataSo.GetQuestionDatum(id);
        if (question && std::ranges::count(questions, question) == 0) questions.push_back(question); };
    for (const NpsPlayerQuestionInfo& info : _npsPlayerData->questionsInfo) add(info.questionId);
    for (const int index : Test()->questionIndexes) add(NpsQuestionId(index));
    return questions;
}

// The span views the saved record, so a later AnswerClicked can invalidate it.
std::span<const int32_t> NpsManager::AnswersTo(NpsQuestionId id) const
{
    const auto& answered = _npsPlayerData->questionsInfo;
    const auto found = std::ranges::find(answered, id, &NpsPlayerQuestionInfo::questionId);
    return found == answered.end() ? std::span<const int32_t>() : found->answers;
}

void NpsManager::AnswerClicked(const NpsQuestionDatum& question, int answerIndex)
{
    auto& answers = _npsPlayerData->GetQuestionInfo(question.questionId).answers;
    // With 2 chosen, a click on 4 leaves only 4 in a single-choice question, but 2 and 4 in a
    // multiple one. A second click on 4 changes nothing.
    if (!question.canSelectMultiple) answers.clear();
    if (std::ranges::count(answers, answerIndex) == 0) answers.push_back(answerIndex);
    ShopDataManager::Get().SaveNpsData(_npsPlayerData);
}

void NpsManager::SubmitAnswers()
{
    // Sets the flag and tests its old value in one step, so a repeated call pays nothing.
    if (std::exchange(_npsPlayerData->isSubmitted, true)) return;
    ShopDataManager::Get().SaveNpsData(_npsPlayerData); // together with the reward
    UIManager::Get().AddCash(float(CashReward()), CashSourceType::NPS);
    UIManager::Get().AddEnergy(EnergyReward(), EnergySourceType::NPS);
    EventsTracker::Get().TrackNpsSubmission(_npsPlayerData->questionsInfo);
}
}
