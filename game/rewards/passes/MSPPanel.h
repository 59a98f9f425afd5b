#pragma once
#include "game/foundation/types/MSPRewards.h"
#include "game/rewards/passes/PassPanel.h"

namespace Marrowby
{
/// The managers' pass as a track with a column for each level of the store. The columns exist only while it is open.
class MSPPanel : public PassPanel
{
public:
    Engine::Node Layout();

    void ShowMainPanelIfPassIsActive(); ///< and no other panel is open
    void CloseButtonClicked() override;

protected:
    void OnDisable() override;

private:
    void SpawnLevelRewardHolders();
    Engine::Node LevelColumn(int level);
    void ShowReward(int level, MSPSubType tier, Engine::Widget* place);
    void ClaimButtonClicked(int level, MSPSubType tier, Engine::Widget* place);
    void ShowNextDecor();

    void ShowProgress(float level);
    float DistanceOf(int level) const; ///< at which its column is in the middle
    Engine::Routine AnimateScroll(float from, float seconds);
    Engine::Routine AnimateLockHolder(int from, float seconds);

    Engine::Ref<Engine::ScrollView> _scrollView;
    Engine::Ref<Engine::Widget> _content;
    Engine::Ref<Engine::Image> _progressFill, _lock;
};
}
