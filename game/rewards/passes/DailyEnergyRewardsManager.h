#pragma once
#include "engine/core/Fields.h"
#include "engine/ui/Panel.h"
#include <array>

namespace Marrowby
{
class Burst;

/// The free energy on the computer's page for topping up: a ladder of four steps a day, each for an advertisement, and then the wall
/// of offers. Players without its test see the page's own card.
class DailyEnergyRewardsManager : public Engine::Component
{
public:
    static constexpr int kMaxDailyRewards = 4;
    using Amounts = std::array<int, kMaxDailyRewards>;
    /// `rewards/energy_ladder.json` in the folder `content`.
    struct Tables
    {
        Amounts VariantAEnergy{}, VariantBEnergy{};
        ENGINE_FIELDS(VariantAEnergy, VariantBEnergy)
    };

    explicit DailyEnergyRewardsManager(Engine::Node standard);
    Engine::Node Layout();

    static int RewardCount(); ///< claimed today
    void ShowRewardedAd();

protected:
    void OnEnable() override;
    void OnDisable() override { CancelAllDelayed(); }

private:
    void SetShopBasedOnABTest();
    bool CheckAndResetRewards();
    void GrantReward(int rewardIndex, bool watched);
    void UpdateUI();
    void LogTimeUntilNextReset();
    Engine::Node Step(int number);

    const Tables _tables;
    Amounts _selectEnergy{};
    Engine::Node _unplacedStandard; // until the layout takes it
    Engine::Ref<Engine::Widget> _standard, _energyChain, _steps, _offerWall;
    Engine::Ref<Engine::Text> _rewardResetTimeText;
    Engine::Ref<Burst> _burst;
};
}
