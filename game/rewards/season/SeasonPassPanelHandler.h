#pragma once
#include "engine/tween/Tween.h"
#include "game/foundation/types/SeasonNameType.h"
#include "game/foundation/types/SeasonRewardTypes.h"
#include "game/rewards/passes/PassPanel.h"

namespace Marrowby
{
class RewardButtonInstance;
struct SeasonReward;

/// The season pass: two rewards at every level, and on the left the next thing to look forward to. It is styled for the current season, and
/// closes when that ends.
class SeasonPassPanelHandler : public PassPanel
{
public:
    Engine::Node Layout();

    void Open(); ///< at the first reward that waits
    void OpenAndScroll(int row, Engine::Action onClosed = {});
    void CloseButtonClicked() override;

protected:
    void Awake() override;
    void Update() override;

private:
    // SeasonPassPanelLayout.cpp
    void Dress();
    Engine::Node Hero();
    Engine::Node Tracks();
    Engine::Node InfoPrompt();
    void ShowNextThing();

    void OnSeasonStatusChanged(bool status);

    void PressReward(int row, SeasonRewardCategory track);
    void ShowMiniPopUp(const char* term, SeasonRewardCategory track, int row);
    void HandleUIUpdateAfterRewardClaimEvent(SeasonRewardCategory track, int row);
    void TryOn(const SeasonReward& reward);

    void UpdateRewardButtonVisuals();
    void HandleSeasonLevelUpEvent();
    Engine::Routine ChainUnlockButtonsAndProgress();
    Engine::Routine PremiumButtonPopWave();
    bool Gives(int row, bool forAd) const; ///< a reward for a press, or for an advertisement
    int RowThatWaits() const;
    bool IsInView(int row) const;
    void ScrollToElementSmooth(int row);
    void ShowNextReward();

    SeasonNameType _currentSeasonPassName = SeasonNameType::None; // the one it is styled for
    int _currentLevelForUI = 1;                                   // lags behind the season's until the rows have caught up
    Engine::Action _onClosed;
    Engine::RoutineHandle _levelUpChain, _wave;
    Engine::Tween _scrolling;

    std::vector<Engine::Ref<RewardButtonInstance>> _rewardButtons;
    Engine::Ref<Engine::ScrollView> _view;
    Engine::Ref<Engine::Widget> _mainPanel, _nextThing, _levelMark, _nextLevelMark, _popupBubble, _infoPrompt;
    Engine::Ref<Engine::Image> _mainProgressBar, _smallProgressBar;
    Engine::Ref<Engine::Text> _seasonLevelXPText, _popupBubbleText;
};
}
