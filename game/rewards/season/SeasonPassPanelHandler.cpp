/*
 * Runs the pass panel: opens it at the reward that waits, plays level-ups one by one, answers
 * presses and celebrates what was claimed. _currentLevelForUI is the level on display and may lag
 * behind the manager's; ChainUnlockButtonsAndProgress closes the gap, and the rows are drawn from
 * the displayed level. A claim goes to the manager and comes back as an event, which redraws the
 * rows and leads on to the next reward. Delayed steps check that the panel is still open.
 */
#include "game/rewards/season/SeasonPassPanelHandler.h"
#include "engine/core/Random.h"
#include "game/computer/CustomizationApplyPanel.h"
#include "game/customers/tips/TipJarManager.h"
#include "game/economy/Season.h"
#include "game/foundation/SceneRef.h"
#include "game/kit/SoundManager.h"
#include "game/rewards/season/RewardButtonInstance.h"
#include "game/rewards/season/SeasonPassManager.h"
#include "game/rewards/season/SeasonPassSO.h"
#include "game/rewards/season/SeasonPictures.h"

namespace Marrowby
{
using namespace Engine;

namespace
{
/// Far enough to keep the previous row in sight.
float ScrollDistanceOf(int row) { return std::max(RewardButtonInstance::kWidth * float(row - 1) - 30, 0.0f); }
}

void SeasonPassPanelHandler::Awake()
{
    // These events also arrive while the panel is closed, so the handlers test IsPanelActive
    // before they show anything.
    SeasonPassManager& season = SeasonPassManager::Get();
    season.seasonLevelUpEvent.Add(this, &SeasonPassPanelHandler::HandleSeasonLevelUpEvent);
    season.updateUIAfterRewardClaimEvent.Add(this, &SeasonPassPanelHandler::HandleUIUpdateAfterRewardClaimEvent);
    Season::onSeasonStatusChanged.Add(this, &SeasonPassPanelHandler::OnSeasonStatusChanged);
}

// Opening and closing

void SeasonPassPanelHandler::Open() { OpenAndScroll(RowThatWaits()); }

void SeasonPassPanelHandler::OpenAndScroll(int row, Action onClosed)
{
    const SeasonPassManager& season = SeasonPassManager::Get();
    if (!season.seasonPassIsActive) return;
    // The first opening in a season takes over its level at once, so levels gained earlier aren't
    // replayed. Later openings keep the displayed level and let it catch up.
    if (std::exchange(_currentSeasonPassName, season.currentSeasonPassName) != season.currentSeasonPassName)
    {
        _currentLevelForUI = season.Level();
        Dress();
    }
    _onClosed = std::move(onClosed);
    for (Widget* above : {_infoPrompt.Get(), _popupBubble.Get()}) above->SetActive(false);
    OpenPanel();
    UpdateRewardButtonVisuals();
    // Starts one row before the goal for a short slide: for row 5 it runs from 756 to 1018.
    _view->SetDistance(ScrollDistanceOf(row - 1));
    ScrollToElementSmooth(row);
    // Plays the levels gained while the panel was closed. It has to follow OpenPanel, as it does
    // nothing on an inactive panel.
    HandleSeasonLevelUpEvent();
    if (!_wave.IsRunning()) _wave = StartRoutine(PremiumButtonPopWave());
}

void SeasonPassPanelHandler::CloseButtonClicked()
{
    // Emptied before it is called, so it can't run twice, and a callback that opens the pass again
    // can leave a new one.
    std::exchange(_onClosed, {})(); // first, so that the HUD doesn't flash up in between
    PassPanel::CloseButtonClicked();
}

void SeasonPassPanelHandler::OnSeasonStatusChanged(bool status)
{
    if (status) return;
    // Forgetting the name makes the next opening dress the panel again, even if a season of the
    // same name returns.
    _currentSeasonPassName = SeasonNameType::None;
    if (IsPanelActive()) ClosePanel({}, true, true);
}

void SeasonPassPanelHandler::Update()
{
    constexpr float kCatchUp = 5; // of what is missing, each second
    const SeasonPassManager& season = SeasonPassManager::Get();
    // While the display lags, the small bar heads for full, as the level shown has already been
    // passed.
    const float progress = _currentLevelForUI < season.Level() ? 1 : season.LevelProgress();
    // A level's mark sits in the middle of its column, hence the half. Of 10 levels, level 4 with
    // no progress gives 0.35, and with half its progress 0.4. The last level would exceed 1 and is
    // limited below.
    const float way = (float(_currentLevelForUI) - 0.5f + progress) / float(season.Pass().TotalLevels());
    // At 0.02 seconds a frame, a bar covers a tenth of what is missing. The limit of 1 keeps a
    // long frame from overshooting.
    for (const auto& [bar, goal] : {std::pair{_smallProgressBar, progress}, {_mainProgressBar, std::min(way, 1.0f)}})
        bar->SetFill(glm::mix(bar->Fill(), goal, std::min(kCatchUp * Time::Delta(), 1.0f)));
    _seasonLevelXPText->SetText(season.GetSeasonPassXp());
    SetNote("⏳", season.RemainingTimeText());
}

// Claiming

void SeasonPassPanelHandler::PressReward(int row, SeasonRewardCategory track)
{
    SeasonPassManager& season = SeasonPassManager::Get();
    switch (season.StateOf(track, row))
    {
    case SeasonRewardState::Locked: return ShowMiniPopUp("RewardLocked", track, row);
    case SeasonRewardState::BehindAd: return ShowMiniPopUp("previousReward", track, row);
    case SeasonRewardState::Claimed: return ShowMiniPopUp("RewardClaimed", track, row);
    case SeasonRewardState::Claimable: return season.ClaimRewardAtIndex(track, row);
    }
}

void SeasonPassPanelHandler::ShowMiniPopUp(const char* term, SeasonRewardCategory track, int row)
{
    constexpr double kReadingTime = 1.5; // seconds
    _popupBubbleText->SetTerm(term);
    _popupBubble->SetActive(true);
    // Half of the free space on either side: a bubble of 300 in a panel of 1000 may move 350 from
    // the centre and still fits inside.
    const glm::vec2 room = (_mainPanel->Size() - _popupBubble->Size()) * 0.5f;
    _popupBubble->SetOffset(glm::clamp(_mainPanel->ToLocal(_rewardButtons[size_t(row)]->CardOf(track)->Centre()), -room, room));
    // The timer of an earlier bubble would hide this one too soon.
    CancelDelayed("HideMiniPopUp");
    Delay("HideMiniPopUp", kReadingTime, [this] { _popupBubble->SetActive(false); });
}

void SeasonPassPanelHandler::HandleUIUpdateAfterRewardClaimEvent(SeasonRewardCategory track, int row)
{
    constexpr double kAfterFeast = 0.5; // seconds
    if (!IsPanelActive()) return;
    const SeasonPassSO& pass = SeasonPassManager::Get().Pass();
    const SeasonReward& reward = pass.Reward(track, row);
    SoundManager::Get().PlaySound(SoundType::SeasonPassClaim, hapticForce::Light);
    UpdateRewardButtonVisuals();
    Celebrate(PrizeLookOf(reward, pass), *_rewardButtons[size_t(row)]->CardOf(track));
    // The lambda takes a copy of the reward because it runs after this method has returned.
    if (reward.IsLook() || reward.type == SeasonRewardType::TipJar) Delay("TryOn", kAfterFeast, [this, reward] { TryOn(reward); });
    // Several quick claims lead to one scroll, half a second after the last of them.
    CancelDelayed("Next");
    Delay("Next", kAfterFeast, [this] { if (SeasonPassManager::Get().IsAnyRewardUnclaimed()) ShowNextReward(); });
}

void SeasonPassPanelHandler::TryOn(const SeasonReward& reward)
{
    if (!IsPanelActive()) return;
    // Coming back opens the pass with the same _onClosed, so the way to where the player came from
    // survives the trying on.
    if (reward.IsLook())
        return SceneRef<CustomizationApplyPanel>()->ShowPanel(
            reward.index, reward.look,
            {.leave = [this] { ClosePanel({}, true, true); }, .comeBack = [this] { OpenAndScroll(RowThatWaits(), _onClosed); }});
    ClosePanel();
    TipJarManager::Get().OpenSkins();
}

// Progress

void SeasonPassPanelHandler::UpdateRewardButtonVisuals()
{
    for (const Ref<RewardButtonInstance>& row : _rewardButtons) row->Show(_currentLevelForUI);
    ShowNextThing();
}

void SeasonPassPanelHandler::HandleSeasonLevelUpEvent()
{
    // One chain is enough: its loop reads the season's level again after each step and so includes
    // levels gained meanwhile.
    if (IsPanelActive() && !_levelUpChain.IsRunning()) _levelUpChain = StartRoutine(ChainUnlockButtonsAndProgress());
}

Routine SeasonPassPanelHandler::ChainUnlockButtonsAndProgress()
{
    constexpr float kOneLevel = 0.6f, kAllLevels = 2; // seconds at most
    SeasonPassManager& season = SeasonPassManager::Get();
    // Two levels take 0.6 seconds each; ten take 0.2 each, 2 seconds together. The lower limit of
    // 1 avoids dividing by zero when nothing is missing.
    const float step = std::min(kOneLevel, kAllLevels / float(std::max(season.Level() - _currentLevelForUI, 1)));
    while (_currentLevelForUI < season.Level())
    {
        co_await Seconds(step);
        ++_currentLevelForUI;
        _smallProgressBar->SetFill(0);
        SoundManager::Get().PlaySound(SoundType::SeasonPassClaim, hapticForce::Light);
        UpdateRewardButtonVisuals();
    }
    // Reached at each opening as well, even with no level to play, which gives a machine that
    // couldn't be delivered another try.
    if (season.DeliverArcade()) Unveil(PrizeLookOf({.type = SeasonRewardType::Arcade}, season.Pass()));
}

Routine SeasonPassPanelHandler::PremiumButtonPopWave()
{
    constexpr float kFirstAfter = 0.6f, kFromRowToRow = 0.05f; // seconds
    for (float pause = kFirstAfter;; pause = Random::Float(3.5f, 5.5f))
    {
        co_await Seconds(pause);
        // The first row that is at least partly in sight: a distance of 600 gives row 2. Row 4
        // then pops 0.1 seconds after it.
        const int first = int(_view->Distance() / RewardButtonInstance::kWidth);
        for (int row = first; row < int(_rewardButtons.size()); ++row)
            _rewardButtons[size_t(row)]->Pop(SeasonRewardCategory::Premium, kFromRowToRow * float(row - first));
    }
}

bool SeasonPassPanelHandler::Gives(int row, bool forAd) const
{
    const SeasonPassManager& season = SeasonPassManager::Get();
    return std::ranges::any_of(ValuesOf<SeasonRewardCategory>(), [&](SeasonRewardCategory track) {
        // Rewards behind an open advertisement aren't Claimable and so never count, whatever forAd
        // says.
        return season.StateOf(track, row) == SeasonRewardState::Claimable && season.Pass().Reward(track, row).needsAd == forAd; });
}

/// The first with a reward that a single press gives; failing that, one that an advertisement gives; failing that, the level reached.
int SeasonPassPanelHandler::RowThatWaits() const
{
    const int level = SeasonPassManager::Get().Level();
    for (const bool forAd : {false, true})
        for (int row = 0; row < level; ++row) if (Gives(row, forAd)) return row;
    return level - 1;
}

void SeasonPassPanelHandler::ScrollToElementSmooth(int row)
{
    constexpr float kSeconds = 0.85f;
    // Two scrolls at once would both set the distance and pull against each other.
    _scrolling.Stop();
    _scrolling = Tween::Of<&ScrollView::Distance, &ScrollView::SetDistance>(_view.Get(), ScrollDistanceOf(row), kSeconds);
}

bool SeasonPassPanelHandler::IsInView(int row) const
{
    // In a view 1000 wide at distance 524, row 2 starts at 0 and counts as in view; row 5 would
    // end at 1048 and doesn't.
    const float left = RewardButtonInstance::kWidth * float(row) - _view->Distance();
    return left >= 0 && left + RewardButtonInstance::kWidth <= _view->Size().x;
}

/// Whoever has scrolled to a few of them takes these one after another.
void SeasonPassPanelHandler::ShowNextReward()
{
    if (!IsPanelActive()) return;
    // A reward in full view that needs just a press keeps the view where it is, even if an earlier
    // row has one too.
    for (int row = 0; row < SeasonPassManager::Get().Level(); ++row) if (IsInView(row) && Gives(row, false)) return;
    if (const int row = RowThatWaits(); !IsInView(row)) ScrollToElementSmooth(row);
}
}
