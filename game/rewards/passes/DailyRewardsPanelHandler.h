/*
 * Holds only the widgets of the panel; what is unlocked or claimed is asked of the chain's manager
 * at each redraw.
 */
#pragma once
#include "game/rewards/passes/PassPanel.h"

namespace Marrowby
{
/// Today's row of the daily chain.
class DailyRewardsPanelHandler : public PassPanel
{
public:
    Engine::Node Layout();
    void OpenRewardsPanel();

protected:
    void Awake() override;

private:
    void SetButtonVisuals();
    Engine::Node RewardButton(int index, const glm::vec2& size);
    void Unlock();
    void Collect(int index);

    Engine::Ref<Engine::Widget> _rows;
    Engine::Ref<Engine::Text> _hint;
    // By the index of the reward, refilled at each redraw.
    std::vector<Engine::Ref<Engine::Widget>> _rewardButtonList;
};
}
