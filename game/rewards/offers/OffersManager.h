#pragma once
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
class OfferPanel;

/// Shows at most one prompt in the morning, until the store opens, from level 3 on. While disabled, it shows none.
class OffersManager : public AbstractSingleton<OffersManager>
{
public:
    std::vector<Engine::Ref<OfferPanel>> priorityViseOffers; ///< the most important first
    bool showOffersAtStart = false;                          ///< the day's prompt also comes when the game starts

protected:
    void OnAwake() override {}
    void Start() override;

private:
    void SplashScreenEnded();
    void OnNewDayStarted();
};
}
