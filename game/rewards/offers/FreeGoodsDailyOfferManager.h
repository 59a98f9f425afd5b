#pragma once
#include "game/foundation/AbstractSingleton.h"
#include "game/rewards/offers/DailyGoods.h"

namespace Marrowby
{
class FreeGoodsPanel;
class OfferButton;

/// From level 3 on, where the test FreeGoods is on: six products each calendar day, some boxes of each for an advertisement.
class FreeGoodsDailyOfferManager : public AbstractSingleton<FreeGoodsDailyOfferManager>
{
public:
    void ClaimReward(int index);

    Engine::Ref<FreeGoodsPanel> claimGoodsBasePanel;
    Engine::Ref<OfferButton> openPanelButton;

protected:
    void OnAwake() override;

private:
    void UpdateTheFreeGoodsStatus();
    void InitializeDailyRewards();
    void SaveRewards() const;
    void OnWatched(int index, bool isEarned);
    Engine::Routine KeepTime();

    DailyGoods _today;
    Engine::RoutineHandle _timer; // runs while the offer is on
};
}
