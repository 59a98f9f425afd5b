/*
 * Declares three panels that form a chain: the offer holds the questions, and the questions hold
 * the thanks. Each gets the next one in its constructor, so they are made from the last to the
 * first.
 */
#pragma once
#include "engine/ui/Panel.h"
#include "game/kit/UIPanelBaseHandler.h"

namespace Marrowby
{
struct NpsQuestionDatum;

/// Shows the reward, and pays it.
class NpsThanksPanel : public UIPanelBaseHandler
{
public:
    Engine::Node Layout();
    void Open();

private:
    void ClaimButtonClicked();

    Engine::Ref<Engine::Widget> _reward;
};

/// One question at a time; it goes on where the player left off.
class NpsPanel : public UIPanelBaseHandler
{
public:
    explicit NpsPanel(NpsThanksPanel* thanks) : _thanks(thanks) {}
    Engine::Node Layout();
    void Open();

private:
    void SetCurrentQuestion();
    void ShowQuestion();
    Engine::Node Choices(const NpsQuestionDatum& question);
    Engine::Node Rating(const NpsQuestionDatum& question);
    void AnswerClicked(int answerIndex);
    void ShowAnswers();
    void UpdateButtons();
    // True goes one question back, false one forward or, from the last, to the thanks.
    void ChangeQuestion(bool previous);
    void CloseButtonClicked();
    bool IsAnswered(const NpsQuestionDatum* question) const;
    float Progress() const;

    // Fetched once in Open() and kept while the panel is in use. Asking again would put newly
    // answered questions first and shift the order under the index. The data belongs to others.
    std::vector<const NpsQuestionDatum*> _questions;
    size_t _currentQuestionIndex = 0;
    // False until Open() and during each turn between questions.
    bool _canSwitchQuestion = false;

    Engine::Ref<NpsThanksPanel> _thanks;
    Engine::Ref<Engine::Widget> _questionsHolder;
    Engine::Ref<Engine::Image> _progressBarFill;
    Engine::Ref<Engine::Text> _rewardText;
    Engine::Ref<Engine::Button> _previousButton, _nextButton;
    // Indexed like the answers of the question shown, and filled anew for each question.
    std::vector<Engine::Ref<Engine::Button>> _answerButtons;
    std::vector<Engine::Ref<Engine::Image>> _faces; // on the buttons of a rating
};

/// Asks whether the player has a minute.
class NpsOfferPanel : public UIPanelBaseHandler
{
public:
    explicit NpsOfferPanel(NpsPanel* survey) : _survey(survey) {}
    Engine::Node Layout();
    void OpenPanel(Engine::Action onOpened = {}, UIPanelBaseHandler* queuedUIPanelBaseHandler = nullptr,
                   bool skipAnimations = false) override;

private:
    void OpenSurveyPanel();
    void CloseButtonClicked();

    Engine::Ref<NpsPanel> _survey;
    Engine::Ref<Engine::Widget> _reward;
};
}
