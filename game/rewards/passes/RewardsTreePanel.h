/*
 * Declares the panel for the daily tree, which follows the manager's events and holds references
 * to the row of cards and the bar that each refresh fills anew.
 */
#pragma once
#include "game/rewards/passes/PassPanel.h"

namespace Marrowby
{
class RewardsTreeManager;

/// Today's five steps of the rewards tree.
class RewardsTreePanel : public PassPanel
{
public:
    explicit RewardsTreePanel(RewardsTreeManager* manager);
    Engine::Node Layout();

private:
    void AddHudButton();
    void Open();
    void RefreshButtons();
    void OnGranted(int step);

    Engine::Ref<RewardsTreeManager> _rewardsTreeManager;
    Engine::Ref<Engine::Widget> _buttons;
    Engine::Ref<Engine::Image> _progressBar;
};
}
