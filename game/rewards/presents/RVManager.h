#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/rewards/presents/RVsOfferDatum.h"
#include <deque>

namespace Marrowby
{
class RVPanel;

/// Lets the presents take turns: a few at once, near the player in the store, with a pause after each that ends.
class RVManager : public AbstractSingleton<RVManager>
{
public:
    void AddOffer(const RVsOffer& offer, LocationedRewardPropBase* prop, RVHUDIcon* icon); ///< while the scene is built
    RVsOfferDatum& GetOfferDatum(RVsOfferType type);
    std::vector<RVsOfferDatum*> GetActiveOffers(); ///< that may be claimed now
    void ActivateCoolDownTimer(RVsOfferDatum& ended); ///< it queues behind the others; a running pause isn't extended

    Engine::Ref<RVPanel> rvPanel; ///< its scene sets it

protected:
    void OnAwake() override {}
    void Update() override;

private:
    const LocationBasedRVsAbTest* RunningTest() const; // none while there are no presents
    bool CanSpawnReward(const LocationBasedRVsAbTest& test); // counts the seconds in the store; call it once a frame
    void FillFreePlaces(const LocationBasedRVsAbTest& test);

    std::deque<RVsOfferDatum> _rVsOffers;
    std::deque<RVsOfferDatum*> _offerQueue; // the inactive ones
    bool _isSavedSpawned = false;
    float _coolDownTimer = 0, _secondTimer = 0, _secondsInShop = 0;
};
}
