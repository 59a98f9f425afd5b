/*
 * Decides when the player is offered the survey, keeps the answers and pays the reward. A level-up
 * marks the survey as due in the preferences, and a repeating look waits for a quiet morning to
 * offer it. The remote test supplies the questions, reward and conditions, while survey.json
 * supplies the texts. Answers are saved at each click, and submitting closes the survey for this
 * version. The rewards and Questions dereference Test() unchecked, so they need a fetched test.
 */
#include "game/play/survey/NpsManager.h"
#include "engine/storage/Json.h"
#include "game/economy/Purse.h"
#include "game/economy/ShopDataManager.h"
#include "game/economy/StoreLevel.h"
#include "game/economy/remote/JsonABTestManager.h"
#include "game/foundation/Version.h"
#include "game/foundation/prefs/RewardPrefs.h"
#include "game/foundation/types/CurrencyTypes.h"
#include "game/kit/Panels.h"
#include "game/kit/SplashScreenManager.h"
#include "game/kit/ads/EventsTracker.h"
#include "game/play/survey/NpsPanels.h"

namespace Marrowby
{
namespace
{
// Names the repeating look, so that it can be cancelled.
constexpr const char* kAskSoon = "CheckOpeningPanel";
}

void NpsManager::OnAwake()
{
    StoreLevel::PlayerLevelUp.Add(this, &NpsManager::OnPlayerLevelUp);
    _loaded = ShopDataManager::onProgressLoaded.Add([this] {
        // The saved answers come first, because IsOffered needs them. AskWhenDue then takes up a
        // survey left due by an earlier session.
        FetchSavedNPSData(ShopDataManager::Get().mainShopDataSo.npsPlayerData);
        AskWhenDue(); });
    // When loading fails the list stays empty, so Questions finds nothing and no survey is
    // offered.
    try { _npsDataSo = Engine::LoadContent<NPSDataSO>("survey.json"); }
    catch (const Engine::JsonError& e) { Engine::Log::Error("There is no survey: {}", e.what()); }
}

void NpsManager::FetchSavedNPSData(std::shared_ptr<NpsPlayerData> data)
{
    // Answers given in another version are dropped, and the survey starts afresh with isSubmitted
    // at its default.
    const bool isOfThisVersion = data && data->version == kVersion;
    _npsPlayerData = isOfThisVersion ? std::move(data) : std::make_shared<NpsPlayerData>(NpsPlayerData{.version = std::string(kVersion)});
}

const NpsAbTest* NpsManager::Test() { return JsonABTestManager::Get().GetFetchedTest<NpsAbTest>(); }

bool NpsManager::IsOffered() const
{
    const NpsAbTest* test = Test();
    if (!test || test->experienceType == NpsExperienceType::none || !test->IsLevelReached()) return false;
    // The order matters: Questions dereferences _npsPlayerData, which is null until progress has
    // loaded.
    return _npsPlayerData && !_npsPlayerData->isSubmitted && !Questions().empty() && Panels::IsPlayerFree();
}

void NpsManager::OnPlayerLevelUp()
{
    if (!Test() || Test()->experienceType != NpsExperienceType::afterLevelAndSettings) return;
    // Only marks the survey as due; whether the required level is reached is checked in IsOffered
    // when the time comes.
    Prefs::SetSurveyDue(true);
    AskWhenDue();
}

void NpsManager::AskWhenDue()
{
    constexpr double kPause = 1.5, kLookAgain = 0.5; // seconds after the level-up panel, and between looks until it is morning
    // A second level-up restarts the pause instead of running two looks side by side.
    CancelDelayed(kAskSoon);
    if (Prefs::SurveyDue()) Repeat(kAskSoon, kPause, kLookAgain, [this] { AskInTheMorning(); });
}

void NpsManager::AskInTheMorning()
{
    // Returning leaves the repeat running, so it looks again half a second later.
    if (SplashScreenManager::isLoading || !Panels::IsMorning() || !Panels::MayInterrupt()) return;
    CancelDelayed(kAskSoon);
    // Cleared before the offer is checked, so a player who doesn't qualify now isn't asked until
    // another level-up marks it again.
    Prefs::SetSurveyDue(false);
    if (IsOffered()) _offerPanel->Interrupt();
}

void NpsManager::ShowOfferPanel()
{
    if (IsOffered()) _offerPanel->OpenPanel();
}

// A negative reward counts as none.
int NpsManager::CashReward() const { return int(Purse::PresentAtThisLevel(float(std::max(Test()->cashReward, 0)))); }
int NpsManager::EnergyReward() const { return std::max(Test()->gemsReward, 0); }

std::string NpsManager::RewardLabel() const
{
    // Energy goes first; cash is named only when there is no energy, and with neither the label is
    // empty.
    if (EnergyReward() > 0) return fmt::format("<sprite index=\"0\">{0}", EnergyReward());
    return CashReward() > 0 ? fmt::format("<sprite index=\"1\">{0}", CashReward()) : "";
}

std::vector<const NpsQuestionDatum*> NpsManager::Questions() const
{
    std::vector<const NpsQuestionDatum*> questions;
    const auto add = [&](NpsQuestionId id) {
        const NpsQuestionDatum* question = _npsDataSo.GetQuestionDatum(id);
        if (question && std::ranges::count(questions, question) == 0) questions.push_back(question); };
    // Questions already in the saved data come first, then the test's, each once: with 3 saved and
    // 1, 3, 5 in the test, the order is 3, 1, 5. Identifiers without a question are left out.
    for (const NpsPlayerQuestionInfo& info : _npsPlayerData->questionsInfo) add(info.questionId);
    for (const int index : Test()->questionIndexes) add(NpsQuestionId(index));
    return questions;
}

// The span looks into the saved answers, so don't keep it across AnswerClicked, which changes
// them.
std::span<const int32_t> NpsManager::AnswersTo(NpsQuestionId id) const
{
    const auto& answered = _npsPlayerData->questionsInfo;
    const auto found = std::ranges::find(answered, id, &NpsPlayerQuestionInfo::questionId);
    return found == answered.end() ? std::span<const int32_t>() : found->answers;
}

void NpsManager::AnswerClicked(const NpsQuestionDatum& question, int answerIndex)
{
    auto& answers = _npsPlayerData->GetQuestionInfo(question.questionId).answers;
    // A single choice replaces the old one: 2, then a click on 4, leaves 4. With several allowed
    // it leaves 2 and 4, and a repeated click adds nothing.
    if (!question.canSelectMultiple) answers.clear();
    if (std::ranges::count(answers, answerIndex) == 0) answers.push_back(answerIndex);
    ShopDataManager::Get().SaveNpsData(_npsPlayerData);
}

void NpsManager::SubmitAnswers()
{
    // The exchange returns the earlier state, so a second call ends here and the reward is paid
    // once.
    if (std::exchange(_npsPlayerData->isSubmitted, true)) return;
    ShopDataManager::Get().SaveNpsData(_npsPlayerData); // together with the reward
    Purse::AddCash(float(CashReward()), CashSourceType::NPS);
    Purse::AddEnergy(EnergyReward(), EnergySourceType::NPS);
    EventsTracker::Get().TrackNpsSubmission(_npsPlayerData->questionsInfo);
}
}
