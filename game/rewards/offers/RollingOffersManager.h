#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"
#include "game/rewards/offers/RollingOffersData.h"

namespace Marrowby
{
class OfferButton;
class RollingOffersPanel;
enum class OfferMoment : uint8_t;
struct RollingOffersAbTest;

/// A chain of presents that the player takes one after another. It runs for some hours of real time; the next one begins at a start
/// of the game after a pause, or on the days and levels on which the offer speaks up.
class RollingOffersManager : public AbstractSingleton<RollingOffersManager>
{
public:
    const std::vector<RollingOffersRewardDatum>& Rewards() const { return _rewards; } ///< none until there is a chain
    int StepCount() const; ///< those claimed so far, and so the index of the next
    bool HasStepsLeft() const { return StepCount() < int(_rewards.size()); }

    void ClaimOffer(); ///< the next step
    void TrackOpening() const;

    Engine::Ref<RollingOffersPanel> panel;
    Engine::Ref<OfferButton> button;

protected:
    void OnAwake() override;
    void Start() override;

private:
    static const RollingOffersAbTest* ActiveTest(); ///< none while it is off or the store's level is too low
    void GetUpdatedTestValues();
    void HandlePlayerLevelUp();
    void SpeakUpIfDue(OfferMoment moment);

    void Initialize();
    void EndRollingOffers();
    Engine::Routine KeepTime();
    void ShowRemainingTime() const;
    void Track(const std::string& action, int stepIndex, const std::string& claimType = {}) const;

    std::vector<RollingOffersRewardDatum> _rewards;
};
}
