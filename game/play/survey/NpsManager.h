#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/foundation/SceneRef.h"
#include "game/play/survey/NPSDataSO.h"
#include <memory>
#include <span>

namespace Marrowby
{
class NpsOfferPanel;
struct NpsAbTest;

/// Asks players how they like the game, once for each version, and pays for the answers.
class NpsManager : public AbstractSingleton<NpsManager>
{
public:
    void FetchSavedNPSData(std::shared_ptr<NpsPlayerData> data); ///< none: a new player

    bool IsOffered() const; ///< not over another panel, nor at the till
    void ShowOfferPanel();
    int CashReward() const;
    int EnergyReward() const;
    std::string RewardLabel() const; ///< the energy, otherwise the cash, with its sign

    /// Those that have been answered, then the others named by the test.
    std::vector<const NpsQuestionDatum*> Questions() const;
    std::span<const int32_t> AnswersTo(NpsQuestionId id) const;
    void AnswerClicked(const NpsQuestionDatum& question, int answerIndex);
    void SubmitAnswers();

protected:
    void OnAwake() override;

private:
    static const NpsAbTest* Test();
    void OnPlayerLevelUp();
    void AskWhenDue();
    void AskInTheMorning();

    NPSDataSO _npsDataSo;
    std::shared_ptr<NpsPlayerData> _npsPlayerData; // none until the economy is loaded
    SceneRef<NpsOfferPanel> _offerPanel;
    Engine::Subscription _loaded;
};
}
