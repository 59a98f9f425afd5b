/*
 * Three panels lead the player through the survey: an offer, the questions one at a time, and the
 * thanks with the reward. A press on an answer goes straight to NpsManager, and the marks on the
 * buttons are read back from there, so the panels keep no answers of their own. The offer opens
 * the questions, the last question opens the thanks, and claiming there submits the answers. While
 * one question turns into the next, _canSwitchQuestion is false and both moving on and answering
 * are ignored.
 */
#include "game/play/survey/NpsPanels.h"
#include "engine/text/Texts.h"
#include "engine/tween/Tween.h"
#include "game/foundation/Amounts.h"
#include "game/kit/OfferParts.h"
#include "game/play/survey/NpsManager.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
constexpr const char* kRatingFaces[] = {"😠", "🙁", "😐", "🙂", "😍"};
constexpr float kQuestionTurn = 0.25f, kProgressMove = 0.5f, kFaceMove = 0.4f; // seconds
constexpr float kUnhighlightedEmojiAlpha = 0.5f, kHighlightedEmojiScale = 1.2f;
constexpr float kQuestionHeight = 440; // for three rows of answers: the buttons below stay where they are

// The terms count from one while ids and answer indexes count from zero: id 0 gives NPS_Q1, and
// its answer at index 2 gives NPS_Q1_Ans3.
std::string QuestionTerm(const NpsQuestionDatum& question) { return fmt::format("NPS_Q{0}", int(question.questionId) + 1); }
std::string AnswerTerm(const NpsQuestionDatum& question, int index) { return fmt::format("{}_Ans{}", QuestionTerm(question), index + 1); }
// Index 0 gives A and 6 gives G; from 7 on it is a dash.
char OptionLetter(int index) { return index < 7 ? char('A' + index) : '-'; }

// As long as nothing is chosen, all faces stay fully visible. After a choice, the others fade to
// half and the chosen one grows to 1.2.
void Highlight(Widget& face, bool isChosen, bool isAnyChosen)
{
    // Running moves are ended first, or a quick second press would leave two of them pulling at
    // the same alpha and scale.
    Tween::StopAll(&face);
    Tween::Alpha(&face, isChosen || !isAnyChosen ? 1 : kUnhighlightedEmojiAlpha, kFaceMove);
    Tween::Scale(&face, glm::vec3(isChosen ? kHighlightedEmojiScale : 1), kFaceMove);
}

// The place is emptied first because it is filled again at each opening. A reward of zero gets no
// entry, so the row may stay empty.
void ShowReward(Widget& place)
{
    const NpsManager& survey = NpsManager::Get();
    place.Clear();
    if (survey.EnergyReward() > 0) place.Put(Gain{.icon = "⚡", .amount = fmt::format("+{}", survey.EnergyReward()), .meaning = "SurveyEnergy"});
    if (survey.CashReward() > 0) place.Put(Gain{.icon = "💵", .amount = "+" + Money(float(survey.CashReward())), .meaning = "SurveyCash"});
}
}

// The offer

Node NpsOfferPanel::Layout()
{
    return Ask{.title = "SurveyTitle", .icon = "📝", .no = {"Later", {this, &NpsOfferPanel::CloseButtonClicked}},
               .yes = {{"SurveyStart", {this, &NpsOfferPanel::OpenSurveyPanel}}}}(
        Told{.picture = "zadoz talk", .heading = "SurveyOfferHeading", .text = "SurveyOfferText"}, Row{.gap = 24, .as = &_reward});
}

void NpsOfferPanel::OpenPanel(Action onOpened, UIPanelBaseHandler* queuedUIPanelBaseHandler, bool skipAnimations)
{
    // The amounts are read at each opening and not in Layout(), so they are current when the panel
    // appears.
    ShowReward(*_reward);
    UIPanelBaseHandler::OpenPanel(std::move(onOpened), queuedUIPanelBaseHandler, skipAnimations);
}

void NpsOfferPanel::OpenSurveyPanel()
{
    _survey->Open();
    CloseButtonClicked();
}

void NpsOfferPanel::CloseButtonClicked() { ClosePanel(); }

// The questions

Node NpsPanel::Layout()
{
    return Ask{.title = "SurveyTitle", .icon = "📝", .no = {"Later", {this, &NpsPanel::CloseButtonClicked}},
               .yes = {{.term = "SurveyBack", .press = {this, &NpsPanel::ChangeQuestion, true}, .look = Surface::Energy, .as = &_previousButton},
                       {.term = "SurveyNext", .press = {this, &NpsPanel::ChangeQuestion, false}, .as = &_nextButton}},
               .width = 1240}(
        Row{.gap = 20}(Bar{.width = kFill, .look = Surface::FillGood, .track = Surface::TrackLight, .as = &_progressBarFill},
                       Label{.term = "", .role = TextRole::Chip, .as = &_rewardText}),
        Column{.height = kQuestionHeight, .gap = 24, .align = Align::Stretch, .as = &_questionsHolder});
}

// Needs at least one question, since the last index is the size minus one and a question is shown
// at once.
void NpsPanel::Open()
{
    _questions = NpsManager::Get().Questions();
    const auto answered = std::ranges::count_if(_questions, [this](const NpsQuestionDatum* question) { return IsAnswered(question); });
    // The number of answers serves as the index because Questions() puts the answered ones first.
    // With 2 of 5 answered it starts at index 2, the third question; with all 5 answered it is
    // held at 4, the last.
    _currentQuestionIndex = std::min(size_t(answered), _questions.size() - 1);
    _rewardText->SetText(NpsManager::Get().RewardLabel());
    // A move left from an earlier opening would overwrite the fill that is set directly here.
    Tween::StopAll(_progressBarFill.Get());
    _progressBarFill->SetFill(Progress());
    ShowQuestion();
    _canSwitchQuestion = true;
    OpenPanel();
}

// The current question counts as reached: index 2 of 5 fills 0.6 of the bar, and the last question
// fills it.
float NpsPanel::Progress() const { return float(_currentQuestionIndex + 1) / float(_questions.size()); }
bool NpsPanel::IsAnswered(const NpsQuestionDatum* question) const { return !NpsManager::Get().AnswersTo(question->questionId).empty(); }

void NpsPanel::ChangeQuestion(bool previous)
{
    if (!_canSwitchQuestion) return;
    // Going forward from the last question ends the survey here. UpdateButtons() lets that press
    // through only when all questions are answered.
    if (!previous && _currentQuestionIndex + 1 == _questions.size())
    {
        _thanks->Open();
        return ClosePanel();
    }
    // The index is unsigned and would wrap below zero; UpdateButtons() keeps the back button off
    // at the first question.
    _currentQuestionIndex += previous ? -1 : 1;
    SetCurrentQuestion();
}

// Expects the index to be moved already. The old question shrinks to nothing in a quarter of a
// second, is replaced while it can't be seen, and the new one grows for as long; only then do
// presses count again.
void NpsPanel::SetCurrentQuestion()
{
    _canSwitchQuestion = false;
    Tween::StopAll(_progressBarFill.Get());
    Tween::Fill(_progressBarFill.Get(), Progress(), kProgressMove);
    Tween::Scale(_questionsHolder.Get(), glm::vec3(0), kQuestionTurn).Then([this] {
        ShowQuestion();
        Tween::Scale(_questionsHolder.Get(), glm::vec3(1), kQuestionTurn).Then([this] { _canSwitchQuestion = true; }); });
}

void NpsPanel::ShowQuestion()
{
    const NpsQuestionDatum& question = *_questions[_currentQuestionIndex];
    // The old buttons go with the content. Choices() or Rating() must fill _answerButtons anew
    // before ShowAnswers() goes through them.
    _questionsHolder->Clear();
    _questionsHolder->Put(Label{.term = QuestionTerm(question), .role = TextRole::Heading, .wrap = true});
    _questionsHolder->Put(question.questionType == NpsQuestionType::Mcq ? Choices(question) : Rating(question));
    ShowAnswers();
}

Node NpsPanel::Choices(const NpsQuestionDatum& question)
{
    // The list gets its full size before a button is made, because each button is given the
    // address of its own entry. Growing it afterwards would move the entries away from those
    // addresses.
    _answerButtons.assign(question.answers.size(), nullptr);
    return Grid{.columns = 2, .gap = 18}(Each(question.answers, [&](const std::string&, int i) -> Node {
        return PushButton{.term = fmt::format("{}   {}", OptionLetter(i), LiveTerm(AnswerTerm(question, i))),
                          .press = {this, &NpsPanel::AnswerClicked, i}, .look = Surface::Chip, .role = TextRole::Chip, .width = kFill,
                          .height = 100, .name = std::string(1, OptionLetter(i)), .as = &_answerButtons[size_t(i)]}; }));
}

// Shows five faces however many answers the question lists. Only the first and the fifth answer
// have a text, as the labels of the two ends.
Node NpsPanel::Rating(const NpsQuestionDatum& question)
{
    if (NpsManager::Get().AnswersTo(question.questionId).size() > 1) Log::Error("Multiple answers are not supported for rating questions.");
    _answerButtons.assign(std::size(kRatingFaces), nullptr);
    _faces.assign(std::size(kRatingFaces), nullptr);
    Node faces = Row{.width = kFill, .gap = 18}(Each(kRatingFaces, [&](const char* face, int i) {
        Node button = PushButton{.term = "", .press = {this, &NpsPanel::AnswerClicked, i}, .look = Surface::Chip, .width = kFill,
                                 .height = 170, .name = face, .as = &_answerButtons[size_t(i)]};
        // The entry is filled as soon as the button becomes a node, so the caption can be reached
        // here already.
        _answerButtons[size_t(i)]->Caption()->SetActive(false); // or the face would stand beside the middle
        button->Put(Icon{.icon = face, .size = 100, .as = &_faces[size_t(i)]});
        return button; }));
    return Column{.gap = 20, .align = Align::Stretch}(
        std::move(faces),
        Row{}(Label{.term = AnswerTerm(question, 0), .role = TextRole::Label}, Column{.width = kFill},
              Label{.term = AnswerTerm(question, 4), .role = TextRole::Label}));
}

void NpsPanel::AnswerClicked(int answerIndex)
{
    // The index has moved on as soon as a turn starts, so a press on the old buttons would be
    // stored for the next question.
    if (!_canSwitchQuestion) return; // the previous question is still visible
    NpsManager::Get().AnswerClicked(*_questions[_currentQuestionIndex], answerIndex);
    ShowAnswers();
}

// Button i stands for answer i. More than one may be marked on a question with choices.
void NpsPanel::ShowAnswers()
{
    const NpsQuestionDatum& question = *_questions[_currentQuestionIndex];
    const std::span<const int32_t> answers = NpsManager::Get().AnswersTo(question.questionId);
    for (size_t i = 0; i < _answerButtons.size(); ++i)
    {
        Button& button = *_answerButtons[i];
        const bool isChosen = std::ranges::count(answers, int(i)) > 0;
        button.SetLook(isChosen ? Surface::ChipOn : Surface::Chip);
        // The type decides and not _faces, which still holds the entries of an earlier rating
        // while choices are shown.
        if (question.questionType == NpsQuestionType::Mcq) button.Caption()->SetTint(isChosen ? Tint::White : Tint::Default);
        else Highlight(*_faces[i], isChosen, !answers.empty());
    }
    UpdateButtons();
}

void NpsPanel::UpdateButtons()
{
    const bool isLast = _currentQuestionIndex + 1 == _questions.size();
    const bool areAllAnswered = std::ranges::all_of(_questions, [this](const NpsQuestionDatum* question) { return IsAnswered(question); });
    _nextButton->Caption()->SetTerm(isLast ? "SurveySubmit" : "SurveyNext");
    // Before the end an answer to the current question is enough; on the last one a single gap
    // anywhere keeps the button off.
    _nextButton->SetInteractable(isLast ? areAllAnswered : IsAnswered(_questions[_currentQuestionIndex]));
    _previousButton->SetInteractable(_currentQuestionIndex > 0);
}

void NpsPanel::CloseButtonClicked() { ClosePanel(); }

// The thanks

Node NpsThanksPanel::Layout()
{
    return Card{.title = "SurveyThanks", .icon = "💚", .width = 1100}(
        Told{.picture = "zadoz happy", .heading = "SurveyThanksHeading", .text = "SurveyThanksText"}, Row{.gap = 24, .as = &_reward},
        PushButton{.term = "Claim", .press = {this, &NpsThanksPanel::ClaimButtonClicked}, .height = 120, .leaves = true});
}

void NpsThanksPanel::Open()
{
    // This only displays the amounts; the answers are handed in when the player claims.
    ShowReward(*_reward);
    OpenPanel();
}

void NpsThanksPanel::ClaimButtonClicked()
{
    ClosePanel();
    NpsManager::Get().SubmitAnswers();
}
}
