#pragma once
#include "engine/core/Event.h"
#include "game/foundation/AbstractSingleton.h"

namespace Marrowby
{
/// Opens the wall of offers, and gives the player as much energy as they earn there. The service's other answers are only logged.
class OfferwallManager : public AbstractSingleton<OfferwallManager>
{
public:
    void RequestOfferwall();

    // The service's own balance
    void GetCurrency(); ///< only asks: the answer goes to the log
    void SpendCurrency(int amount);
    void AwardCurrency(int amount);

protected:
    void OnAwake() override {}
    void Start() override;

private:
    void LogConnection();
    void LogPlacements();
    void LogBalances();

    std::vector<Engine::Subscription> _wires;            // end with the scene, or the next one's manager would pay a second time
    Engine::Subscription _readyHandler, _dismissHandler; // of the last request, each for one call
};
}
